/*
 * Coroutines, the scheduler and the scene run here on simulated time: a test makes a World, starts
 * coroutines in it and moves the clock with advance. The helpers count, both and frames report
 * through references to the test's locals, which must therefore outlive them. Times are compared
 * without tolerance, so rounding errors of the scheduler mustn't show.
 */
#include <gtest/gtest.h>

#include "Engine/Slots.h"
#include "Engine/Widgets.h"
#include "Engine/World.h"

namespace tables {

namespace {

Coroutine count(std::vector<double>& times, int steps, double wait) {
    for (int i = 0; i < steps; ++i) {
        co_await WaitForSeconds(wait);
        times.push_back(World::current().scheduler.now());
    }
}

Coroutine both(std::vector<double>& times) {
    co_await count(times, 1, 1);
    co_await count(times, 1, 2);
    times.push_back(-1);
}

Coroutine fail(double wait) {
    if (wait > 0) {
        co_await WaitForSeconds(wait);
    }
    throw std::runtime_error("broken");
}

Coroutine frames(int& passed) {
    for (;;) {
        co_await Yield();
        ++passed;
    }
}

TEST(Engine, WaitsEndExactlyAndInOrder) {
    World world;
    std::vector<double> times;
    StartCoroutine(count(times, 12, 0.1));
    world.advance(1.19);
    // Eleven waits of 0.1 end by 1.1; the twelfth is due at 1.2, just 0.01 from here.
    EXPECT_EQ(times.size(), 11u);
    world.advance(0.01);
    ASSERT_EQ(times.size(), 12u);
    EXPECT_EQ(times.back(), 1.2);

    times.clear();
    StartCoroutine(both(times));
    world.advance(10);
    // The clock stands at 1.2, so the inner waits of 1 and 2 end at 2.2 and 4.2. The -1 comes last
    // because the outer coroutine goes on only when the second inner one has ended.
    EXPECT_EQ(times, (std::vector<double>{2.2, 4.2, -1}));
}

TEST(Engine, AFrameIsASixtiethOfASecond) {
    World world;
    int passed = 0;
    StartCoroutine(frames(passed));
    world.advance(100);
    EXPECT_EQ(passed, 6000);
}

TEST(Engine, ARestEndsWhenSomethingIsDue) {
    World world;
    EXPECT_EQ(world.scheduler.untilNext(3), 3);
    world.scheduler.after(2, [] {});
    world.advance(0.5);
    EXPECT_EQ(world.scheduler.untilNext(3), 1.5);
    EXPECT_EQ(world.scheduler.untilNext(1), 1);
}

TEST(Engine, StoppedCoroutinesNeverResume) {
    World world;
    std::vector<double> times;
    const auto handle = StartCoroutine(both(times));
    // The first wait has ended at 1 and the second would end at 3, so stopping the outer coroutine
    // has to end the inner one too.
    world.advance(1.5);
    StopCoroutine(handle);
    {
        Tasks tasks;
        tasks.start(count(times, 5, 1));
    }
    StartCoroutine(count(times, 5, 1));
    StopAllScriptCoroutine();
    world.advance(10);
    EXPECT_EQ(times, std::vector<double>{1});
}

class Owner {
  public:
    Coroutine endItself(int& steps) {
        ++steps;
        co_await WaitForSeconds(1);
        ++steps;
        // The group is emptied by a coroutine that belongs to it, so its frame must live on until
        // the next co_await. The steps stop at 3, as that wait never comes back.
        tasks.clear();
        ++steps;
        co_await WaitForSeconds(1);
        ++steps;
    }
    Tasks tasks;
};

TEST(Engine, ACoroutineThatEndsItsOwnGroupRunsToItsNextWait) {
    World world;
    Owner owner;
    int steps = 0;
    owner.tasks.start(owner.endItself(steps));
    world.advance(5);
    EXPECT_EQ(steps, 3);
}

TEST(Engine, AFailureReachesTheCallerWithItsPlace) {
    World world;
    // With no wait before it, the throw comes out of StartCoroutine itself; after a wait it comes
    // out of advance.
    EXPECT_THROW(StartCoroutine(fail(0)), CoroutineError);
    StartCoroutine(fail(1));
    try {
        world.advance(2);
        FAIL();
    } catch (const CoroutineError& error) {
        EXPECT_NE(std::string(error.what()).find("broken"), std::string::npos);
        EXPECT_NE(std::string(error.what()).find("Engine.cpp"), std::string::npos);
    }
}

struct Counter {
    int value = 0;
};

TEST(Engine, WorldsShareNothing) {
    std::vector<std::unique_ptr<World>> worlds;
    for (int i = 0; i < 2000; ++i) {
        worlds.push_back(std::make_unique<World>());
        const World::Scope scope(*worlds.back());
        World::current().single<Counter>().value = i;
    }
    const World::Scope scope(*worlds[7]);
    EXPECT_EQ(World::current().single<Counter>().value, 7);
}

// As an app does for a new log-in.
TEST(Engine, ANewWorldTakesTheOldOnesPlace) {
    auto world = std::make_unique<World>();
    // The new World is built before the old one is destroyed, so the old one's end mustn't clear
    // what is current by then.
    world = std::make_unique<World>();
    EXPECT_EQ(&World::current(), world.get());
    world.reset();
    EXPECT_THROW(World::current(), std::logic_error);
}

TEST(Engine, ReferencesKnowWhenTheirObjectIsGone) {
    World world;
    world.scene.add("Panel/Seat").addComponent<Label>("甲");
    const auto label = world.scene.find("Panel/Seat")->get<Label>();
    ASSERT_TRUE(label);
    EXPECT_EQ(label->object().path(), "Panel/Seat");
    world.scene.find("Panel")->destroy();
    EXPECT_TRUE(IsEngineObjectNil(label));
    EXPECT_THROW(label->text = "", SceneError);
}

TEST(Engine, PreferencesOutliveTheirWorld) {
    const auto file = std::filesystem::path(testing::TempDir()) / "preferences.txt";
    std::filesystem::remove(file);
    // First the default of 1, as the file is gone; then 0.25, which the World of the first turn
    // has written.
    for (const double kept : {1.0, 0.25}) {
        World world;
        world.preferences.keepIn(file);
        EXPECT_EQ(world.preferences.GetFloat("AudioVolume", 1), kept);
        world.preferences.SetFloat("AudioVolume", 0.25);
    }
}

TEST(Engine, SlotsCountFromOneAndCheckTheirBounds) {
    Slots<int> slots{5, 6};
    EXPECT_EQ(slots[1], 5);
    EXPECT_THROW(slots[0], std::out_of_range);
    EXPECT_THROW(slots[3], std::out_of_range);
}

}  // namespace

}  // namespace tables
