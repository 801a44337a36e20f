// BattleUnitBase: the buffs that a unit starts with, the stat refresh, and the visual effects of buffs.
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"

namespace game {

namespace {

// Gives a unit its starting buffs, feeds the buffs it holds into its stats and shows their looped
// effects. InitBeginningBuff gathers buff ids from several sources, hands them to
// BuffControllerSystem and then fills HP. UpdateBuffAndStats is the refresh: it passes the
// controller's sum to FinalStats and brings conditionEffectDic, keyed by buff uid, into line with
// the controller's list. The two latest uids carry the choice of visible effects from one refresh
// to the next. One-shot trigger effects live apart in commandEffectDic.
constexpr int chestEffectPosition = 2;
constexpr std::size_t weaponKindCount = 4;

}  // namespace

void BattleUnitBase::InitBeginningBuff(const BattleUnitData& unitData, const PlayerItemData* playerItemData,
                                       const PlayerCardLink* linkData, const BuffRows& buffList, float inheritHp) {
    // Without battle info nothing is added and HP is not filled either.
    if (!Game::BattleInfo) return;
    if (playerItemData) AddEquipmentBuffs(*playerItemData);
    AddPassiveAndBondBuffs(unitData, linkData);
    if (unitData.IsNotBuilding()) AddFormationBuffs();
    for (auto& row : buffList) BuffControllerSystem->AddBuffByCustomBuff(this, row);
    if (campInfo.isPlayerCamp) AddModeBuffs();
    AddStartBuff(Game::BattleInfo->SceneData()->SceneEffectBuffId);
    // Filled last, so that the maximum is read with all the starting buffs in place.
    HpInfo().FillHpToMax(inheritHp);
}

void BattleUnitBase::AddStartBuff(int buffId) {
    // An id of 0 or less means no buff, so callers pass table values on unchecked.
    if (buffId > 0) BuffControllerSystem->AddBuffByBuffIndex(this, buffId);
}

void BattleUnitBase::AddEquipmentBuffs(const PlayerItemData& item) {
    AddStartBuff(item.Data()->BuffId);
    for (auto& talent : item.talentList)
        if (talent.groupLv >= 1) AddStartBuff(talent.param()->buff_id);
}

void BattleUnitBase::AddPassiveAndBondBuffs(const BattleUnitData& unitData, const PlayerCardLink* linkData) {
    constexpr std::size_t skillBond = 4;  // the fifth bond replaces the passive skill; the others give a buff each
    bool hasBonds = linkData && unitData.CanUseBond();
    if (unitData.PassiveSkillIndex != 0) {
        // With bond flags {1, 0, 1, 0, 1} the unit gets LinkSkill here and the buffs of items 0
        // and 2 below. A unit whose PassiveSkillIndex is 0 gets no skill buff, even with the fifth
        // bond.
        int skill = hasBonds && linkData->linkData[skillBond] ? unitData.LinkSkill : unitData.PassiveSkillIndex;
        BuffControllerSystem->AddBaseBuffBySkill(this, skill, /*isActiveSkill=*/false, /*forceRemainDuration=*/false);
    }
    if (!hasBonds) return;
    if (auto& bonds = GameTable::HeroLinkData(unitData.GroupIndex))
        for (std::size_t i = 0; i < skillBond; ++i)
            if (linkData->linkData[i]) AddStartBuff(bonds->Items[i].buffId);
}

void BattleUnitBase::AddFormationBuffs() {
    std::vector<int> unitIds;
    if (campInfo.isPlayerCamp) {
        for (auto& card : Game::BattleUI->CurBattleCard()) unitIds.push_back(card->cardId);
    } else if (Game::IsPVPBattle(Game::BattleInfo->QuestType())) {
        for (auto& entry : Game::BattleInfo->SceneData()->EnemyGenerationData)
            if (entry->BattleUnitIndex > 0) unitIds.push_back(entry->BattleUnitIndex);
    }
    for (int buffId : GetFormationBuffIds(unitIds)) AddStartBuff(buffId);
}

// Counts units per weapon and matches the counts against the formation rows. A row needs its exact
// count, except the last one, which also accepts more. If a weapon has rows for 2, 3 and a last
// one for 4, three units earn only the row for 3 and five units only the last. The special row
// comes on top when four different weapons are present. Every id must exist in the unit table.
std::vector<int> BattleUnitBase::GetFormationBuffIds(const std::vector<int>& unitIds) {
    OrderedMap<EWeapon, int> counts;
    for (int id : unitIds) ++counts[GameTable::BattleUnitData(id)->Weapon];

    std::vector<int> buffIds;
    for (auto& [id, row] : GameTable::Formation->DataMap) {
        auto* count = counts.Find(row->JobWeaponType);
        if (row->IsSpecialType() || !count) continue;
        if (row->IsLast() ? *count >= row->RequireCount : *count == row->RequireCount) buffIds.push_back(row->BuffId);
    }
    auto special = GameTable::Formation->First([](auto& row) { return row.IsSpecialType(); });
    if (special && counts.size() >= weaponKindCount) buffIds.push_back(special->BuffId);
    return buffIds;
}

void BattleUnitBase::AddModeBuffs() {
    auto type = Game::BattleInfo->QuestType();
    auto& player = Game::PlayerData();
    if (type == EQuestType::Temple && player->temple)
        for (int buffId : player->temple->buffList) AddStartBuff(buffId);
    if (type == EQuestType::ClanBoss && player->clan)
        for (int buffId : GameTable::Clan->Get(GameTable::Clan->GetClanLv(player->clan->exp))->BuffArray) AddStartBuff(buffId);
}

// The order of the steps matters: ended effects go first so that their uids no longer count as
// latest, then attaching picks the latest again, and only then is visibility set.
void BattleUnitBase::UpdateBuffAndStats() {
    FinalStats().UpdateBuffFormulaArgs(BuffControllerSystem->Sum());
    RemoveEndedConditionEffects();
    AttachConditionEffects();
    ShowLatestConditionEffects();
    Game::BattleUI->UpdateBuffInfo(*this);
}

void BattleUnitBase::RemoveEndedConditionEffects() {
    // Runs backwards because erasing shifts the later entries down, and those have been visited
    // already.
    for (auto i = conditionEffectDic.size(); i-- > 0;) {
        auto [uid, effect] = conditionEffectDic.begin()[std::ptrdiff_t(i)];
        if (BuffControllerSystem->FindByUid(uid)) continue;
        if (effect) effect->GetObject().Destroy();
        conditionEffectDic.Erase(uid);
    }
    // With -1 any remaining buff can take the place. If uid 9 started after uid 7 and ends, the
    // next pass over the buffs makes 7 the latest and its effect shows again.
    for (int* latest : {&latestTopEffectUid, &latestBodyEffectUid})
        if (!conditionEffectDic.Contains(*latest)) *latest = -1;
}

void BattleUnitBase::AttachConditionEffects() {
    if (!anchorMap) return;
    for (auto& buff : BuffControllerSystem->BuffList()) {
        auto& row = buff->BuffTableData();
        if (row.EffectName.empty() || buff->AreAllCommandsDenied()) continue;
        auto* stored = conditionEffectDic.Find(buff->BuffUid);
        Ref<LoopedVisualEffect> effect = stored ? *stored : nullptr;
        // The effects of equipment, bond and formation buffs are not preloaded.
        if (!effect && !Game::BattleResourceLibrary->HasLoopedVisualEffect(row.EffectName)) continue;
        if (!effect) effect = Game::BattleResourceLibrary->GetLoopedVisualEffect(row.EffectName);
        conditionEffectDic[buff->BuffUid] = effect;
        effect->SetAsConditionBuff(true);

        bool onChest = row.EffectPosition == chestEffectPosition;
        // Repeated on each refresh, since a polymorph or its end switches anchorMap to another
        // model.
        TransformUtils::SetParentAndResetLocalStats(effect->GetTransform(), onChest ? *anchorMap->chest : *anchorMap->top);
        int& latest = onChest ? latestBodyEffectUid : latestTopEffectUid;
        auto shown = BuffControllerSystem->FindByUid(latest);
        // On equal start times the buff that comes first in the list stays visible.
        if (!shown || shown->BaseStartTime < buff->BaseStartTime) latest = buff->BuffUid;
    }
}

// Only the most recent effect above the head and the most recent one on the chest are visible.
void BattleUnitBase::ShowLatestConditionEffects() {
    for (auto& [uid, effect] : conditionEffectDic) {
        if (!effect) continue;
        bool isLatest = uid == latestTopEffectUid || uid == latestBodyEffectUid;
        effect->GetObject().SetActive(isLatest);
        if (isLatest) effect->UpdateLayer(EGameLayer::SkillCutSceneHighlight_Ignore);
    }
}

void BattleUnitBase::PlayCommandTriggerEffect(const std::string& effectName) {
    if (effectName.empty() || !anchorMap || !Game::BattleResourceLibrary->HasOneShotVisualEffect(effectName)) return;
    // One copy per effect name, held by reference so that the assignment below stores it.
    // Triggering the same name again relaunches that copy instead of adding a second.
    auto& effect = commandEffectDic[effectName];
    if (!effect) {
        effect = Game::BattleResourceLibrary->GetOneShotVisualEffect(effectName);
        // The unit keeps this copy, so it must not return to the pool.
        effect->Init([](OneShotVisualEffect& played) { played.GetObject().SetActive(false); });
    }
    TransformUtils::SetParentAndResetLocalStats(effect->GetTransform(), *anchorMap->chest);
    effect->LaunchEffect(1);
}

}  // namespace game
