// A quest's battlefield as a hex map, which is also the deck panel: the player's tiles show the deck in order. It never changes
// the deck itself; its owner supplies the actions.
//
// Call both Set forms, then SetPlayerDeckData and SetAvailableUnits. Dispose it before showing another opponent: opponents share
// scene rows, and a row that is already shown is ignored.
#pragma once
#include "game/battle/records/battle_field_data.h"
#include "game/ui/quest/entry/mini_map_item.h"

namespace game {

ENUM(EMiniMapPlayerUnitShowMode, Main, Equipment, Sub)

class QuestInfoMiniMap : public Component {
    COMPONENT(QuestInfoMiniMap, Component)
    FIELDS(itemRef, iconParent, backgroundImage, selectNumberObj, playerUnitShowModeToggles, playerNumberIcon, enemyNumberIcon,
           holeIcon, enemyCastleIcon, playerCastleIcon, towerIcon, enemyIcon)
    METHODS(OnPlayerUnitShowModeChanged, OnAutoDeckBtnClick)

public:
    void Set(Shared<const SceneData> scene, Shared<const QuestData> quest);
    void Set(Shared<const BattleFieldData> field);
    void SetPlayerDeckData(const PlayerDeckData& deckData);
    void SetAvailableUnits(int count);  // locks the tiles from this index on; only a redraw unlocks them
    void SetBannedType(EWeapon type) { bannedType = type; }
    void SetSwitchCardCallback(Action<std::string, std::string> action) { dragReceiver->SetCallback(std::move(action)); }
    void SetDeckEvents(const DeckEventData& events);  // sets all actions
    void Dispose();

    void OnPlayerUnitShowModeChanged(NorvaneToggle& toggle);
    void OnAutoDeckBtnClick();
    static SpritePtr GetWeaponIcon(const BattleUnitData& data) { return Game::GetBattleIconTypeF(data.Weapon); }

    bool ForceDefence = false;     // draws the defense side whatever the quest's mode
    bool ShowEnemyNumber = false;  // on the defense side
    Action<int> onLockClick;       // tile index
    Action<> onPlayerUnitClick, onAutoDeckClick;
    Action<std::string> onSubUnitClick, onEquipmentClick;  // card uid

private:
    void Init();
    void ClearIcons();
    // Calls fill(MiniMapItem&, int tile) for a new icon on each tile of that kind. An icon stays hidden if it returns false.
    template <class F> void AddIcons(EMiniMapTileType type, F fill);
    void AddAttackers();
    void AddDefenders();
    void AddPlayerTiles();
    void AddTowers();
    bool ShowDefender(MiniMapItem& icon, const Shared<EnemyGenerationData>& enemy);
    void ShowBuilding(MiniMapItem& icon, const SpritePtr& sprite, int unitId);
    void ShowCard(MiniMapItem& icon, const PlayerCardData& card, EDeckType deckType);
    void OnUnitClick(const std::string& uid);

    Ref<MiniMapItem> itemRef;
    Ref<RectTransform> iconParent;
    Ref<NorvaneMultiStateImage> backgroundImage;
    Ref<Object> selectNumberObj;
    Ref<NorvaneToggleGroup> playerUnitShowModeToggles;
    SpritePtr playerNumberIcon, enemyNumberIcon, holeIcon, enemyCastleIcon, playerCastleIcon, towerIcon, enemyIcon;

    Shared<const SceneData> sceneData;
    Shared<const QuestData> questData;
    Shared<const BattleFieldData> fieldData;
    int availableUnits = 0;
    EWeapon bannedType{};
    OrderedMap<EMiniMapTileType, std::vector<int>> battleFieldOverview;
    std::vector<Vector2> gridPos;
    std::vector<Ref<MiniMapItem>> playerPointItems, playerUnitItems;  // all player tiles, and those with a card
    Shared<MiniMapDragReceiver> dragReceiver = MakeShared<MiniMapDragReceiver>();
    EMiniMapPlayerUnitShowMode playerUnitShowMode = EMiniMapPlayerUnitShowMode::Main;
};

}  // namespace game
