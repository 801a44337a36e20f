// The player's world war card, above the tiles that the player keeps.
#pragma once
#include "game/competitive/widgets/rank_widgets.h"

namespace game {

// One kept tile, with a switch to track it and a button to go there.
class TileKeeperModule : public Component {
    COMPONENT(TileKeeperModule, Component)
    FIELDS(keeperIsMe, keepreCampIcon, tileKey, keeperName, keeperOutput, keeperTrack, keeperIsMeBg, keeperGoToButton)

public:
    // A camp below 1 is the player's; an empty name shows the camp's.
    void Refresh(std::int64_t diffTime, int key, int campId, std::int64_t outPut, const std::string& name, bool isMe,
                 bool isTrack);
    void GoToTile();
    void TrackTile();

    bool IsTop = false;  // tracked tiles are listed first
    std::int64_t recordDiffTime = 0;

private:
    Ref<Object> keeperIsMe;
    Ref<Image> keepreCampIcon;  // i.e. keeper
    Ref<NorvaneText> tileKey, keeperName, keeperOutput;
    Ref<NorvaneToggle> keeperTrack, keeperIsMeBg;
    Ref<NorvaneButton> keeperGoToButton;
    int curFocusKey = 0;
};

class UIWorldwarPlayerinfo : public UICanvasBase {
    COMPONENT(UIWorldwarPlayerinfo, UICanvasBase)
    FIELDS(campHead, myName, myCampBg, myCampName, rowSample, keeperScrollView)
    METHODS(OpenWorldWarRank)

public:
    static constexpr const char* AssetName = "ui_worldwar_playerinfo";

    // The player's tiles by key. No command delivers them, so the list is empty unless the caller has them.
    void Init(const OrderedMap<int, PlayerTileData>& keptTiles = {});
    void OpenWorldWarRank();
    void Close() override;

    Action<> CloseAction;  // runs once, at the next close

private:
    Ref<CampHeadModule> campHead;
    Ref<NorvaneText> myName, myCampName;
    Ref<Image> myCampBg;
    Ref<TileKeeperModule> rowSample;
    Ref<ScrollView> keeperScrollView;
    std::vector<Ref<TileKeeperModule>> keeperList;
};

}  // namespace game
