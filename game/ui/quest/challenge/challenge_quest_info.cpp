#include "game/ui/quest/challenge/challenge_quest_info.h"

#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(ChallengeLevelOption)
REGISTER(ChallengeQuestInfo)

namespace {

std::size_t DungeonIndex(EQuestType type) { return type == EQuestType::EXP ? 1 : type == EQuestType::Material ? 2 : 0; }

}  // namespace

void ChallengeLevelOption::Awake() { subscriptions.Add(EUIEvent::QuestCleared, {this, &ChallengeLevelOption::OnQuestCleared}); }

void ChallengeLevelOption::Init(Shared<const QuestData> quest, bool unlocked) {
    constexpr auto levelNumber = "2155";
    questData = std::move(quest);
    isUnlocked = unlocked;
    GetObject().name = Format("lv.{0}", questData->Level);
    levelText->SetText(Game::GetMessage(levelNumber, Format("<size=100>{0}</size>", questData->Level)));

    auto& records = Game::PlayerData()->records->questMap;
    newReminder->SetActive(isUnlocked && !records.Contains(questData->Index));
    bool isDefense = questData->BattleMode == EBattleMode::Defense;
    levelText->SetTextColor(!isUnlocked ? ETextColor::GradientLockedQuest
                            : isDefense ? ETextColor::GradientDefenseQuest
                                        : ETextColor::GradientOffenseQuest);
    mainBg->SetSprite(!isUnlocked ? lockedSprite : isDefense ? defenseSprite : offenseSprite);
    lockIcon->SetActive(!isUnlocked);
    auto stars = QuestUtils::StarsOf(records, questData->Index);
    for (std::size_t i = 0; i < questStars.size(); ++i) SetShown(questStars[i], i < stars.size() && stars.begin()[i]);
    SetClickHandler(button, {this, &ChallengeLevelOption::OnClick});
}

void ChallengeLevelOption::OnClick() {
    constexpr auto levelLocked = "3675";
    if (!isUnlocked) Game::ShowMessageBox(levelLocked, {});
    else if (CheckCountLimit()) Game::OpenQuestInfoUI(questData, false, 0);
}

bool ChallengeLevelOption::CheckCountLimit() const {
    constexpr auto noPurchasesLeft = "2372";
    std::int64_t free = QuestUtils::ToCount(Game::GetParameterTableValue("CHALLENGE_FREE_COUNT"));
    int limit = QuestUtils::ToCount(Game::GetParameterTableValue("CHALLENGE_PURCHASE_COUNT"));
    int bought = QuestUtils::BoughtCount(questData->QuestType),
        used = Game::PlayerData()->records->GetPlayCount(questData->QuestType);
    if (free + bought - used >= 1) return true;
    if (used < free + limit)
        WithScreen<UIChallengeLobby>(
            [=, quest = questData](UIChallengeLobby& lobby) { lobby.BuyQuestCount(quest, bought, limit); });
    else Game::ShowMessageBox(noPurchasesLeft, {});
    return false;
}

void ChallengeLevelOption::OnQuestCleared(const EventArguments& arguments) {
    auto* questId = arguments.Get<int>(0);
    if (!questId || arguments.Count() < 2) LogWarning("QuestCleared args length error");
    else if (*questId == questData->Index) Init(questData, true);
    else if (*questId == questData->RequiredQuest) Init(questData, Game::HasQuestClear(*questId));
}

void ChallengeQuestInfo::Awake() {
    closeBtn->OnClick += {this, &ChallengeQuestInfo::HideWindow};
    for (auto event : {EUIEvent::UpdateChallengeCount, EUIEvent::QuestCleared, EUIEvent::UpdatePlayerData})
        subscriptions.Add(event, {this, &ChallengeQuestInfo::RefreshQuestCount});
}

void ChallengeQuestInfo::ShowWindow(Shared<const ChallengeQuestData> data) {
    questData = std::move(data);
    nameText->SetText(questData->TitleMsg());
    descriptionText->SetText(questData->Content02Msg());
    RefreshQuestCount();
    modeToggle->SetSpriteState(questData->QuestType != EQuestType::Money);
    SetClickHandler(infoBtn, {this, [this] { UITip::OpenMessage(questData->TipTitleId, questData->TipContentId); }});
    bannerImage->SetSprite(bannerSprites.at(DungeonIndex(questData->QuestType)));
    ShowLevels();
    ShowRewards();
    displayRoot->SetActive(true);
}

void ChallengeQuestInfo::RefreshQuestCount() {
    if (questData) limitText->SetText(ToText(Game::PlayerData()->records->GetChallengeQuestCount(questData->QuestType).left));
}

void ChallengeQuestInfo::ShowLevels() {
    constexpr std::array tutorialTags{"challenge_money_level_1", "challenge_exp_level_1", "challenge_material_level_1"};
    bool isTutorial = TutorialManager::IsRunning();
    int lastCleared = 0;
    ClearEntries(*scroll->content);
    for (int i = 0; auto& quest : GameTable::Quest->GetByType(questData->QuestType)) {
        auto& option = AddEntry(levelRef, *scroll->content);
        option.Init(quest, Game::HasQuestClear(quest->RequiredQuest));
        if (isTutorial && i == 0)
            option.GetObject().GetOrAdd<TutorialUiTag>().SetTag(tutorialTags[DungeonIndex(questData->QuestType)], true);
        if (Game::HasQuestClear(quest->Index)) lastCleared = i;
        ++i;
    }
    StartRoutine(this, "scroll", IfRunning::Replace, StopWhen::Inactive, ScrollToLevel(isTutorial ? 0 : lastCleared));
}

Routine ChallengeQuestInfo::ScrollToLevel(int index) {
    co_await NextFrame();
    UpdateLayout();
    auto* first = scroll->content->GetObject().Child(0);
    float rowHeight = first ? first->GetTransform().AsRect()->Size().y : 0;
    float above = rowHeight * float(index) + float(std::max(index - 1, 0)) * levelLayout->Spacing() + levelLayout->Padding().w;
    float range = scroll->content->Size().y - RectTransform::Of(*scroll).Size().y;
    scroll->SetNormalizedPosition(Axis::Vertical, range > 0 ? std::clamp(1 - above / range, 0.f, 1.f) : 1);
}

void ChallengeQuestInfo::ShowRewards() {
    ClearEntries(*rewardContainer);
    auto items =
        questData->RewardType == 0 ? std::vector{questData->RewardId} : GameTable::DropData(questData->RewardId)->DropItemIdList;
    for (int id : items) ItemReward::AddTo(*rewardContainer, rewardRef, id, 0);
}

void ChallengeQuestInfo::BuyQuestCount(Shared<const QuestData> quest, int lastBuyCount, int buyLimit) {
    auto receive = [=, this](DBuyCount& response) {
        if (!response.Succeeded()) return;
        RefreshQuestCount();
        Game::OpenQuestInfoUI(quest, false, 0);
    };
    Game::ShowMessageBoxCurrencyCustom(*GameTable::ChargeData("CHALLENGE_CHARGE"),
                                       QuestUtils::DungeonOffer(lastBuyCount, buyLimit),
                                       {this, [=, this] { QuestUtils::BuyCount(quest->QuestType, 1, {this, receive}); }});
}

void ChallengeQuestInfo::CheckTutorial() { scroll->SetEnabled(!TutorialManager::IsRunning()); }

}  // namespace game
