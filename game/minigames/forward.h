// Forward declarations for the mini-games.
#pragma once
#include "game/forward.h"

namespace game {

// Lets headers name these types in handles, pointers and references without including their
// definitions. Code that uses a type's members must include the header that defines it.
class ArcheryFieldInfo;
class ChickenBetWindow;
class ChickenBurnOutputPopup;
class ChickenBurnResult;
class ChickenRacingCameraManager;
class ChickenRacingResult;
class EggController;
class FloorInfoListItem;
class IslandExploreModel;
class PatrolHeroLayout;
class PatrolHeroWindow;
class RaceChickenInfo;
class RaceChickenManager;
class StadiumType;
class StadiumTypeBattle;
class UIArcheryFieldMain;
class UIChickenRacingMain;
class UIRaceChickenModel;

}  // namespace game
