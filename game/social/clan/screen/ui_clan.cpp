#include "game/social/clan/screen/ui_clan.h"

#include "game/social/clan/boss/ui_clan_boss.h"
#include "game/social/clan/panels/clan_donate.h"
#include "game/social/clan/panels/clan_forms.h"
#include "game/social/clan/panels/clan_leaderboard.h"
#include "game/social/clan/panels/clan_member.h"
#include "game/social/clan/panels/clan_player_info.h"
#include "game/social/clan/panels/clan_symbol.h"
#include "game/social/clan/screen/clan_list.h"
#include "game/social/clan/screen/clan_preview.h"
#include "game/social/clan/screen/ui_clan_reward.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/row_lists.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER_SCREEN(UIClan, UIClan::AssetName)

void UIClan::Awake() {
    UIViewBase::Awake();
    ConnectButtons();
    ConnectPanels();
    filter->RefreshText();
    symbol->CreateSymbols();
}

void UIClan::ConnectButtons() {
    closeButton->OnClick += {this, &UIClan::Close};
    memberCloseButton->OnClick += {this, &UIClan::CloseMember};
    tipButton->OnClick += {this, &UIClan::ShowTip};
    refreshButton->OnClick += {this, &UIClan::Refresh};
    searchButton->OnClick += {this, &UIClan::Search};
    filterButton->OnClick += {this, &UIClan::OpenFilter};
    createButton->OnClick += {this, &UIClan::OpenCreate};
    autoJoinButton->OnClick += {this, &UIClan::AutoJoin};
    leaderboardButton->OnClick += {this, &UIClan::OpenLeaderboard};
    questButton->OnClick += {this, &UIClan::OpenQuest};
    battleButton->OnClick += {this, &UIClan::OpenBoss};
}

void UIClan::ConnectPanels() {
    filter->OnFilter += {this, &UIClan::GenerateClanList};
    filter->OnSort += {this, &UIClan::GenerateClanList};
    create->OnConfirm += {this, &UIClan::CreateClan};
    clanPreview->OnSymbol += {this, &UIClan::OpenSymbol};
    clanPreview->OnDonate += {this, &UIClan::OpenDonate};
    clanPreview->OnSetting += {this, &UIClan::OpenSetting};
    clanPreview->OnMember += {this, &UIClan::OpenMember};
    clanPreview->OnEditAnnouncement += {this, &UIClan::EditAnnouncement};
    clanPreview->OnJoin += {this, &UIClan::JoinClan};
    clanPreview->OnRevoke += {this, &UIClan::RevokeClan};
    announcement->OnSave += {this, &UIClan::SaveAnnouncement};
    setting->OnSave += {this, &UIClan::SaveSetting};
    setting->OnLeave += {this, &UIClan::LeaveClan};
    setting->OnDisband += {this, &UIClan::DisbandClan};
    member->OnRejectAll += {this, &UIClan::RejectNewMemberAll};
    member->OnAccept += {this, &UIClan::AcceptNewMember};
    member->OnReject += {this, &UIClan::RejectNewMember};
    member->OnSelect += {this, &UIClan::SelectMember};
    playerInfo->OnChat += {this, &UIClan::ChatToMember};
    playerInfo->OnFriend += {this, &UIClan::InviteFriend};
    playerInfo->OnBlock += {this, &UIClan::Block};
    playerInfo->OnAssignVicePresident += {this, &UIClan::AssignVicePresident};
    playerInfo->OnTransferPresident += {this, &UIClan::TransferPresident};
    playerInfo->OnRemove += {this, &UIClan::RemoveMember};
    donate->OnDonate += {this, &UIClan::Donate};
    symbol->OnSave += {this, &UIClan::SaveSymbol};
}

