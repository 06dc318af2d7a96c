/*
 * Builds and drives the table's screen: choosers for chi and kong, tips and arrows for a ready
 * hand, words that play at the seats, and kong scores. buildScene creates the objects under fixed
 * names, and the constructor and the methods find them again by these names, so it has to run
 * first and the names must agree. A chooser keeps the options it was given, and a click passes the
 * chosen one to the current game. Kong scores wait in a queue for each seat, which a coroutine
 * empties one by one.
 */
#include "Games/Mahjong/UIFXMJ.h"

#include <algorithm>
#include <array>

#include "Common/ACommonFunc.h"
#include "Common/GlobalDef.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Games/Table/SceneParts.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/ResourceManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

namespace {

constexpr int chiChoices = 3;
// The x of the tiles on a kong button. OnShowGangChose indexes it by tile, so an option may show
// four tiles at most.
constexpr double kongTilePlaces[]{-82.6, -27.1, 28.7, 84};

// By their room, smallest first.
constexpr std::array tingTips{"TingHuTipSmall", "TingHuTipBig", "TingHuTipSuperBig", "TingHuTipMax"};
constexpr Vector3 aboveTile{0, 62, 0};

constexpr std::array effectPlaces{Vector3{0, -110, 0}, Vector3{-224, 94, 0}, Vector3{0, 251, 0},
                                  Vector3{255, 88, 0}};
// From one word at a seat to the next.
constexpr std::array effectSteps{Vector3{0, 90, 0}, Vector3{-30, -90, 0}, Vector3{0, -90, 0},
                                 Vector3{0, -90, 0}};
// Two steps above the first own word: -110 + 2 * 90 = 70.
constexpr Vector3 aboveOwnWords{0, 70, 0};
constexpr auto effectClip = "UITeXiao_Anim";

std::string numbered(const std::string& path, int number) {
    return path + "/" + std::to_string(number);
}

// May be null; the callers test it before they report anything.
MahjongInput* currentGame() {
    return MahjongClickEventManager::getInstance().currentGame;
}

SceneObject& addTile(SceneObject& parent, const std::string& path, Vector3 place) {
    auto& tile = parent.add(path, place);
    tile.addComponent<MahjongCardSprite>();
    return tile;
}

// A word that is seen while it plays.
void addEffect(SceneObject& panel, const std::string& path, const std::string& text, Vector3 place = {}) {
    addLabel(panel, path, place, text, 80).addComponent<Animation>(1.2);
}

// In rows, the first of them at the bottom, between the hand at the left and the buttons at the right.
SceneObject& addChooser(SceneObject& panel, const std::string& name, int options, double width,
                        double height) {
    constexpr int inRow = 4;
    constexpr double cancelWidth = 120;
    constexpr double gap = 10;
    auto& chooser = hidden(panel.add(name, {76, -186, -40}));
    const double step = width + gap;
    // Centres the row together with the cancel button. Three options of width 160 give (130 - 170
    // * 2) / 2 = -105, so they stand at -105, 65 and 235 and Cancel at -255; the whole reaches
    // from -315 to 315.
    const double first = (cancelWidth + gap - step * (std::min(options, inRow) - 1)) / 2;
    for (int option = 0; option < options; ++option) {
        // The division has to stay one of integers: option 4, the fifth, gets 4 / 4 = 1 and starts
        // the second row at the first column.
        const Vector3 place{first + option % inRow * step, option / inRow * (height + 15), 0};
        addSprite(chooser, std::to_string(option + 1), place, "button", width, height)
            .addComponent<Button>(width, height);
    }
    addButton(chooser, "Cancel", {first - (step + gap + cancelWidth) / 2, 0, 0}, "取消", cancelWidth);
    return chooser;
}

}  // namespace

