#pragma once

#include <array>
#include <string>
#include <vector>

#include "Games/Mahjong/UIFXMJ.h"

namespace tables::GYZJMJ {

// What the table of Guiyang shows of the chickens: marks at the seats and on the tiles, the tile that is
// turned up with the chickens that it makes, and at the end whose chickens count.
class UIChaBaoJi {
  public:
    // A seat's state at the end, with its chickens.
    struct Check {
        struct Tile {
            int paiType = 0;
            int cardData = 0;
            int cardDataNum = 0;
        };
        int isTingHu = 0;
        std::vector<Tile> jiPaiDatas;
    };

    static void buildScene(SceneObject& panel, const MahjongProfile& profile);

    explicit UIChaBaoJi(UIFXMJ& screen) : screen_(screen) {}

    // A discarded chicken, or one that was claimed.
    void setChongFengJiIcon(int slot) { showIcon(slot, "img_game_chong"); }
    void setZeReJiIcon(int slot) { showIcon(slot, "img_game_ze"); }
    void HideChongZeJiIcon();

    // The same on the tile itself; there are two of each.
    void markChongFengJi(Vector3 place) { showMark({"pei_chong", "pei1_chong"}, place); }
    void markZeRenJi(Vector3 place) { showMark({"pei_ze", "pei1_ze"}, place); }
    void HideKongPei();

    void setDragMahjong(int fanCardData, const std::vector<int>& fanJiDatas, bool chuiFengBool);
    void HideDragMahjong() { screen_.show("DragMahjong", false); }

    // By slot.
    void showChaBaoJi(const std::array<Check, 4>& checks);
    void HideChaBaoji() { screen_.show("UI_ChaBaoJi", false); }

    void ShowTxtAnim(int slot);  // who pays for not being ready

  private:
    void showIcon(int slot, const std::string& sprite);
    void showMark(const std::array<std::string, 2>& marks, Vector3 place);
    void setTile(const std::string& path, int tile);

    UIFXMJ& screen_;
};

}  // namespace tables::GYZJMJ
