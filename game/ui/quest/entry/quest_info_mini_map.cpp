#include "game/ui/quest/entry/quest_info_mini_map.h"

#include "framework/core/utils/string_extension.h"
#include "game/battle/records/enemy_generation_data.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(QuestInfoMiniMap)

void QuestInfoMiniMap::Set(Shared<const SceneData> scene, Shared<const QuestData> quest) {
    if (!scene || !quest || (scene == sceneData && quest == questData)) return;
    sceneData = std::move(scene);
    questData = std::move(quest);
    (*playerUnitShowModeToggles)[int(EMiniMapPlayerUnitShowMode::Sub)].SetInteractable(
        Game::IsSoldierAvailableBattle(questData->QuestType));
    if (fieldData) Init();
}

void QuestInfoMiniMap::Set(Shared<const BattleFieldData> field) {
    if (!field || field == fieldData) return;
    fieldData = std::move(field);
    if (questData) Init();
}

void QuestInfoMiniMap::SetDeckEvents(const DeckEventData& events) {
    onLockClick = events.ShowUnlockMessage;
    onPlayerUnitClick = events.OpenDeckEditor;
    onSubUnitClick = events.OpenHeroWingman;
    onEquipmentClick = events.OnOpenBag;
    onAutoDeckClick = events.AutoDeck;
    SetSwitchCardCallback(events.SwitchCard);
}

void QuestInfoMiniMap::Dispose() {
    sceneData = nullptr;
    questData = nullptr;
    fieldData = nullptr;
    ForceDefence = ShowEnemyNumber = false;
    ClearIcons();
    playerUnitShowModeToggles->NotifyToggles(0);
    playerUnitShowMode = EMiniMapPlayerUnitShowMode::Main;
}

void QuestInfoMiniMap::ClearIcons() {
    ClearEntries(*iconParent);
    playerPointItems.clear();
    playerUnitItems.clear();
}

template <class F> void QuestInfoMiniMap::AddIcons(EMiniMapTileType type, F fill) {
    auto* tiles = battleFieldOverview.Find(type);
    if (!tiles) return;
    for (int tile : *tiles) {
        if (tile < 0) continue;
        auto& icon = Instantiate(*itemRef, &iconParent->GetObject());
        icon.GetObject().name = Format("tile_{0}", tile);
        RectTransform::Of(icon).SetAnchoredPosition(gridPos.at(std::size_t(tile)));
        icon.Init();
        icon.GetObject().SetActive(fill(icon, tile));
    }
}

void QuestInfoMiniMap::Init() {
    constexpr float tileSize = 87.32423f;
    bool isOffence = !ForceDefence && questData->BattleMode != EBattleMode::Defense;
    backgroundImage->SetSpriteState(questData->IsBossQuest() ? 1 : 0);
    gridPos = VerticalTileGridSettings(tileSize, 0).GenerateTilePositions();
    battleFieldOverview = fieldData->GetBattleFieldOverview(isOffence);
    ClearIcons();

    AddIcons(EMiniMapTileType::None, [&](MiniMapItem& icon, int) {
        icon.SetUnitSprite(holeIcon);
        return true;
    });
    if (isOffence) AddDefenders();
    else AddAttackers();
    AddPlayerTiles();
    AddTowers();
    if (sceneData->CastleBattleUnitIndex >= 1)
        AddIcons(EMiniMapTileType::Castle, [&](MiniMapItem& icon, int) {
            ShowBuilding(icon, isOffence ? enemyCastleIcon : playerCastleIcon, sceneData->CastleBattleUnitIndex);
            return true;
        });
    selectNumberObj->SetActive(false);
}

void QuestInfoMiniMap::AddAttackers() {
    int number = 0;
    AddIcons(EMiniMapTileType::Enemy, [&](MiniMapItem& icon, int) {
        icon.SetUnitSprite(ShowEnemyNumber ? enemyNumberIcon : enemyIcon);
        if (ShowEnemyNumber) icon.SetNumber(++number, ETextColor::LightRed);
        return true;
    });
}

void QuestInfoMiniMap::AddDefenders() {
    auto& tiles = fieldData->enemyDefenceTileNumbers;
    auto& lineUp = sceneData->EnemyGenerationData;
    AddIcons(EMiniMapTileType::Enemy, [&](MiniMapItem& icon, int tile) {
        auto enemy = std::ranges::find_if(lineUp, [&](auto& entry) {
            auto slot = std::size_t(entry->TileIndex);
            return slot < tiles.size() && tiles[slot] == tile;
        });
        return enemy != lineUp.end() && ShowDefender(icon, *enemy);
    });
}

bool QuestInfoMiniMap::ShowDefender(MiniMapItem& icon, const Shared<EnemyGenerationData>& enemy) {
    auto unit = GameTable::BattleUnit->Find(enemy->BattleUnitIndex);
    if (!unit || (!enemy->CardData && enemy->InitHp == 0)) return false;
    int level = sceneData->Level;
    if (!enemy->CardData) {
        icon.SetMainUnit(unit, {});
        if (enemy->InitHp > 0) icon.SetHpPercent(enemy->InitHp / FinalStats(level, unit, nullptr, 0).Hp);
        icon.SetClick({this, [=] { UITip::OpenCard(unit, level); }});
        return true;
    }
    icon.SetMainUnit(*enemy->CardData, {});
    auto type = questData->QuestType;
    if (type == EQuestType::Temple || type == EQuestType::PVP || type == EQuestType::WorldWarPVP) {
        auto onClicked = [=] {
            auto weapon = enemy->EquipmentData ? MakeShared<PlayerItemData>(*enemy->EquipmentData) : nullptr;
            UITip::OpenCard(*enemy->CardData, level, weapon);
        };
        icon.SetClick({this, onClicked});
    }
    return true;
}

