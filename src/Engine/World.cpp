/*
 * Finds the World that running code belongs to and carries its settings, output and time. Each
 * thread links its Worlds from the oldest on; a Scope puts one in front and restores the previous
 * one at its end. Code that calls World::current needs one of the two, or it throws.
 */
#include "Engine/World.h"

#include <fstream>
#include <limits>
#include <sstream>
#include <utility>

#include "Engine/putFile.h"

namespace tables {

namespace {

thread_local World* entered = nullptr;  // by the innermost Scope
thread_local World* oldest = nullptr;

}  // namespace

double Preferences::GetFloat(const std::string& key, double missing) const {
    const auto found = values_.find(key);
    return found == values_.end() ? missing : found->second;
}

void Preferences::SetFloat(const std::string& key, double value) {
    // The value holds in memory even if writing the file fails, which is only reported through the
    // output.
    values_[key] = value;
    if (file_.empty()) {
        return;
    }
    std::ostringstream text;
    text.precision(std::numeric_limits<double>::digits10);
    for (const auto& [name, kept] : values_) {
        text << name << ' ' << kept << '\n';
    }
    try {
        putFile(file_, text.str());
    } catch (const std::exception& error) {
        World::current().output.say("unsaved", error.what());
    }
}

void Preferences::keepIn(const std::filesystem::path& file) {
    file_ = file;
    std::ifstream text(file);
    for (std::string line; std::getline(text, line);) {
        // Each line is a key and a number, so keys must be free of white space. Lines of another
        // form are skipped, and a missing file yields none.
        std::istringstream words(line);
        std::string key;
        if (double value = 0; words >> key >> value) {
            values_[key] = value;
        }
    }
}

void Output::say(const std::string& what, const std::string& detail) const {
    const Event event{World::current().scheduler.now(), what, detail};
    for (const auto& listener : listeners_) {
        listener(event);
    }
}

World::World() {
    *linkTo(nullptr) = this;
}

World::~World() {
    // From here on, calls made by forApp do nothing, since their weak pointer has expired.
    life_.reset();
    if (auto** link = linkTo(this); *link) {
        *link = next_;
    }
    if (entered == this) {
        entered = nullptr;
    }
    // This World is already unlinked, yet destructors below, such as HideAfter's, ask for the
    // current one and must find it.
    const Scope scope(*this);
    scheduler.stopAll();
    // The last made goes first, so an instance can still use those set before it.
    while (!order_.empty()) {
        drop(order_.back());
    }
    scene.destroyChildren();
}

// What points to this World among those of the thread, from the oldest on; or what ends them.
World** World::linkTo(const World* world) {
    // Pointing at the link instead of the World lets the caller append or unlink without a special
    // case for the first.
    auto** link = &oldest;
    while (*link && *link != world) {
        link = &(*link)->next_;
    }
    return link;
}

World& World::current() {
    auto* running = entered ? entered : oldest;
    if (!running) {
        throw std::logic_error("no World is running");
    }
    return *running;
}

World::Scope::Scope(World& world) : before_(std::exchange(entered, &world)) {}

World::Scope::~Scope() {
    entered = before_;
}

void World::advance(double seconds) {
    const Scope scope(*this);
    scheduler.advance(seconds);
}

std::int64_t World::clock() const {
    constexpr std::int64_t sleep = 10;  // a slow frame is none
    const auto own = static_cast<std::int64_t>(scheduler.now());
    const auto device = std::time(nullptr) - made_;
    // With 100 seconds of own time, a device time of 105 gives 100, but 400 gives 400, as the gap
    // reaches the limit of 10.
    return began + (device - own < sleep ? own : device);
}

// The instance leaves the table before it is destroyed, so that what it still calls finds it gone.
void World::drop(std::type_index type) {
    std::erase(order_, type);
    const auto dropped = singles_.extract(type);
}

}  // namespace tables
