/*
 * Runs recorded and scripted rounds through the whole table and compares what a player would see.
 * messagesOf() turns a recorded round into live messages, Table delivers them or replays the
 * record, and seen() reduces the screen to a text that both ways must share. The same messages
 * also serve to test recovery after random input. Further tests read replay titles and totals,
 * make sure a replay sends nothing, and look for expected lines in the output of sample scripts.
 * Time moves only through world.advance(), so each test sets its own pace.
 */
#include <filesystem>
#include <random>
#include <set>

#include "Common/GameKindDefine.h"
#include "Samples.h"

namespace tables {

namespace {

constexpr int deal = 101;
// Seconds from one item of a replay to the next. Live messages are delivered at the same pace, so
// that the two can be compared step by step.
constexpr double itemTime = 2;
constexpr double settled = 6;  // after the last item

struct Message {
    int number = 0;
    Bytes body;
};

// The items of a recorded round are the server's messages with other numbers; the deal has all hands.
std::vector<Message> messagesOf(ZOzReader record) {
    // Left is the number in the record, right the number of the live message. Items with a number
    // that isn't listed are dropped.
    const std::map<int, int> numbers{{200, deal}, {202, 104}, {203, 105}, {204, 103}, {205, 108},
                                     {206, 110},  {207, 111}, {208, 112}, {209, 118}};
    std::vector<Message> messages;
    while (!record.atEnd()) {
        const auto head = ReadPR_DataHead(record);
        // The body is read even if the item is dropped later, because the reader must stand at the
        // next head when the loop goes on.
        Bytes body(static_cast<std::size_t>(head.wDataSize));
        std::ranges::generate(body, [&record] { return static_cast<std::uint8_t>(record.readByte()); });
        if (head.wIdentifier == 200) {
            // Forty bytes go, two hands of twenty cards, so that the live deal carries a single
            // hand as it would for the player of chair 0. The body must have at least 64 bytes for
            // this.
            body.erase(body.begin() + 24, body.begin() + 64);
        }
        if (const auto number = numbers.find(head.wIdentifier); number != numbers.end()) {
            messages.push_back({number->second, body});
        }
    }
    return messages;
}

class DDZRounds : public testing::Test, protected SampleRecords {
  protected:
    DDZRounds() : SampleRecords("ddz-rounds.txt") {}

    ZOzReader round(int number) const {
        ZOzReader reader(records->file("round" + std::to_string(number)).value());
        // Moves the reader past the header, since messagesOf() expects it to stand at the first
        // item.
        ReadRecordHeader(reader);
        return reader;
    }
};

// A table for the player of chair 0.
class Table : public Client {
  public:
    void replay(const std::shared_ptr<const RecordFolder>& records,
                const std::shared_ptr<PlayRecord>& playRecord) {
        openReplay(QZ_DZZ_KIND_ID, records, playRecord);
    }
    void open() {
        // The names appear in the settlement rows that seen() collects, so they have to be the
        // ones in the record, in the order of the chairs.
        const std::array players{"小雨", "老周", "阿梅"};
        data.selfUserID = 10;
        data.serverType = SERVER_TYPE_ROOM;
        data.gameStatus = 101;
        data.roomData = RoomData{.dwGameSet = 0x40};
        openTable(QZ_DZZ_KIND_ID, 3);
        for (int chair = 0; chair < 3; ++chair) {
            data.getUserByChair(chair)->szNickName = players[static_cast<std::size_t>(chair)];
        }
        game().onOpenRoomEnterCallbcak();
    }
    void deliver(const Message& message) {
        ZOzReader reader(message.body);
        game().onGameEventCallback(message.number, reader);
    }

