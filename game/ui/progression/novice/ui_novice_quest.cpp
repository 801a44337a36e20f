#include "game/ui/progression/novice/ui_novice_quest.h"

#include "framework/core/prompt/prompt_check.h"
#include "framework/platform/iap_manager.h"
#include "game/platform/analytics/event_log.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/novice/novice_quest_panel.h"
#include "game/ui/shop/passes/event_pass_panel.h"
#include "game/ui/shop/passes/level_pass_panel.h"
#include "game/ui/shop/passes/ui_novice_buy_pass_panel.h"

namespace game {

REGISTER(UINoviceQuestTabCtrler)
REGISTER_SCREEN(UINoviceQuest, UINoviceQuest::AssetName)
PROMPT_CHECKS(UINoviceQuest, CheckNoviceQuest)

namespace {

// The first page of the level pass with an uncollected reward. Pages after one that is not bought do not count.
std::optional<int> FindLevelPassPage(bool onlyReached) {
    auto& taken = Game::PlayerData()->records->levelQuestMap;
    int page = 0;
    for (int group : GameTable::CareerQuest->GetAllLevelPassGroupIds()) {
        bool isBought = OwnsProduct(LevelPassMallId(group));
        int points = onlyReached ? ReachedLevelPassPoints(group) : std::numeric_limits<int>::max();
        auto isWaiting = [&](auto& row) {
            return row.QuestType == ECareerQuestType::LevelPass && row.GroupId == group && row.PointRequirement <= points &&
                   (!ListsId(taken.rewardList, row.Id) || (isBought && !ListsId(taken.passList, row.Id)));
        };
        if (GameTable::PointReward->First(isWaiting)) return page;
        if (!isBought) break;
        ++page;
    }
    return {};
}

bool HasEventPassReward(int group, const EventPassData& pass) {
    int total = pass.GetTotalPoint();
    auto reached =
        GameTable::PointReward->Where([=](auto& row) { return row.GroupId == group && row.PointRequirement <= total; }).size();
    return pass.GetCompleteQuestCount() > std::ssize(pass.ptList) || reached > pass.rewardList.size() ||
           (pass.buyPass && reached > pass.passList.size());
}

}  // namespace

void UINoviceQuestTabCtrler::Set(const std::string& titleMsgId, int labelColor, ECareerQuestType type, int groupId,
                                 Action<int> callback, const EventPassData* eventData) {
    typeCache = type;
    toggle->handlerId = groupId;
    titleText->SetMessageIndex(titleMsgId);
    auto onToggled = [=](NorvaneToggle& source) {
        if (source.IsOn()) callback(groupId);
    };
    SetToggleHandler(*toggle, {this, onToggled});
    bool hasColor = labelColor >= 1 && labelColor <= std::ssize(titleBgRefArray);
    if (hasColor) titleBgImage->SetSprite(titleBgRefArray[std::size_t(labelColor - 1)]);
    briefBgImage->SetSprite(contentBgRefArray.at(hasColor ? std::size_t(labelColor) : 0));
    promptIndex = eventData ? groupId : 0;
    countdownObj->SetActive(eventData);
    if (eventData) {
        auto left = TimeSpan::Seconds(double(eventData->endTime - DateTimeUtils::UtcNowTimestampSync()));
        countdownText->SetText(
            Format("{0}{1}{2}{3}", left.DaysPart(), Game::GetMessage("1848"), left.HoursPart(), Game::GetMessage("1838")));
    }
    UpdatePrompt();
}

void UINoviceQuestTabCtrler::UpdatePrompt() {
    auto node = Game::GetNoviceQuestNode(typeCache, promptIndex);
    prompt->SetActive(node && node->Status());
}

bool UINoviceQuest::CheckNoviceQuest(PromptNode& node) {
    using enum ECareerQuestType;
    auto* records = RecordsOrNull();
    if (!records) return false;
    int id = std::atoi(PromptNodeExtension::GetSubID(node).c_str());
    auto type = ECareerQuestType(id);
    if (type == NoviceQuest || type == HardQuest || type == PeakQuest) {
        auto hasChest = [&](auto& group) { return group.HasWaitingChest(records->GetNoviceQuest(type)); };
        return type == NoviceGroup::CurrentType() && std::ranges::any_of(NoviceGroup::AllOf(type), hasChest);
    }
    if (type == LevelPass) return Game::PlayerData()->stats && FindLevelPassPage(true);
    auto* pass = records->eventPassMap.Find(id);
    return pass && HasEventPassReward(id, *pass);
}

void UINoviceQuest::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UINoviceQuest::Close};
}

void UINoviceQuest::OnEnable() {
    subscriptions.Add(EUIEvent::UpdateBuyPassInfo, {this, &UINoviceQuest::OpenBuyPassWindow});
    subscriptions.Add(EUIEvent::UpdateNoviceQuestPrompt, {this, &UINoviceQuest::OnUpdateNoviceQuestPrompt});
}

void UINoviceQuest::OnDisable() { subscriptions.Clear(); }

