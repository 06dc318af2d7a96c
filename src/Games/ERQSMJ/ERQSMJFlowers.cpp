/*
 * Brings the flowers of the two-player game to the shared Flowers code. The constructor ties one
 * handler for a replaced flower to both the live message and the record item. readRounds() fills
 * the rounds that were laid after the deal, and flowerRules() holds the numbers that scene and
 * game share.
 */
#include "Games/ERQSMJ/ERQSMJFlowers.h"

#include "Games/Mahjong/MahjongTable.h"

namespace tables::ERQSMJ {

ERQSMJFlowers::ERQSMJFlowers() : Flowers(flowerRules()) {
    constexpr int SUB_S_HUA_REPLACE_CARD = 114;
    constexpr int itemHuaReplaceCard = 213;
    const auto onHuaReplaceCard = [this](int chair, ZOzReader& reader) {
        draw(chair, reader.tile(table->mahjong.MAX_INDEX()), true);
        reader.readByte();  // the seat's number, which the table counts
    };
    messages[SUB_S_HUA_REPLACE_CARD] = {[this, onHuaReplaceCard](ZOzReader& reader) {
        onHuaReplaceCard(reader.chair(table->GAME_PLAYER), reader);
    }};
    // A record stores the chair as one byte, unlike the live message, and the handler returns a
    // time as well: 1 + 0.6 = 1.6.
    items[itemHuaReplaceCard] = [this, onHuaReplaceCard](ZOzReader& reader) {
        onHuaReplaceCard(reader.chairByte(table->GAME_PLAYER), reader);
        return rules.drawn + rules.drawnMarked;
    };
}

const FlowerRules& ERQSMJFlowers::flowerRules() {
    // The first flower follows nine characters and seven honours: 1 + 9 + 7 = 17.
    static const FlowerRules rules{.first = 17,
                                   .slotMarks = "DownAnchor/Hua_UserCardController_",
                                   .effect = ERQSMJFlowerEffect,
                                   .before = 0.6,
                                   .marked = 0.8,
                                   .filled = 0.3,
                                   .sorts = true,
                                   .drawn = 1,
                                   .drawnMarked = 0.6};
    return rules;
}

void ERQSMJFlowers::readRounds(ZOzReader& reader) {
    constexpr int most = 4;
    const int places = table->mahjong.handSlots;
    std::vector<int> m_uNum;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        m_uNum.push_back(reader.readByte());
    }
    rounds.assign(most, {});
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        // The message holds four blocks for each chair however many were played, so all of them
        // are read. With the counts 2 and 0 eight blocks pass, and only the first two are kept.
        for (int round = 0; round < most; ++round) {
            const int number = reader.count(places);
            reader.skip(places);  // the flowers
            auto tiles = reader.tiles(places, table->mahjong.MAX_INDEX());
            // Cuts off the filling behind the tiles that really came.
            tiles.resize(number);
            if (round < m_uNum[chair]) {
                rounds[round].laid[chair] = number;
                // How many flowers were laid is kept for everybody, the new tiles only for a hand
                // that is known here.
                if (table->knowsHand(chair)) {
                    rounds[round].cbFillCard[chair] = std::move(tiles);
                }
            }
        }
    }
}

}  // namespace tables::ERQSMJ
