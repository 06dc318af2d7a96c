/*
 * Runs coroutines on simulated time. A wait stores the suspended frame in its Routine and sets a
 * timer; advance fires the timers in order, and each one resumes its coroutine up to the next wait
 * or the end. A routine's timer is 0 exactly while it runs, which is how stop, waiting and finish
 * tell the two states apart. Tasks keeps handles to a group so that it can be finished or stopped
 * together.
 */
#include "Engine/Coroutine.h"

#include <algorithm>
#include <cmath>

#include "Engine/World.h"

namespace tables {

namespace {

constexpr int framesPerSecond = 60;

[[noreturn]] void rethrowWithPlace(const std::exception_ptr& failure, const Place& place) {
    std::string what = "unknown failure";
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& error) {
        what = error.what();
    } catch (...) {
    }
    what += " (in a coroutine started at " + std::string(place.file) + ":" + std::to_string(place.line) + ")";
    try {
        std::rethrow_exception(failure);
    } catch (...) {
        // Has to be thrown inside the handler, because throw_with_nested attaches the exception
        // being handled.
        std::throw_with_nested(CoroutineError(what));
    }
}

}  // namespace

void Scheduler::advance(double seconds) {
    const Time end = now_ + std::llround(seconds * second);
    while (!timers_.empty() && timers_.begin()->first.first <= end) {
        // Taken out before the call, since the callback may add or cancel timers itself.
        auto timer = timers_.extract(timers_.begin());
        // The clock stands at the timer's own moment, so a wait begun in the callback counts from
        // there and may still fall due in this same advance.
        now_ = timer.key().first;
        timerTimes_.erase(timer.key().second);
        timer.mapped()();
    }
    now_ = end;
}

double Scheduler::untilNext(double most) const {
    return timers_.empty()
               ? most
               : std::min(most, static_cast<double>(timers_.begin()->first.first - now_) / second);
}

std::uint64_t Scheduler::at(Time time, std::function<void()> call) {
    const auto id = ++lastId_;
    // The id in the key makes timers of the same moment fire in the order they were set.
    timers_.emplace(std::pair(time, id), std::move(call));
    timerTimes_.emplace(id, time);
    return id;
}

// Frames are counted from the start of the clock, so every frame's length is exact in the long run.
Scheduler::Time Scheduler::frameAfter(Time time) const {
    const Time frame = time * framesPerSecond / second + 1;
    const Time start = frame * second / framesPerSecond;
    // Rounding down can land on the present moment: at 16666666 ns the division gives frame 1,
    // which starts at 16666666 again, so frame 2 at 33333333 is taken.
    return start > time ? start : (frame + 1) * second / framesPerSecond;
}

// A wait of no time lasts a frame, so a loop of such waits still lets time pass.
std::uint64_t Scheduler::after(double seconds, std::function<void()> call) {
    const Time wait = std::llround(seconds * second);
    return at(wait > 0 ? now_ + wait : frameAfter(now_), std::move(call));
}

void Scheduler::cancel(std::uint64_t timer) {
    // A timer that has fired is no longer listed, and ids begin at 1, so cancelling it or 0 does
    // nothing.
    if (auto found = timerTimes_.find(timer); found != timerTimes_.end()) {
        timers_.erase({found->second, timer});
        timerTimes_.erase(found);
    }
}

CoroutineHandle Scheduler::start(Coroutine coroutine, Place place) {
    const auto id = ++lastId_;
    // Read before the move below, which leaves the coroutine without its frame.
    auto next = coroutine.frame();
    routines_.emplace(id, std::make_unique<Routine>(Routine{std::move(coroutine), place, next}));
    resume(id);
    return {id};
}

