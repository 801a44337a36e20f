/*
 * Collects finished quests, PvP defense reports and world boss milestones, and shows them as
 * banners one after another. Event handlers turn the game data into AlarmData and put it in a
 * queue, and a single routine empties that queue, sharing the notice line with other notices.
 * SystemAlarmCache keeps the known match ids in the preferences, so a report is announced once
 * even across sessions. Each banner class sets its texts and fits its background to their width.
 */
#include "game/ui/common/menus/ui_system_alarm.h"

#include "game/competitive/arena/ui_pvp_report.h"
#include "game/ui/common/notices/notice_line.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER(SystemAlarmBanner)
REGISTER(SystemAlarmItem)
REGISTER(SystemAlarmPvp)
REGISTER(SystemAlarmWorldBoss)
REGISTER_SCREEN(UISystemAlarm, UISystemAlarm::AssetName)

namespace {

// Used by both the banner's animation and the routine's wait, which have to agree.
constexpr double bannerHoldTime = 0.25;
constexpr float besidesContent = 110, titleGap = 14;  // the icon and the margins

}  // namespace

void SystemAlarmBanner::Set(const AlarmData& data) {
    contentText->SetText(data.Content);
    bgRect->SetSize(Axis::Horizontal, contentText->Label().PreferredWidth() + besidesContent);
    GetObject().SetActive(true);
}

void SystemAlarmBanner::SetWithTitle(NorvaneText& title, const AlarmData& data) {
    // The qualified call picks the base version, since the derived Set functions come back to this
    // method.
    SystemAlarmBanner::Set(data);
    title.SetText(data.Title);
    // The base call has already set the width for the content. Content of 200 gives 310, and a
    // title of 80 makes it 404.
    bgRect->SetSize(Axis::Horizontal, bgRect->Size().x + title.Label().PreferredWidth() + titleGap);
}

void SystemAlarmItem::Set(const AlarmData& data) { SetWithTitle(*titleText, data); }

void SystemAlarmPvp::Set(const AlarmData& data) {
    bgImage->SetSprite(data.BgSprite);
    SystemAlarmBanner::Set(data);
}

void SystemAlarmWorldBoss::Set(const AlarmData& data) { SetWithTitle(*titleText, data); }

SystemAlarmCache::SystemAlarmCache(const Matches& current) {
    OrderedMap<std::string, std::int64_t> stored;
    try {
        FromJson(Preferences::GetText(PlayerPrefsKey::SYSTEM_ALARM_NEW_PVP_REPORT, "{}"), stored);
    } catch (const DataError& error) {
        LogWarning(error.what());
        // A failed read may have filled part of the map, so it starts again from empty.
        stored.clear();
    }
    // Only matches still in the current list are carried over, so the stored map does not grow
    // forever. With a and b stored and b and c current, b is kept and c counts as new.
    for (auto& match : current)
        if (auto* time = stored.Find(match->id)) pvpReports[match->id] = *time;
    // This must come before CheckPvpReport, which turns the prompt on again if there are new
    // matches.
    if (pvpReports.empty()) UIPVPReport::SetPrompt(false);
    // The returned list is dropped, so reports that were waiting at startup light the prompt but
    // get no banner.
    CheckPvpReport(current);
}

SystemAlarmCache::Matches SystemAlarmCache::CheckPvpReport(const Matches& matchList) {
    Matches fresh;
    for (auto& match : matchList) {
        if (pvpReports.Contains(match->id)) continue;
        // Recording the id here is what makes the next call skip this match.
        pvpReports[match->id] = match->time;
        fresh.push_back(match);
    }
    Preferences::SetText(PlayerPrefsKey::SYSTEM_ALARM_NEW_PVP_REPORT, ToJson(pvpReports));
    if (!fresh.empty()) UIPVPReport::SetPrompt(true);
    return fresh;
}

void UISystemAlarm::Awake() {
    UICanvasBase::Awake();
    // The cache must exist before the handlers are added, because NewPvpReport uses it without a
    // check.
    cache.emplace(Game::PlayerData()->pvp->defensesList);
    auto& events = Game::EventManager();
    events.AddEventHandler(EUIEvent::UpdateCareerQuest, {this, &UISystemAlarm::SearchCompleteQuest}, CacheMethod::Permanent);
    events.AddEventHandler(EUIEvent::UpdateDefenseList, {this, &UISystemAlarm::NewPvpReport}, CacheMethod::Permanent);
    events.AddEventHandler(EUIEvent::WorldBossMilestone, {this, &UISystemAlarm::NewWorldBossHit}, CacheMethod::Permanent);
}

void UISystemAlarm::Open(Action<> closed) {
    Show();
    UpdateOrderInLayer(10001);
    onClosed = std::move(closed);
}

void UISystemAlarm::SearchCompleteQuest() {
    auto search = [this](const auto& record) {
        for (auto [id, count] : record.recordMap) {
            auto& quest = GameTable::CareerQuest->Get(id);
            // A quest counts when it has reached its target and its id is not in ptList yet.
            if (quest && count >= quest->TargetCount && !std::ranges::count(record.ptList, id)) SetCareerQuestAlarm(id);
        }
    };
    auto records = Game::PlayerData()->records;
    search(records->dailyGiftMap);
    search(records->weeklyGiftMap);
    for (auto& [group, pass] : records->eventPassMap) search(pass);
}

