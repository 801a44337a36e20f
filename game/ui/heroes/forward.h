// Forward declarations for the heroes, equipment and decks.
#pragma once
#include "game/forward.h"

namespace game {

class CardDeckDragManager;
class CardDeckView;
class CardDeckViewSlot;
class FormationBuffArea;
class FormationCardListSettings;
class HeroEquipmentInfo;
class HeroInfo;
class HeroReset;
class HeroStory;
class HeroUpgradeFail;
class HeroUpgradeValuePopup;
class UIFormationDragCardScroller;
class UIFormationSettings;
class UIFormationViewer;
class UIHeroInfo;
class UpgradeHeroCutscene;
class WingmanSelect;

}  // namespace game