void UIFXMJ::buildScene(SceneObject& panel, const MahjongProfile& profile) {
    UITable::buildScene(panel, profile);
    addLabel(panel, "SurplusCardNum", {-576, 321, 0}, "", 22);
    addLabel(panel, "SurplusCardNum/Text", {-45, 0, 0}, "余牌", 22);
    for (int corner = 0; corner < profile.wildCorner; ++corner) {
        hidden(addTile(panel, "Jing" + std::to_string(corner + 1), {-675.0 + corner * 50, 278, 0}));
    }

    ActionButtons::buildScene(panel, profile);
    auto& chi = addChooser(panel, "ChiPanel", chiChoices, 160, 80);
    for (int option = 1; option <= chiChoices; ++option) {
        for (int tile = 1; tile <= 3; ++tile) {
            addTile(chi, numbered(std::to_string(option), tile), {(tile - 2) * 46.0, 0, 0});
        }
    }
    addChooser(panel, "GangChosePanel", profile.gangChoices, 220, 80);

    hidden(addButton(panel, "game_Hint", {662, -160, 0}, "提示", 90, 48));
    // In the order of tingTips, and ascending, since ShowTingPai takes the first tip that has
    // enough entries.
    constexpr std::array tipRoom{4, 8, 14, 34};
    for (std::size_t i = 0; i < tingTips.size(); ++i) {
        hidden(panel.add(tingTips[i], {0, profile.buttonPlaces.front().y + 32, 0}))
            .addComponent<UIMJHuTip>(tipRoom[i], profile.tipUnit);
    }
    // One arrow for each slot of the hand, numbered from 1 like the slots, because ShowTingHuArrow
    // finds it by that number.
    for (int slot = 1; slot <= profile.handSlots; ++slot) {
        auto& arrow = hidden(addLabel(panel, numbered("TingHuArrows", slot), {}, "▼", 24));
        arrow.addComponent<SwitchFontController>().Switch(0);
    }

    // Each object named in the profile needs its Animation here: playEffectAt asks for those of
    // all effects when it looks for a free place.
    for (const auto& [code, effect] : profile.effects) {
        for (const auto& object : effect.objects) {
            addEffect(panel, object, effect.caption);
        }
    }
    addEffect(panel, "UITeXiao_ShuangXiang", "双响", aboveOwnWords);
    addEffect(panel, "UITeXiao_SanXiang", "三响", aboveOwnWords);
    addEffect(panel, "UITeXiao_DuoXiang", "多响");
    addEffect(panel, "UITeXiao_DuiJuJieShu", "对局结束");
    panel.add("UI_HuPai").addComponent<ParticleSystem>();
    addEffect(panel, "StartGame", "对局开始");
    // The seats' groups must already stand in the panel; the result of find is used without a
    // test.
    for (const auto* group : {"1", "2", "3", "4"}) {
        auto& seat = *panel.find(group);
        // Towards the middle of the table: to the right for seats in the left half, to the left
        // for the others.
        const double inward = seat.localPosition.x < 0 ? 100 : -100;
        auto& score = hidden(seat.add("UITeXiao_Gang_Fen", {inward, -75, 0}));
        score.addComponent<HideAfter>(1.2);
        addLabel(score, "Text", {}, "", 44).addComponent<SwitchFontController>();
    }

    addTile(hidden(panel.add(profile.draggedTile)), "1", {});
    hidden(addLabel(panel, "Text_Anim_UILabel", {0, -240, 0}, "请出牌", 28));
}

UIFXMJ::UIFXMJ(ScriptPanel& panel, const MahjongProfile& profile)
    : UITable(panel, profile),
      dragMahjong(panel.need(profile.draggedTile)),
      dragMahjongSprite(panel.need<MahjongCardSprite>(profile.draggedTile + "/1")),
      chuPaiTextAnim(panel.need("Text_Anim_UILabel")),
      profile_(profile),
      buttons_(panel, profile,
               [this](const ActionButton& button) {
                   // Comes before the game hears of the choice, so that it cannot hide what the
                   // game shows in reply.
                   HideControl();
                   if (auto* game = currentGame()) {
                       game->onUIControlCallback(button.choice);
                   }
               }),
      kongScores_(4) {
    bindChooser("ChiPanel", chiChoices, &UIFXMJ::OnChoseChi);
    bindChooser("GangChosePanel", profile.gangChoices, &UIFXMJ::OnChoseGang);
    ScriptHelper::AddPress(panel.need("game_Hint"), [this](bool pressed) { OnClickGameHintButton(pressed); });
    HideTingPai();
}

