/*
 * Reads a whole script into steps, then plays them in a world's time. proceed plays steps until
 * one has to wait, for seconds or for a client message, and pause has the scheduler call proceed
 * again. run moves the clock itself; after a plain start the caller has to let the world's time
 * pass.
 */
#include "App/TableScript.h"

#include <fstream>
#include <iomanip>
#include <sstream>
#include <utility>

#include "App/ScriptCommands.h"
#include "App/ScriptConnection.h"
#include "App/ScriptWords.h"

namespace tables {

static std::ifstream opened(const std::filesystem::path& file) {
    std::ifstream text(file);
    // On some systems a folder opens as a stream without an error and fails only when read.
    if (!text || std::filesystem::is_directory(file)) {
        throw ScriptError("the file " + file.string() + " can't be read");
    }
    return text;
}

TableScript::TableScript(World& world, const std::filesystem::path& name, Print printer)
    : TableScript(world, name, opened(name), std::move(printer)) {}

TableScript::TableScript(World& world, const std::filesystem::path& name, std::istream&& text, Print printer)
    : file(name), world_(world), print_(std::make_shared<const Print>(std::move(printer))) {
    const World::Scope scope(world_);
    for (const auto& [number, line] : readLines(text)) {
        try {
            for (auto& step : readCommand(*this, line)) {
                step.line = number;
                steps_.push_back(std::move(step));
            }
        } catch (const std::exception& error) {
            fail(number, error.what());
        }
    }
}

TableScript::~TableScript() {
    // The waiting task holds a bare pointer to this script, so it must not stay queued.
    world_.scheduler.cancel(timer_);
}

void TableScript::start() {
    const World::Scope scope(world_);
    world_.set<Connection>(std::make_unique<ScriptConnection>());
    // The listener may outlive the script; the weak pointer then finds no printer and the event is
    // skipped.
    world_.output.listen([printer = std::weak_ptr(print_)](const Event& event) {
        if (const auto printing = printer.lock()) {
            std::ostringstream line;
            line << std::fixed << std::setprecision(2) << event.time << ' ' << event.what;
            (*printing)(line.str() + (event.detail.empty() ? "" : " ") + event.detail);
        }
    });
    proceed();
}

void TableScript::run() {
    constexpr double enough = 600;
    constexpr double frame = 1.0 / 60;
    patience_ = enough;
    look_ = frame;
    world_.random.seed(1);  // the same every time
    start();
    while (!done()) {
        world_.advance(wait_);
    }
}

void TableScript::proceed() {
    // The task that led here is spent. done() asks for a zero timer, so a wait after the last step
    // still has to pass.
    timer_ = 0;
    while (next_ < steps_.size()) {
        const Step& step = steps_[next_];
        if (!step.awaited.empty() && !takeMessage(step.awaited)) {
            // What was sent just now arrives when this call is over.
            const double wait = waited_ == 0 ? 0 : look_;
            // The first look is repeated without delay, later ones every look_ seconds. Under run
            // that is 1/60 s until the sum passes 600; otherwise patience_ is infinite and the
            // wait never fails.
            waited_ += look_;
            if (waited_ > patience_) {
                fail(step.line, "the table never sent message " + std::to_string(step.awaited.front()));
            }
            return pause(wait);
        }
        waited_ = 0;
        // Moved on before playing, so a step that throws is not played again.
        ++next_;
        try {
            step.play();
        } catch (const std::exception& error) {
            fail(step.line, error.what());
        }
        if (step.wait > 0) {
            return pause(step.wait);
        }
    }
}

bool TableScript::takeMessage(const std::vector<int>& awaited) {
    for (const int number : awaited) {
        // Taking the message out keeps it from satisfying a second wait. The numbers are tried in
        // their given order.
        if (auto sent = ScriptConnection::current().sent.extract(number)) {
            message = std::move(sent.mapped());
            return true;
        }
    }
    return false;
}

void TableScript::pause(double seconds) {
    wait_ = seconds;
    auto& scheduler = world_.scheduler;
    const auto goOn = [this] { proceed(); };
    timer_ = seconds > 0 ? scheduler.after(seconds, goOn) : scheduler.soon(goOn);
}

void TableScript::fail(int line, const std::string& what) const {
    throw ScriptError(file.string() + ":" + std::to_string(line) + ": " + what);
}

}  // namespace tables
