// Forward declarations for the maps.
#pragma once
#include "game/forward.h"

namespace game {

class AreaBossWarning;
class AreaConstruct;
class AreaMapAnimatorController;
class AreaMapCameraController;
class AreaQuestButton;
class AreaStarCrumbAppear;
class AreaVipBossAppear;
class FriendProgressButton;
class MapQuest;
class MapQuestBoss;
class MapStage;
class MapStarCrumb;
class MapStation;
class QuestContainer;
class UIAreaMapMain;
class UICGLobby;
class UIWorldMapMain;
class WorldAreaSelection;
class WorldMapStageController;

}  // namespace game
