#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace tables {

// The result of buying gold (channel 1 or 3) or of taking the allowance (2).
struct RefreshCoinResult {
    int Channel = 0;
    std::int64_t Original = 0;
    std::int64_t AddAmount = 0;
};

// A bet that is open to the table, or the player's own.
struct BetTableData {
    std::string szDescribe;
    std::int64_t llPrize = 0;
    int dwMultiple = 0;      // how often the player has joined
    int PropCount = 0;       // bet cards left
    std::uint32_t dwID = 0;  // of an open bet
};

struct BetCheck {
    int ChairID = 0;
    bool BetWin = false;
    std::int64_t Score = 0;
};

struct MedalAward {
    int dwGoodID = 0;
    int dwGoodNum = 0;
};

// What the shell tells a table of the gold rooms besides the game's own messages.
class GoldCallbacks {
  public:
    virtual ~GoldCallbacks() = default;

    // wStockMultiple in hundredths, the amounts fLimitCell and wKindStock in hundred-thousandths.
    virtual void onUpdateSharesCallback(int /*wChairID*/, std::int64_t /*fLimitCell*/, int /*cbChangeType*/,
                                        int /*wStockMultiple*/, std::int64_t /*wKindStock*/) {}
    virtual void onUserRefreshCoinSuccessResult(const RefreshCoinResult&) {}
    virtual void onUserGetWuYiInfo(const std::vector<MedalAward>&) {}
    virtual void onGoldMatchInfoCallback() {}
    virtual void onUserOpenRedPackageCallback(int /*wRedID*/) {}
    virtual void onUserRedPacketSuccessCallback(std::uint32_t /*dwUserID*/, int /*wKindID*/, int /*wRedID*/,
                                                const std::string& /*szName*/) {}
    virtual void OnRevReqBetTableDataCallback(const BetTableData&) {}
    virtual void OnRevReqBetUserDataCallback(const BetTableData&) {}
    virtual void OnRevReqBetCheckCallback(const BetCheck&) {}
    // When the card counter runs out, in seconds of the device's clock.
    virtual void onUserUpdateRecordToolCallback(std::int64_t /*iRecordToolTime*/) {}
};

}  // namespace tables