void Scheduler::resume(std::uint64_t id) {
    Routine& routine = *routines_.at(id);
    routine.timer = 0;
    // A stack, because a coroutine may start another while it runs; wait takes the innermost.
    active_.push_back(id);
    // Cleared before resuming, as the next wait stores a new frame here.
    std::exchange(routine.next, {}).resume();
    active_.pop_back();
    if (!routine.stopped && !routine.coroutine.done()) {
        return;
    }
    const auto ended = std::move(routines_.extract(id).mapped());
    // One that was stopped while running may have set a timer at its last wait; left alone, it
    // would resume an id that is gone.
    cancel(ended->timer);
    if (ended->coroutine.done()) {
        try {
            ended->coroutine.rethrow();
        } catch (...) {
            rethrowWithPlace(std::current_exception(), ended->place);
        }
    }
}

bool Scheduler::waiting(CoroutineHandle handle) const {
    const auto found = routines_.find(handle.id);
    return found != routines_.end() && found->second->timer != 0;
}

bool Scheduler::finish(CoroutineHandle handle) {
    bool ran = false;
    // Stops at a frame wait, since a loop that looks for something every frame might never end
    // without time passing.
    while (waiting(handle) && !routines_.at(handle.id)->everyFrame) {
        cancel(routines_.at(handle.id)->timer);
        resume(handle.id);
        ran = true;
    }
    return ran;
}

// One that is running now runs on to its next wait and ends there.
void Scheduler::stop(CoroutineHandle handle) {
    const auto found = routines_.find(handle.id);
    if (found == routines_.end()) {
        return;
    }
    // A running frame must not be destroyed, so it is only marked and resume removes it.
    if (found->second->timer == 0) {
        found->second->stopped = true;
        return;
    }
    const auto stopped = std::move(routines_.extract(found).mapped());
    cancel(stopped->timer);
}

void Scheduler::stopAll() {
    // Copied first, because stop erases from routines_.
    std::vector<std::uint64_t> ids;
    for (const auto& [id, routine] : routines_) {
        ids.push_back(id);
    }
    for (const auto id : ids) {
        stop({id});
    }
}

void Scheduler::wait(std::coroutine_handle<> frame, double seconds) {
    const auto id = active_.back();
    Routine& routine = *routines_.at(id);
    // This may be the frame of a nested, awaited coroutine rather than the started one, so that
    // resuming goes on at the innermost wait.
    routine.next = frame;
    routine.everyFrame = false;
    routine.timer = after(seconds, [this, id] { resume(id); });
}

void Scheduler::waitFrame(std::coroutine_handle<> frame) {
    wait(frame, 0);
    // Must follow wait, which resets the flag.
    routines_.at(active_.back())->everyFrame = true;
}

void WaitForSeconds::await_suspend(std::coroutine_handle<> frame) const {
    World::current().scheduler.wait(frame, seconds);
}

void Yield::await_suspend(std::coroutine_handle<> frame) const {
    World::current().scheduler.waitFrame(frame);
}

CoroutineHandle StartCoroutine(Coroutine coroutine, Place place) {
    return World::current().scheduler.start(std::move(coroutine), place);
}

void StopCoroutine(CoroutineHandle handle) {
    World::current().scheduler.stop(handle);
}

void StopAllScriptCoroutine() {
    World::current().scheduler.stopAll();
}

CoroutineHandle Tasks::start(Coroutine coroutine, Place place) {
    // Remembered so that clear and finish reach the same scheduler even if another World is
    // current by then.
    scheduler_ = &World::current().scheduler;
    std::erase_if(started_, [this](CoroutineHandle handle) { return !scheduler_->running(handle); });
    const auto handle = scheduler_->start(std::move(coroutine), place);
    started_.push_back(handle);
    return handle;
}

// They may start others.
void Tasks::finish() {
    bool ran = true;
    while (std::exchange(ran, false)) {
        // Works on a copy, since a resumed coroutine may add to started_; passes repeat until one
        // runs nothing.
        for (const auto handle : std::vector(started_)) {
            ran = scheduler_->finish(handle) || ran;
        }
    }
}

void Tasks::clear() {
    for (const auto handle : std::exchange(started_, {})) {
        scheduler_->stop(handle);
    }
}

}  // namespace tables