void UISystemAlarm::SetCareerQuestAlarm(int careerQuestIndex) {
    auto& quest = GameTable::CareerQuest->Get(careerQuestIndex);
    if (!quest || quest->NameMsg().empty() || quest->ContentMsgId.empty()) return;
    // The insert fails for a quest that was already announced, so repeated searches add no second
    // banner. Quests without texts return earlier and are not remembered.
    if (!cachedDataList.insert(careerQuestIndex).second) return;
    // The target is used for both numbers, so a count of 7 for a target of 5 still reads 5/5.
    auto content = Format("{0} {1}/{2}", Game::GetMessage(quest->ContentMsgId), quest->TargetCount, quest->TargetCount);
    Enqueue({EAlarmType::Quest, quest->NameMsg(), content, {}});
}

void UISystemAlarm::NewPvpReport() {
    for (auto& match : cache->CheckPvpReport(Game::PlayerData()->pvp->defensesList)) {
        bool isDefended = match->state == EPVPMatchState::DefenseWin;
        // Other states get no banner, though the cache has already recorded them as seen.
        if (!isDefended && match->state != EPVPMatchState::Wait) continue;
        // The name is escaped so that markup characters in it show as plain text.
        auto attacker = match->rankData ? EscapeMarkup(match->rankData->name) : "";
        // "You repelled an attack by {0}!", "{0} broke through your defense"
        Enqueue({EAlarmType::PvpReport, "", Game::GetMessage(isDefended ? "2304" : "2305", attacker),
                 isDefended ? pvpDefendSuccessBg : pvpDefendFailBg});
    }
}

void UISystemAlarm::NewWorldBossHit(const EventArguments& arguments) {
    auto* milestone = arguments.Get<std::int64_t>(0);
    // "Damage milestone reached"
    if (milestone) Enqueue({EAlarmType::WorldBoss, Game::GetMessage("2773"), ToText(*milestone), {}});
    else LogError("WorldBossMilestone needs a 64-bit milestone");
}

void UISystemAlarm::Enqueue(AlarmData alarm) {
    alarmQueue.push_back(std::move(alarm));
    // A running routine refuses the new one and reaches the added alarm in its own loop, so
    // banners do not overlap.
    StartRoutine(this, "alarms", IfRunning::Refuse, StopWhen::Destroyed, PlayAlarms());
}

Routine UISystemAlarm::PlayAlarms() {
    while (!alarmQueue.empty()) {
        // Waits while the game is paused or another notice has the line, and checks this again
        // before each alarm.
        co_await Until([] { return Clock::Scale() > 0 && NoticeLine::IsFree(); });
        auto alarm = std::move(alarmQueue.front());
        alarmQueue.pop_front();
        // The banner is created here, in the capture, before the line is taken. The callback
        // removes it and puts the alarm back at the front, so it keeps its turn. The banner is
        // tested because its animation may have destroyed it already.
        auto showAgainLater = [this, alarm, banner = Ref<Object>(&ShowBanner(alarm).GetObject())] {
            if (banner) banner->Destroy();
            alarmQueue.push_front(alarm);
        };
        NoticeLine::Take(*this, {this, showAgainLater});
        // Holds the line for the slide, the pause and an extra delay before the next alarm may
        // start.
        co_await Seconds(alarmMoveX_Time + bannerHoldTime + alarmDelay);
        NoticeLine::Release(*this);
    }
}

SystemAlarmBanner& UISystemAlarm::ShowBanner(const AlarmData& alarm) {
    // Quests use this default sample, and the other two types replace it.
    Ref<SystemAlarmBanner> sample = alarmItemRef;
    if (alarm.Type == EAlarmType::PvpReport) sample = alarmPvpRef;
    if (alarm.Type == EAlarmType::WorldBoss) sample = alarmWorldBossRef;
    auto& banner = Instantiate(*sample, &alarmAnchor->GetObject());
    Ref<Transform> transform = &banner.GetTransform();
    transform->SetPosition(sample->GetTransform().Position());
    banner.Set(alarm);
    // The way from the anchor's edge to the outer edge, plus the banner's width. With widths of
    // 1000 and 400 and a banner of 300, it moves by 600.
    float distance = (originalAnchorRect->Size().x - alarmAnchorRect->Size().x) / 2 + banner.ItemWidth();
    // The banner slides in, rests, then moves vertically and fades at the same time, and destroys
    // itself at the end.
    NewSequence()
        .Append(MoveLocalX(transform, distance, alarmMoveX_Time).SetRelative().SetEase(Ease::OutBack))
        .AppendGap(bannerHoldTime)
        .Append(MoveLocalY(transform, alarmMoveY_Range, alarmMoveY_Time).SetRelative())
        .Join(FadeTo(banner.ItemCanvasGroup(), 0, alarmMoveY_Time).SetEase(Ease::InCubic))
        .OnComplete({&banner.GetObject(), &Object::Destroy});
    return banner;
}

}  // namespace game
