/*
 * Plays a recorded round on the usual table with all four hands open. InitObj lets the base class
 * set up the table, then turns touch off and moves the seats' cards apart. From then on the
 * record's messages drive the table through the handlers in items(), most of which are the live
 * game's own.
 */
#include "Games/HAGD/HAGDRecordLogic.h"

#include "Games/GoldRoom/Trustee.h"

namespace tables::HAGD {

void HAGDRecordLogic::InitObj() {
    RecordTable::InitObj();
    hand->EnableTouch(false);
    arrange();
}

HAGDRecordLogic::Items HAGDRecordLogic::items() {
    // The cards of a tribute follow each other at once.
    constexpr double tributeTime = -1.8;
    // The part is looked up once, when the list is made, so it must exist by then and stay as long
    // as the handlers do.
    const auto onTrustee = [part = part<Trustee>()](ZOzReader& reader) {
        part->onTrustee(reader);
        return 0.0;
    };
    return {
        {200, item(&HAGDRecordLogic::onGameStart)},
        {201, item(&HAGDRecordLogic::onPayTribute, tributeTime)},
        {202, item(&HAGDRecordLogic::onOutCard)},
        {203, item(&HAGDRecordLogic::onPassCard)},
        {204, item(&HAGDRecordLogic::onRecordEnd)},
        {205, onTrustee},
        {206, item(&HAGDRecordLogic::onSystemMessage)},
    };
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
        // FlyCard and the marks lie inside the seat, so the seat's own position is taken off; the
        // hand and the plays above are not inside it. With a seat at x = -500, a tribute at -300
        // would get 200.
        panel.need(name + "/FlyCard")->localPosition = {tribute.x - middle.x, tribute.y - middle.y, 0};
        for (const auto* mark : {"/BuChu", "/JinGong", "/HuanGong"}) {
            panel.need(name + mark)->localPosition = {plays.x - middle.x, plays.y - middle.y, 0};
        }
        panel.need(name + "/CountDown")->localPosition =
            panel.need(name + "/card")->localPosition + Vector3{0, -58, 0};
    }
    panel.need("play1/FlyCard")->localPosition = {460, 155, 0};
}

// The own turn is only watched, too.
void HAGDRecordLogic::showThinking(int chair, bool thinking) {
    if (thinking && seatSlot(chair) == 1) {
        screen().StopWaiting();
    }
}

void HAGDRecordLogic::onGameStart(ZOzReader& reader) {
    // A record holds the hands of all chairs and the multiple, whatever the room was.
    beginRound(readHAGDStart(reader, {0, 1, 2, 3}, true));
    finishDeal();
}

}  // namespace tables::HAGD
