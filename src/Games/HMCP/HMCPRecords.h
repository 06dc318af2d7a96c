#pragma once

#include <array>
#include <string>
#include <vector>

#include "Games/HMCP/HMCPCards.h"
#include "Games/HMCP/HMCPHand.h"
#include "Games/Mahjong/Records.h"

namespace tables::HMCP {

// A round as it is dealt.
struct HMCPGameStart {
    struct Seat {
        // As the cards came, and after the server has replaced the xi cards among them.
        HMCPHand cbCardData, cashedCardData;
        int cbXiCard = 0;
    };

    int wbankerUser = INVALID_CHAIR;
    int wCurrentUser = INVALID_CHAIR;  // who acts first
    int cbUserAction = 0;
    std::array<Seat, 3> seats;  // by chair; the live table knows the own hand alone
    int cbLeftCardCount = 0;
    std::vector<int> cbJiangCard;
    bool cbBuyOperation = false;  // the player has said whether he buys the deal
};

HMCPGameStart readHMCPStart(ZOzReader& reader, int ownChair, const MahjongProfile& profile);
HMCPGameStart readHMCPRecordStart(ZOzReader& reader, const MahjongProfile& profile);

// A kong that can be made: the card, and the claim to make it with.
struct HMCPGang {
    int card = 0;
    int claim = 0;
    bool operator==(const HMCPGang&) const = default;
};

std::vector<HMCPGang> readHMCPGangs(ZOzReader& reader, const MahjongProfile& profile);

// The end of a round.
struct HMCPGameEnd {
    struct Seat {
        std::vector<int> cbCardData;
        std::vector<WeaveItem> melds;
        std::vector<std::string> huData;  // what the win is called
        bool won = false;
        int fourteenthCard = 0;
        std::int64_t lGameScore = 0;
        int lSelfScore = 0;  // hu points
        int cbXiCard = 0;
        bool bBuyZ = false;
    };
    std::array<Seat, 3> seats;  // by chair
    std::vector<int> cbJiangCard;

    static std::vector<std::string> getHuData(int cbHuRight1, int cbHuRight2);
};

HMCPGameEnd readHMCPEnd(ZOzReader& reader, const MahjongProfile& profile);

// A running round, as the server tells it to who comes back.
struct HMCPGameScene {
    struct Seat {
        std::vector<int> discards;
        std::vector<WeaveItem> melds;
        bool bBuyZ = false;
        bool tianTing = false;
    };

    bool buying = false;  // the deal isn't bought yet
    bool begins = false;  // no discard lies there
    bool asking = false;  // it is nobody's turn
    HMCPGameStart start;
    std::array<Seat, 3> seats;  // by chair
    int wOutCardUser = INVALID_CHAIR;
    int cbOutCardData = 0;
    int cbSendCardData = 0;  // drawn last
    std::vector<HMCPGang> gangs;
};

HMCPGameScene readHMCPScene(ZOzReader& reader, int ownChair, const MahjongProfile& profile);

}  // namespace tables::HMCP
