/*
 * Runs the countdown that starts when the own player sits down, and the button that asks for
 * another table. UserStateChange passes over a repeated own status, stops the old countdown and
 * starts a new one on US_SIT. TuiChuCountdown waits, then checks the state afresh before it stands
 * the player up or makes him ready. offerTable sets the button's text and visibility on a user's
 * change and on a reset.
 */
#include "Games/GoldRoom/IdleCountdown.h"

#include "Common/GlobalDef.h"
#include "Games/GoldRoom/countOnCompass.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables {

static constexpr auto change = "RoomNum/Change";

// In the place of the ready button.
void IdleCountdown::buildScene(SceneObject& panel) {
    hidden(addButton(panel, change, panel.find("RoomNum/Start")->localPosition, "换桌", 180));
}

IdleCountdown::IdleCountdown(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {
    ScriptHelper::AddClick(screen.scriptPanel.getItem(change), [] {
        const auto& session = GameSocketBase::getInstance();
        auto& game = *TableLogic::getInstance();
        // The button stays visible while a request is under way, so the click itself checks
        // whether one may be sent.
        if (session.mayAsk(session.chair) && !game.isSeat(game.ownChair())) {
            game.checkRoundData();
        }
    });
}

// A round's settlement offers it, too. Who has asked for one, or for a chair, is told to wait.
void IdleCountdown::offerTable() {
    const auto& data = GlobalDataManager::getInstance();
    const auto& game = *TableLogic::getInstance();
    const bool stands = data.isGoldenGame() && data.getSelfUser() && !game.isSeat(game.ownChair());
    const auto& session = GameSocketBase::getInstance();
    const bool shown = stands || session.table.rests();
    screen_.write(std::string(change) + "/Text", session.mayAsk(session.chair) ? "换桌" : UIWaiting::text);
    screen_.show(change, shown);
    if (shown && game.isCleared()) {
        screen_.show("RoomNum", true);
    }
}

void IdleCountdown::UserStateChange(std::uint32_t dwUserID, int, int cbUserStatus) {
    const auto& data = GlobalDataManager::getInstance();
    offerTable();
    // Acting on a repeated status would give an idle player his full time again.
    if (dwUserID != data.getSelfUserID() || cbUserStatus == tuiChucbUserStatus) {
        return;
    }
    tuiChucbUserStatus = cbUserStatus;
    stop();
    if (cbUserStatus == US_SIT && (gold_.makesReady || data.isGoldenGame())) {
        tuiChuCoroutine = countdown_.start(TuiChuCountdown());
        // The exchange comes first, so that sitting down uses up the flag even where the profile
        // doesn't make him ready.
        if (std::exchange(firstGame, false) && gold_.makesReady) {
            screen_.OnClickStandby();
        }
    }
}

void IdleCountdown::stop() {
    // With no countdown running the compass is left alone, as it may be counting for LessGold.
    if (World::current().scheduler.running(tuiChuCoroutine)) {
        countdown_.clear();
        countOnCompass(0);
    }
}

void IdleCountdown::ResetAll() {
    // After this US_SIT counts as new, even if it was the status acted on last.
    tuiChucbUserStatus = US_NULL;
    offerTable();
}

Coroutine IdleCountdown::TuiChuCountdown() {
    // The time is chosen once, at the start: by default 60 seconds while the round's end is being
    // shown and 30 otherwise.
    const bool roundEnds = TableLogic::getInstance()->gameEndAniming();
    const int seconds = roundEnds ? gold_.idleSecondsAtEnd : gold_.idleSeconds;
    countOnCompass(seconds);
    co_await WaitForSeconds(seconds);
    // Forgetting the status lets a repeated US_SIT start another countdown if this one ends
    // without effect.
    tuiChucbUserStatus = US_NULL;
    const auto& data = GlobalDataManager::getInstance();
    auto& session = GameSocketBase::getInstance();
    // Who has stood up since is told to no seat.
    const auto* self = data.getSelfUser();
    if (!self || self->cbUserStatus != US_SIT || !session.mayAsk(session.ready)) {
        co_return;
    }
    if (data.isGoldenGame()) {
        session.AutoStandup();
    } else {
        screen_.OnClickStandby();
    }
}

}  // namespace tables
