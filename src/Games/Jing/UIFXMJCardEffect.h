/*
 * Declares the data of one jing comparison and the overlay that displays it. A caller fills a
 * JingEffect by chair and hands it to Init, then calls Show; the overlay maps chairs to view seats
 * and closes itself through the task in wait_.
 */
#pragma once

#include <map>
#include <vector>

#include "Engine/Coroutine.h"
#include "Engine/Slots.h"
#include "Engine/World.h"
#include "Games/Table/ResultParts.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// One comparison of the jing tiles.
struct JingEffect {
    // The values pick the title sprite in Init, so they must stay in step with its array.
    enum Title { HuiTouYiXiao = 1, XiaJing = 2, ShangJing = 3 };

    struct Seat {
        // Tile numbers counted from 1; an empty list shows the "无精" label instead of tiles.
        std::vector<int> cardDatas;
        bool hasChongGuan = false;
        bool hasBaWang = false;
        int score = 0;
    };

    int titleIndex = HuiTouYiXiao;
    int jing1 = 0;
    int jing2 = 0;
    // A chair without an entry has its group hidden.
    std::map<int, Seat> seats;  // by chair
};

// The jing-comparison overlay, shown for 3 seconds.
class UIFXMJCardEffect {
  public:
    static UIFXMJCardEffect* getInstance() { return World::current().find<UIFXMJCardEffect>(); }

    static void buildScene(SceneObject& panel);

    explicit UIFXMJCardEffect(ScriptPanel& scriptPanel);

    void Init(const JingEffect& effectData);
    void Show();
    void Close();
    bool IsOpen() const { return root_->activeSelf(); }

  private:
    // The scene objects of one view seat, looked up once in the constructor.
    struct Group {
        Ref<SceneObject> object, baWang, chongGuan, wuJing, tileRow;
        Ref<ParticleSystem> fire;
        Ref<Sprite> frame;
        ScorePart score;
        std::vector<Ref<MahjongCardSprite>> tiles;
    };

    static void show(const Group& group, const JingEffect::Seat& seat);
    Coroutine WaitEnd();

    Ref<SceneObject> root_;
    Ref<Sprite> title_;
    Ref<MahjongCardSprite> jing1_, jing2_;
    Slots<Group> groups_;  // by view seat + 1
    // Holds the closing timer, which Show restarts and Close drops.
    Tasks wait_;
};

}  // namespace tables
