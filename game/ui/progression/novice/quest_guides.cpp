#include "game/ui/progression/novice/quest_guides.h"

#include "game/shell/redirect_button.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/claims/ui_cycle_reward.h"
#include "game/ui/progression/novice/ui_novice_quest.h"

namespace game {

REGISTER(QuestGuideBase)
REGISTER(NoviceQuestGuide)
REGISTER(DailyQuestGuide)

namespace {

template <class F> CareerQuestRow FirstInGuideOrder(ECareerQuestType type, F matches) {
    auto quests = QuestsOfType(type);
    std::erase_if(quests, [&](auto& quest) { return !matches(*quest); });
    if (quests.empty()) return nullptr;
    return std::ranges::min(quests, {}, [](auto& quest) { return std::tuple(quest->GroupId, quest->OrderNum, quest->Id); });
}

void RedirectTo(const CareerQuestData& quest, NorvaneButton& button, int mainStoryQuestId) {
    button.handlerId = quest.RedirectIndex;
    SetAsRedirectButton(button, {}, mainStoryQuestId);
}

const NoviceQuestData& DailyRecord() { return Game::PlayerData()->records->dailyGiftMap; }

}  // namespace

void QuestGuideBase::SetHost(Action<> enableCanvasAction, Action<> disableCanvasAction) {
    enableCanvasCache = std::move(enableCanvasAction);
    disableCanvasCache = std::move(disableCanvasAction);
}

void QuestGuideBase::ShowReceivedDiamonds(const Amounts& received, const Transform& from) {
    if (auto* count = received.Find(Currency::FreeDiamond)) ReceiveDiamondEffect(*count, from);
}

void QuestGuideBase::ReceiveDiamondEffect(int diamondCount, const Transform& targetTrans) {
    diamondPool.Fly(*diamondImage, diamondCount, targetTrans.Position());
}

void NoviceQuestGuide::Awake() {
    noviceQuestButton->OnClick += {this, &NoviceQuestGuide::OpenNoviceQuestUI};
    for (auto event : {EUIEvent::UpdateNoviceQuestPrompt, EUIEvent::UpdateCareerQuest})
        subscriptions.Add(event, {this, &NoviceQuestGuide::OnUpdateNoviceQuestHint});
    subscriptions.Add(EGameSettingEvent::MainStoryDifficulty, {this, &NoviceQuestGuide::OnDifficultyChanged});
}

void NoviceQuestGuide::Set(Action<> enableCanvasAction, Action<> disableCanvasAction) {
    SetHost(std::move(enableCanvasAction), std::move(disableCanvasAction));
    OnDifficultyChanged();
}

void NoviceQuestGuide::OnDifficultyChanged() {
    questType = NoviceGroup::CurrentType();
    UpdateNoviceQuestHint();
}

CareerQuestRow NoviceQuestGuide::FindUncollected() const {
    return FirstInGuideOrder(
        questType, [this](auto& quest) { return IsComplete(Record(), quest) && !ListsId(Record().guideRewardList, quest.Id); });
}

CareerQuestRow NoviceQuestGuide::FindUnfinished() const {
    return FirstInGuideOrder(questType, [this](auto& quest) { return !IsComplete(Record(), quest); });
}

void NoviceQuestGuide::UpdateNoviceQuestHint() {
    noviceDic = NoviceGroup::AllOf(questType);
    hasUnrewardedPointReward = std::ranges::any_of(
        noviceDic, [this](auto& group) { return group.IsComplete(Record()) && group.HasWaitingChest(Record()); });
    auto uncollected = FindUncollected();
    curUnfinishedNoviceQuest = uncollected ? nullptr : FindUnfinished();

    std::string hint;
    if (uncollected) hint = uncollected->ContentMsgId;
    else if (hasUnrewardedPointReward) hint = "481";  // a chest is waiting
    else if (curUnfinishedNoviceQuest) hint = curUnfinishedNoviceQuest->ContentMsgId;
    noviceQuestButton->labelText->SetText(MessageOf(hint));
    SetShown(noviceQuestButton, !hint.empty());
    noviceQuestEffect->SetActive(bool(uncollected));
}

void NoviceQuestGuide::OpenNoviceQuestUI(NorvaneButton& button) {
    if (auto uncollected = FindUncollected()) {
        Collect(*uncollected);
    } else if (auto quest = curUnfinishedNoviceQuest; quest && quest->RedirectIndex > 0 && !hasUnrewardedPointReward) {
        RedirectTo(*quest, button, quest->Param1);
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
        LogInfo(response.Succeeded() ? "RequestReceiveLordReward SUCCESS" : "RequestReceiveLordReward Fail");
        if (!response.Succeeded()) return;
        if (response.GuideRewardList)
            Game::PlayerData()->records->GetNoviceQuest(type).guideRewardList = *response.GuideRewardList;
        ShowReceivedDiamonds(response.diffItems, noviceQuestButton->GetTransform());
        Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
    };
    ServerAPI::RequestReceiveLordReward(request, {this, onResponse});
}

void DailyQuestGuide::Awake() {
    dailyMissionButton->OnClick += {this, &DailyQuestGuide::OpenDailyRewardUI};
    for (auto event : {EUIEvent::UpdateCycleRewardPrompt, EUIEvent::UpdateCareerQuest})
        subscriptions.Add(event, {this, &DailyQuestGuide::OnUpdateDailyMissionHint});
}

void DailyQuestGuide::Set(Action<> enableCanvasAction, Action<> disableCanvasAction) {
    SetHost(std::move(enableCanvasAction), std::move(disableCanvasAction));
    UpdateDailyMissionHint();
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

void DailyQuestGuide::UpdateDailyMissionHint() {
    auto mission = GetUnrewardedDailyMission();
    dailyMissionButton->labelText->SetText(MessageOf(mission ? mission->ContentMsgId : "482"));  // done, except for the chests
    dailyMissionEffect->SetActive(mission && IsComplete(DailyRecord(), *mission));
}

void DailyQuestGuide::OpenDailyRewardUI(NorvaneButton& button) {
    auto mission = GetUnrewardedDailyMission();
    if (mission && IsComplete(DailyRecord(), *mission)) {
        Collect(*mission);
    } else if (mission && mission->RedirectIndex > 0) {
        RedirectTo(*mission, button, 0);
    } else {
        WithScreen<UICycleReward>([enable = enableCanvasCache, disable = disableCanvasCache](UICycleReward& window) {
            window.OpenCyclReward(enable);
            disable();
        });
    }
}

void DailyQuestGuide::Collect(const CareerQuestData& mission) {
    UReceivePt request;
    request.CareerId(mission.Id);
    auto onResponse = [this](DReceivePt& response) {
        LogInfo(response.Succeeded() ? "OnClickGetRewardPtBtn SUCCESS" : "OnClickGetRewardPtBtn Fail");
        if (!response.Succeeded()) return;
        ShowReceivedDiamonds(response.diffItems, dailyMissionButton->GetTransform());
        Game::EventManager().SendEvent(EUIEvent::UpdateCycleRewardPrompt);
    };
    ServerAPI::RequestReceivePt(request, {this, onResponse});
}

}  // namespace game
