#include "Games/HAGD/HAGDRecordLogic.h"

#include "Games/GoldRoom/Trustee.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/HAGD/HAGDParts.h"

namespace tables {

void HAGDRecordLogic::InitObj() {
    HAGDTable::InitObj();
    parts = goldRoomParts(profile, hagdRecordRoom(), true);
    const auto handler = [this](auto handle, double seconds = 0) {
        return [this, handle, seconds](ZOzReader& reader) {
            (this->*handle)(reader);
            return seconds;
        };
    };
    const auto onTrustee = [part = part<Trustee>()](ZOzReader& reader) {
        part->onTrustee(reader);
        return 0.0;
    };
    // The cards of a tribute follow each other at once.
    constexpr double tributeTime = -1.8;
    screen().hideLiveControls();
    hand->EnableTouch(false);
    player_.emplace(*this, screen().scriptPanel,
                    std::map<int, RecordPlayer::Handler>{
                        {200, handler(&HAGDRecordLogic::onGameStart)},
                        {201, handler(&HAGDRecordLogic::onPayTribute, tributeTime)},
                        {202, handler(&HAGDRecordLogic::onOutCard)},
                        {203, handler(&HAGDRecordLogic::onPassCard)},
                        {204, handler(&HAGDRecordLogic::onRecordEnd)},
                        {205, onTrustee},
                        {206, handler(&HAGDRecordLogic::onSystemMessage)},
                    });
    arrange();
    player_->start();
}

// The open hands lie in a row, each with its seat's plays and tribute below it.
void HAGDRecordLogic::arrange() {
    struct {
        const char* seat;
        Vector3 opened;
        Vector3 plays;
        Vector3 tribute;
    } constexpr places[]{{"play4", {-490, 265, 0}, {-565, 14, 0}, {-300, 14, 0}},
                         {"play3", {100, 265, 0}, {60, 75, 0}, {170, 48, 0}},
                         {"play2", {445, 221, 0}, {565, 14, 0}, {300, 14, 0}}};
    const auto& panel = screen().scriptPanel;
    for (const auto& [seat, opened, plays, tribute] : places) {
        const std::string name = seat;
        const auto middle = panel.need(name)->localPosition;
        panel.need(name + "_Card_mingpai")->localPosition = opened;
        panel.need(name + "_Card2")->localPosition = plays;
        panel.need(name + "/FlyCard")->localPosition = {tribute.x - middle.x, tribute.y - middle.y, 0};
        for (const auto* mark : {"/BuChu", "/JinGong", "/HuanGong"}) {
            panel.need(name + mark)->localPosition = {plays.x - middle.x, plays.y - middle.y, 0};
        }
        panel.need(name + "/CountDown")->localPosition =
            panel.need(name + "/card")->localPosition + Vector3{0, -58, 0};
    }
    panel.need("play1/FlyCard")->localPosition = {460, 155, 0};
    // Beside the hand and the settlement.
    panel.need("UI_RePlay")->localPosition = {620, -190, 0};
    panel.need("UI_RePlay/Previous")->localPosition = {0, 56, 0};
    panel.need("UI_RePlay/Next")->localPosition = {0, -56, 0};
}

// The own turn is only watched, too.
void HAGDRecordLogic::showThinking(int chair, bool thinking) {
    if (thinking && seatSlot(chair) == 1) {
        screen().StopWaiting();
    }
}

void HAGDRecordLogic::onGameStart(ZOzReader& reader) {
    beginRound(readHAGDStart(reader, {0, 1, 2, 3}, true));
    finishDeal();
}

void HAGDRecordLogic::onRecordEnd(ZOzReader& reader) {
    auto ahead = reader;
    const auto end = readHAGDGameEnd(ahead, true);
    onGameEnd(reader);
    player_->showEndScores(
        [&end](int chair) { return end.seats.at(static_cast<std::size_t>(chair)).lGameScore; });
}

void HAGDRecordLogic::checkRoundData() {
    ResetAll();
    player_->getNextRecord();
}

}  // namespace tables
