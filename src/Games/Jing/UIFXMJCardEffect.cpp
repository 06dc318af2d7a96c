/*
 * Lays out and plays the overlay that compares the jing tiles of the seats. buildScene creates the
 * objects under UI_CardEffect, and the constructor finds them again by path, so a name changed in
 * one must change in the other. Init fills in one comparison, Show makes the root visible and
 * starts the timer, and Close hides it. Init does not open the root, so it belongs before Show.
 */
#include "Games/Jing/UIFXMJCardEffect.h"

#include <algorithm>

#include "Games/Table/SceneParts.h"
#include "Games/Table/TableLogic.h"

namespace tables {

// The order matches the places in buildScene and gives each group its slot: "Down" has index 0
// here and is slot 1 of groups_.
static constexpr const char* groupNames[] = {"Down", "Left", "TOP", "Right"};
static constexpr int tilesShown = 8;
static constexpr double tileWidth = 48;

void UIFXMJCardEffect::buildScene(SceneObject& panel) {
    constexpr Vector3 places[] = {{0, -210, 0}, {-405, 0, 0}, {0, 220, 0}, {405, 0, 0}};

    // The root and the groups start hidden; Show opens the root, and show opens the groups of the
    // seats that take part.
    auto& root = hidden(panel.add("UI_CardEffect"));
    addSprite(root, "Shade", {}, "shade", coverWidth, coverHeight);
    auto& jing = addSprite(root, "Jing", {0, 10, 0}, "panel", 280, 190);
    jing.add("card1", {-34, -30, 0}).addComponent<MahjongCardSprite>(60, 84);
    jing.add("card2", {34, -30, 0}).addComponent<MahjongCardSprite>(60, 84);
    addSprite(root, "Title", {0, 65, 0}, "", 240, 56);
    for (int i = 0; i < 4; ++i) {
        auto& group = hidden(root.add(groupNames[i], places[i]));
        auto& frame = addSprite(group, "frame", {}, "", 420, 140);
        auto& tiles = frame.add("MJ");
        for (int tile = 0; tile < tilesShown; ++tile) {
            tiles.add(std::to_string(tile + 1) + "/card", {tile * tileWidth, 22, 0})
                .addComponent<MahjongCardSprite>();
        }
        // Shares the tiles' place in the frame: show turns on either this label or the tile row.
        hidden(addLabel(frame, "WuJing", {0, 22, 0}, "无精", 30));
        ScorePart::build(frame, "Text", {0, -42, 0}, 32);
        addMark(group, "BaWang_BG", {-130, -42, 0}, "霸王");
        addMark(group, "ChongGuan_BG", {130, -42, 0}, "冲关");
        group.add("Particle_Fire", {0, -42, 0}).addComponent<ParticleSystem>();
    }
}

UIFXMJCardEffect::UIFXMJCardEffect(ScriptPanel& scriptPanel)
    : root_(scriptPanel.need("UI_CardEffect")),
      title_(scriptPanel.need<Sprite>("UI_CardEffect/Title")),
      jing1_(scriptPanel.need<MahjongCardSprite>("UI_CardEffect/Jing/card1")),
      jing2_(scriptPanel.need<MahjongCardSprite>("UI_CardEffect/Jing/card2")),
      groups_(4) {
    // Slots count from 1 while groupNames counts from 0, hence the i - 1.
    for (int i = 1; i <= groups_.size(); ++i) {
        const std::string path = std::string("UI_CardEffect/") + groupNames[i - 1];
        auto& group = groups_[i];
        group.object = scriptPanel.need(path);
        group.baWang = scriptPanel.need(path + "/BaWang_BG");
        group.chongGuan = scriptPanel.need(path + "/ChongGuan_BG");
        group.fire = scriptPanel.need<ParticleSystem>(path + "/Particle_Fire");
        group.frame = scriptPanel.need<Sprite>(path + "/frame");
        group.wuJing = scriptPanel.need(path + "/frame/WuJing");
        group.score = ScorePart(scriptPanel, path + "/frame/Text");
        group.tileRow = scriptPanel.need(path + "/frame/MJ");
        // The scene names its tiles from "1/card" to "8/card", but the vector holds them from
        // index 0.
        for (int tile = 1; tile <= tilesShown; ++tile) {
            group.tiles.push_back(
                scriptPanel.need<MahjongCardSprite>(path + "/frame/MJ/" + std::to_string(tile) + "/card"));
        }
    }
}

void UIFXMJCardEffect::Init(const JingEffect& effectData) {
    // Indexed by JingEffect::Title, whose values start at 1, so the first entry is only a filler.
    constexpr const char* titles[] = {"", "img_act_game_word_htyx_01", "img_act_game_word_zxj_02",
                                      "img_act_game_word_zxj_01"};
    title_->spriteName = titles[effectData.titleIndex];
    // Tile numbers start at 1 and sprite indices at 0: tile 5 takes sprite 4.
    jing1_->ChangeSprite(effectData.jing1 - 1);
    jing2_->ChangeSprite(effectData.jing2 - 1);
    // Hiding all groups first keeps a seat of the previous comparison from staying visible when
    // the new one lacks its chair.
    for (const auto& group : groups_) {
        group.object->SetActive(false);
    }
    for (const auto& [chair, seat] : effectData.seats) {
        show(groups_[TableLogic::getInstance()->seatSlot(chair)], seat);
    }
}

void UIFXMJCardEffect::show(const Group& group, const JingEffect::Seat& seat) {
    group.baWang->SetActive(seat.hasBaWang);
    group.chongGuan->SetActive(seat.hasChongGuan);
    group.fire->object().SetActive(seat.hasBaWang || seat.hasChongGuan);
    group.fire->Play("fire");
    group.tileRow->SetActive(!seat.cardDatas.empty());
    group.wuJing->SetActive(seat.cardDatas.empty());
    // Tiles beyond the eight that the scene has are not drawn, though the score still counts as
    // given.
    const auto tiles = std::min(seat.cardDatas.size(), group.tiles.size());
    // Centres the row on the frame: three tiles stand at 0, 48 and 96, so the row moves to -48;
    // eight move it to -168. The cast comes before the subtraction because an unsigned zero minus
    // one would wrap round.
    group.tileRow->localPosition.x = -0.5 * tileWidth * (static_cast<double>(tiles) - 1);
    for (std::size_t i = 0; i < group.tiles.size(); ++i) {
        const bool held = i < tiles;
        group.tiles[i]->object().SetActive(held);
        if (held) {
            group.tiles[i]->ChangeSprite(seat.cardDatas[i] - 1);
        }
    }
    // A score of zero shares the frame of the negative ones.
    group.frame->spriteName =
        seat.score > 0 ? "img_game_settlement_frame_02" : "img_game_settlement_frame_01";
    group.score.showSum(seat.score, std::to_string(seat.score));
    group.object->SetActive(true);
}

void UIFXMJCardEffect::Show() {
    // Drops the timer of an earlier showing. Otherwise a second Show after two seconds would be
    // closed by the first timer one second later.
    wait_.clear();
    root_->SetActive(true);
    wait_.start(WaitEnd());
}

Coroutine UIFXMJCardEffect::WaitEnd() {
    co_await WaitForSeconds(3);
    Close();
}

void UIFXMJCardEffect::Close() {
    wait_.clear();
    for (const auto& group : groups_) {
        // The two marks are switched off one by one as well as with the root, so they stay off
        // until show sets them again.
        group.baWang->SetActive(false);
        group.chongGuan->SetActive(false);
    }
    root_->SetActive(false);
}

}  // namespace tables
