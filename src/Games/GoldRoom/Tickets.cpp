/*
 * Books the tickets and points that the server grants and shows them at the table. A message first
 * adds to AddTicketCached, by chair and reason, and for the own chair to the account as well. At
 * the round's end onRoundEnd picks the chairs, and beforeSettlement then plays their effects one
 * after another. ShowTicketAnim empties the entry it shows, so the same tickets don't appear
 * twice.
 */
#include "Games/GoldRoom/Tickets.h"

#include "Common/ACommonFunc.h"
#include "Games/Table/HeadPicture.h"
#include "Games/Table/SceneParts.h"

namespace tables {

// Seconds, both for how long an effect stays visible and for the wait before the next chair's, so
// the two can't overlap.
static constexpr double effectTime = 3.4;
static const std::string gain = "ticket_TeXiao_Anim";

void Tickets::buildScene(SceneObject& panel, const TableProfile& profile, const GoldRoomProfile& gold) {
    hidden(addLabel(panel, gold.pointsLabel, gold.pointsPlace, "", 22));
    for (const auto& seat : profile.seats) {
        // Points from the seat towards the middle: a seat at x = -650 gets its effect 260 to the
        // right, one at 650 gets it 260 to the left.
        const double inward = seat.place.x < 0 ? 1 : -1;
        auto& effect = hidden(panel.add(seat.name + "/" + gain, {inward * 260, 22, 0}));
        effect.addComponent<HideAfter>(effectTime);
        addSprite(effect, "ticket_Ico_Anim", {-35, 0, 0}, "img_contest_ticket", 60, 40);
        addLabel(effect, "Text", {30, 0, 0}, "", 30);
        addLabel(effect, "NameText", {0, -34, 0}, "", 18);
    }
}

Tickets::Tickets(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {
    screen.hideAtSeats(gain);
    // The handler captures this, so the part must stay at its address; anew() makes a fresh one
    // instead of a copy.
    messages[gold.SUB_S_ADDSCORE] = {
        .handle = [this](ZOzReader& reader) { onAddScore(reader); }, .waits = false, .always = true};
}

void Tickets::onAddScore(ZOzReader& reader) {
    constexpr int unknown = 999;
    const auto& game = *TableLogic::getInstance();
    const int uTicket = reader.readByte();
    const int wChairID = reader.chair(game.GAME_PLAYER);
    const auto llAddScore = reader.readLong();
    // The reason is the last byte and may be absent; such tickets are cached under 999.
    const int uType = reader.atEnd() ? unknown : reader.readByte();
    if (!game.isSeat(wChairID)) {
        return;
    }
    AddTicketCached[{wChairID, uType}] += uTicket;
    if (wChairID == game.ownChair()) {
        auto& account = GlobalDataManager::getInstance().userAccount;
        account.matchTicket += uTicket;
        // With addsPoints the message holds an increase, otherwise the new total: 100 in the
        // account and 30 in the message give 130 or 30. The sum is unsigned because signed
        // overflow would be undefined.
        const auto before = static_cast<std::uint64_t>(gold_.addsPoints ? account.AllAddScore : 0);
        account.AllAddScore = static_cast<std::int64_t>(before + static_cast<std::uint64_t>(llAddScore));
        showUserAllAddScore();
    }
}

void Tickets::UserStateChange(std::uint32_t dwUserID, int, int) {
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID()) {
        showUserAllAddScore();
    }
}

void Tickets::showUserAllAddScore() {
    const auto& data = GlobalDataManager::getInstance();
    screen_.write(gold_.pointsLabel,
                  "积分: " + formatScoreText(static_cast<double>(data.userAccount.AllAddScore)));
    screen_.show(gold_.pointsLabel, data.isGoldenGame());
}

void Tickets::onRoundEnd(const std::vector<std::int64_t>& scores) {
    chairs_.clear();
    for (std::size_t chair = 0; chair < scores.size(); ++chair) {
        // With ticketsForGains, scores of {5, -5, 0} leave chair 0 alone; without it all three
        // chairs are listed.
        if (GlobalDataManager::getInstance().isGoldenGame() &&
            (scores[chair] > 0 || !gold_.ticketsForGains)) {
            chairs_.push_back(static_cast<int>(chair));
        }
    }
}

Coroutine Tickets::beforeSettlement() {
    // Taken out before the first wait, so a list that is rebuilt meanwhile can't disturb the loop.
    const auto chairs = std::exchange(chairs_, {});
    for (const int chair : chairs) {
        if (gold_.shownTickets && ShowTicketAnim(chair, gold_.shownTickets)) {
            co_await WaitForSeconds(effectTime);
        }
    }
}

bool Tickets::ShowTicketAnim(int wChairID, int uType) {
    // A pair that was never cached is created here with 0, which counts as nothing to show.
    const int uTicket = std::exchange(AddTicketCached[{wChairID, uType}], 0);
    if (uTicket == 0) {
        return false;
    }
    auto& game = *TableLogic::getInstance();
    const auto effect = screen_.seatItem(game.seatSlot(wChairID), gain);
    const auto* user = game.userAt(wChairID);
    effect->find("Text")->get<Label>()->text = "+" + std::to_string(uTicket);
    effect->find("NameText")->get<Label>()->text = user && gold_.namesTickets ? shownName(*user) : "";
    effect->get<HideAfter>()->Show();
    return true;
}

}  // namespace tables