void UINoviceQuest::Open(Action<> closed) {
    careerQuestPanel->ActiveEffect(false);
    UICanvasBase::Open(std::move(closed));
    Set();
}

void UINoviceQuest::AfterOpen() {
    UICanvasBase::AfterOpen();
    careerQuestPanel->ActiveEffect(true);
}

void UINoviceQuest::Close() {
    SetShown(buyPassPanel, false);
    SetClaimableLoop(false);
    UICanvasBase::Close();
}

void UINoviceQuest::Unlock() {
    UICanvasBase::Unlock();
    if (eventPassPanel->GetObject().ActiveSelf()) eventPassPanel->Refresh();
    UpdateTabPrompt();
}

void UINoviceQuest::Set() {
    using enum ECareerQuestType;
    tabList.clear();
    ClearEntries(*tabScroll->content);
    auto addTab = [this]() -> UINoviceQuestTabCtrler& {
        return *tabList.emplace_back(&AddEntry(tabItemRef, *tabScroll->content));
    };
    if (auto quests = QuestsOfType(NoviceQuest); !quests.empty())
        // "Lord's Path"
        addTab().Set("1921", quests[0]->ColorType, NoviceQuest, 0, {this, &UINoviceQuest::OpenNoviceQuestPanel}, nullptr);
    if (auto quests = QuestsOfType(LevelPass); !quests.empty())
        addTab().Set("1901", quests[0]->ColorType, LevelPass, 0, {this, &UINoviceQuest::OpenLevelPassPanel}, nullptr);
    std::set<int> groups;
    auto now = DateTimeUtils::UtcNowTimestampSync();
    for (auto& quest : QuestsOfType(EventPass)) {
        auto* pass = Game::PlayerData()->records->eventPassMap.Find(quest->GroupId);
        if (!groups.insert(quest->GroupId).second || !pass || now < pass->startTime || now >= pass->endTime) continue;
        addTab().Set(quest->NameMsgId, quest->ColorType, EventPass, quest->GroupId, {this, &UINoviceQuest::OpenEventPassPanel},
                     pass);
    }
    if (!tabList.empty()) tabList.front()->Toggle().SetIsOn(true);
}

void UINoviceQuest::ShowOnly(const Component& panel) {
    SetClaimableLoop(false);
    for (auto* object : {&careerQuestPanel->GetObject(), &levelPassPanel->GetObject(), &eventPassPanel->GetObject()})
        object->SetActive(object == &panel.GetObject());
}

void UINoviceQuest::OpenNoviceQuestPanel() {
    ShowOnly(*careerQuestPanel);
    careerQuestPanel->Set({this, &UINoviceQuest::SetBanner});
}

void UINoviceQuest::OpenLevelPassPanel() {
    ShowOnly(*levelPassPanel);
    levelPassPanel->SetCurPageIndex(FindLevelPassPage(false).value_or(0));
    levelPassPanel->SetBannerSetter({this, &UINoviceQuest::SetBanner});
    levelPassPanel->Set();
}

void UINoviceQuest::OpenEventPassPanel(int groupId) {
    ShowOnly(*eventPassPanel);
    eventPassPanel->Set(groupId, true);
    SetBanner(groupId);
}

void UINoviceQuest::SetBanner(int groupId) {
    if (auto quest = GameTable::CareerQuest->First([=](auto& row) { return row.GroupId == groupId; }))
        bannerImage->SetOverrideSprite(quest->Banner.empty() ? nullptr : Game::GetBanner(quest->Banner));
}

void UINoviceQuest::OpenBuyPassWindow(const EventArguments& arguments) {
    auto *mallId = arguments.Get<int>(0), *groupId = arguments.Get<int>(4);
    auto* isBought = arguments.Get<bool>(1);
    auto *all = arguments.Get<Amounts>(2), *reached = arguments.Get<Amounts>(3);
    if (!mallId || !isBought || !all || !reached || !groupId)
        throw std::invalid_argument("UpdateBuyPassInfo has the wrong arguments");
    auto product = FindMallProduct(*mallId);
    if (!product) {
        LogError(Format("The pass {0} is not in the shop", *mallId));
        return;
    }
    if (product->priceType == moneyPriceType && !Game::IAPManager().IsInitialized()) {
        Game::ShowMessageBox("397", {});  // the store is not ready
        return;
    }
    auto refresh = [this, group = *groupId] {
        if (levelPassPanel->GetObject().ActiveSelf()) levelPassPanel->Set();
        else if (eventPassPanel->GetObject().ActiveSelf()) eventPassPanel->Set(group, true);
    };
    buyPassPanel->Set(*mallId, *isBought, *all, *reached, {this, refresh});
    SetShown(buyPassPanel, true);
    Game::EventLogProcessor().SendEvent(EventLogPoint::ViewMallItem, *mallId, EMallType::Pass);
}

void UINoviceQuest::UpdateTabPrompt() {
    for (auto& tab : tabList) tab->UpdatePrompt();
}

}  // namespace game
