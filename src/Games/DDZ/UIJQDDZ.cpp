/*
 * Builds and drives what this game adds to the common card table: the questions before the play,
 * the offer to open the hand, the bottom cards, the marks at the seats and the closing words. A
 * press goes to the running DDZTable, and the buttons leave only if it reports that the answer was
 * sent. The questions table ties each Bid to its buttons, countdown and sender, so showing, asking
 * and answering all work from one entry. Figures and head icons take turns at the seats: icons
 * before a round, figures during it.
 */
#include "Games/DDZ/UIJQDDZ.h"

#include <algorithm>
#include <array>

#include "Common/ACommonFunc.h"
#include "Games/DDZ/DDZTable.h"
#include "Games/Table/QuitMenu.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/Table/TileWidgets.h"

namespace tables::DDZ {

namespace {

constexpr int bottomCards = 3;

// The two answers to what the server asks before the first play, by Bid.
struct Question {
    const char* yes;
    const char* no;
    const char* countdown;
    int seconds;
    // Its result decides in answer whether the question leaves the screen.
    bool (DDZTable::*send)(bool yes);
};
// A Bid is used directly as the index, so the entries have to stand in the order call, snatch,
// twice.
constexpr std::array<Question, 3> questions{
    {{"JiaoDiZhu", "buJiao", "CountDown2", 10, &DDZTable::sendCallLord},
     {"QiangDiZhu", "buQiang", "CountDown1", 10, &DDZTable::sendSnagLord},
     {"jiabei", "bujiabei", "CountDown1", 5, &DDZTable::sendDoubleCard}}};

constexpr std::array gameOverWords{"GamOver1", "GamOver2", "GamOver3", "GamOver4"};

std::string bottomCard(int place) {
    return "JiFenBan/Card" + std::to_string(place);
}

void addWord(SceneObject& panel, const std::string& path, const std::string& word, int style) {
    addLabel(hidden(panel.add(path)), "Text", {0, 60, 0}, word, 90)
        .addComponent<SwitchFontController>()
        .Switch(style);
}

}  // namespace

void UIJQDDZ::buildScene(SceneObject& panel, const CardProfile& profile) {
    panel.add("SpineAnimController").addComponent<SpineAnimController>();
    UICardTable::buildScene(panel, profile);
    // The common scene has just built these two and this game doesn't use them, so they can only
    // be removed after that call.
    panel.find("LevelRoom")->destroy();
    panel.find("RulePanel")->destroy();

    auto& board = panel.add("JiFenBan", {0, 350, 0});
    for (int place = 1; place <= bottomCards; ++place) {
        // Places 1, 2 and 3 lie at -58, 0 and 58.
        hidden(board.add("Card" + std::to_string(place), {(place - 2) * 58.0, 0, 0}))
            .addComponent<PokerCard>(50, 68);
    }
    // Raised cards reach up to the own seat: what belongs there stands beside the bottom cards.
    const auto& own = profile.seats.front().place;
    // Positions under play3 count from the own seat, so the seat's place is taken off again to
    // land at (-225, 365) of the panel.
    addLabel(panel, "play3/BeiShuText", Vector3{-225, 365, 0} + Vector3{-own.x, -own.y, 0}, "倍数", 20);
    addLabel(panel, "play3/BeiShu", Vector3{-150, 365, 0} + Vector3{-own.x, -own.y, 0}, "", 22);
    panel.find("GuanZhanIcon")->localPosition = {-190, 330, 0};
    for (const auto& seat : profile.seats) {
        // Points to the middle of the table: a seat on the left has its marks to its right, at +85
        // and +90, and the others at -85 and -90.
        const double inward = seat.place.x < 0 ? 1 : -1;
        hidden(addLabel(panel, seat.name + "/mingpai", {inward * 85, -10, 0}, "明牌", 20));
        hidden(addLabel(panel, seat.name + "/jiabei", {inward * 90, -38, 0}, "", 20));
        // Speech keeps clear of open hands and plays.
        panel.find(seat.name + "/chat")->localPosition =
            seat.place.y < 0 ? Vector3{155, 92, 0} : Vector3{inward * 285, 14, 0};
    }

    struct {
        const char* path;
        const char* caption;
        double x;
    } constexpr buttons[]{{"buJiao", "不叫", -110},     {"JiaoDiZhu", "叫地主", 110},
                          {"buQiang", "不抢", -110},    {"QiangDiZhu", "抢地主", 110},
                          {"bujiabei", "不加倍", -110}, {"jiabei", "加倍", 110}};
    // The three pairs share two places, so only one question may be on the screen at a time.
    for (const auto& [path, caption, x] : buttons) {
        hidden(addButton(panel, path, {x, -110, 0}, caption, 170, 60));
    }
    hidden(addButton(panel, "MingPai", {420, -110, 0}, "明牌", 170, 60));
    hidden(addLabel(panel, "mingpaitishi", {0, -200, 0}, "您已明牌", 22));

    addWord(panel, "GamOver1", "农民失败", 1);
    addWord(panel, "GamOver2", "地主失败", 1);
    addWord(panel, "GamOver3", "农民胜利", 0);
    addWord(panel, "GamOver4", "地主胜利", 0);
    addWord(panel, "TeXiao/ChunTian", "春天", 0);

    addButton(panel, "TopLeft/QuitGame", {565, 365, 0}, "退出", 90, 48);
    buildQuitMenu(panel, {468, 365, 0});
}

UIJQDDZ::UIJQDDZ(ScriptPanel& panel, const CardProfile& profile)
    : UICardTable(panel, profile), figures(panel.need<SpineAnimController>("SpineAnimController")) {
    for (const Bid bid : {call, snatch, twice}) {
        const auto& question = questions.at(bid);
        ScriptHelper::AddClick(panel.need(question.yes), [this, bid] { answer(bid, true); });
        ScriptHelper::AddClick(panel.need(question.no), [this, bid] { answer(bid, false); });
        for (const auto* button : {question.yes, question.no}) {
            panel.need<Button>(button)->settles = 0.3;  // one question follows another in the same place
        }
    }
    ScriptHelper::AddClick(panel.need("MingPai"), [this] { OnClickMingPaiButton(); });
    for (int slot = 1; slot <= 3; ++slot) {
        // Slots count from 1, the heads from 0.
        figures->heads.at(slot - 1) = seatItem(slot, "headIcon");
    }
    moveSideSeats();
}

// Wide screens have more room beside the table.
void UIJQDDZ::moveSideSeats() {
    const auto& pointer = World::current().pointer;
    const double w = pointer.screenWidth;
    const double h = pointer.screenHeight;
    // Compares the ratio without dividing: 1920 x 1080 gives 17280 on both sides, and at exactly
    // 16:9 the seats stay as built.
    if (w * 9 == h * 16) {
        return;
    }
    // 2400 x 1080 and 1792 x 828 count as widest and get 750, while 2160 x 1080 gets 720. Sizes
    // that fit neither test keep the built places.
    const bool widest = (w >= 2200 && h >= 1080) || (w >= 1700 && w <= 1800 && h < 900);
    if (widest || (w >= 2000 && h >= 1080)) {
        const double x = widest ? 750 : 720;
        scriptPanel.need("play2")->localPosition.x = x;
        scriptPanel.need("play1")->localPosition.x = -x;
    }
}

void UIJQDDZ::ShowJiaoDiZhuButton(Bid bid) {
    const auto& question = questions.at(bid);
    // The callback passed along answers no by the same path as the no button.
    ShowButtons({{question.no, question.yes}, question.countdown, question.seconds, [this, bid] {
                     answer(bid, false);
                 }});
}

// The yes button stands for its pair. Doubling counts as well, which JQDDZLogic relies on when it
// holds back the play for a farmer still choosing.
bool UIJQDDZ::asksForBid() const {
    return std::ranges::any_of(
        questions, [this](const auto& question) { return scriptPanel.need(question.yes)->activeSelf(); });
}

void UIJQDDZ::answer(Bid bid, bool yes) {
    // Sent first: if the table reports that nothing went out, the buttons stay and the player can
    // press again.
    if ((DDZTable::getInstance()->*questions.at(bid).send)(yes)) {
        StopWaiting();
    }
}

void UIJQDDZ::ShowMingPaiButton(std::optional<int> multiple) {
    // Kept for the click, which must send the multiple the button shows. Without an offer it is 0
    // and the button is hidden.
    mingPaiMultiple_ = multiple.value_or(0);
    write("MingPai/Text", "明牌 ×" + std::to_string(mingPaiMultiple_));
    show("MingPai", multiple.has_value());
}

void UIJQDDZ::OnClickMingPaiButton() {
    if (DDZTable::getInstance()->sendMingPai(mingPaiMultiple_)) {
        ShowMingPaiButton({});
    }
}

void UIJQDDZ::ShowMingPaiMark(int slot, bool visible) {
    ChangeGameObjectActive(seatItem(slot, "mingpai"), visible);
}

void UIJQDDZ::ShowDoubleCard(int slot, int bType) {
    const auto mark = seatItem(slot, "jiabei");
    // 0 hides the mark, 1 reads "加倍" and 2 "超级加倍". restoreSeat and ResetAll rely on 0 to clear it.
    mark->SetActive(bType > 0);
    mark->get<Label>()->text = bType > 1 ? "超级加倍" : "加倍";
}

void UIJQDDZ::SetDiZhuDiPai(const Cards& bottom) {
    for (int place = 1; place <= bottomCards; ++place) {
        const auto card = scriptPanel.need<PokerCard>(bottomCard(place));
        // Places beyond the list are hidden, so an empty list clears all three.
        const bool known = place <= static_cast<int>(bottom.size());
        card->setCardToSprite(known ? bottom[place - 1] : 0, true);
        card->object().SetActive(known);
    }
}

void UIJQDDZ::SetPlayerIconFram(bool visible) {
    for (int slot = 1; slot <= 3; ++slot) {
        // An empty seat gets no icon or frame, even when they are to be seen.
        const bool shown = visible && userAt(slot);
        ChangeGameObjectActive(seatItem(slot, "headIcon"), shown);
        ChangeGameObjectActive(seatItem(slot, "Icon_frame"), shown);
    }
}

void UIJQDDZ::SetUserInfo(const User* user, int viewSeat) {
    UICardTable::SetUserInfo(user, viewSeat);
    // User data can arrive in the middle of a round. As soon as any figure has a pose, the icons
    // are put away again so that they don't stand with the figures.
    if (std::ranges::any_of(figures->figures(), [](const auto& figure) { return !figure.pose.empty(); })) {
        SetPlayerIconFram(false);
    }
}

void UIJQDDZ::ShowGameOver(bool ownLord, bool lordWon) {
    HideGameOver();
    // The word is told from the player's side: a lord gets "地主胜利" (3) or "地主失败" (1), a farmer
    // "农民失败" (0) when the lord won and "农民胜利" (2) otherwise.
    show(gameOverWords.at(ownLord ? (lordWon ? 3 : 1) : (lordWon ? 0 : 2)), true);
}

void UIJQDDZ::HideGameOver() {
    for (const auto* word : gameOverWords) {
        show(word, false);
    }
}

void UIJQDDZ::ResetAll() {
    UICardTable::ResetAll();
    for (int slot = 1; slot <= 3; ++slot) {
        ShowMingPaiMark(slot, false);
        ShowDoubleCard(slot, 0);
    }
    SetDiZhuDiPai({});
    ShowMingPaiTip(false);
    ShowMingPaiButton({});
    ShowChunTian(false);
    HideGameOver();
    figures->ResetAll();
    // After the figures are reset, since the icons take their place until the next round's figures
    // appear.
    SetPlayerIconFram(true);
}

void UIJQDDZ::hideLiveControls() {
    UICardTable::hideLiveControls();
    // Switched off and not just hidden, because ShowMingPaiButton may still make it visible.
    scriptPanel.need<Button>("MingPai")->enabled = false;
}

}  // namespace tables::DDZ
