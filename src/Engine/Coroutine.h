#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace tables {

// Where a call stands that has this as its last argument; not every compiler has std::source_location.
struct Place {
    const char* file;
    int line;

    static constexpr Place current(const char* file = __builtin_FILE(), int line = __builtin_LINE()) {
        return {file, line};
    }
};

// A timed sequence. Calling a function of this type makes the sequence; StartCoroutine runs it, co_await runs
// it as a part of the awaiting one.
class [[nodiscard]] Coroutine {
  public:
    struct promise_type {
        std::coroutine_handle<> continuation;
        std::exception_ptr failure;

        Coroutine get_return_object() {
            return Coroutine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct Continue {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> done) noexcept {
                    auto next = done.promise().continuation;
                    return next ? next : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return Continue{};
        }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };

    Coroutine(Coroutine&& other) noexcept : frame_(std::exchange(other.frame_, {})) {}
    ~Coroutine() {
        if (frame_) {
            frame_.destroy();
        }
    }

    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> awaiting) noexcept {
        frame_.promise().continuation = awaiting;
        return frame_;
    }
    void await_resume() const { rethrow(); }

    std::coroutine_handle<> frame() const { return frame_; }
    bool done() const { return frame_.done(); }
    void rethrow() const {
        if (frame_.promise().failure) {
            std::rethrow_exception(frame_.promise().failure);
        }
    }

  private:
    explicit Coroutine(std::coroutine_handle<promise_type> frame) : frame_(frame) {}
    std::coroutine_handle<promise_type> frame_;
};

// Names a started coroutine; it may have ended long ago.
struct CoroutineHandle {
    std::uint64_t id = 0;
};

// A failure inside a coroutine, with the place where it was started. The failure itself is nested in it.
class CoroutineError : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

// Simulated time, and everything that waits for it. Whole nanoseconds keep sums of waits exact.
class Scheduler {
  public:
    using Time = std::int64_t;
    static constexpr Time second = 1'000'000'000;

    Scheduler() = default;
    Scheduler(const Scheduler&) = delete;
    ~Scheduler() { stopAll(); }

    double now() const { return static_cast<double>(now_) / second; }
    void advance(double seconds);
    // The seconds until something is due, or the most that it may tell.
    double untilNext(double most) const;

    // Calls back once; the result cancels the call.
    std::uint64_t after(double seconds, std::function<void()> call);
    // When the running call is over, at the same moment.
    std::uint64_t soon(std::function<void()> call) { return at(now_, std::move(call)); }
    void cancel(std::uint64_t timer);

    CoroutineHandle start(Coroutine coroutine, Place place);
    void stop(CoroutineHandle handle);
    void stopAll();
    bool running(CoroutineHandle handle) const { return routines_.count(handle.id) != 0; }
    bool waiting(CoroutineHandle handle) const;
    // Runs it on without its waits, up to its end or to what it looks for in every frame. Gives whether it
    // ran.
    bool finish(CoroutineHandle handle);

    // Suspends the running coroutine until its timer fires.
    void wait(std::coroutine_handle<> frame, double seconds);
    void waitFrame(std::coroutine_handle<> frame);

  private:
    struct Routine {
        Coroutine coroutine;
        Place place;
        std::coroutine_handle<> next;
        std::uint64_t timer = 0;
        bool everyFrame = false;
        bool stopped = false;
    };

    std::uint64_t at(Time time, std::function<void()> call);
    Time frameAfter(Time time) const;
    void resume(std::uint64_t id);

    Time now_ = 0;
    std::uint64_t lastId_ = 0;
    std::vector<std::uint64_t> active_;
    std::map<std::pair<Time, std::uint64_t>, std::function<void()>> timers_;
    std::map<std::uint64_t, Time> timerTimes_;
    std::map<std::uint64_t, std::unique_ptr<Routine>> routines_;
};

// Inside a coroutine: co_await WaitForSeconds(0.5), co_await Yield() for one frame.
struct WaitForSeconds {
    explicit WaitForSeconds(double wait) : seconds(wait) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> frame) const;
    void await_resume() const noexcept {}
    double seconds;
};

struct Yield {
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> frame) const;
    void await_resume() const noexcept {}
};

// In the current World. A coroutine runs at once up to its first wait.
CoroutineHandle StartCoroutine(Coroutine coroutine, Place place = Place::current());
void StopCoroutine(CoroutineHandle handle);
void StopAllScriptCoroutine();

// Coroutines that end together: when the group is cleared or destroyed.
class Tasks {
  public:
    Tasks() = default;
    Tasks(const Tasks&) = delete;
    ~Tasks() { clear(); }

    CoroutineHandle start(Coroutine coroutine, Place place = Place::current());
    void clear();
    // All that they still do is done now.
    void finish();

  private:
    std::vector<CoroutineHandle> started_;
    Scheduler* scheduler_ = nullptr;
};

}  // namespace tables
