#include "game/competitive/war/tile_viewer.h"

#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_windows/ui_world_war_boss_details.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TileViewer)
REGISTER(WorldWarTileHint)

void TileViewer::Awake() {
    btnTileDetailNormal->OnClick += {this, &TileViewer::OnButtonClickTileView};
    SetShown(btnFlagMarshal, false);
}

void TileViewer::Init(const WorldWarInfo*) {
    SetShown(btnFlagGuildLeader, false);
    SetShown(btnFlagMarshal, false);
    GetObject().SetActive(false);
}

void TileViewer::Refresh(int key, bool isTileEnAble, bool isTileInvadeAble) {
    tileName->SetText(Game::GetMessage("2439", key));  // "Tile {0}"
    tileEnable = isTileEnAble;
    tileInvadeable = isTileInvadeAble;
    curFocusKey = key;
    CurWorldWarTile = Grid::Instance() ? &FocusedTile() : nullptr;
}

WorldWarTile& TileViewer::FocusedTile() const { return *Ref<Grid>(Grid::Instance())->worldwarTileList.At(curFocusKey); }

void TileViewer::OnButtonClickTileView() {
    if (tileEnable) FocusedTile().RequestState({this, &TileViewer::ShowDetails});
    else TileNotEnable();
}

void TileViewer::ShowDetails(const DGetTile& state) {
    if (!Game::WorldWarData().CurGetWarDetailCache) return;
    Ref<WorldWarTile> tile = &FocusedTile();
    Grid::Instance()->ShowModelPreview(*tile);
    if (!EWorldWarExtension::IsBoss(tile->MainType())) return;
    WithScreen<UIWorldWarBossDetails>([tile, state, invadeable = tileInvadeable](UIWorldWarBossDetails& details) {
        details.Init(*tile, state, invadeable);
        details.Open();
    });
}

void TileViewer::TileNotEnable() const {
    auto showOpening = [](DateTime time) {
        // "This area opens on {0}/{1} at {2}:{3}"
        Game::ShowMessageBox("2499", {}, ToText(time.Month(), "D2"), ToText(time.Day(), "D2"), ToText(time.Hour(), "D2"),
                             ToText(time.Minute(), "D2"));
    };
    switch (FocusedTile().AreaType()) {
        case EWorldWar_BlockAreaType::B: showOpening(WolrldWarAreaBTime); break;
        case EWorldWar_BlockAreaType::C: showOpening(WolrldWarAreaCTime); break;
        case EWorldWar_BlockAreaType::D: showOpening(WolrldWarAreaDTime); break;
        default: Game::ShowMessageBox("2434", {});  // not open yet
    }
}

}  // namespace game
