#include "game/maps/area_ui/area_quest_button.h"

#include "game/maps/map_utils.h"
#include "game/ui/common/widgets.h"

namespace game {

REGISTER(AreaQuestButton)
REGISTER_SCREEN(UIAreaDropTip, UIAreaDropTip::AssetName)

namespace {

std::vector<ItemCount> ChestDropsOf(const QuestData& quest) {
    return quest.ChestDrop < 1 ? std::vector<ItemCount>() : GameTable::DropData(quest.ChestDrop)->DropItemList;
}

std::string UnitRewardText(std::string_view messageId, int unitId) {
    auto& unit = *GameTable::BattleUnitData(unitId);
    return Game::GetMessage(messageId, unit.NameMsg() + StarMarkup(unit.Quality, unit.Star));
}

// Empty if the first clear has no special reward.
std::string FirstClearText(const QuestData& quest) {
    switch (quest.RewardIconType) {
        // "The first victory recruits {0}"
        case EAreaRewardType::NewHero: return UnitRewardText("3704", quest.RewardHeroId);
        // "The first victory recruits {0}"
        case EAreaRewardType::NewTroop: return UnitRewardText("3705", quest.RewardTroopId);
        // "The first victory upgrades your soldiers to {0}"
        case EAreaRewardType::UpgradeTroop: return UnitRewardText("3706", quest.RewardTroopId);
        case EAreaRewardType::NewSystem: return Game::GetMessage(quest.RewardMsgId);
        default: return {};
    }
}

}  // namespace

void AreaQuestButton::Awake() {
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateDailyQuest, {this, &AreaQuestButton::OnUpdateDailyQuest},
                                         CacheMethod::CacheUntilSceneExit);
    button->OnClick += {this, [this] { Game::OpenQuestInfoUI(questData, false, 0); }};
}

void AreaQuestButton::OnUpdateDailyQuest() {
    if (questData) SetCount(Game::PlayerData()->records->GetDailyQuestCount(questData->Index));
}

void AreaQuestButton::SetData(Shared<const QuestData> quest) {
    questData = std::move(quest);
    SetImgs(*questData);
    button->handlerId = questData->Index;
    ShowRewardButton();
}

void AreaQuestButton::SetImgs(const QuestData& quest) {
    int firstEnemy = GameTable::SceneData(quest.SceneDataIndex)->EnemyGenerationData.at(0)->BattleUnitIndex;
    bgImage->SetSprite(Game::GetBattleIconTypeH(quest.MainStoryColor));
    iconImage->SetSprite(Game::GetBattleRace(GameTable::BattleUnitData(firstEnemy)->Race, quest.MainStoryColor));
}

void AreaQuestButton::ShowRewardButton() {
    bool cleared = Game::HasQuestClear(questData->Index);
    bool showsDrop = cleared && !ChestDropsOf(*questData).empty();
    bool showsFirstClear = !cleared && questData->RewardIconType != EAreaRewardType::None;
    SetShown(rewardTipButton, showsDrop || showsFirstClear);
    SetShown(rewardIconImage, showsDrop);
    SetShown(fristClearRewardTypeImage, showsFirstClear);
    if (showsDrop) {
        int firstItem = GameTable::DropData(questData->ChestDrop)->DropItemIdList.at(0);
        rewardIconImage->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(firstItem)->Icon));
    }
    if (showsFirstClear) fristClearRewardTypeImage->SetSpriteState(int(questData->RewardIconType) - 1);
    SetClickHandler(rewardTipButton, {this, cleared ? &AreaQuestButton::OpenDropTip : &AreaQuestButton::OpenFirstClearTip});
}

void AreaQuestButton::SetRecord(bool unlocked, int stars, QuestQuota count) {
    SetInteractive(unlocked);
    SetLock(!unlocked);
    SetRecord(stars);
    SetFocus(unlocked && stars == 0);
    SetCount(count);
    SetShown(frameImage, unlocked);
    frameImage->SetSpriteState(stars == starsPerQuest);
    SetShown(bgImage, unlocked);
}

void AreaQuestButton::SetRecord(int stars) {
    for (int i = 0; auto& star : starImgs) SetShown(star, i++ < stars);
    if (lineImage) lineImage->SetSpriteState(stars > 0);
}

void AreaQuestButton::SetCount(QuestQuota count) { countText->SetText(Game::GetMessage("2341", count.left, count.total)); }

void AreaQuestButton::SetFocus(bool focus) {
    auto& ring = focusImage->GetTransform();
    SetShown(focusImage, focus);
    KillTweens(&ring);
    if (focus) ScaleTo(&ring, 1.f, 0.2).From(Vector3(1.3f, 1.3f, 1.3f)).SetEase(Ease::OutSine).SetLoops(-1, Loops::PingPong);
}

void AreaQuestButton::OpenFirstClearTip() {
    // "Information"
    if (auto text = FirstClearText(*questData); !text.empty()) UITip::OpenMessageDirect(Game::GetMessage("3703"), text);
}

void AreaQuestButton::OpenDropTip() {
    WithScreen<UIAreaDropTip>([quest = questData](UIAreaDropTip& tip) {
        tip.Set(*quest);
        tip.Open();
    });
}

void UIAreaDropTip::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIAreaDropTip::Close};
}

void UIAreaDropTip::Set(const QuestData& quest) {
    ClearEntries(*rewardScroll->content);
    for (auto [item, amount] : ChestDropsOf(quest)) ItemReward::AddTo(*rewardScroll->content, rewardSample, item, amount);
}

void UIAreaDropTip::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

}  // namespace game
