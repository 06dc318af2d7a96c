#pragma once

#include <functional>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Auto-play: the server plays for a seat that has it on. The own seat switches it, the others carry a mark.
class Trustee : public TablePart {
  public:
    struct Messages {
        int SUB_S_TRUSTEE = 0;
        int SUB_C_TRUSTEE = 0;
    };

    static void buildScene(SceneObject& panel, const TableProfile& profile);

    // onSend is called after the player has switched it.
    Trustee(UITable& screen, Messages messages, std::function<void()> onSend);

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    void ResetAll() override;

    void onTrustee(ZOzReader& reader);
    void UserTrustee(bool on, int wChairID);

  private:
    void ShowTrustee(bool on);
    void OnClickTrusteeButton();

    UITable& screen_;
    const Messages messages_;
    const std::function<void()> onSend_;
    bool isTrustee = false;
};

}  // namespace tables
