/*
 * Shows a mahjong result in detail, with four player rows, the scores split into parts, the
 * winning hand and a way to share the screen. buildScene creates the named objects, and the
 * constructor looks them up and ties the buttons to their handlers. Init and InitEnd both end in
 * fill, which resets the hand and writes the rows, calling showHand for a winner; Open then
 * chooses the buttons anew and shows the root. Sharing hides its own panel, waits briefly and
 * takes the screen.
 */
#include "Games/DODA/UIFXMJOverDetail.h"

#include <algorithm>

#include "Common/ScriptUtils.h"
#include "Common/localTime.h"
#include "Games/Table/SceneParts.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ResourceManager.h"
#include "Shell/ScriptHelper.h"
#include "Shell/ScriptShareSDKManager.h"

namespace tables::DODA {

static const std::string rootName = "UIFXMJOverDetail";
// The order is that of the scores array in fill and of the objects Left1 to Left6, so a new part
// has to be added in all of these places.
static constexpr const char* scoreCaptions[] = {"牌型", "比上精", "比下精", "杠分", "回头一笑", "本局"};
// Showing a longer hand drops its first tiles, since showHand fills from the last place backwards.
static constexpr int tileSlots = 18;
static constexpr int jingMarks = 8;

void UIFXMJOverDetail::buildScene(SceneObject& panel) {
    constexpr double rowHeight = 92;
    constexpr double scoreWidth = 105;
    constexpr double tileWidth = 50;
    constexpr double firstScore = -270;

    auto& root = hidden(panel.add(rootName));
    auto& frame = addSprite(root, "frame_03", {}, "panel", 1422, 800);
    addLabel(frame, "RoomNum", {-480, 345, 0});
    addLabel(frame, "Text", {0, 345, 0});
    addLabel(frame, "Time", {470, 345, 0});
    // Captions and score cells use the same start and step, which gives x -270, -165, -60, 45, 150
    // and 255 and keeps each number below its caption.
    double x = firstScore;
    for (const auto* caption : scoreCaptions) {
        addLabel(frame, caption, {x, 295, 0}, caption, 22);
        x += scoreWidth;
    }
    addLabel(frame, "总分", {380, 295, 0}, "总分", 22);
    // Rows are named 1 to 4 for chairs 0 to 3 and stand at y 230, 138, 46 and -46.
    for (int i = 1; i <= 4; ++i) {
        auto& slot = frame.add(std::to_string(i), {0, 230 - (i - 1) * rowHeight, 0});
        PlayerPart::build(slot, {-610, 0, 0}, {-480, 16, 0}, 160);
        addLabel(slot, "ID", {-480, -18, 0}, "", 20);
        addMark(slot, "zhuang", {-355, 18, 0}, "庄家");
        addMark(slot, "Housekeeper", {-355, -18, 0}, "房主");
        for (int score = 0; score < 6; ++score) {
            ScorePart::build(slot, "Left" + std::to_string(score + 1) + "/Text",
                             {firstScore + score * scoreWidth, 0, 0}, 24, scoreWidth - 5);
        }
        ScorePart::build(slot, "Left7/totalScore", {380, 0, 0}, 34, 136);
        // HuPai and FangPao share a place, as a seat is expected to carry one of them at most.
        addMark(slot, "HuPai", {480, 0, 0}, "胡牌");
        addMark(slot, "FangPao", {480, 0, 0}, "放炮");
        addMark(slot, "BigWin", {585, 0, 0}, "大赢家");
    }

    addLabel(frame, "FanXing/Text", {-530, -150, 0}, "", 28);
    addSprite(frame, "ZiMo", {-530, -195, 0}, "", 120, 44);
    auto& hand = hidden(frame.add("MaJiang", {150, -170, 0}));
    for (int i = 1; i <= tileSlots; ++i) {
        // The last place is set 14 further right, so the winning tile stands apart: place 17 lies
        // at x 375 and place 18 at 439 instead of 425. The mark JiaoBiao below uses the same 439.
        const double winningTile = i == tileSlots ? 14 : 0;
        hand.add(std::to_string(i), {(i - 9.5) * tileWidth + winningTile, 0, 0});
    }
    addLabel(hand, "JiaoBiao", {8.5 * tileWidth + 14, -46, 0}, "胡", 22);
    // The marks all start at x 0; showHand moves each one it needs above its tile.
    for (int i = 1; i <= jingMarks; ++i) {
        addLabel(hand, "JingBiao" + std::to_string(i), {0, 46, 0}, "精", 22);
    }

    // Next and Quit overlap on purpose of layout, as showButtons activates exactly one of them.
    addButton(frame, "Next", {0, -296, 0}, "继续");
    addButton(frame, "Quit", {0, -296, 0}, "退出");
    addButton(frame, "Share_Button", {}, "分享");
    auto& share = hidden(root.add("Share"));
    auto& choices = addSprite(share, "frame", {}, "panel", 460, 200);
    addButton(choices, "wechat", {-105, 0, 0}, "好友", 170);
    addButton(choices, "moment", {105, 0, 0}, "朋友圈", 170);
}

UIFXMJOverDetail::UIFXMJOverDetail(ScriptPanel& scriptPanel)
    : root_(scriptPanel.need(rootName)),
      next_(scriptPanel.need(rootName + "/frame_03/Next")),
      quit_(scriptPanel.need(rootName + "/frame_03/Quit")),
      shareButton_(scriptPanel.need(rootName + "/frame_03/Share_Button")),
      sharePanel_(scriptPanel.need(rootName + "/Share")),
      hand_(scriptPanel.need(rootName + "/frame_03/MaJiang")),
      slots_(4),
      fanXing_(scriptPanel.need<Label>(rootName + "/frame_03/FanXing/Text")),
      round_(scriptPanel.need<Label>(rootName + "/frame_03/Text")),
      room_(scriptPanel.need<Label>(rootName + "/frame_03/RoomNum")),
      time_(scriptPanel.need<Label>(rootName + "/frame_03/Time")),
      winWord_(scriptPanel.need<Sprite>(rootName + "/frame_03/ZiMo")) {
    // Slots are indexed from 1, matching the objects' names; chair 0 is slot 1.
    for (int i = 1; i <= slots_.size(); ++i) {
        const std::string path = rootName + "/frame_03/" + std::to_string(i);
        auto& slot = slots_[i];
        slot.object = scriptPanel.need(path);
        slot.huPai = scriptPanel.need(path + "/HuPai");
        slot.fangPao = scriptPanel.need(path + "/FangPao");
        slot.zhuang = scriptPanel.need(path + "/zhuang");
        slot.bigWin = scriptPanel.need(path + "/BigWin");
        slot.housekeeper = scriptPanel.need(path + "/Housekeeper");
        slot.player = PlayerPart(scriptPanel, path);
        slot.id = scriptPanel.need<Label>(path + "/ID");
        for (std::size_t score = 1; score <= std::size(scoreCaptions); ++score) {
            slot.scores.emplace_back(scriptPanel, path + "/Left" + std::to_string(score) + "/Text");
        }
        slot.total = ScorePart(scriptPanel, path + "/Left7/totalScore");
    }
    for (int i = 1; i <= tileSlots; ++i) {
        tiles_.push_back(scriptPanel.need(rootName + "/frame_03/MaJiang/" + std::to_string(i)));
    }
    for (int i = 1; i <= jingMarks; ++i) {
        jingMarks_.push_back(scriptPanel.need(rootName + "/frame_03/MaJiang/JingBiao" + std::to_string(i)));
    }
    ScriptHelper::AddClick(next_, [this] { OnClickNext(); });
    ScriptHelper::AddClick(quit_, [this] { OnClickNext(); });
    // The button toggles the choices, so a second click closes them without sharing.
    ScriptHelper::AddClick(shareButton_, [this] { sharePanel_->SetActive(!sharePanel_->activeSelf()); });
    ScriptHelper::AddClick(scriptPanel.need(rootName + "/Share/frame/wechat"),
                           [this] { OnClickWeChatShare(); });
    ScriptHelper::AddClick(scriptPanel.need(rootName + "/Share/frame/moment"),
                           [this] { OnClickMomentShare(); });
}

void UIFXMJOverDetail::Init(const RoundDetail& round) {
    const auto& data = GlobalDataManager::getInstance();
    // The big winner is marked after a round just when the rounds played equal the room's total,
    // as after round 8 of 8 but not 7 of 8.
    fill(round, data.getOpenPlayCount() == data.getOpenTotalCount());
    showButtons(false);
}

// Puts the room's totals into the form of a round so that fill can show both. What is left at its
// default gives the rest: the six part scores read 0, no seat is banker or has discarded the
// winning tile, and without a fanXing the hand stays hidden.
void UIFXMJOverDetail::InitEnd(const RoomFinishData& roomFinishData) {
    RoundDetail totals;
    for (const auto& [chair, seat] : roomFinishData.seats) {
        auto& shown = totals.seats[chair];
        shown.user.dwUserID = seat.dwUserID;
        shown.user.szNickName = seat.szNickName;
        shown.user.wFaceID = seat.wFaceID;
        shown.user.dwNowVipType = seat.dwNowVipType;
        shown.user.dwStockvalue = seat.dwStockvalue;
        shown.lTotalScore = seat.lTotalScore;
    }
    fill(totals, true);
    showButtons(true);
}

void UIFXMJOverDetail::fill(const RoundDetail& round, bool showsBigWinner) {
    const auto& data = GlobalDataManager::getInstance();
    const bool showsOwner = !(data.getOpenRoomSet() & OPEN_ROOM_SET_DUTCH);
    // Cleared first because a round without a winner never reaches showHand, and the previous hand
    // would stay on the screen.
    hand_->SetActive(false);
    fanXing_->text.clear();
    winWord_->object().SetActive(false);
    for (int chair = 0; chair < slots_.size(); ++chair) {
        const auto& slot = slots_[chair + 1];
        const auto found = round.seats.find(chair);
        // Rows without a player are hidden, so a room with fewer than four seats needs no layout
        // of its own.
        slot.object->SetActive(found != round.seats.end());
        if (found == round.seats.end()) {
            continue;
        }
        const auto& seat = found->second;
        slot.player.show(seat.user);
        slot.id->text = "ID：" + std::to_string(seat.user.dwUserID);
        slot.housekeeper->SetActive(showsOwner && seat.user.dwUserID == data.getOpenOwnerID());
        slot.zhuang->SetActive(chair == round.wbankerUser);
        slot.fangPao->SetActive(chair == round.wPointGunUser);
        slot.huPai->SetActive(seat.fanXing.has_value());
        // Reset for each shown row here; the one winner is marked after the loop, when all totals
        // are known.
        slot.bigWin->SetActive(false);
        // The hand's own score isn't delivered, so it is what remains of the round after the four
        // other parts. With 20 in all and parts of 6, -2, 4 and 0, the hand made 12. The six cells
        // then show 12, 6, -2, 4, 0 and 20.
        const std::int64_t handScore =
            seat.lGameScore - seat.UpScore - seat.DownScore - seat.lGangScore - seat.HTYXScore;
        const std::int64_t scores[] = {handScore,       seat.UpScore,   seat.DownScore,
                                       seat.lGangScore, seat.HTYXScore, seat.lGameScore};
        for (std::size_t i = 0; i < slot.scores.size(); ++i) {
            slot.scores[i].showPart(static_cast<double>(scores[i]), std::to_string(scores[i]));
        }
        slot.total.showSum(static_cast<double>(seat.lTotalScore), std::to_string(seat.lTotalScore));
        if (seat.fanXing) {
            // There is one hand area for all seats. If several seats won, each call replaces the
            // one before, and the winner with the highest chair stays visible.
            showHand(seat, round.UpMagicCard);
        }
    }
    // bigWinner may name no one, in which case no row is marked.
    if (const auto chair = bigWinner(round.seats); chair && showsBigWinner) {
        slots_[*chair + 1].bigWin->SetActive(true);
    }

    round_->text =
        "局数：" + std::to_string(data.getOpenPlayCount()) + "/" + std::to_string(data.getOpenTotalCount());
    // Without room data the number reads 0.
    room_->text = "房间号：" + std::to_string(data.roomData ? data.roomData->password : 0);
    time_->text = localTime("%Y-%m-%d %H:%M:%S");
}

// The hand ends where the winning tile stands, in the last place.
void UIFXMJOverDetail::showHand(const RoundDetail::Seat& winner, const std::vector<int>& UpMagicCard) {
    constexpr int gangKai = 0x10;
    constexpr int ziMo = 0x01;

    hand_->SetActive(true);
    // The tile objects stay and just their children go, as the places are used again for the next
    // hand.
    for (const auto& tile : tiles_) {
        tile->destroyChildren();
    }
    for (const auto& mark : jingMarks_) {
        mark->SetActive(false);
    }
    auto tiles = winner.handCards;
    // Appended last so that it lands in the separate final place.
    tiles.push_back(winner.chiHuPlayedCard);
    auto mark = jingMarks_.begin();
    // Aligns the hand to the right. With 13 tiles and the winning one, 14 are shown and filling
    // starts at place 5 of 18, leaving the first four empty. With 20 tiles min gives 18, so the
    // loop below skips the first two and stays within both lists.
    auto place = tiles_.end() - static_cast<std::ptrdiff_t>(std::min(tiles.size(), tiles_.size()));
    for (auto tile = tiles.end() - (tiles_.end() - place); tile != tiles.end(); ++tile, ++place) {
        CreateCard(**place, *tile);
        // Each tile found in UpMagicCard takes the next free mark. Eight marks exist, so a ninth
        // such tile goes unmarked instead of running past the end.
        if (contains(UpMagicCard, *tile) && mark != jingMarks_.end()) {
            (*mark)->localPosition.x = (*place)->localPosition.x;
            (*mark)->SetActive(true);
            ++mark;
        }
    }

    // Needs a fanXing; fill calls this for seats that have one.
    fanXing_->text = *winner.fanXing;
    // Either bit shows the word, and gangKai wins if both are set: 0x11 and 0x10 give the gskh
    // picture, 0x01 the zm picture, and 0x02 alone hides it.
    winWord_->object().SetActive(winner.cbHuRight1 & (gangKai | ziMo));
    winWord_->spriteName =
        winner.cbHuRight1 & gangKai ? "img_settlement_word_gskh" : "img_settlement_word_zm";
}

// Tiles count from 1 here, as 0 means an empty place, while the sprite names count from 0; tile 1
// therefore loads sprite 0.
void UIFXMJOverDetail::CreateCard(SceneObject& parent, int tile) {
    constexpr int layer2D = 5;
    ResourceManager::LoadGameObject(parent, tileSpriteName(tile - 1)).layer = layer2D;
}

// Serves Next and Quit alike; the table checks its round data while this screen is still open.
void UIFXMJOverDetail::OnClickNext() {
    TableLogic::getInstance()->checkRoundData();
    Close();
}

void UIFXMJOverDetail::Open() {
    // Decided again at opening, because the room may have finished since Init chose the Next
    // button. The share panel is closed too, in case it was left open.
    showButtons(TableLogic::getInstance()->roomFinish);
    sharePanel_->SetActive(false);
    root_->SetActive(true);
}

void UIFXMJOverDetail::showButtons(bool roomFinish) {
    next_->SetActive(!roomFinish);
    quit_->SetActive(roomFinish);
    // The share button changes sides with the state: right at x 472 once the room is finished,
    // left at -472 before.
    shareButton_->localPosition = {roomFinish ? 472.0 : -472.0, -296, 0};
}

// The share panel isn't part of the picture.
void UIFXMJOverDetail::share(bool moments) {
    sharePanel_->SetActive(false);
    // The task is held by this object's tasks_, and WaitShare is static, so it carries just the
    // flag and touches no member.
    tasks_.start(WaitShare(moments));
}

Coroutine UIFXMJOverDetail::WaitShare(bool moments) {
    // Hiding the panel has to reach the screen before the picture is taken, hence the wait of 0.2
    // seconds.
    co_await WaitForSeconds(0.2);
    ScriptShareSDKManager::shareScreen(moments);
}

}  // namespace tables::DODA
