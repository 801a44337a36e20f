// Forward declarations for the widgets, tips and popups.
#pragma once
#include "game/forward.h"

namespace game {

class BlurImage;
class DragIndicatorGroup;
class HeroCg;
class Item;
class ItemIcon;
class ItemReward;
class ItemRewardShining;
class MouseSensor;
class TipCard;
class TipEquipment;
class TipHeroStoryReward;
class TipItem;
class TipMessage;
class TipMessageReward;
class TipSkill;
class TipThreeStarDrop;
class TutorialTag;
class UIBadge;
class UIBadgeCardDetail;
class UIBattleUnitModel;
class UICard;
class UICardItem;
class UICombatPowerUp;
class UILegionSymbol;
class UIMenu2;
class UISpineModel;
class UITutorial;

}  // namespace game
