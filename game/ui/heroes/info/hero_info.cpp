#include "game/ui/heroes/info/hero_info.h"

#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/models/ui_battle_unit_model.h"
#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/heroes/equipment/hero_bag.h"
#include "game/ui/heroes/equipment/ui_hero_wingman.h"
#include "game/ui/heroes/growth/hero_upgrade_fail.h"
#include "game/ui/heroes/growth/ui_bond.h"
#include "game/ui/heroes/growth/ui_closet.h"
#include "game/ui/heroes/growth/upgrade_hero_cutscene.h"
#include "game/ui/heroes/info/hero_reset.h"
#include "game/ui/heroes/info/hero_story.h"

namespace game {

using namespace heroes;

REGISTER(HeroSkillUpgradeInfo)
REGISTER(HeroStatsAttribute)
REGISTER(HeroInfo)

void HeroSkillUpgradeInfo::Set(const SkillData* skill) {
    if (!skill) return;
    skillName->SetMessageIndex(skill->Name);
    icon->SetSprite(Game::GetGeneralIcon(skill->IconIndex + "_a"));
    skillContent->SetText(Game::GetParsedSkillTip(skill->Description, *skill));
    FillStars(stars, skill->Level, starFillSp);
    if (skill->Level >= 1 && skill->Level <= std::ssize(stars))
        stars[std::size_t(skill->Level - 1)]->SetOverrideSprite(starNewSp);
}

void HeroStatsAttribute::Stretch(bool show) {
    if (show) tweener->PlayForward();
    else tweener->PlayBackward();
}

void HeroInfo::Awake() {
    // "Traits"
    tipButton->OnClick += {this, [this] { UITip::OpenMessageDirect(Game::GetMessage("3636"), tableData->HeroFeaMsg()); }};
    upgradeBtn->OnClick += {this, [this] { StartRoutine(this, "confirm", IfRunning::Refuse, StopWhen::Inactive, OnUpgrade()); }};
    heroResetBtn->OnClick += {this, [this] { heroReset->Open(heroData); }};
    summonBtn->OnClick += {this, &HeroInfo::OnSummon};
    summonTipBtn->OnClick += {this, [this] { UITip::OpenCard(GameTable::BattleUnitData(summonItemData->Info02), 1); }};
    closetBtn->OnClick += {this, &HeroInfo::OpenCloset};
    bondBtn->OnClick += {this, &HeroInfo::OpenBond};
    equipBtn->OnClick += {this, [this] { HeroBag::OpenFor(heroData); }};
    wingmanBtn->OnClick += {this, &HeroInfo::OpenWingman};
    quickEquipBtn->OnClick += {this, &HeroInfo::QuickEquip};
}

void HeroInfo::OnDisable() {
    if (heroData && skillPanel) ShowUpgrade(false);
}

void HeroInfo::OnDestroy() {
    for (auto& cutscene : {purpleUpgradeCutscene, goldUpgradeCutscene})
        if (cutscene) cutscene->GetObject().Destroy();
}

void HeroInfo::Set(HeroPtr hero) {
    heroData = std::move(hero);
    tableData = heroData->Data;
    nextTableData = tableData->UpgradeTarget >= 1 ? GameTable::BattleUnitData(tableData->UpgradeTarget) : nullptr;
    characterData = GameTable::Character->GetByColor(tableData->Quality, tableData->Star);
    getHintText->SetText(MessageOf(tableData->Tip));
    SetFigure();
    SetSummon();
    SetEquipment();
    SetHeader();
    stats.Set(heroData->Stats);
    SetGains();
    SetSkills();
    SetUpgrade();

    SetShown(heroResetBtn, heroData->Quality() < EQualityColor::Rainbow);
    heroResetBtn->SetInteractable(heroData->Level >= 2 || tableData->Index % 100 > 1);
    bondPrompt->Set(heroData->IsOwn ? Game::Prompt::GetHeroBondNode(heroData->Uid) : nullptr);
    heroStoryBtnPrompt->Set(Game::Prompt::GetHeroNode(PromptType::heroCardUpgradeReward, heroData->Uid));
    closetBtnPrompt->Set(Game::Prompt::GetHeroNode(PromptType::heroCardCloset, heroData->Uid));
    CheckHeroStoryButton();
}

void HeroInfo::SetFigure() {
    bool owned = heroData->IsOwn;
    SetShown(characterBg, owned);
    if (heroData->Costume < 1) cgControl->Set(*tableData, owned);
    else cgControl->Set(*GameTable::HeroSkinData(heroData->Costume), owned);
    if (!unitModel) unitModel = &Instantiate(*unitModelRef, &modelCtrler->Stage());
    unitModel->Set(tableData->Index, heroData->Costume, {});
    unitModel->PlayAnimatorMotion(owned, EAnimatorMotion::Battle);
}

void HeroInfo::SetEquipment() {
    auto weapon = OwnedItems().Find(heroData->Equipment());
    equipmentInfo->Set(weapon);
    SetShown(equipItem, bool(weapon));
    equipEmptyIcon->SetActive(!weapon);
    if (weapon) equipItem->Set(weapon);
    equipPrompt->Set(Game::Prompt::GetHeroNode(PromptType::heroCardEquip, heroData->Uid));

    auto wingman = OwnedCards().Find(heroData->Wingman);
    SetShown(wingmanIcon, bool(wingman));
    wingmanEmptyIcon->SetActive(!wingman);
    if (wingman) wingmanIcon->Set(*wingman);

    for (auto& button : {equipBtn, wingmanBtn, quickEquipBtn}) SetFrozen(*button, !heroData->IsOwn);
}

void HeroInfo::SetHeader() {
    nameBg->SetSprite(Game::GetTitleCardSprite(heroData->Quality()));
    nameText->SetText(tableData->NameMsg());
    SpObj->SetActive(tableData->Special());
    traits.Set(*tableData);
    plus->SetActive(tableData->Quality > EQualityColor::Purple && heroData->Plus > 0);
    plusText->SetText(Format("+{0}", heroData->Plus));
    star->Set(*tableData, heroData->Bond);
}

void HeroInfo::SetGains() {
    if (!nextTableData) {
        for (auto& text : {attackUpgradeText, hpUpgradeText, attackSpeedUpgradeText, movementSpeedUpgradeText}) text->SetText("");
        return;
    }
    HeroData preview(nextTableData, heroData->Equipments, heroData->Wingman, Game::PlayerData()->stats->level, heroData->Plus);
    auto &now = heroData->Stats, &next = preview.Stats;
    attackUpgradeText->SetText(Format("+{0}", ToInt(next.Combat) - ToInt(now.Combat)));
    hpUpgradeText->SetText(Format("+{0}", ToInt(next.Hp) - ToInt(now.Hp)));
    attackSpeedUpgradeText->SetText(Format("+{0:P0}", next.SkillMotionMultiplier - now.SkillMotionMultiplier));
    movementSpeedUpgradeText->SetText(Format("+{0:P0}", next.MoveMotionMultiplier - now.MoveMotionMultiplier));
}

void HeroInfo::SetSkills() {
    auto skills = tableData->SkillIndices();
    bool lastBond = heroData->Bond && heroData->Bond->back();
    ClearEntries(*skillContent);
    for (int slot = 0; slot < std::ssize(skills); ++slot) {
        auto& row = AddEntry(skillItem, *skillContent);
        row.Set(heroData->Stats, slot, lastBond);
        row.SetGrayMaterial(!heroData->IsOwn || !HeroSkillItem::SkillIdOf(*tableData, slot, lastBond));
    }

    auto next = nextTableData ? nextTableData->SkillIndices() : skills;
    auto gained = std::ranges::mismatch(skills, next).in2;
    bool gains = gained != next.end() && *gained > 0;
    SetShown(upgradeSkillInfo, gains);
    upgradeNoSkillText->SetActive(!gains);
    if (gains) upgradeSkillInfo->Set(GameTable::SkillData(*gained).get());
}

void HeroInfo::Open() {
    GetObject().SetActive(true);
    ShowUpgrade(false);
    statsUpgradeTweener->PlayBackward().Rewind();
    for (auto& row : statsAttributes) row->Rewind();
}

void HeroInfo::Release() {
    OnClose();
    heroReset->Close();
    upgradeFail->Close();
    if (!unitModel) return;
    unitModel->Clear();
    unitModel->GetObject().Destroy();
    DropUnusedContent();
}

void HeroInfo::OpenStory() {
    heroStory->Open(heroData, this);
    OnClose();
}

void HeroInfo::CheckHeroStoryButton() {
    if (!tableData) return;
    SetShown(heroStoryBtn, tableData->IsHero());
    heroStoryBtn->SetInteractable(heroData->IsOwn);
    story_Star->Set(*tableData, heroData->Bond);
}

void HeroInfo::OnSwitchModel(NorvaneToggle& toggle) {
    cgMask->SetActive(!toggle.IsOn());
    SetShown(modelCtrler, toggle.IsOn());
    if (toggle.IsOn() && unitModel) unitModel->PlayAnimatorMotion(heroData->IsOwn, EAnimatorMotion::Battle);
}

void HeroInfo::QuickEquip() {
    auto card = OwnedCards().Find(heroData->Uid);
    auto command = card ? AutoEquipment(*card) : std::nullopt;
    if (!command) return;
    ServerAPI::RequestChgEquipment(*command, [](DChgEquipment& response) {
        if (!LogOutcome(response, "Quick equipment")) return;
        Game::Prompt::UpdateAllHeroNode(PromptType::heroCardEquip);
        OpenScreen<UICombatPowerUp>();
    });
}

void HeroInfo::OpenCloset() {
    WithScreen<UICloset>([hero = heroData](UICloset& closet) {
        closet.Open();
        closet.Init(hero);
    });
}

void HeroInfo::OpenBond() {
    WithScreen<UIBond>([hero = heroData](UIBond& bond) {
        bond.Open();
        if (hero->IsOwn) bond.Set(hero);
        else bond.Set(hero->Data);
    });
}

void HeroInfo::OpenWingman() {
    WithScreen<UIHeroWingman>([hero = heroData](UIHeroWingman& screen) {
        screen.Set(hero);
        screen.Open();
    });
}

}  // namespace game
