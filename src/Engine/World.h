#pragma once

#include <cstdint>
#include <ctime>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <random>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "Engine/Coroutine.h"
#include "Engine/Scene.h"

namespace tables {

// The player's settings, by key. They outlive a run where they have a file.
class Preferences {
  public:
    double GetFloat(const std::string& key, double missing) const;
    int GetInt(const std::string& key, int missing) const { return static_cast<int>(GetFloat(key, missing)); }
    void SetFloat(const std::string& key, double value);
    // Takes the values of the file, and writes every later change to it.
    void keepIn(const std::filesystem::path& file);

  private:
    std::map<std::string, double> values_;
    std::filesystem::path file_;
};

// The finger: its last place in screen pixels, y up, and how many fingers are down.
struct Pointer {
    double x = 0;
    double y = 0;
    int held = 0;
    double screenWidth = 1280;
    double screenHeight = 720;
    Ref<SceneObject> hovered;  // the widget under it during a drag
};

// Everything that leaves towards the player or the servers passes here: sounds, tips, messages sent, calls
// made.
struct Event {
    double time;
    std::string what;
    std::string detail;
};

class Output {
  public:
    using Listener = std::function<void(const Event&)>;
    void listen(Listener listener) { listeners_.push_back(std::move(listener)); }
    void say(const std::string& what, const std::string& detail = "") const;

  private:
    std::vector<Listener> listeners_;
};

// All that a running client has. Worlds share nothing; the current one is that of the innermost Scope or,
// without one, the oldest.
class World {
  public:
    World();
    World(const World&) = delete;
    ~World();

    static World& current();

    class Scope {
      public:
        explicit Scope(World& world);
        Scope(const Scope&) = delete;
        ~Scope();

      private:
        World* before_;
    };

    // Every call that the app gets to keep goes through this: whenever it is made, it enters this World, and
    // it does nothing once that is gone.
    template <class Call>
    auto forApp(Call call) const {
        return [life = std::weak_ptr(life_), call = std::move(call)](auto&&... values) {
            if (const auto world = life.lock()) {
                const Scope scope(*world);
                call(std::forward<decltype(values)>(values)...);
            }
        };
    }

    // Runs everything that is due in this time, in order.
    void advance(double seconds);

    // The world's one T, made on first use.
    template <class T>
    T& single() {
        if (!find<T>()) {
            set<T>(std::make_unique<T>());
        }
        return *find<T>();
    }
    // The world's one T where it is made by hand: none before set and after drop.
    template <class T>
    T* find() const {
        const auto found = singles_.find(typeid(T));
        return found == singles_.end() ? nullptr : static_cast<T*>(found->second.get());
    }
    template <class T>
    T& set(std::unique_ptr<T> instance) {
        T& made = *instance;
        drop<T>();
        singles_[typeid(T)] = std::shared_ptr<void>(std::move(instance));
        order_.push_back(typeid(T));
        return made;
    }
    template <class T>
    void drop() {
        drop(typeid(T));
    }

    Scheduler scheduler;
    SceneObject scene{""};
    Preferences preferences;
    Pointer pointer;
    Output output;
    std::mt19937 random{std::random_device()()};
    std::int64_t began = std::time(nullptr);
    // In seconds: the world's own time, or the device's where that went on while the app slept.
    std::int64_t clock() const;

  private:
    static World** linkTo(const World* world);
    void drop(std::type_index type);

    World* next_ = nullptr;  // made after this one
    std::shared_ptr<World> life_{this, [](World*) {}};
    const std::int64_t made_ = std::time(nullptr);
    std::map<std::type_index, std::shared_ptr<void>> singles_;
    std::vector<std::type_index> order_;
};

}  // namespace tables