void UIFXMJ::SetLeftCardCount(int count) {
    write("SurplusCardNum", std::to_string(count));
}

void UIFXMJ::SetMagicCard(const std::vector<int>& tiles) {
    // Corners without a tile are hidden, and tiles beyond the number of corners are not shown.
    for (std::size_t i = 0; i < static_cast<std::size_t>(profile_.wildCorner); ++i) {
        const auto corner = scriptPanel.need("Jing" + std::to_string(i + 1));
        corner->SetActive(i < tiles.size());
        if (i < tiles.size()) {
            showTile(corner, tiles[i]);
        }
    }
}

void UIFXMJ::showTile(const Ref<SceneObject>& place, int tile) const {
    // Throws for a code that the profile's table does not have.
    place->get<MahjongCardSprite>()->tileName = profile_.m_cbCardDataArray.at(tile);
}

// The handlers keep their own copies of the option's number and the method, as they run long after
// this loop. Options count from 1, like the objects' names.
void UIFXMJ::bindChooser(const std::string& panel, int options, void (UIFXMJ::*choose)(int)) {
    for (int option = 1; option <= options; ++option) {
        ScriptHelper::AddClick(scriptPanel.need(numbered(panel, option)),
                               [this, choose, option] { (this->*choose)(option); });
    }
    ScriptHelper::AddClick(scriptPanel.need(panel + "/Cancel"), [this, panel] { closeChooser(panel); });
}

// An offer that is still open comes back as buttons.
void UIFXMJ::closeChooser(const std::string& panel) {
    show(panel, false);
    if (auto* game = currentGame()) {
        game->offerAgain();
    }
}

void UIFXMJ::OnShowChiChose(const std::vector<ChiType>& chiTypes) {
    // Kept in the order shown, because a click brings back nothing but the option's number.
    ChiChoseData = chiTypes;
    for (int option = 1; option <= chiChoices; ++option) {
        const auto choice = scriptPanel.need(numbered("ChiPanel", option));
        choice->SetActive(option <= static_cast<int>(chiTypes.size()));
        if (choice->activeSelf()) {
            const auto& chi = chiTypes[option - 1];
            int place = 0;
            for (const int tile : {chi.card1, chi.card2, chi.card3}) {
                showTile(choice->find(std::to_string(++place)), tile);
            }
        }
    }
    show("ChiPanel", true);
}

void UIFXMJ::OnChoseChi(int index) {
    auto* game = currentGame();
    if (game && index <= static_cast<int>(ChiChoseData.size())) {
        // A copy, so it stays valid if the game refills ChiChoseData during the callback. The
        // choice is reported before the chooser closes, since closeChooser asks the game to offer
        // again what is still open.
        const auto chi = ChiChoseData[index - 1];
        game->onUIControlCallback(ChoiceChi, chi.cbActionCard, chi.cbActionMask);
    }
    closeChooser("ChiPanel");
}