    // What a live table and a replay both show: neither the others' hands nor what the player picks.
    std::string seen() const {
        std::string all = text("play3/BeiShu");
        for (int view = 0; view < 3; ++view) {
            // Splitting at the commas leaves a space before each later part, hence the space in "
            // open" and " raised". From "seat 0 hand D2 H2, raised H2" only "seat 0 hand D2 H2" is
            // kept.
            for (const auto& group : split(seatText(view), ',')) {
                all += group.starts_with(" open") || group.starts_with(" raised") ? "" : group;
            }
            all += "\n";
        }
        // The visibility is part of the loop condition: with the settlement hidden no cell is
        // read, so its appearance alone changes the text.
        for (int line = 1; line <= 3 && shown("UI_Settlement"); ++line) {
            for (int column = 1; column <= 4; ++column) {
                all += "\n" + text("UI_Settlement/Frame_0" + std::to_string(line) + "/Text" +
                                   std::to_string(column));
            }
        }
        return all;
    }
};

TEST_F(DDZRounds, ALiveTableAndAReplayShowTheSame) {
    for (const int number : {1, 2}) {
        std::vector<std::string> live, replayed;
        const auto messages = messagesOf(round(number));
        {
            Table table;
            table.open();
            for (const auto& message : messages) {
                table.deliver(message);
                // The deal gets four seconds, every other message two. With the last look after
                // the settling time, live holds one text more than there are messages.
                table.world.advance(message.number == deal ? 2 * itemTime : itemTime);
                live.push_back(table.seen());
            }
            table.world.advance(settled);
            live.push_back(table.seen());
        }
        Table table;
        table.replay(records, records->playRecord());
        if (number == 2) {
            // The replay opens with the first round, and one click leads to the second.
            table.click("UI_RePlay/Next");
        }
        // Looking 0.05 seconds early puts the samples at 1.95, 3.95, 5.95 and so on, each shortly
        // before the next item is due instead of right on the change.
        table.world.advance(itemTime - 0.05);
        while (replayed.size() < messages.size()) {
            replayed.push_back(table.seen());
            table.world.advance(itemTime);
        }
        table.world.advance(settled);
        replayed.push_back(table.seen());
        EXPECT_EQ(live, replayed);
        EXPECT_TRUE(table.shown("UI_Settlement"));
    }
}

// Whatever a server sends in between: with the next deal the table is in order.
TEST_F(DDZRounds, ADealPutsAnyTableInOrder) {
    constexpr int mostNoise = 25;
    const auto messages = messagesOf(round(1));
    // The default seed makes the noise the same on every run, so a failure can be repeated. One
    // generator serves all stages, which therefore get different noise.
    std::mt19937 random;
    const auto upTo = [&random](int most) { return std::uniform_int_distribution(0, most)(random); };
    const auto play = [&messages](Table& table, std::size_t number) {
        for (std::size_t i = 0; i < number; ++i) {
            table.deliver(messages[i]);
            table.world.advance(0.2);
        }
    };
    const auto noise = [&](Table& table) {
        // Numbers run from 100 to 123, the deal included, and a body may be empty or have up to
        // 250 bytes. That rarely fits what the message should hold.
        Message message{100 + upTo(23), Bytes(static_cast<std::size_t>(upTo(250)))};
        for (auto& byte : message.body) {
            // Two bytes in three are 0 to 4, which can pass for chairs or small counts; the others
            // reach up to 0x50.
            byte = static_cast<std::uint8_t>(upTo(2) ? upTo(4) : upTo(0x50));
        }
        ZOzReader scene(message.body);
        // upTo(9) is zero once in ten times, and then the bytes arrive as a whole scene instead of
        // a message.
        upTo(9) ? table.deliver(message) : Table::game().onFrameGameSceneCallback(scene);
        table.click("play3_Card1/Card" + std::to_string(1 + upTo(19)));
        table.click(std::array{"TiShi", "ChuPai", "BuChu", "JiaoDiZhu"}[static_cast<std::size_t>(upTo(3))]);
        // Mostly short steps, but one in six may take up to twelve seconds, so that timeouts also
        // strike amid the noise.
        table.world.advance(upTo(5) ? 0.3 : upTo(12));
    };

    std::string expected;
    // Stage 0 has no noise and gives the expected text, so it has to come first. Stage n plays the
    // first n messages, adds 25 pieces of noise and then plays the round again from its start. The
    // last stage disturbs a finished round.
    for (std::size_t stage = 0; stage <= messages.size(); ++stage) {
        SCOPED_TRACE(stage);
        Table table;
        table.open();
        play(table, stage);
        for (int i = 0; i < mostNoise && stage > 0; ++i) {
            noise(table);
        }
        play(table, messages.size());
        table.world.advance(settled);
        expected = stage == 0 ? table.seen() : expected;
        EXPECT_EQ(table.seen(), expected);
    }
}

// Who has won so far, and how much, is in the list for a private room and in the file for a gold room.
TEST_F(DDZRounds, ARecordTellsWhatKindOfRoomItIsFrom) {
    struct {
        int serverType;
        int kind;
        const char* title;
        // The third title is cut out of the record's name, without the game in front and the
        // number of the match behind. The first follows from the kind, and a gold room of the
        // plain kind has none. 35000 reads 3.5万, as 万 is ten thousand.
        const char* score;
    } const cases[]{{SERVER_TYPE_GOLDEN, QZ_DZZ_GOLD_GAME2_KIND_ID, "斗地主富农场 底分:20000", "3.5万"},
                    {SERVER_TYPE_GOLDEN, QZ_DZZ_KIND_ID, "", "3.5万"},
                    {SERVER_TYPE_RANK, QZ_DZZ_KIND_ID, "12连胜场", "0"}};
    for (const auto& [serverType, kind, title, score] : cases) {
        Table table;
        auto record = std::make_shared<PlayRecord>();
        record->name = "斗地主12连胜第3场";
        record->recordList = Slots<RecordEntry>(1);
        auto& header = record->header.baseInfo;
        header.wServerType = serverType;
        header.wKindID = kind;
        header.users = {{1, "老周", 0, 5, 1002, 35000}, {2, "小雨", 2, 3, 1001, 800}};
        table.replay(records, record);
        EXPECT_EQ(table.text("Lbl_Room"), title);
        EXPECT_EQ(table.shown("Lbl_Round"), serverType == SERVER_TYPE_RANK);
        EXPECT_EQ(table.text("play2/Text"), "老周");
        EXPECT_EQ(table.text("play2/Score"), score);
    }
}

TEST_F(DDZRounds, AStepShowsThePlayersAndTheirTotalsWhilePaused) {
    Table table;
    table.replay(records, records->playRecord());
    // A replay runs by itself, so this click halts it, and what shows afterwards comes from the
    // single step.
    table.click("UI_RePlay/Play");
    table.click("UI_RePlay/Next");
    table.world.advance(1);
    EXPECT_EQ(table.text("play1/Text") + table.text("play1/Score"), "阿梅16");
    EXPECT_EQ(table.text("play2/Text") + table.text("play2/Score"), "老周-32");
}

// Whatever is touched, and whatever the replayed player was asked.
TEST_F(DDZRounds, AReplaySendsNothing) {
    for (const int serverType : {SERVER_TYPE_ROOM, SERVER_TYPE_GOLDEN}) {
        Table table;
        std::string sent;
        // The listener is in place before the replay opens, so anything sent while opening counts
        // too.
        table.world.output.listen([&sent](const Event& event) {
            sent += event.what == "sent" || event.what == "session" ? event.detail + "\n" : "";
        });
        const auto record = records->playRecord();
        record->header.baseInfo.wServerType = serverType;
        table.replay(records, record);
        // 160 steps of half a second make 80 seconds. The settlement at the end proves that the
        // replay got through a round despite the clicks.
        for (int i = 0; i < 160; ++i) {
            table.world.advance(0.5);
            for (const auto* button : {"play3_Card1/Card1", "TiShi", "ChuPai", "ChuPai2", "BuChu", "YaoBuQi",
                                       "JiaoDiZhu", "jiabei", "MingPai", "refuseTrust", "RoomNum/Start"}) {
                table.click(button);
            }
        }
        EXPECT_TRUE(table.shown("UI_Settlement"));
        EXPECT_EQ(sent, "");
    }
}

TEST(DDZSamples, ThePrivateRoomHasEveryTypeOfPlay) {
    std::set<std::string> voices;
    const auto lines = play("ddz-room.txt");
    for (const auto& line : lines) {
        // The name of the play follows "an_", whatever stands before it. Lines without a voice add
        // an empty entry that is not looked for.
        const auto voice = line.find("an_");
        voices.insert(voice == line.npos ? "" : line.substr(voice + 3));
    }
    for (const auto* voice : {"5", "dui1", "tuple13", "sandaiyi", "sandaiyidui", "sidaier", "sidailiangdui",
                              "shunzi", "liandui", "feiji", "zhadan", "wangzha"}) {
        EXPECT_TRUE(voices.contains(voice)) << voice;
    }
    expectInOrder(
        lines, {"Lbl_Round shown \"局数:3/6\" at -600,348", "7.58 sent 5 08 05 09 08 37 16 15",
                "UI_Settlement shown at 0,0",
                "seat 0 hand JOKER joker D2 C2 H2 DA CA DK CK HK DQ CQ HQ H10 H9 D3 C3, raised JOKER joker",
                "UI_Settlement shown at 0,0", "UI_Settlement shown at 0,0", "110.13 sound Special_Chuntian",
                "UI_Settlement shown at 0,0", "UI_Over/frame/Play1/Text4 shown \"72\" at 370,0"});
}

TEST(DDZSamples, TheGoldRoomGoesOnAfterAutoPlayAndALostConnection) {
    expectInOrder(
        play("ddz-gold.txt"),
        {"Lbl_Room shown \"斗地主贫农场 底分:1500\" at -580,375", "20.02 sent 7 01",
         "TrusteePanel shown \"shade\" at 0,-443", "25.52 sent 7 00",
         "TrusteePanel hidden \"shade\" at 0,-443",
         "seat 0 hand D2 H2 S2 CK SK H10 S10 C8 H8 S8, raised H10 S10 C8 H8 S8",
         "seat 0 hand D2 H2 S2 CK SK H10 S10 C8 H8 S8", "seat 1 cards 17", "seat 2 cards 2",
         "34.77 sent 5 05 05 18 28 38 2a 3a", "UI_Settlement shown at 0,0", "46.85 session sendReadyMsg"});
}

// The text doesn't know what the player plays: the round must fit whatever it is.
TEST(DDZSamples, TheLiveTableFitsWhateverThePlayerDoes) {
    constexpr double longest = 600;
    std::set<std::size_t> left;
    for (unsigned seed = 0; seed < 40; ++seed) {
        SCOPED_TRACE(seed);
        // Every seed has its own generator, so the one named in a failure can be run alone.
        std::mt19937 random(seed);
        const auto upTo = [&random](int most) { return std::uniform_int_distribution(0, most)(random); };
        Client client;
        TableScript script(client.world, "samples/ddz-live.txt", [](const std::string&) {});
        script.start();
        std::string hand;
        while (!script.done() && client.world.scheduler.now() < longest) {
            client.world.advance(0.25);
            // Keeps the last hand seen while the first card was still shown, because the slots may
            // be gone when the script ends.
            hand = client.shown("play3_Card1/Card1") ? seatText(0) : hand;
            client.click("DoubleClick");
            const int first = 1 + upTo(19);
            // upTo(4) is drawn anew at each check, so long runs are rare: the first card is
            // certain, a second has four chances in five, a third then three in five, and more
            // than five are impossible. Slots past 20 fall on the last card.
            for (int slot = first; slot <= first + upTo(4); ++slot) {
                client.click("play3_Card1/Card" + std::to_string(std::min(slot, 20)));
            }
            client.click(
                std::array{"TiShi", "ChuPai", "ChuPai2", "BuChu"}[static_cast<std::size_t>(upTo(3))]);
            // Plays what a hint has just picked, or tries the random cards if the other button did
            // nothing.
            client.click("ChuPai");
        }
        ASSERT_TRUE(script.done());
        EXPECT_NE(hand, "");
        left.insert(hand.size());
        client.world.advance(10);
        client.click("UI_Settlement/Anim2/QueDing");
        EXPECT_TRUE(client.shown("UI_Over"));
    }
    // The lengths of the last hands must differ between seeds, or the clicks would have had no
    // effect on the rounds.
    EXPECT_GT(left.size(), 5U);
}

}  // namespace

}  // namespace tables
