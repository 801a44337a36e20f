// The map tile that a details window shows, and the actions that both such windows offer on it.
#pragma once
#include "game/competitive/forward.h"
#include "game/ui/screen.h"

namespace game {

struct FocusedTile {
    // A null holder means that no camp holds the tile.
    void Set(const BaseTileData* holder, WorldWarTile& tile, const DGetTile& state, bool isInvadeable);

    bool HasGuardian() const;
    Shared<const QuestData> GuardianQuest() const;  // null without a guardian
    void OpenMonsterBattle() const;                 // does nothing for a tile without a quest
    void OpenGuardianBattle() const;                // these two do nothing without a guardian
    void ViewGuardianDeck() const;

    BaseTileData curTileServerData;
    Ref<WorldWarTile> curTileModelData;
    DGetTile curDTile;
    int curKey = -1, curCampId = -1;
    bool invadeAble = false;
    bool isEnemyCaseBtn = false;  // the map shows the tile in another camp's colors
};

}  // namespace game
