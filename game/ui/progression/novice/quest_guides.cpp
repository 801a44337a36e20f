#include "game/ui/progression/novice/quest_guides.h"

#include "game/shell/redirect_button.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/claims/ui_cycle_reward.h"
#include "game/ui/progression/novice/novice_groups.h"
#include "game/ui/progression/novice/ui_novice_quest.h"

namespace game {

REGISTER(QuestGuideBase)
REGISTER(NoviceQuestGuide)
REGISTER(DailyQuestGuide)

namespace {

// What the novice guide points at, in order of precedence.
struct NoviceGoal {
    CareerQuestRow uncollected;
    bool hasUnrewardedPointReward = false;
    CareerQuestRow unfinished;
};

NoviceGoal FindNoviceGoal() {
    auto type = NoviceGroup::CurrentType();
    auto& record = Game::PlayerData()->records->GetNoviceQuest(type);
    auto quests = QuestsOfType(type);
    std::ranges::sort(quests, {}, [](auto& quest) { return std::tuple(quest->GroupId, quest->OrderNum, quest->Id); });
    NoviceGoal goal;
    for (auto& quest : quests) {
        bool isComplete = IsComplete(record, *quest);
        if (!goal.uncollected && isComplete && !ListsId(record.guideRewardList, quest->Id)) goal.uncollected = quest;
        if (!goal.unfinished && !isComplete) goal.unfinished = quest;
    }
    goal.hasUnrewardedPointReward = std::ranges::any_of(
        NoviceGroup::AllOf(type), [&](auto& group) { return group.IsComplete(record) && group.HasWaitingChest(record); });
    return goal;
}

const NoviceQuestData& DailyRecord() { return Game::PlayerData()->records->dailyGiftMap; }

}  // namespace

void QuestGuideBase::Set(Action<> enableCanvasAction, Action<> disableCanvasAction) {
    enableCanvasCache = std::move(enableCanvasAction);
    disableCanvasCache = std::move(disableCanvasAction);
    UpdateHint();
}

void QuestGuideBase::RefreshOn(EventKey event) {
    Game::EventManager().AddEventHandler(event, {this, &QuestGuideBase::UpdateHint}, CacheMethod::CacheUntilSceneExit);
}

void QuestGuideBase::ShowHint(std::string_view messageId, bool isClaimable) {
    SetShown(button, !messageId.empty());
    button->labelText->SetText(MessageOf(messageId));
    effect->SetActive(isClaimable);
}

void QuestGuideBase::Redirect(const CareerQuestData& quest, int mainStoryQuestId) {
    button->handlerId = quest.RedirectIndex;
    SetAsRedirectButton(*button, {}, mainStoryQuestId);
}

void QuestGuideBase::ReceiveDiamondEffect(const Amounts& received) {
    if (auto* count = received.Find(freeDiamondItem)) FlyDiamonds(*this, diamondImage, *count, button->GetTransform().Position());
}

void NoviceQuestGuide::Awake() {
    QuestGuideBase::Awake();
    RefreshOn(EUIEvent::UpdateNoviceQuestPrompt);
    RefreshOn(EUIEvent::UpdateCareerQuest);
    RefreshOn(EGameSettingEvent::MainStoryDifficulty);
}

void NoviceQuestGuide::UpdateHint() {
    auto goal = FindNoviceGoal();
    if (goal.uncollected) ShowHint(goal.uncollected->ContentMsgId, true);
    else if (goal.hasUnrewardedPointReward) ShowHint("481", false);  // a chest is waiting
    else ShowHint(goal.unfinished ? goal.unfinished->ContentMsgId : "", false);
}

void NoviceQuestGuide::OnClick() {
    auto goal = FindNoviceGoal();
    if (goal.uncollected) {
        Collect(*goal.uncollected);
    } else if (!goal.hasUnrewardedPointReward && goal.unfinished && goal.unfinished->RedirectIndex > 0) {
        Redirect(*goal.unfinished, goal.unfinished->Param1);
    } else {
        WithScreen<UINoviceQuest>([enable = enableCanvasCache, disable = disableCanvasCache](UINoviceQuest& window) {
            window.Open(enable);
            disable();
        });
    }
}

void NoviceQuestGuide::Collect(const CareerQuestData& quest) {
    UReceiveLordReward request;
    request.Flag(true);
    request.CareerId(quest.Id);
    auto onResponse = [this, type = quest.QuestType](DReceiveLordReward& response) {
        LogInfo(IsAccepted(response) ? "RequestReceiveLordReward SUCCESS" : "RequestReceiveLordReward Fail");
        if (!IsAccepted(response)) return;
        if (response.GuideRewardList)
            Game::PlayerData()->records->GetNoviceQuest(type).guideRewardList = *response.GuideRewardList;
        ReceiveDiamondEffect(response.diffItems);
        Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
    };
    ServerAPI::RequestReceiveLordReward(request, {this, onResponse});
}

void DailyQuestGuide::Awake() {
    QuestGuideBase::Awake();
    RefreshOn(EUIEvent::UpdateCycleRewardPrompt);
    RefreshOn(EUIEvent::UpdateCareerQuest);
}

CareerQuestRow DailyQuestGuide::GetUnrewardedDailyMission() {
    auto& record = DailyRecord();
    auto missions = QuestsOfType(ECareerQuestType::DailyMission);
    std::erase_if(missions,
                  [&](auto& quest) { return !record.recordMap.Contains(quest->Id) || ListsId(record.ptList, quest->Id); });
    if (missions.empty()) return nullptr;
    return std::ranges::min(missions, {},
                            [&](auto& quest) { return std::tuple(!IsComplete(record, *quest), -quest->OrderNum, quest->Id); });
}

void DailyQuestGuide::UpdateHint() {
    auto mission = GetUnrewardedDailyMission();
    ShowHint(mission ? mission->ContentMsgId : "482", mission && IsComplete(DailyRecord(), *mission));
}

void DailyQuestGuide::OnClick() {
    auto mission = GetUnrewardedDailyMission();
    if (mission && IsComplete(DailyRecord(), *mission)) {
        UReceivePt request;
        request.CareerId(mission->Id);
        auto onResponse = [this](DReceivePt& response) {
            LogInfo(IsAccepted(response) ? "OnClickGetRewardPtBtn SUCCESS" : "OnClickGetRewardPtBtn Fail");
            if (!IsAccepted(response)) return;
            ReceiveDiamondEffect(response.diffItems);
            Game::EventManager().SendEvent(EUIEvent::UpdateCycleRewardPrompt);
        };
        ServerAPI::RequestReceivePt(request, {this, onResponse});
    } else if (mission && mission->RedirectIndex > 0) {
        Redirect(*mission, 0);
    } else {
        WithScreen<UICycleReward>([enable = enableCanvasCache, disable = disableCanvasCache](UICycleReward& window) {
            window.OpenCyclReward(enable);
            disable();
        });
    }
}

}  // namespace game