void UIFXMJ::OnShowGangChose(const std::vector<GangOption>& options) {
    GangChoseData = options;
    for (int option = 1; option <= profile_.gangChoices; ++option) {
        const auto choice = scriptPanel.need(numbered("GangChosePanel", option));
        choice->SetActive(option <= static_cast<int>(options.size()));
        // The models are loaded anew for every offer, so those of the last one have to go first,
        // also from buttons that stay hidden now.
        choice->destroyChildren();
        if (!choice->activeSelf()) {
            continue;
        }
        const auto& [tile, claim, shown] = options[option - 1];
        // An option that names no tiles of its own shows its tile four times.
        const auto tiles = shown.empty() ? std::vector<int>(std::size(kongTilePlaces), tile) : shown;
        for (std::size_t i = 0; i < tiles.size(); ++i) {
            auto& model = ResourceManager::LoadGameObject(*choice, profile_.m_cbCardDataArray.at(tiles[i]));
            model.localPosition = {kongTilePlaces[i], 0, 0};
            model.localEulerAngles = {-90, 180, 0};
            model.localScale = {1800, 1800, 1800};
            model.layer = 5;
        }
    }
    show("GangChosePanel", true);
}

void UIFXMJ::OnChoseGang(int index) {
    auto* game = currentGame();
    if (game && index <= static_cast<int>(GangChoseData.size())) {
        const auto chosen = GangChoseData[index - 1];
        game->onUIControlCallback(ChoiceGang, chosen.tile, chosen.claim);
    }
    closeChooser("GangChosePanel");
}

void UIFXMJ::ShowTingPai(const std::vector<TingTile>& tiles) {
    // The tips open now may be of another size than the ones chosen below, so all are closed
    // first.
    HideTingPai();
    for (const auto* name : tingTips) {
        const auto tip = scriptPanel.need<UIMJHuTip>(name);
        // Takes the smallest tip with room for the list, and the last one however long the list
        // is. The names are compared as pointers, which works because both come from tingTips.
        if (static_cast<int>(tiles.size()) <= tip->entries || name == tingTips.back()) {
            tip->CreateTingPaiData(tiles);
            tip->Open();
            return;
        }
    }
}

void UIFXMJ::HideTingPai() {
    for (const auto* name : tingTips) {
        scriptPanel.need<UIMJHuTip>(name)->Close();
    }
}

void UIFXMJ::ShowTingHuArrow(int slot, const Vector3& position) {
    const auto arrow = scriptPanel.need(numbered("TingHuArrows", slot));
    arrow->localPosition = position + aboveTile;
    arrow->SetActive(true);
}

void UIFXMJ::HideTingHuArrows() {
    // Goes through all arrows, so nobody has to remember which slots had one.
    for (const auto& arrow : scriptPanel.need("TingHuArrows")->children()) {
        arrow->SetActive(false);
    }
}

void UIFXMJ::ShowTingPaiButton(bool visible) {
    show("game_Hint", visible);
    if (!visible) {
        scriptPanel.need<Button>("game_Hint")->press(false);  // its tips close
    }
}

void UIFXMJ::OnClickGameHintButton(bool pressed) {
    // The tips stay open as long as the button is held.
    if (pressed) {
        game().ShowTingData();
    } else {
        HideTingPai();
    }
}

void UIFXMJ::playEffect(const std::string& object, const std::string& clip) {
    scriptPanel.need<Animation>(object)->Play(clip);
}

// Several words at a seat stand below each other, the own ones above, clear of the hand and its prompt.
void UIFXMJ::playEffectAt(const std::string& object, int viewSeat) {
    auto place = effectPlaces.at(viewSeat);
    const auto standsThere = [&](const std::string& other) {
        const auto word = scriptPanel.need<Animation>(other);
        // A word does not stand in its own way, and one that has finished playing frees its place.
        // Exact comparison works because all places come from the same start and steps.
        return other != object && !word->playing().empty() && word->object().localPosition == place;
    };
    const auto isTaken = [&](const auto& effect) {
        return std::ranges::any_of(effect.second.objects, standsThere);
    };
    // Looks through all effects again after each step. With one word playing at the own seat, the
    // next moves from -110 to -20, and a third to 70.
    while (std::ranges::any_of(profile_.effects, isTaken)) {
        place = place + effectSteps.at(viewSeat);
    }
    scriptPanel.need(object)->localPosition = place;
    playEffect(object, effectClip);
}

