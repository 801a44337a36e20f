/*
 * Keeps what a details window knows about its tile and starts the fights and the deck view from
 * it. Set fills the fields together and must come first, since the actions read the tile pointer
 * and the guardian's match from them. The guardian's quest comes from the tile, but counts only
 * while the server state holds a complete match.
 */
#include "game/competitive/war_windows/focused_tile.h"

#include "game/competitive/boards/ui_pvp_deck_info.h"
#include "game/competitive/war_map/world_war_tile.h"
#include "game/competitive/war_windows/war_utils.h"

namespace game {

void FocusedTile::Set(const BaseTileData* holder, WorldWarTile& tile, const DGetTile& state, bool isInvadeable) {
    curTileServerData = holder ? *holder : BaseTileData();
    curTileModelData = &tile;
    curDTile = state;
    curKey = tile.Key();
    curCampId = curTileServerData.campId;
    invadeAble = isInvadeable;
    isEnemyCaseBtn = tile.CampType() != EWorldWar_Camp::None && int(tile.CampType()) != WarUtils::OwnCamp();
    Game::LastFocusGetTile = MakeShared<DGetTile>(state);
}

bool FocusedTile::HasGuardian() const {
    // A match lacking either its rank or its defense data counts as no guardian.
    auto& match = curDTile.matchData;
    return match && match->rankData && match->defenseData;
}

Shared<const QuestData> FocusedTile::GuardianQuest() const {
    return HasGuardian() ? GameTable::Quest->Find(curTileModelData->PVPQuestId()) : nullptr;
}

void FocusedTile::OpenMonsterBattle() const {
    if (auto quest = curTileModelData->GetQuestData())
        Game::OpenWorldWarQuestInfoUI(Game::ServerGeneralData()->GetCurrentWarId(), curKey, quest);
}

void FocusedTile::OpenGuardianBattle() const {
    if (auto quest = GuardianQuest())
        Game::OpenWorldWarQuestInfoUI(Game::ServerGeneralData()->GetCurrentWarId(), curKey, curCampId, curDTile.matchData, quest);
}

void FocusedTile::ViewGuardianDeck() const {
    if (!HasGuardian()) return;
    // The match is captured by value, so the callback does not depend on this struct.
    WithScreen<UIPVPDeckInfo>([match = curDTile.matchData](UIPVPDeckInfo& window) {
        window.SetWorldWar(*match);
        window.Open();
    });
}

}  // namespace game
