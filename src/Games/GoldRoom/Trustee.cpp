/*
 * Tracks which seats are on auto-play or have given up, and covers the own hand in either case. A
 * tap on the button only sends a request; the display changes when the server's message reaches
 * UserTrustee, which marks another seat or calls ShowTrustee for the own one. isTrustee and
 * isGiveUp together decide on the cover, so whoever changes one of them must have it set again.
 * Rounds, leaving the seat and ResetAll lead back to the uncovered state.
 */
#include "Games/GoldRoom/Trustee.h"

#include "Games/GoldRoom/LessGold.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static const std::string refuse = "refuseTrust";
static const std::string givenUp = "RenShu_JB";
static const std::string trusted = "tuoguan";

void Trustee::buildScene(SceneObject& panel, const TableProfile& profile, const GoldRoomProfile& gold) {
    constexpr Vector3 head{13, 22, 0};
    hidden(addHandCover(panel, UITable::handCover, gold.coverTop)).addComponent<Button>();
    // A width of 0 means that this room has no separate button for ending auto-play.
    if (gold.refuseWidth > 0) {
        hidden(addButton(panel, refuse, gold.refusePlace, "取消托管", gold.refuseWidth));
    }
    auto& trustee = hidden(addButton(panel, button, gold.trusteePlace, "托    管", 90, 48));
    trustee.find("Text")->get<Label>()->width = 80;
    hidden(trustee.add("00")).addComponent<ParticleSystem>();
    for (const auto& [name, place] : profile.seats) {
        if (gold.marksTrustees) {
            hidden(addLabel(panel, name + "/" + trusted, {place.x < 0 ? 145.0 : -145.0, -10, 0}, "托管", 20));
        }
        auto& mark = hidden(addSprite(panel, name + "/" + givenUp, head, "img_game_mask", 64, 64));
        addLabel(mark, "Text", {}, "认输", 22);
    }
}

Trustee::Trustee(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {
    // Both buttons share one handler, because it asks for the opposite of isTrustee, whichever was
    // tapped.
    for (const auto& each : {button, refuse}) {
        ScriptHelper::AddClick(screen.scriptPanel.getItem(each), [this] { OnClickTrusteeButton(); });
    }
    messages[gold.SUB_S_TRUSTEE] = {.handle = [this](ZOzReader& reader) { onTrustee(reader); },
                                    .waits = false,
                                    .always = true,
                                    .early = !gold.startEndsTrustee};
    if (gold.SUB_S_GIVEUP) {
        messages[*gold.SUB_S_GIVEUP] = {.handle = [this](ZOzReader& reader) { onGiveUp(reader); },
                                        .waits = false,
                                        .always = true,
                                        .early = true};
    }
    // Named with its class, since a call from a constructor doesn't reach an override in a derived
    // class anyway.
    Trustee::ResetAll();
}

std::unique_ptr<TablePart> Trustee::anew() {
    auto next = std::make_unique<Trustee>(screen_, gold_);
    // Set from outside after construction, so it has to be carried over; the new part would
    // otherwise keep the empty default.
    next->onSend = onSend;
    return next;
}

void Trustee::onTrustee(ZOzReader& reader) {
    // The flag comes before the chair in the message. It is read in a statement of its own because
    // the order in which call arguments are evaluated isn't fixed.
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
        ChangeGameObjectActive(screen_.seatItem(game.seatSlot(wChairID), trusted), on);
    }
}

void Trustee::ShowTrustee(bool on) {
    // It asks for the opposite now. A second tap doesn't mean that, nor one that comes too late to end
    // auto-play.
    if (std::exchange(isTrustee, on) != on && (std::exchange(clicked_, false) || !on)) {
        // A change to auto-play gets here only after the player's own tap, a change back always.
        // An answer that repeats the present state leaves clicked_ alone, as the first comparison
        // already fails.
        screen_.scriptPanel.need(button)->renew();
    }
    const double size = on ? gold_.trusteeSize : 1;
    for (const auto* path : {"/Background", "/Text"}) {
        screen_.scriptPanel.need(button + path)->localScale = {size, size, 1};
    }
    // Both flags count: the end of auto-play must not uncover the hand of a player who has given
    // up.
    screen_.CoverHand(isTrustee || isGiveUp);
    screen_.show(refuse, on);
    screen_.show(button + "/00", on);
    screen_.write(button + "/Text", on ? "取消托管" : "托    管");
}

bool Trustee::sendTrustee(bool on) {
    return sendGameMessage(gold_.SUB_C_TRUSTEE, {on});
}

// The server's answer changes what is shown.
void Trustee::OnClickTrusteeButton() {
    const auto& game = *TableLogic::getInstance();
    // isTrustee stays as it is until the server answers. clicked_ and onSend follow only a request
    // that was really sent.
    if (game.isSeat(game.ownChair()) && sendTrustee(!isTrustee)) {
        clicked_ = true;
        onSend();
    }
}

void Trustee::onGiveUp(ZOzReader& reader) {
    const int seats = TableLogic::getInstance()->GAME_PLAYER;
    // The message holds a count and then that many chairs.
    for (int left = reader.count(seats); left > 0; --left) {
        ShowGiveUpView(reader.chair(seats));
    }
}

void Trustee::ShowGiveUpView(int wChairID) {
    const auto& game = *TableLogic::getInstance();
    if (!game.isSeat(wChairID)) {
        return;
    }
    ChangeGameObjectActive(screen_.seatItem(game.seatSlot(wChairID), givenUp), true);
    if (wChairID == game.ownChair()) {
        isGiveUp = true;
        screen_.CoverHand(true);
        // A replay has no LessGold among its parts, so there may be none to close.
        if (auto* exchange = game.part<LessGold>()) {
            exchange->close();
        }
    }
}

void Trustee::onRoundStart() {
    if (gold_.startEndsTrustee) {
        ShowTrustee(false);
    }
}

// The marks stay; there is no hand to cover any more.
void Trustee::uncoverHand() {
    // Must come before ShowTrustee, which works out the cover from both flags.
    isGiveUp = false;
    ShowTrustee(false);
}

void Trustee::UserStateChange(std::uint32_t dwUserID, int wChairID, int) {
    // The own player has left his seat, so the hand that was covered is no longer his.
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID() && wChairID == INVALID_CHAIR) {
        uncoverHand();
    }
}

void Trustee::onRoundEnd(const std::vector<std::int64_t>&) {
    uncoverHand();
}

void Trustee::clearGiveUps() {
    isGiveUp = false;
    screen_.hideAtSeats(givenUp);
}

// A round that comes back doesn't tell who has given it up.
void Trustee::ResetAll() {
    if (!TableLogic::getInstance()->restoring()) {
        clearGiveUps();
    }
    screen_.hideAtSeats(trusted);
    // Comes after the give-ups are settled: in a restored round isGiveUp may still be true, and
    // then the hand stays covered.
    ShowTrustee(false);
}

}  // namespace tables
