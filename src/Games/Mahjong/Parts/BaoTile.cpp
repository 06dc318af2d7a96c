/*
 * Turns the server's word on the bao tile, live or from a record, into a face or a cover in the
 * corner. The same message answers a ting declaration, so it goes to DeclaredTing first, and
 * whether the tile is shown depends on what that part holds afterwards.
 */
#include "Games/Mahjong/Parts/BaoTile.h"

#include "Games/Mahjong/MahjongTable.h"
#include "Games/Mahjong/Parts/DeclaredTing.h"
#include "Games/Mahjong/UIFXMJ.h"
#include "Games/Table/SceneParts.h"

namespace tables {

static constexpr auto faceObject = "Jing1";
static constexpr auto coverObject = "Jing2";

void BaoTile::buildScene(SceneObject& panel) {
    constexpr Vector3 corner{-675, 278, 0};
    hidden(panel.add(faceObject, corner)).addComponent<MahjongCardSprite>();
    addLabel(addSprite(panel, coverObject, corner, "toast", 44, 62), "Text", {}, "宝", 24);
}

BaoTile::BaoTile(const Rules& rules) {
    messages[rules.SUB_S_BAOPAI] = {[this](ZOzReader& reader) { OnReceiveBaoPai(reader, false); }};
    items[rules.recordItem] = [this, rules](ZOzReader& reader) {
        OnReceiveBaoPai(reader, rules.replaysRefusals);
        return 0;
    };
}

void BaoTile::OnReceiveBaoPai(ZOzReader& reader, bool acceptsAny) {
    const int chair = reader.chair(table->GAME_PLAYER);
    const int tile = reader.tile(table->mahjong.MAX_INDEX());
    // The read stands first, so the boolean is taken off the reader even where acceptsAny decides.
    const bool BoolTing = reader.readBoolean() || acceptsAny;
    auto& ting = *table->part<DeclaredTing>();
    ting.OnReceiveTingPai(chair, BoolTing);
    // In a live game the own declaration must stand; a record shows the tile for whichever chair
    // declares.
    if (BoolTing && (table->isRecordMode() || ting.isDeclared(table->ownChair()))) {
        GetBaoPai(tile);
    }
}

void BaoTile::GetBaoPai(int tile) {
    const auto& name = table->tileName(tile);
    table->screen().scriptPanel.need<MahjongCardSprite>(faceObject)->tileName = name;
    table->screen().show(faceObject, tile != 0);
    table->screen().show(coverObject, tile == 0);
    auto& own = *table->cardControllers[0];
    own.ClearSecondCardName();
    // The old second name is gone by now, so tile 0 leaves none.
    if (tile != 0 && !table->isRecordMode()) {
        own.AddSecondCardName(name);
    }
}

void BaoTile::onRestored(const GameSceneInfo& scene) {
    if (table->part<DeclaredTing>()->isDeclared(table->ownChair())) {
        GetBaoPai(scene.cbMagicIndex);
    }
}

}  // namespace tables
