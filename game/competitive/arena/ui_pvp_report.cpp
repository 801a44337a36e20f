/*
 * Shows how the player's defenses fared in the last 24 hours, with one tab for each area. Open
 * sorts the usable reports into groups and switches on the first tab, whose handler fills the list
 * through ShowArea. Tabs and entries are borrowed from pools, so toggleDic and shownRows must let
 * go of a row whenever it is returned. Collecting a reward removes its report, while a revenge
 * leads to a battle whose effect on the area AfterOpen shows afterwards.
 */
#include "game/competitive/arena/ui_pvp_report.h"

#include "game/battle/records/battle_start_data.h"
#include "game/competitive/boards/ui_pvp_deck_info.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/row_lists.h"

namespace game {

REGISTER(PVPReportEntry)
REGISTER(PVPReportToggle)
REGISTER_SCREEN(UIPVPReport, UIPVPReport::AssetName)
PROMPT_CHECKS(UIPVPReport, CheckPvPReport)

namespace {

constexpr int secondsPerHour = 3600, reportLifetime = 24 * secondsPerHour;

std::string AreaName(int mainStoryId) {
    auto area = GameTable::MainStory->Find(mainStoryId);
    return area && !area->MapName.empty() ? Game::GetMessage(area->MapName) : "";
}

}  // namespace

void PVPReportEntry::Set(int mainStoryId, Shared<PVPMatchData> matchData, Callback onGetReward, Callback onRevenge) {
    constexpr auto hoursAgo = "2328", justNow = "2286";
    MainStoryId = mainStoryId;
    MatchData = matchData;
    tierIcon->Set(matchData->rankData->rankStar);
    playerNameText->SetText(EscapeMarkup(matchData->rankData->name));
    combatPowerText->SetText(GeneralUtilities::ToAmountString(matchData->defenseData->cardDeckScore));
    // Whole hours only: 7500 seconds give 2, while 3000 give 0 and read as just now.
    auto hours = (DateTimeUtils::UtcNowTimestampSync() - matchData->time) / secondsPerHour % 24;
    timeText->SetText(hours > 0 ? Game::GetMessage(hoursAgo, hours) : Game::GetMessage(justNow));

    // DefenseWin means the attack was held and Win that the player has won the match since. Every
    // other state is shown as a loss.
    bool held = matchData->state == EPVPMatchState::DefenseWin, avenged = matchData->state == EPVPMatchState::Win;
    ArenaUtils::ShowGroup(successInfo, held);
    ArenaUtils::ShowGroup(failInfo, !held && !avenged);
    if (held) ShowReward();
    else if (avenged) defendResultText->SetText("");
    else ShowLosses();

    // The handler holds its own share of the match, so the data outlives the clearing of the
    // report lists.
    SetClickHandler(detailBtn, {this, [=] { UIPVPDeckInfo::OpenPVP(*matchData->rankData, *matchData->defenseData); }});
    SetClickHandler(getRewardBtn, {this, [=, this] { onGetReward(*this); }});
    SetClickHandler(revengeBtn, {this, [=, this] { onRevenge(*this); }});
}

void PVPReportEntry::ShowLosses() {
    defendResultText->SetMessageIndex("2326");  // defense lost
    img->SetSprite(failSp);
    lostSecurityText->SetText(Format("-{0}", GameTable::ParameterDataInt("PVP_DEFENSE_FAILURE_SECURITY")));
    lostScoreText->SetText(std::to_string(MatchData->loseScore));
    auto& lost = MatchData->resource;
    // The lost items are keyed by their id as text, and only the first is shown. An entry of 12
    // with 30 gives icon 12 and the text -30; with no entry the icon is set to 0 and the text is
    // blank.
    lostResourceIcon->Set(lost.empty() ? 0 : std::atoi(lost.begin()->first.c_str()));
    lostResourceText->SetText(lost.empty() ? "" : Format("-{0}", lost.begin()->second));
}

void PVPReportEntry::ShowReward() {
    defendResultText->SetMessageIndex("2327");  // defense won
    img->SetSprite(successSp);
    rewardResourceIcon->Set(Currency::FreeDiamond);
    rewardResourceText->SetText(std::to_string(GameTable::ParameterDataInt("PVP_DEFENSE_REWARD")));
}

void PVPReportToggle::Set(std::string_view toggleName, Action<> onClick) {
    nameText->SetText(toggleName);
    // A pooled tab may still be on, with the handler of its earlier use attached. Switching it off
    // silently keeps that old handler from running.
    toggle->SetIsOnSilently(false);
    auto onToggled = [onClick](NorvaneToggle& source) {
        // The tab that is being switched off reports a change as well, and must not fill the list.
        if (source.IsOn()) onClick();
    };
    SetToggleHandler(*toggle, {this, onToggled});
    // An index below 0 marks a tab that is not in the group yet. A reused tab is already a member
    // and is not added twice.
    if (toggle->Index() < 0) toggle->toggleGroup->Add(*toggle);
}

void UIPVPReport::Awake() {
    UICanvasBase::Awake();
    togglePool = {toggleScroll->content->GetObject(), toggleSample->GetObject()};
    entryPool = {entryScroll->content->GetObject(), entrySample->GetObject()};
}

void UIPVPReport::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    // Opening the screen counts as having seen the reports.
    SetPrompt(false);
    ReturnRows();
    auto now = DateTimeUtils::UtcNowTimestampSync();
    // Reports without rank or defense data are left out because the entries read both unchecked.
    // Matches won since, rewarded defenses and reports that are 24 hours old or more are dropped
    // as well.
    for (auto& report : ArenaUtils::Pvp().defensesList)
        if (report->rankData && report->defenseData && report->state != EPVPMatchState::Win && !report->reward &&
            report->time > now - reportLifetime)
            orderedGroupReport[report->mainstoryId].push_back(report);
    SetEmpty(orderedGroupReport.empty());

