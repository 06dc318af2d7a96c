/*
 * Plays a scripted live round against a player who acts at random and checks that it still reaches
 * its end. Each pass of the loop advances the world half a second and lets the player touch one
 * thing; then the tiles are counted and the settlement is clicked through to the final board.
 * Another test checks that chat and the dismissal of the room get through.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <set>

#include "App/Games.h"
#include "App/TableScript.h"
#include "App/TableText.h"
#include "Engine/Widgets.h"
#include "Shell/GameSocketBase.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/Table/MahjongCardController.h"

namespace tables {

namespace {

// A player who taps tiles and offered buttons as they come.
class Player {
  public:
    explicit Player(unsigned seed) : random_(seed) {}

    void touch() {
        constexpr double canvasEdge = 711;  // what isn't offered lies beyond it
        const std::string buttons[]{"Cancel", "Chi", "Peng"};
        // The pick comes before the look: a button that isn't offered turns the touch into a
        // double click on one of the places 1 to 14.
        const auto button = widgetAt(buttons[upTo(2)]);
        if (button->localPosition.x < canvasEdge) {
            button->get<Button>()->click();
        } else {
            MahjongClickEventManager::getInstance().currentGame->OnMahjongDoubleClick(1 + upTo(13));
        }
    }

  private:
    // Includes highest. A seed repeats its run, though how mt19937's numbers are mapped to a range
    // is left to the standard library.
    int upTo(int highest) { return std::uniform_int_distribution(0, highest)(random_); }

    std::mt19937 random_;
};

int tilesHeld() {
    const auto& hand = *handAt(0);
    const auto& standing = hand.slots();
    const auto melds = static_cast<int>(hand.melds().size());
    // Counting a meld as three, whatever its kind, keeps the total at 13.
    return 3 * melds + static_cast<int>(std::count_if(standing.begin(), standing.end(),
                                                      [](const auto& tile) { return !tile.empty(); }));
}

// The text knows neither what the player discards nor what he claims: the round must fit whatever it is.
TEST(LiveSample, FitsWhateverThePlayerDoes) {
    // Seconds on the world's own clock; they end the loop if the script gets stuck.
    constexpr double longest = 600;
    std::set<std::size_t> claims;
    for (unsigned seed = 0; seed < 40; ++seed) {
        SCOPED_TRACE(seed);
        World world;
        startLayer();
        TableScript script(world, "samples/doda-live.txt", [](const std::string&) {});
        script.start();
        Player player(seed);
        while (!script.done() && world.scheduler.now() < longest) {
            world.advance(0.5);
            player.touch();
        }
        ASSERT_TRUE(script.done());
        EXPECT_EQ(tilesHeld(), 13);
        claims.insert(handAt(0)->melds().size());
        world.advance(10);
        widgetAt("UI_Settlement/frame_03/Next")->get<Button>()->click();
        EXPECT_TRUE(widgetAt("UI_Over")->activeInHierarchy());
    }
    // Over the 40 seeds 0, 1 and 2 melds must all occur, so rounds with and without claims are
    // covered.
    EXPECT_EQ(claims, (std::set<std::size_t>{0, 1, 2}));
}

TEST(LiveSample, PassesOnTheChatAndEndsTheRoom) {
    World world;
    startLayer();
    TableScript script(world, "samples/doda-live.txt", [](const std::string&) {});
    script.start();
    auto& session = GameSocketBase::getInstance();
    session.sendUserChat("你好");
    world.advance(0.1);
    EXPECT_TRUE(widgetText("1/chat/Text").starts_with("1/chat/Text shown \"你好\""));
    session.doOpenRoomDismiss();
    world.advance(0.1);
    EXPECT_TRUE(widgetAt("UI_Over")->activeInHierarchy());
}

}  // namespace

}  // namespace tables