void UIClan::OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) {
    currentSuggestClan.clear();
    auto bind = [&](auto property, auto* view, auto handler) { Rebind(oldModel, newModel, property, view, handler); };
    using Model = ClanViewModel;
    bind(&Model::UnionData, this, &UIClan::OnUnionDataChanged);

    bind(&Model::MyClanMemberInfo, this, &UIClan::OnMyDataChanged);
    bind(&Model::MyClanMemberInfo, clanPreview.get(), &ClanPreview::OnMyDataChanged);
    bind(&Model::MyClanMemberInfo, member.get(), &ClanMember::OnMyDataChanged);
    bind(&Model::MyClanMemberInfo, playerInfo.get(), &ClanPlayerInfo::OnMyClanMemberInfo);
    bind(&Model::MyClanMemberInfo, setting.get(), &ClanSetting::OnMyClanMemberInfo);
    bind(&Model::MyClanMemberInfo, donate.get(), &ClanDonate::OnMyClanMemberInfo);

    bind(&Model::ClanInfoData, this, &UIClan::OnClanInfo);
    bind(&Model::ClanInfoData, clanPreview.get(), &ClanPreview::OnClanInfo);
    bind(&Model::ClanInfoData, member.get(), &ClanMember::OnClanInfo);
    bind(&Model::ClanInfoData, announcement.get(), &ClanAnnouncement::OnClanInfo);
    bind(&Model::ClanInfoData, setting.get(), &ClanSetting::OnClanInfo);
    bind(&Model::ClanInfoData, donate.get(), &ClanDonate::OnClanInfo);
    bind(&Model::ClanInfoData, leaderboard.get(), &ClanLeaderboard::OnClanInfo);
    bind(&Model::ClanInfoData, symbol.get(), &ClanSymbol::OnClanInfo);

    bind(&Model::SuggestClanList, this, &UIClan::OnClanListChanged);
    bind(&Model::SuggestClanPreview, this, &UIClan::OnClanReviewChanged);
    bind(&Model::SuggestClanPreview, clanPreview.get(), &ClanPreview::OnClanReviewChanged);
    bind(&Model::ReviewMemberList, member.get(), &ClanMember::OnReviewList);
    bind(&Model::ClanMemberPreview, playerInfo.get(), &ClanPlayerInfo::OnMemberPreview);
    bind(&Model::ContributionRecord, donate.get(), &ClanDonate::OnContributionRecord);
    bind(&Model::PlayerItemMap, donate.get(), &ClanDonate::OnUpdateItemMap);
    bind(&Model::DamageLeaderBoard, this, &UIClan::OnLevelLeaderBoard);
    bind(&Model::DamageLeaderBoard, leaderboard.get(), &ClanLeaderboard::OnDamageLeaderBoard);
    bind(&Model::LevelLeaderBoard, leaderboard.get(), &ClanLeaderboard::OnLevelLeaderBoard);
}

Action<> UIClan::GetCommand(const std::string& command) {
    if (command == "open") return {this, &UIClan::OpenByCommand};
    if (command == "close") return {this, &UIClan::Close};
    return {};
}

// A clan mission's "go" button sends the command while this screen is open below the missions. Opening again would drop the
// closed callback that makes the home screen visible.
void UIClan::OpenByCommand() {
    auto& screens = Game::UIManager();
    if (!screens.IsStacked(*this)) StartRoutine(this, "open", IfRunning::Replace, StopWhen::Destroyed, OpenWhenReady({}));
    else if (auto* missions = dynamic_cast<UIClanReward*>(screens.GetLastUICanvas())) missions->Close();
}

Routine UIClan::OpenWhenReady(Action<> closed) {
    co_await OnError(&Game::ShowFatalError);
    Ref<UIClan> self = this;
    HidePanels();
    auto model = MakeShared<ClanViewModel>();
    SetBindingViewModel(model);
    model->Init();
    co_await Until([&] { return !model->IsWaitingDataUpdate; });
    if (self) Open(closed);
}

// The back key closes the screen with its panels still shown. Hiding them here does not save their edits.
void UIClan::HidePanels() {
    for (auto& panel :
         std::initializer_list<Ref<ClanPanel>>{filter, create, announcement, setting, playerInfo, donate, leaderboard, symbol})
        SetShown(panel, false);
    CloseMember();
}

void UIClan::AfterOpen() {
    Unlock();
    TutorialManager::ForceWait = false;
}

void UIClan::GetBackButtonClick() {
    if (member->IsOpen()) CloseMember();
    else if (Closeable()) Close();
}

void UIClan::OnUnionDataChanged(const ClanUnionData&, const ClanUnionData& newValue) {
    unionData = newValue;
    for (auto* panel : std::initializer_list<IClanPermission*>{&*clanPreview, &*setting, &*member, &*playerInfo})
        panel->SetPermission(unionData.Table.PermissionTable);
    donate->SetContribution(unionData.Table.ContributionTable);
    donate->SetLevelBonus(unionData.Table.ClanLevelBonusTable);
}

void UIClan::OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue) {
    currentSuggestClan.clear();
    bool isMember = !newValue.Uid.empty();
    SetShown(createButton, !isMember);
    SetShown(autoJoinButton, !isMember);
    notJoinPanel->SetActive(!isMember);
    joinPanel->SetActive(isMember);
    if (oldValue.Uid != newValue.Uid) HidePanels();  // one may have been opened while the response was pending
    if (!isMember) return;
    ticketText->SetText(newValue.ClanBossInfo.AttemptsText());
    ShowClanBossArt(newValue.ClanBossInfo, *bossImg, *bossFigure);
}

void UIClan::OnClanListChanged(const List<SuggestClanData>&, const List<SuggestClanData>& newValue) {
    suggestList = newValue;
    joinPanel->SetActive(false);
    notJoinPanel->SetActive(true);
    GenerateClanList();
}

