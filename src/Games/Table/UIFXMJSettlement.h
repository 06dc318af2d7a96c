#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Slots.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/ResultScreen.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// One line of the own seat's round score.
struct DetailScoreInfo {
    std::string name;
    std::string beishu;
    double fenshu = 0;
    std::string directionText;
    std::optional<std::string> text{};  // in place of the amount, which then only gives the colour
};

// What a round's settlement shows. A seat without a user has no entry.
struct SettlementData {
    struct Seat {
        User user;
        std::int64_t lGameScore = 0;
        bool hasHu = false;
    };
    std::map<int, Seat> seats;  // by chair
    int wbankerUser = 0;
    std::vector<DetailScoreInfo> selfScoreInfos;
};

// The round settlement: every seat's score of the round, the own seat's in lines, and the way on.
class UIFXMJSettlement : public UISettlement {
  public:
    static UIFXMJSettlement* getInstance() {
        return static_cast<UIFXMJSettlement*>(UISettlement::getInstance());
    }

    static void buildScene(SceneObject& panel);

    explicit UIFXMJSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it.
    void Init(const SettlementData& data);
    void SetZhuangIcon(int viewSeat);

  private:
    struct Row {
        Ref<SceneObject> object, zhuangjia;
        PlayerPart player;
        ScorePart totalScore;
    };
    struct Line {
        Ref<SceneObject> object;
        Ref<Label> name, beishu, directionText;
        ScorePart fenshu;
    };

    void showLines(const std::vector<DetailScoreInfo>& selfScoreInfos);

    Ref<SceneObject> next_, change_, levelRoom_;
    Slots<Row> rows_;  // by view seat + 1
    Ref<Grid> lineGrid_;
    std::vector<Line> lines_;
};

}  // namespace tables
