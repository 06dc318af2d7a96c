#pragma once

#include <map>
#include <string>
#include <vector>

#include "Engine/Widgets.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"
#include "Shell/Table/TileWidgets.h"

// One line of the own seat's round score.
struct DetailScoreInfo {
    std::string name;
    std::string beishu;
    double fenshu = 0;
    std::string directionText;
};

// What a round's settlement shows.
struct SettlementData {
    struct Seat {
        User user;
        std::int64_t lGameScore = 0;
    };
    std::map<int, Seat> seats;  // by chair
    int wbankerUser = 0;
    std::vector<DetailScoreInfo> selfScoreInfos;
};

// The round settlement: every seat's score of the round, the own seat's in lines, and the way on.
class UIFXMJSettlement {
  public:
    static UIFXMJSettlement* getInstance() { return World::current().find<UIFXMJSettlement>(); }

    static void buildScene(SceneObject& panel);

    explicit UIFXMJSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it.
    void Init(const SettlementData& data, bool isRecord = false);
    void Open();
    void Close();
    bool IsOpen() const { return root_->activeSelf(); }
    void OnClickNext();
    void SetZhuangIcon(int viewSeat);

  private:
    struct Row {
        Ref<SceneObject> object, zhuangjia;
        Ref<Label> name, totalScore;
        Ref<SceneObject> icon;
    };

    void fillRow(Row& row, const SettlementData::Seat& seat);
    void fillLines(const std::vector<DetailScoreInfo>& lines);

    Ref<SceneObject> root_;
    Ref<SceneObject> next_, change_, levelRoom_;
    Slots<Row> rows_;
    Ref<SceneObject> grid_;
};