void UIClan::OnClanReviewChanged(const SuggestClanData&, const SuggestClanData&) {
    SetShown(createButton, true);
    SetShown(autoJoinButton, true);
}

void UIClan::OnLevelLeaderBoard(const ClanBoard&, const ClanBoard& newValue) {
    rankText->SetText(newValue.mine.Rank < 1 ? "--" : ToText(newValue.mine.Rank));
    scoreText->SetText(GeneralUtilities::ToAmountString(newValue.mine.Score));
}

void UIClan::GenerateClanList() {
    if (!clanEntryPool) clanEntryPool.emplace(clanScroll->content->GetObject(), clanEntry->GetObject());
    entryList.clear();
    clanEntryPool->ReturnAll();
    auto clans = ArrangeClans(*suggestList, isSearching ? EClanFilter::All : filter->Filter, filter->Sort);
    auto selected = currentSuggestClan;
    if (!std::ranges::count(clans, selected, &SuggestClanData::Uid)) selected = clans.empty() ? "" : clans.front().Uid;
    for (auto& clan : clans) {
        auto& row = TakeRow(*clanEntryPool);
        row.Set(clan);
        auto& toggle = row.Toggle();
        toggle.BindToggleGroup(*clanToggleGroup);
        auto onToggled = [this, uid = clan.Uid](NorvaneToggle& source) {
            if (source.IsOn()) Select(uid);
        };
        SetToggleHandler(toggle, {this, onToggled});
        toggle.SetIsOnSilently(clan.Uid == selected);
        entryList.push_back(&row);
    }
    SetShown(emptyText, clans.empty());
    Select(selected);
}

void UIClan::Select(const std::string& uid) {
    currentSuggestClan = uid;
    unionData.Event.SwitchSelectClanEvent(uid);
}

void UIClan::SetSearching(bool on) {
    currentSuggestClan.clear();
    isSearching = on;
    filterButton->SetInteractable(!on);
}

void UIClan::Search() {
    SetSearching(true);
    unionData.Event.SearchClanEvent(searchField->Text());
}

void UIClan::Refresh() {
    SetSearching(false);
    StartRoutine(this, "coolDown", IfRunning::Replace, StopWhen::Destroyed, RunRefreshCoolDown());
    unionData.Event.RefreshSuggestClanEvent();
}

Routine UIClan::RunRefreshCoolDown() {
    refreshButton->SetInteractable(false);
    SetShown(refreshCoolDownText, true);
    searchCoolDown = GameTable::ParameterDataInt("CLAN_SUGGEST_REFRESH_CD");
    auto show = [this] { refreshCoolDownText->SetText(Format("{0:00}:{1:00}", searchCoolDown / 60, searchCoolDown % 60)); };
    for (show(); searchCoolDown > 0; show()) {
        co_await Seconds(1);
        --searchCoolDown;
    }
    refreshButton->SetInteractable(true);
    SetShown(refreshCoolDownText, false);
}

void UIClan::ShowTip() { UITip::OpenMessage("209", "2799"); }
void UIClan::OpenFilter() { filter->Open(); }
void UIClan::OpenCreate() { create->Open(); }
void UIClan::OpenLeaderboard() { leaderboard->Open(); }
void UIClan::OpenSymbol() { symbol->Open(); }
void UIClan::OpenDonate() { donate->Open(); }
void UIClan::OpenSetting() { setting->Open(); }
void UIClan::EditAnnouncement() { announcement->Open(); }
void UIClan::OpenQuest() { OpenScreen<UIClanReward>(); }

void UIClan::OpenBoss() {
    WithScreen<UIClanBoss>([](UIClanBoss& boss) { boss.UseCommand("open"); });
}

void UIClan::LeaveClan() {
    using enum EClanPosition;
    if (myData.ClanPosition == Leader) Game::ShowMessageBox("2817", {});  // name a successor first
    // "Leave the clan? Your contribution will be lost"
    else if (myData.ClanPosition != None) Game::ShowMessageBox("2816", unionData.Event.LeaveClanEvent, Action<>([] {}));
}

void UIClan::DisbandClan() {
    if (myData.ClanPosition == EClanPosition::Leader)
        // "Disband the clan? This cannot be undone"
        Game::ShowMessageBox("2821", unionData.Event.DisbandClanEvent, Action<>([] {}));
}

void UIClan::OpenMember() {
    member->Open();
    overview->SetActive(false);
    SetShown(closeButton, false);
    SetShown(memberCloseButton, true);
}

void UIClan::CloseMember() {
    member->Close();
    overview->SetActive(true);
    SetShown(closeButton, true);
    SetShown(memberCloseButton, false);
}

void UIClan::SelectMember(const std::string& uid) {
    if (uid.empty() || uid == myData.UserId) return;
    playerInfo->Open();
    unionData.Event.SelectMemberEvent(uid);
}

}  // namespace game
