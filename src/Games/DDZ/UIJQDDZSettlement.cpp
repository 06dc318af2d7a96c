/*
 * Shows how a round ended: a title, a row for each of the three seats and the buttons that lead
 * on. buildScene creates everything hidden, Init then writes the texts, picks the title and
 * buttons and remembers a heavy loss, and Open makes the result visible. Open relies on what Init
 * left in isLose, so Init has to run first for each round. Objects are found again by path, so
 * names in buildScene and in the later lookups must stay the same.
 */
#include "Games/DDZ/UIJQDDZSettlement.h"

#include <array>

#include "Common/ACommonFunc.h"
#include "Games/DDZ/Allowance.h"
#include "Games/DDZ/DDZParts.h"
#include "Games/DDZ/ReferralShare.h"
#include "Games/DDZ/UIJQDDZ.h"
#include "Games/GoldRoom/RoomLook.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"

namespace tables::DDZ {

// Place of Next and QueDing inside Anim2; as that stands at y -190, the buttons end up at y -226
// on the screen.
static constexpr Vector3 nextPlace{232, -36, 0};

static std::string row(int slot) {
    return "Frame_0" + std::to_string(slot);
}

void UIJQDDZSettlement::buildScene(SceneObject& panel) {
    // One table drives both the captions and the cells. The paths Text1 to Text4 must keep the
    // order of the texts in Init, which finds each cell by its index plus one.
    struct {
        const char* path;
        const char* caption;
        double x;
        double width;
    } constexpr columns[]{{"Text1", "玩家", -260, 270},
                          {"Text2", "底分", -40, 140},
                          {"Text3", "倍数", 110, 120},
                          {"Text4", "得分", 330, 200}};
    constexpr double rowHeight = 92;

    auto& root = hidden(panel.add(sceneObject));
    addSprite(root, "Shade", {}, "shade", coverWidth, coverHeight)
        .addComponent<Button>(coverWidth, coverHeight);
    addSprite(root, "Panel", {}, "panel", 1060, 640);
    constexpr Vector3 title{0, 222, 0};  // below the broadcasts
    // The three titles share one place, so showTitle has to leave a single one active or they
    // would overlap.
    addLabel(root, "win", title, "胜利", 46).addComponent<SwitchFontController>().Switch(0);
    addLabel(root, "lose", title, "失败", 46).addComponent<SwitchFontController>().Switch(1);
    addLabel(root, "ChunTian", title, "春天", 46).addComponent<SwitchFontController>().Switch(0);
    root.add("game_lose_03", title).addComponent<ParticleSystem>();
    for (const auto& [path, caption, x, width] : columns) {
        addLabel(root, caption, {x, 185, 0}, caption, 22);
    }
    // Rows count from 1 like the seat slots: slot 1 lies at y 118, slot 2 at 26 and slot 3 at -66,
    // each 82 high.
    for (int slot = 1; slot <= 3; ++slot) {
        const double y = 210 - slot * rowHeight;
        auto& line = addSprite(root, row(slot), {0, y, 0}, "panel", 980, rowHeight - 10);
        for (const auto& [path, caption, x, width] : columns) {
            auto& text = addLabel(line, path, {x, 0, 0}, "", 28);
            text.addComponent<SwitchFontController>();
            text.get<Label>()->width = width;
        }
        addMark(line, "DiZhu", {-440, 0, 0}, "地主");
        // Sits in the gap between the multiple, which ends at x 170, and the score, which begins
        // at 230.
        addMark(line, "FengDing", {205, 0, 0}, "封顶");
    }
    auto& buttons = root.add("Anim2", {0, -190, 0});
    addButton(buttons, "Next", nextPlace, "继续");
    addButton(buttons, "QueDing", nextPlace, "确定");
    addButton(buttons, "Change", {0, nextPlace.y, 0}, "换桌");
    addButton(root, "LevelRoom", {460, 270, 0}, "离开", 90, 48);
    ReferralShare::buildScene(root);
    // Added to the panel rather than to the root, so hiding the settlement doesn't hide the
    // allowance with it.
    Allowance::buildScene(panel);
}

UIJQDDZSettlement::UIJQDDZSettlement(ScriptPanel& scriptPanel) : UISettlement(scriptPanel) {
    // Both buttons do the same; they differ in caption, and showButtons leaves one of them active.
    for (const auto* next : {"Anim2/Next", "Anim2/QueDing"}) {
        ScriptHelper::AddClick(need(next), [this] { OnClickNext(); });
    }
    ScriptHelper::AddClick(need("Anim2/Change"), [this] { OnClickChangeTable(); });
    ScriptHelper::AddClick(need("LevelRoom"), [this] { OnClickQuitRoom(); });
}

void UIJQDDZSettlement::Init(const DDZGameEndData& gameEndData, const std::map<int, User>& users) {
    constexpr int heavily = 512;
    const auto& game = *TableLogic::getInstance();
    const auto own = game.bottomChair();
    const bool won = gameEndData.seats[own].won;
    // A loss counts as heavy from a multiple of 512 on: losing at 256 leaves this false, losing at
    // 512 sets it, and a win clears it whatever the multiple. Open reads it later.
    isLose = !won && gameEndData.multiple(own) >= heavily;
    for (int chair = 0; chair < game.GAME_PLAYER; ++chair) {
        // Data is by chair but rows are by seat slot as seen from the own seat, so the slot must
        // lie within 1 to 3, the rows that exist.
        const auto line = row(game.seatSlot(chair));
        const auto user = users.find(chair);
        const bool lord = gameEndData.isLord(chair);
        // A chair without a known user gets an empty name, while its multiple and score are still
        // shown.
        const std::array texts{user == users.end() ? "" : shownName(user->second), baseScore(ddzGoldRoom()),
                               std::to_string(gameEndData.multiple(chair)),
                               formatScoreText(gameEndData.seats[chair].lGameScore, true)};
        for (std::size_t i = 0; i < texts.size(); ++i) {
            const auto label = need(line + "/Text" + std::to_string(i + 1));
            label->get<Label>()->text = texts[i];
            label->get<SwitchFontController>()->SwitchColor(!lord ? -1 : won ? 0 : 1);
        }
        need(line + "/DiZhu")->SetActive(lord);
        need(line + "/FengDing")->SetActive(gameEndData.fengDing);
    }
    // ChunTian replaces the plain win title and can't appear on a loss, since the loss is tested
    // first.
    showTitle(!won ? "lose" : gameEndData.chunTianWin ? "ChunTian" : "win");
    showButtons();
}

void UIJQDDZSettlement::showTitle(const std::string& shown) {
    for (const auto* title : {"win", "lose", "ChunTian"}) {
        need(title)->SetActive(title == shown);
    }
}

void UIJQDDZSettlement::showButtons() {
    const bool openRoom = GlobalDataManager::getInstance().isOpenRoom();
    const bool isRecord = TableLogic::getInstance()->isRecordMode();
    need("Anim2/Next")->SetActive(!openRoom);
    need("Anim2/QueDing")->SetActive(openRoom);
    // A record being replayed offers no change of table, and neither does an open room.
    need("Anim2/Change")->SetActive(!openRoom && !isRecord);
    need("LevelRoom")->SetActive(!openRoom);
    for (const auto* next : {"Anim2/Next", "Anim2/QueDing"}) {
        // With Change hidden in a record, the remaining button moves from x 232 to the middle.
        need(next)->localPosition = isRecord ? Vector3{0, nextPlace.y, 0} : nextPlace;
    }
}

void UIJQDDZSettlement::Open() {
    root_->SetActive(true);
    if (!need("lose")->activeSelf()) {
        need("game_lose_03")->get<ParticleSystem>()->Play("game_lose_03");
    }
    // The table may have no allowance part, so the pointer is tested before the offer.
    auto* allowance = TableLogic::getInstance()->part<Allowance>();
    if (isLose && allowance) {
        allowance->offer();
    }
}

}  // namespace tables::DDZ
