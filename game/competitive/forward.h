// Forward declarations for the arena, the leaderboards and the world war.
#pragma once
#include "game/forward.h"

namespace game {

class CampLeaderboardNew;
class PVPDefenseMiniMap;
class PVPTierIcon;
class TipPvpReward;
class UIGuildList;
class UIWorldWarLobby;
class WorldWarBossToggle;
class WorldWarLeaderboard;
class WorldWarTile;
enum class EWorldWar_BlockResourceType : int;

}  // namespace game