    for (auto& [area, reports] : orderedGroupReport) {
        // Newest first; reports with the same time keep the order of the player's list.
        std::ranges::stable_sort(reports, std::greater(), [](auto& report) { return report->time; });
        auto& tab = TakeRow(togglePool);
        tab.Set(AreaName(std::atoi(area.c_str())), {this, [this, area] { ShowArea(area); }});
        toggleDic[area] = &tab;
    }
    // Not silent, unlike in Set: this runs the handler that fills the list for the first area. The
    // other areas get their entries only when chosen.
    if (!toggleDic.empty()) toggleDic.begin()->second->SetOn();
}

void UIPVPReport::Close() {
    UICanvasBase::Close();
    ReturnRows();
}

void UIPVPReport::ReturnRows() {
    togglePool.ReturnAll();
    entryPool.ReturnAll();
    orderedGroupReport.clear();
    toggleDic.clear();
    shownRows.clear();
}

void UIPVPReport::SetEmpty(bool value) {
    emptyIcon->SetActive(value);
    SetShown(defenseResultImg, !value);
    for (auto& scroll : {toggleScroll, entryScroll}) SetShown(scroll, !value);
}

void UIPVPReport::ShowArea(const std::string& area) {
    constexpr auto secure = "2284", overrun = "2285";
    // The lookup throws for an unknown area. That holds because a tab exists only as long as its
    // group, and RemoveReport drops both together.
    auto& reports = orderedGroupReport.at(area);
    auto wins = std::ranges::count(reports, EPVPMatchState::DefenseWin, [](auto& report) { return report->state; });
    // A tie counts as secure. With 2 wins in 4 reports, 2 >= 2 holds; with 2 in 5, 2 >= 3 does
    // not.
    bool isSecure = wins >= std::ssize(reports) - wins;
    defenseResultImg->SetSprite(isSecure ? defenseResultSuccess : defenseResultFail);
    defenseResultText->SetMessageIndex(isSecure ? secure : overrun);

    entryPool.ReturnAll();
    // The returned rows are about to be reused, so no id may still point to one.
    shownRows.clear();
    for (auto& report : reports) {
        auto& row = TakeRow(entryPool);
        row.Set(std::atoi(area.c_str()), report, {this, &UIPVPReport::OnGetReward}, {this, &UIPVPReport::OnRevenge});
        shownRows[report->id] = &row;
    }
}

void UIPVPReport::OnGetReward(PVPReportEntry& entry) {
    UDefenseReward request;
    request.Type(0);
    request.MatchId(entry.MatchData->id);
    // Captures the report and not the entry, because by the time the server answers, the row may
    // show another report or be back in its pool.
    auto onResponse = [this, report = entry.MatchData](DDefenseReward& response) {
        if (response.Succeeded()) RemoveReport(report->mainstoryId, report->id);
    };
    ServerAPI::RequestDefenseReward(request, {this, onResponse});
}

void UIPVPReport::RemoveReport(const std::string& area, const std::string& reportId) {
    // There is no row if the player has moved to another area in the meantime; the report still
    // has to leave its group.
    if (auto row = shownRows.extract(reportId)) entryPool.Return(row.mapped());
    auto group = orderedGroupReport.find(area);
    // The group is gone if the screen was closed before the answer came.
    if (group == orderedGroupReport.end()) return;
    std::erase_if(group->second, [&](auto& report) { return report->id == reportId; });
    if (!group->second.empty()) return;
    // The area's last report takes its tab along. This relies on toggleDic having the same keys as
    // orderedGroupReport, since an absent key would leave nothing to return. The area's text
    // belongs to the report, which the caller still holds, so it stays valid after the erasures.
    togglePool.Return(toggleDic.extract(area).mapped());
    orderedGroupReport.erase(group);
    if (orderedGroupReport.empty()) SetEmpty(true);
}

void UIPVPReport::OnRevenge(PVPReportEntry& entry) {
    // Remembered for AfterOpen, which looks up the change in this area's security.
    mainStoryId = entry.MainStoryId;
    Game::OpenPVPQuestInfoUI(ToInt(Game::GetParameterTableValue("PVP_SQUEICH_QUEST_ID")), EPVPType::FightBack, entry.MatchData);
}

// Back from a revenge: shows how far the area's security has recovered.
void UIPVPReport::AfterOpen() {
    constexpr auto cacheKey = "pvp_report";
    Unlock();
    int area = *mainStoryId;
    // Used once, so an opening that does not follow a revenge finds 0 and shows no notice.
    mainStoryId = 0;
    auto* cached = area > 0 ? Game::PlayerRecordCache()->GetMainStory(cacheKey) : nullptr;
    if (!cached) return;
    // Copied before the cache entry is removed, as the pointer may not outlast it.
    auto change = *cached;
    Game::PlayerRecordCache()->RemoveMainStory(cacheKey);
    // Only a rise is announced: from 40 to 55 opens the notice, while an equal or lower value, or
    // no earlier one to compare with, does not.
    if (!change.OldData || change.NewData.security <= change.OldData->security) return;
    WithScreen<UINoticeSecurity>([=](UINoticeSecurity& notice) {
        notice.Set(AreaName(area), change.OldData->securityPercentage(), change.NewData.securityPercentage());
        notice.Open();
    });
}

void UIPVPReport::SetPrompt(bool value) {
    Game::PromptCache()->NewPvpReport = value;
    // The flag is set first because the node's check reads it through CheckPvPReport.
    if (auto node = Game::GetPvPReportNode()) node->Check(false);
}

bool UIPVPReport::CheckPvPReport(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewPvpReport; }

}  // namespace game