void QuestInfoMiniMap::AddPlayerTiles() {
    AddIcons(EMiniMapTileType::Player, [&](MiniMapItem& icon, int) {
        playerPointItems.push_back(&icon);
        int number = int(playerPointItems.size());
        icon.GetObject().name = Format("player_{0}", number);
        icon.SetUnitSprite(playerNumberIcon);
        icon.SetNumber(number, ETextColor::LightBlue);
        icon.SetClick(onPlayerUnitClick);
        return true;
    });
}

void QuestInfoMiniMap::AddTowers() {
    auto* tiles = battleFieldOverview.Find(EMiniMapTileType::Tower);
    auto towers = sceneData->TowerBattleUnitIndices();
    if (tiles && towers.empty())
        LogInfo("sceneData.TowerBattleUnitIndices.Length == 0,towerGridIndexs:" + StringExtension::ConcatToString(*tiles));
    std::size_t next = 0;
    AddIcons(EMiniMapTileType::Tower, [&](MiniMapItem& icon, int) {
        if (next == towers.size()) return false;
        try {
            ShowBuilding(icon, towerIcon, towers[next++]);
            return true;
        } catch (const MissingRow& error) {
            LogError(error.what());
            return false;
        }
    });
}

void QuestInfoMiniMap::ShowBuilding(MiniMapItem& icon, const SpritePtr& sprite, int unitId) {
    auto unit = GameTable::BattleUnitData(unitId);
    icon.SetUnitSprite(sprite);
    icon.SetTypeSprite(GetWeaponIcon(*unit));
    icon.SetClick({this, [unit, level = sceneData->Level] { UITip::OpenCard(unit, level); }});
}

void QuestInfoMiniMap::SetPlayerDeckData(const PlayerDeckData& deckData) {
    playerUnitItems.clear();
    auto cards = deckData.GetCardData();
    for (std::size_t i = 0; i < playerPointItems.size(); ++i) {
        auto& icon = *playerPointItems[i];
        if (i < cards.size()) {
            ShowCard(icon, *cards[i], deckData.type());
        } else if (int(i) < availableUnits) {
            icon.ClearMainUnit();
            icon.SetClick({this, [this] { OnUnitClick(""); }});
            icon.SetReceiver(nullptr);
            icon.SetDragEnable(false);
        }
    }
}

void QuestInfoMiniMap::ShowCard(MiniMapItem& icon, const PlayerCardData& card, EDeckType deckType) {
    // A weapon that the battle neither favors nor hinders gets no mark, as in the deck editor.
    auto advantageFor = [this](const PlayerCardData& unit) {
        EWeapon weapon = unit.UnitData()->Weapon;
        bool isMarked = weapon == questData->AdvantageWeapon || weapon == questData->DisadvantageWeapon;
        return isMarked ? questData->AdvantageWeapon : EWeapon{};
    };
    icon.SetMainUnit(card, advantageFor(card));
    bool isBanned = bannedType != EWeapon{} && card.UnitData()->Weapon == bannedType;
    // Only a boss cooldown keeps a hero out of the battle.
    bool isCoolingDown =
        deckType != EDeckType::WorldWar_Attack && QuestUtils::IsCardCooldown(deckType, questData->QuestGroup, card.uid);
    icon.SetMainUnitGray(isBanned || isCoolingDown);
    if (auto soldiers = card.GetEquipmentSoldier()) icon.SetSubUnit(*soldiers, advantageFor(*soldiers));
    else icon.SetEmptySubUnit();
    if (auto weapon = card.GetEquipmentData()) icon.SetEquipment(*weapon);
    else icon.SetEmptyEquipment();
    playerUnitItems.push_back(&icon);
    icon.SetClick({this, [this, uid = card.uid] { OnUnitClick(uid); }});
    icon.SetReceiver(dragReceiver);
    icon.SetDragEnable(playerUnitShowMode == EMiniMapPlayerUnitShowMode::Main);
}

void QuestInfoMiniMap::SetAvailableUnits(int count) {
    availableUnits = count;
    for (int i = std::max(count, 0); i < std::ssize(playerPointItems); ++i) {
        auto& icon = *playerPointItems[std::size_t(i)];
        icon.SetLock(true);
        icon.SetClick({this, [this, i] { onLockClick(i); }});
    }
}

void QuestInfoMiniMap::OnUnitClick(const std::string& uid) {
    if (playerUnitShowMode == EMiniMapPlayerUnitShowMode::Main) onPlayerUnitClick();
    else if (uid.empty()) return;
    else if (playerUnitShowMode == EMiniMapPlayerUnitShowMode::Sub) onSubUnitClick(uid);
    else onEquipmentClick(uid);
}

void QuestInfoMiniMap::OnPlayerUnitShowModeChanged(NorvaneToggle& toggle) {
    if (!toggle.IsOn()) return;
    playerUnitShowMode = EMiniMapPlayerUnitShowMode(toggle.Index());
    bool showsHeroes = playerUnitShowMode == EMiniMapPlayerUnitShowMode::Main;
    for (auto& icon : playerUnitItems) {
        icon->SetDragEnable(showsHeroes);
        if (showsHeroes) {
            icon->StopHintTween();
            icon->SetMainBadgeVisible(true);
        } else {
            icon->RunHintTween();
            if (playerUnitShowMode == EMiniMapPlayerUnitShowMode::Sub) icon->SetSubBadgeVisible(true);
            else icon->SetEquipmentBadgeVisible(true);
        }
    }
}

void QuestInfoMiniMap::OnAutoDeckBtnClick() {
    onAutoDeckClick();
    playerUnitShowModeToggles->NotifyToggles(0);
}

}  // namespace game
