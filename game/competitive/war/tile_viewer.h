// The overlays of the world war map: the panel of the selected tile, and hint markers.
#pragma once
#include "game/competitive/war_map/world_war_tile.h"

namespace game {

class TileViewer : public Component {
    COMPONENT(TileViewer, Component)
    FIELDS(tileName, btnFlagMarshal, btnFlagGuildLeader, btnTileDetailNormal)

public:
    void Init(const WorldWarInfo* info);                              // hides the panel
    void Refresh(int key, bool isTileEnAble, bool isTileInvadeAble);  // the grid must have the tile
    void OnButtonClickTileView();
    void TileNotEnable() const;  // shows when the tile's area opens

    Ref<WorldWarTile> CurWorldWarTile;
    DateTime WolrldWarAreaBTime, WolrldWarAreaCTime, WolrldWarAreaDTime;  // i.e. world

protected:
    void Awake() override;

private:
    WorldWarTile& FocusedTile() const;
    void ShowDetails(const DGetTile& state);

    Ref<NorvaneText> tileName;
    Ref<NorvaneButton> btnFlagMarshal, btnFlagGuildLeader, btnTileDetailNormal;
    int curFocusKey = -1;
    bool tileEnable = false, tileInvadeable = false;
};

class WorldWarTileHint : public Component {
    COMPONENT(WorldWarTileHint, Component)
    FIELDS(Rect, HintImage)

public:
    Ref<RectTransform> Rect;
    Ref<Image> HintImage;
};

}  // namespace game
