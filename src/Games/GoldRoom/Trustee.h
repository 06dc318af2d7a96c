#pragma once

#include <functional>

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Who doesn't play himself: for a seat with auto-play the server plays, and one that has given up is out of
// the round. The own hand is covered then.
class Trustee : public TablePart {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile, const GoldRoomProfile& gold);

    Trustee(UITable& screen, const GoldRoomProfile& gold);

    static inline const std::string button = "game_trusteeship";

    bool isTrustee = false;  // the own seat, as the server says
    bool isGiveUp = false;
    // Called after the player has switched it.
    std::function<void()> onSend = [] {};

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundStart() override;
    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    void ResetAll() override;
    std::unique_ptr<TablePart> anew() override;

    void onTrustee(ZOzReader& reader);
    void UserTrustee(bool on, int wChairID);
    bool sendTrustee(bool on);
    // A round begins that nobody has given up.
    void clearGiveUps();

  private:
    void onGiveUp(ZOzReader& reader);
    void ShowGiveUpView(int wChairID);
    void ShowTrustee(bool on);
    void uncoverHand();
    void OnClickTrusteeButton();

    UITable& screen_;
    bool clicked_ = false;  // the switch; the server hasn't answered yet
    const GoldRoomProfile& gold_;
};

}  // namespace tables
