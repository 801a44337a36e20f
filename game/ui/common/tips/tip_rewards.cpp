#include "game/ui/common/tips/tip_rewards.h"
#include "game/ui/common/cards/star_layout.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TipHeroStoryReward)
REGISTER(TipThreeStarDrop)

namespace {

std::string_view DropDescriptionOf(EQuestType type) {
    switch (type) {
        case EQuestType::AreaMapStage:
        case EQuestType::Collab: return "2778";  // "Possible drops"
        case EQuestType::VipBoss:
        case EQuestType::Temple:
        case EQuestType::Material:
        case EQuestType::Tower:
        case EQuestType::Relic: return "2779";  // "Clear rewards"
        case EQuestType::PVP: return "2781";    // "Victory rewards"
        case EQuestType::WorldWar:
        case EQuestType::WorldWarPVP: return "2780";  // "War spoils"
        default: return "";
    }
}

}  // namespace

std::vector<Shared<const BattleUnitData>> TipHeroStoryReward::PagesOf(int heroCardId) {
    auto& hero = *GameTable::BattleUnitData(heroCardId);
    auto pages = GameTable::BattleUnit->GetGroup(hero.GroupIndex);
    std::erase_if(pages, [&](auto& row) {
        return row->Index < heroCardId || row->Quality != hero.Quality || row->UpgradeStoryRewardId <= 0 ||
               !ItemReward::IsKnown(row->UpgradeStoryRewardId);
    });
    SortBy(pages, &BattleUnitData::Index);
    return pages;
}

void TipHeroStoryReward::Awake() {
    switchRightBtn->OnClick += {this, [this] { OnSwitch(1); }};
    switchLeftBtn->OnClick += {this, [this] { OnSwitch(-1); }};
}

void TipHeroStoryReward::Set(int heroCardId) {
    units = PagesOf(heroCardId);
    viewIndex = 0;
    SetSwitchData(0);
}

void TipHeroStoryReward::OnSwitch(int value) {
    viewIndex = std::clamp(viewIndex + value, 0, int(units.size()) - 1);
    SetSwitchData(viewIndex);
}

void TipHeroStoryReward::SetSwitchData(int index) {
    auto& reward = *GameTable::ItemData(units.at(std::size_t(index))->UpgradeStoryRewardId);
    itemName->SetText(reward.NameMsg());
    itemIcon->SetSprite(Game::GetWeaponIcon(reward.Icon));
    quality->SetSprite(Game::GetBgItemDSprite(reward.Color));
    itemContent->SetText(MessageOf(reward.Tip));
    SetPreviewRewardText(index);
    switchRightBtn->SetInteractable(viewIndex < int(units.size()) - 1);
    switchLeftBtn->SetInteractable(viewIndex > 0);
    SetPreferredHeight(Measure(*itemContentRt) + 310);
}

void TipHeroStoryReward::SetPreviewRewardText(int index) {
    auto& unit = *units.at(std::size_t(index));
    previewCondition->SetText(Game::GetMessage("299") + StarMarkup(unit.Quality, unit.Star), ETextColor::Green);  // "Required:"
}

void TipThreeStarDrop::Set(const QuestData& quest) {
    auto conditions = GameTable::QuestCondition->Find(quest.ThreeStarId);
    for (std::size_t i = 0; i < conditionTexts.size(); ++i) {
        auto condition = conditions ? conditions->QuestConditionList.at(i) : QuestCondition();
        auto& id = condition.Desciption;
        conditionTexts[i]->SetText(id.empty() ? "" : Game::GetMessage(id, std::abs(std::int64_t(condition.Argument))));
    }
    for (std::size_t i = 0; i < threeStarReward.size(); ++i) {
        bool used = i < quest.questRewards.size() && ItemReward::IsKnown(quest.questRewards[i].id);
        SetShown(threeStarReward[i], used);
        if (!used) continue;
        threeStarReward[i]->Init(quest.questRewards[i].id, quest.questRewards[i].count);
        threeStarReward[i]->SetStarIconActive(true, int(i) + 1);
    }
    dropDescriptionText->SetText(MessageOf(DropDescriptionOf(quest.QuestType)));
    ShowDrops(quest.Drop, dropDescriptionText, dropContent);
    ShowDrops(quest.ChestDrop, chestDropDescriptionText, chestDropContent);
}

void TipThreeStarDrop::ShowDrops(int dropId, const Ref<NorvaneText>& description, const Ref<RectTransform>& list) {
    SetShown(description, dropId > 0);
    SetShown(list, dropId > 0);
    ClearEntries(*list);
    if (dropId <= 0) return;
    for (auto& drop : GameTable::DropData(dropId)->DropItemList) ItemReward::AddTo(*list, dropItem, drop.id, drop.count);
}

}  // namespace game
