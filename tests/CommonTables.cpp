/*
 * Checks the tables of settings, game kinds, lobby groups and tasks that the rest of the program
 * looks things up in. Some tests compare single entries; others walk the lists and check that they
 * agree with each other, so a game added to one list but not to its partner fails here. Tests that
 * register a table or send a request need a Client, the others just read the data.
 */
#include <algorithm>

#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Common/GlobalDef.h"
#include "Common/GoldenGameDefine.h"
#include "Engine/World.h"
#include "Games/Table/registerTable.h"

namespace tables {

TEST(GlobalDef, ReadsTheServiceSettings) {
    // The text mixes both line ends, blanks around the sign, a comment and an unknown key. Only
    // the first = divides key and value, so the address with ?a=b stays whole, and a missing key
    // reads as empty.
    const ServiceSettings settings = parseServiceSettings(
        "# services\r\n"
        "SERVER_IP = https://lobby.example\r\n"
        "CENTER_SERVER_IP=https://lobby.example/mobile.php?a=b\n"
        "OTHER=1");
    EXPECT_EQ(ASSETBUNDLE_SERVER(settings), "https://lobby.example:8100");
    EXPECT_EQ(ROOM_URL(settings), "https://lobby.example:8100/index.html");
    EXPECT_EQ(DOWNLOAD_SERVER_URL(settings), "https://lobby.example:8100/download.html");
    EXPECT_EQ(settings.CENTER_SERVER_IP, "https://lobby.example/mobile.php?a=b");
    EXPECT_EQ(settings.APPKEY, "");
    // Without a server address there is no URL, not one made of port and page alone.
    EXPECT_EQ(ROOM_URL({}), "");

    World world;
    world.set(std::make_unique<ServiceSettings>(settings));
    EXPECT_EQ(serviceSettings().SERVER_IP, "https://lobby.example");
}

TEST(GameKindDefine, CountsTheKindsOfAFamily) {
    // These values are counted on from the start of their family, so a kind inserted in the middle
    // would shift them and break the match with stored numbers.
    EXPECT_EQ(XLMJ_GOLD_GAME5_KIND_ID, 384);
    EXPECT_EQ(MATCH1_XLMJ_GAME15_KIND_ID, 404);
    EXPECT_EQ(QZ_DZZ_GOLD_GAME8_KIND_ID, 568);
    EXPECT_EQ(HZMJ_GOLD_GAME8_KIND_ID, 588);
    EXPECT_EQ(ERQSMJ_GOLD_GAME4_KIND_ID, 1224);
}

TEST(GameKindDefine, FindsTheRowThatAKindIsPlayedAs) {
    // Several kinds share a row: 380 and 399 are played as 372, while 400 lies outside the family.
    // The 0 stands for no row at all.
    const std::pair<int, int> cases[] = {{9, 372},   {380, 372}, {399, 372}, {400, 0},
                                         {570, 561}, {571, 0},   {602, 602}, {1224, 1224}};
    for (const auto& [kind, row] : cases) {
        const KindInfo* info = GetKindInfoByKindID(kind);
        EXPECT_EQ(info ? info->kind : 0, row) << kind;
    }
}

TEST(GameKindDefine, LooksUp) {
    EXPECT_EQ(GetGameNameByKindID(DODA_GAME_KIND_ID), "deva");
    // The name lookup does not follow that sharing: kind 9 is played as row 372 but has no name of
    // its own, so its number is returned.
    EXPECT_EQ(GetGameNameByKindID(9), "9");
    EXPECT_TRUE(HasRecord(QZ_DZZ_GOLD_GAME_KIND_ID));
    EXPECT_FALSE(HasRecord(QZ_DZZ_KIND_ID));
    EXPECT_FALSE(HasRecord(9));
    EXPECT_EQ(GetKindInfoByCode("DDZ")->kind, QZ_DZZ_KIND_ID);
    EXPECT_EQ(GetKindInfoByCode("DDZ", SERVER_TYPE_GOLDEN)->serverType, SERVER_TYPE_GOLDEN);
    EXPECT_EQ(GetKindInfoByCode("DDZ", SERVER_TYPE_RANK), nullptr);
    EXPECT_EQ(GetKindRoomByName("血流换三张")->sceneName, "MainGame_QZMJ");
    EXPECT_EQ(GetKindRoomByName("deva")->roomPanelModelName, "UIFXMJPanel");
}

TEST(GameKindDefine, SortsTheKindsByRoom) {
    const auto row = [](int kind, int serverType, int rankIndex = 0) {
        KindInfo info;
        info.kind = kind;
        info.serverType = serverType;
        info.rankIndex = rankIndex;
        return info;
    };
    // The rows are deliberately unsorted. The text lists keep the given order, hence "8,5,6",
    // while the lists by rank index are sorted, hence {5, 8}. The race kind appears in none of the
    // lists compared.
    const KindLists lists =
        kindLists({row(8, SERVER_TYPE_RANK, 1), row(5, SERVER_TYPE_DDZRANK, 1), row(6, SERVER_TYPE_RANK, 2),
                   row(1, SERVER_TYPE_ROOM), row(2, SERVER_TYPE_ROOM), row(3, SERVER_TYPE_GOLDEN),
                   row(4, SERVER_TYPE_RACE)});
    EXPECT_EQ(lists.ALL_ROOM_KIND_ID_STRING, "1,2");
    EXPECT_EQ(lists.ALL_GOLDEN_KIND_ID_STRING, "3");
    EXPECT_EQ(lists.ALL_RANK_KIND_ID_STRING, "8,5,6");
    EXPECT_EQ(lists.RANK_GAME_LIST, (std::map<int, int>{{5, 1}, {6, 2}, {8, 1}}));
    EXPECT_EQ(lists.LIST_RANK_KIND_ID, (std::map<int, std::vector<int>>{{1, {5, 8}}, {2, {6}}}));
}

TEST(GameKindDefine, OneGameIsRegisteredForAKindWithARow) {
    Client client;
    // Kind 5000 has no row; the next one has a row, but its place is already taken.
    EXPECT_THROW(registerTable(client.data, 5000, {}), std::logic_error);
    EXPECT_THROW(registerTable(client.data, DODA_GAME_KIND_ID, {}), std::logic_error);
}

TEST(GameDefines, ListsAndDescribesEveryGame) {
    for (const KindInfo& info : KIND_INFO_LIST()) {
        const auto& groups = GameDefines().GAME_LOCATION_LIST;
        const auto group = std::find_if(groups.begin(), groups.end(),
                                        [&](const auto& g) { return g.name == info.localeName; });
        // Has to stop the test here, as the next line reads through group.
        ASSERT_NE(group, groups.end()) << info.localeName;
        EXPECT_EQ(std::count(group->games.begin(), group->games.end(), info.name), 1) << info.name;
    }
    // The cast gives both pointers one type, without which the braced list would not compile.
    for (const LobbyGames* lobby : {static_cast<const LobbyGames*>(&GameDefines()), &GoldenGameDefine()}) {
        for (const auto& group : lobby->GAME_LOCATION_LIST) {
            for (const std::string& game : group.games) {
                EXPECT_TRUE(lobby->GAME_INFO.contains(game)) << game;
            }
        }
    }
}

TEST(GameDefines, NumbersTheTasks) {
    const auto& tasks = GameDefines().GAME_TASK;
    // Tasks are keyed by their number as text, and the %s in a name is left for the caller to fill
    // in.
    EXPECT_EQ(tasks.size(), 140u);
    EXPECT_EQ(tasks.at("1").Description, "[563811FF]累积赢桔子5万");
    EXPECT_EQ(tasks.at("140").TaskName, "在血流麻将桔子场进行%s局游戏");
    EXPECT_EQ(GameDefines().GAME_ITEM.at(ROOM_CARD_ID).name, "房卡");
}

TEST(GameDefines, RanksCountAllKindsOfAGame) {
    Client client;
    for (const int kind : {420, 480, 600, 920}) {
        // Asks with a neighbouring kind, 421 for 420, and expects the request to name the first
        // kind of the game.
        GameDefines().operations.at(kind).ShowRank(kind + 1);
        EXPECT_EQ(client.heard("request"),
                  Lines{"request getUserPlayRecord " + std::to_string(kind) + " 128 20"});
    }
}

}  // namespace tables
