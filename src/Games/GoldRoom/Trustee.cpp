#include "Games/GoldRoom/Trustee.h"

#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static const std::string cover = "TrusteePanel";
static const std::string refuse = "refuseTrust";
static const std::string button = "game_trusteeship";

void Trustee::buildScene(SceneObject& panel, const TableProfile& profile) {
    auto& shade = hidden(addSprite(panel, cover, {0, -318, 0}, "shade", 1422, 164));
    shade.addComponent<Button>(1422, 164);
    hidden(addButton(panel, refuse, {0, -318, 0}, "取消托管", 180));
    auto& trustee = hidden(addButton(panel, button, {371, 365, 0}, "托    管", 90, 48));
    trustee.find("Text")->get<Label>()->width = 80;
    hidden(trustee.add("00")).addComponent<ParticleSystem>();
    for (std::size_t seat = 1; seat < profile.seats.size(); ++seat) {
        const auto& [name, place] = profile.seats[seat];
        hidden(addLabel(panel, name + "/tuoguan", {place.x < 0 ? 145.0 : -145.0, -10, 0}, "托管", 20));
    }
}

Trustee::Trustee(UITable& screen, Messages messages, std::function<void()> onSend)
    : screen_(screen), messages_(messages), onSend_(std::move(onSend)) {
    for (const auto& each : {button, refuse}) {
        ScriptHelper::AddClick(screen.scriptPanel.getItem(each), [this] { OnClickTrusteeButton(); });
    }
}

void Trustee::onGameEventCallback(int wSubCmdID, ZOzReader& pszData) {
    if (wSubCmdID == messages_.SUB_S_TRUSTEE) {
        onTrustee(pszData);
    }
}

void Trustee::onTrustee(ZOzReader& reader) {
    const bool on = reader.readBoolean();
    UserTrustee(on, reader.chair(TableLogic::getInstance()->GAME_PLAYER));
}

void Trustee::UserTrustee(bool on, int wChairID) {
    const auto& game = *TableLogic::getInstance();
    if (!game.isSeat(wChairID)) {
        return;
    }
    if (wChairID == game.ownChair()) {
        ShowTrustee(on);
    } else {
        ChangeGameObjectActive(screen_.seatItem(game.seatSlot(wChairID), "tuoguan"), on);
    }
}

void Trustee::ShowTrustee(bool on) {
    isTrustee = on;
    screen_.show(cover, on);
    screen_.show(refuse, on);
    screen_.show(button + "/00", on);
    screen_.write(button + "/Text", on ? "取消托管" : "托    管");
}

// The server's answer changes what is shown.
void Trustee::OnClickTrusteeButton() {
    if (sendGameMessage(messages_.SUB_C_TRUSTEE, {!isTrustee})) {
        onSend_();
    }
}

void Trustee::onRoundEnd(const std::vector<std::int64_t>&) {
    ShowTrustee(false);
}

void Trustee::ResetAll() {
    ShowTrustee(false);
    for (int chair = 0; chair < TableLogic::getInstance()->GAME_PLAYER; ++chair) {
        UserTrustee(false, chair);
    }
}

}  // namespace tables