// Types that the profile does not list are ignored. The sound goes by chair, the place by view
// seat.
void UIFXMJ::ShowUIAnim(int animType, int viewSeat, int wChairID) {
    const auto found = profile_.effects.find(animType);
    if (found != profile_.effects.end()) {
        const auto& objects = found->second.objects;
        const auto view = static_cast<std::size_t>(viewSeat);
        game().PlayAudio(wChairID, found->second.clip);
        // An effect has an object for each view seat or shares its first one, so its list must not
        // be empty.
        playEffectAt(objects.size() > view ? objects[view] : objects.front(), viewSeat);
    }
}

void UIFXMJ::PlayDuoHu(int count, int viewSeat) {
    const auto& effects = profile_.duoHuEffects;
    if (count < 2 || effects.empty()) {
        return;
    }
    // A single effect serves any number of winners and plays at the seat given; several are chosen
    // by number and play where buildScene put them.
    if (effects.size() == 1) {
        playEffectAt(effects.front(), viewSeat);
    } else {
        // Two winners take index 0, three or more index 1, so a list of several needs no more than
        // two entries.
        playEffect(effects.at(std::min<std::size_t>(count, 3) - 2), effectClip);
    }
}

void UIFXMJ::ShowGameEndAnim() {
    playEffect("UITeXiao_DuiJuJieShu", "UIDuiJuJieSu_Anim");
}

void UIFXMJ::PlayQianghuaHupai() {
    const bool enabled = !MahjongTable::getInstance()->isRecordMode() &&
                         World::current().preferences.GetInt(qiangHuaModePrefs, 0) == 1;
    // The exchange stands first so that the flag is set even when the effect is switched off;
    // behind enabled it would be skipped. Once set, later calls play nothing.
    if (!std::exchange(readyQiangHua, true) && enabled) {
        playEffect("UI_HuPai", "UI_HuPai");
    }
}

void UIFXMJ::ShowGangScoreAnim(int slot, std::int64_t score) {
    auto& scores = kongScores_[slot];
    // Queued before the test: a running sequence finds the score in its loop, and a new one must
    // not start on an empty queue.
    scores.waiting.push_back(score);
    if (!World::current().scheduler.running(scores.sequence)) {
        scores.sequence = sequences.start(playGangScores(slot));
    }
}

Coroutine UIFXMJ::playGangScores(int slot) {
    auto& waiting = kongScores_[slot].waiting;
    while (!waiting.empty()) {
        const auto score = waiting.front();
        waiting.pop_front();
        PlayGangScoreAnim(slot, score);
        // A little longer than the 1.2 that buildScene gives to HideAfter, so that a score is gone
        // before the next appears. The wait follows the last one too, which holds back a score
        // that arrives meanwhile.
        co_await WaitForSeconds(1.3);
    }
}

void UIFXMJ::PlayGangScoreAnim(int slot, std::int64_t score) {
    if (profile_.floatsGangScores) {
        const auto shown = seatItem(slot, "UITeXiao_Gang_Fen");
        const auto text = shown->find("Text");
        // A score of 0 is styled like a loss and gets no plus sign.
        text->get<SwitchFontController>()->Switch(score > 0 ? 0 : 1);
        text->get<Label>()->text =
            (score > 0 ? "+" : "") + (profile_.groupsGangScores ? formatMoney(score) : std::to_string(score));
        shown->get<HideAfter>()->Show();
    }
    // The seat's total changes even in games that float no scores, and in step with the floating
    // one where they do.
    AddScore(slot, score);
}

void UIFXMJ::dropGangScores() {
    for (auto& scores : kongScores_) {
        // What still waits is never added to the seats' totals by this class. A sequence that is
        // running ends after its current wait.
        scores.waiting.clear();
    }
}

void UIFXMJ::onCoroutinesStopped() {
    UITable::onCoroutinesStopped();
    // The coroutines that would empty the queues are gone; scores left there would play before
    // those of the next kong.
    dropGangScores();
}

}  // namespace tables
