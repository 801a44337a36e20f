#include "game/social/clan/model/clan_view_model.h"

#include "game/social/chat/ui_chat.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/progression/claims/ui_cycle_reward.h"

namespace game {

PROMPT_CHECKS(ClanViewModel, CheckMember, CheckDonate, CheckDailyQuest, CheckWeeklyQuest)

namespace {

constexpr int joinedStatus = 0;

void CheckClanDot(const PromptNode::Pointer& node, bool withChildren) {
    if (node) node->Check(withChildren);
}

UJoinClan JoinRequest(bool isJoin, const std::string& uid) {
    UJoinClan request;
    request.Type(isJoin ? 1 : 0);
    request.ClanId(uid);
    return request;
}

template <class U> U MemberRequest(const std::string& userId) {
    U request;
    request.UserId(userId);
    return request;
}

}  // namespace

bool ClanViewModel::CheckMember(PromptNode&) {
    auto* clan = PlayerClanOrNull();
    if (!clan || !HasPermission(ClanTableModel().GetPermissionTable(), clan->permission, EClanPermission::ReviewClanMember))
        return false;
    if (!clan->info) {
        LogError("ClanViewModel.CheckMember Game.PlayerData.clan.info == null");
        return false;
    }
    auto& applicants = clan->info->auditList;
    if (!applicants) LogWarning("ClanViewModel.CheckMember Game.PlayerData.clan.info.auditList == null");
    return !applicants->empty();
}

bool ClanViewModel::CheckDonate(PromptNode&) { return PlayerClanOrNull() && ClanModel::DonationQuota().left > 0; }

bool ClanViewModel::CheckWeeklyQuest(PromptNode&) {
    return PlayerClanOrNull() && UICycleReward::HasClaimable(ECareerQuestType::WeeklyClanMission);
}

template <class D, class F> Action<D&> ClanViewModel::OnSuccess(F then) {
    auto ifSucceeded = [run = Action<D&>(this, then)](D& response) {
        if (response.Succeeded()) run(response);
    };
    return {this, ifSucceeded};
}

void ClanViewModel::SetTest(Shared<IClanModel> testModel, Shared<IClanServer> testServer) {
    model = std::move(testModel);
    server = std::move(testServer);
}

void ClanViewModel::Init() {
    if (!model) model = MakeShared<ClanModel>();
    if (!server) server = MakeShared<ClanServer>();
    UnionData.SetValue({GetTableData(), {}, GetEventData()});
    RefreshClan();
    UpdatePlayerItem();
    subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &ClanViewModel::UpdatePlayerItem});
    subscriptions.Add(EUIEvent::UpdatePlayerData, {this, &ClanViewModel::RefreshClan});
}

void ClanViewModel::Dispose() {
    subscriptions.Clear();
    UIViewModelBase::Dispose();
}

ClanTable ClanViewModel::GetTableData() const {
    return {model->GetContributionTable(), model->GetPermissionTable(), model->GetClanLevelBonusTable()};
}

ClanEventData ClanViewModel::GetEventData() {
    return {.SearchClanEvent = {this, &ClanViewModel::SearchClan},
            .RefreshSuggestClanEvent = {this, &ClanViewModel::RefreshSuggestClan},
            .SwitchSelectClanEvent = {this, &ClanViewModel::SwitchSelectClan},
            .JoinClanEvent = {this, &ClanViewModel::JoinClan},
            .AutoJoinClanEvent = {this, &ClanViewModel::AutoJoinClan},
            .CreateClanEvent = {this, &ClanViewModel::CreateClan},
            .LeaveClanEvent = {this, &ClanViewModel::LeaveClan},
            .DisbandClanEvent = {this, &ClanViewModel::DisbandClan},
            .ContributeResourceEvent = {this, &ClanViewModel::ContributeResource},
            .ApproveClanMemberEvent = {this, &ClanViewModel::ApproveClanMember},
            .RemoveClanMemberEvent = {this, &ClanViewModel::RemoveClanMember},
            .TransferClanLeaderEvent = {this, &ClanViewModel::TransferClanLeader},
            .AssignSubLeaderEvent = {this, &ClanViewModel::AssignSubLeader},
            .EditClanIntroEvent = {this, &ClanViewModel::EditClanIntro},
            .EditClanAnnouncementEvent = {this, &ClanViewModel::EditClanAnnouncement},
            .EditClanSymbolEvent = {this, &ClanViewModel::EditClanSymbol},
            .EditClanReviewTypeEvent = {this, &ClanViewModel::EditClanReviewType},
            .OpenClanMissionEvent = {this, &ClanViewModel::OpenClanMission},
            .SelectMemberEvent = {this, &ClanViewModel::SelectMemeber},
            .OpenPrivateChatEvent = {this, &ClanViewModel::OpenPrivateChat},
            .AddFriendEvent = {this, &ClanViewModel::AddFriend},
            .BlockUserEvent = {this, &ClanViewModel::BlockUser}};
}

bool ClanViewModel::IsDataExpired() const {
    constexpr int lifetime = 3600;
    return DateTimeUtils::UtcNowTimestampSync() - updatedTimeStamp > lifetime;
}

void ClanViewModel::ExaminePlayerClanInfo(Action<> callback) {
    if (!IsDataExpired() && model->HasClanDetails()) {
        callback();
        return;
    }
    IsWaitingDataUpdate = true;
    auto onResponse = [=, this](DGetClan& response) {
        IsWaitingDataUpdate = false;
        if (response.Succeeded()) {
            updatedTimeStamp = DateTimeUtils::UtcNowTimestampSync();
            callback();
            CheckClanDot(Game::GetClanNode(), true);
        } else if (!IsInClan()) {
            callback();
        }
    };
    server->RequestGetClan({}, {this, onResponse});
}

// The player's standing comes first: the panels read its permissions when they receive the clan.
void ClanViewModel::RefreshClanInfo() {
    if (!model->HasClanDetails()) {
        RefreshSuggestClanView();
        return;
    }
    MyClanMemberInfo.SetValue(model->GetMyClanMemberInfo());
    ClanInfoData.SetValue(model->GetClanData());
    ContributionRecord.SetValue(model->GetContributionRecord());
    ReviewMemberList.SetValue(model->GetReviewMemberList());
    LevelLeaderBoard.SetValue(model->GetClanLvLeaderBoardData());
    DamageLeaderBoard.SetValue(model->GetClanDamageLeaderBoardData());
}

void ClanViewModel::RefreshClanAndPreview(const std::string& userId) {
    RefreshClan();
    ClanMemberPreview.SetValue(model->GetMemberInfo(userId));
}

// A late list must not replace the clan that the player has joined in the meantime.
void ClanViewModel::RefreshSuggestClanView() {
    if (!IsInClan()) SuggestClanList.SetValue(model->GetSuggestClanList());
}

void ClanViewModel::RefreshSuggestClanView(const std::string& uid) {
    RefreshSuggestClanView();
    if (auto* clan = FindSuggestion(uid); clan && !IsInClan()) SuggestClanPreview.SetValue(*clan);
}

const SuggestClanData* ClanViewModel::FindSuggestion(const std::string& uid) const {
    auto& clans = *SuggestClanList.Value();
    auto found = std::ranges::find(clans, uid, &SuggestClanData::Uid);
    return found == clans.end() ? nullptr : &*found;
}

void ClanViewModel::SearchClan(const std::string& clanUid) {
    USearchClan request;
    request.ClanId(clanUid);
    server->RequestSearchClan(request, OnSuccess<DSearchClan>([this] { RefreshSuggestClanView(); }));
}

void ClanViewModel::RefreshSuggestClan() {
    URefreshSuggest request;
    request.Refresh(true);
    server->RequestRefreshSuggest(request, OnSuccess<DRefreshSuggest>([this] { RefreshSuggestClanView(); }));
}

void ClanViewModel::SwitchSelectClan(const std::string& uid) {
    SuggestClanData unselected;
    unselected.Uid = SuggestClanData::noSelection;
    auto* clan = FindSuggestion(uid);
    SuggestClanPreview.SetValue(clan ? *clan : unselected);
}

void ClanViewModel::JoinClan(bool isJoin, const std::string& uid) {
    if (uid.empty()) {
        LogWarning("No clan to join");
        return;
    }
    auto onResponse = [=, this](DJoinClan& response) {
        bool wasAccepted = response.ReturnCode() == EReturnCodeCustom::USER_CLAN_EXIST;  // an earlier application
        if (wasAccepted || (isJoin && response.Succeeded() && response.Status == joinedStatus)) RefreshClan();
        else if (response.Succeeded()) RefreshSuggestClanView(uid);
    };
    server->RequestJoinClan(JoinRequest(isJoin, uid), {this, onResponse});
}

void ClanViewModel::AutoJoinClan() {
    auto onAccepted = [this](DJoinClan& response) {
        if (response.Status == joinedStatus) RefreshClan();
    };
    server->RequestJoinClan(JoinRequest(true, ""), OnSuccess<DJoinClan>(onAccepted));
}

void ClanViewModel::CreateClan(const std::string& clanName, bool isApproval) {
    UCreateClan request;
    request.ClanName(clanName);
    request.AuditType(int(isApproval ? EReviewType::Approval : EReviewType::Free));
    server->RequestCreateClan(request, OnSuccess<DCreateClan>(&ClanViewModel::RefreshClan));
}

void ClanViewModel::QuitClan(int type) {
    updatedTimeStamp = 0;
    UQuitClan request;
    request.Type(type);
    auto onLeft = [this] {
        MyClanMemberInfo.SetValue({});
        ClanInfoData.SetValue({});
        RefreshSuggestClan();
        CheckClanDot(Game::GetClanNode(), true);
    };
    server->RequestQuitClan(request, OnSuccess<DQuitClan>(onLeft));
}

void ClanViewModel::ContributeResource(int index) {
    auto donate = [=, this](UIItemCheckBox& fetched) {
        UClanDonate request;
        request.DonateType(ClanTableModel::DonateType(index));
        auto onDonated = [this, popup = Ref<UIItemCheckBox>(&fetched)](DClanDonate& response) {
            RefreshClan();
            CheckClanDot(Game::GetClanDonateNode(), false);
            popup->Set(Game::GetMessage("1916"), response.DiffItems, {}, true);  // items received
            popup->Open();
        };
        server->RequestClanDonate(request, OnSuccess<DClanDonate>(onDonated));
    };
    Game::UIManager().GetUICanvas<UIItemCheckBox>(UIItemCheckBox::AssetName, {this, donate});
}

void ClanViewModel::ApproveClanMember(EClanReviewAction reviewAction, const std::string& userId) {
    auto request = MemberRequest<UAuditMember>(userId);
    request.AuditType(reviewAction);
    auto onResponse = [this](DAuditMember& response) {
        auto code = response.ReturnCode();
        bool isApplicantGone = code == EReturnCodeCustom::USER_CLAN_EXIST || code == EReturnCodeCustom::CLAN_APPLY_CANCEL;
        if (!response.Succeeded() && !isApplicantGone) return;
        RefreshClan();
        CheckClanDot(Game::GetClanMemberNode(), false);
    };
    server->RequestAuditMember(request, {this, onResponse});
}

void ClanViewModel::RemoveClanMember(const std::string& userId) {
    auto onRemoved = [this] {
        RefreshClan();
        ClanMemberPreview.SetValue({});
    };
    server->RequestExpelMember(MemberRequest<UExpelMember>(userId), OnSuccess<DExpelMember>(onRemoved));
}

void ClanViewModel::TransferClanLeader(const std::string& userId) {
    auto onTransferred = [=, this] {
        RefreshClanAndPreview(userId);
        CheckClanDot(Game::GetClanMemberNode(), false);
    };
    server->RequestChangeLeader(MemberRequest<UChangeLeader>(userId), OnSuccess<DChangeLeader>(onTransferred));
}

void ClanViewModel::AssignSubLeader(const std::string& userId) {
    bool isDismissal = userId == ClanInfoData.Value().SubLeaderUserId;
    server->RequestSubLeader(MemberRequest<USubLeader>(isDismissal ? "" : userId),
                             OnSuccess<DSubLeader>([=, this] { RefreshClanAndPreview(userId); }));
}

void ClanViewModel::EditClanReviewType(EReviewType type) {
    if (type != ClanInfoData.Value().ReviewType) EditClan("editAuditType", ToText(int(type)));
}

void ClanViewModel::EditClan(const char* command, const std::string& data) {
    UEditClan request;
    request.Command(command);
    request.Data(data);
    server->RequestEditClan(request, OnSuccess<DEditClan>(&ClanViewModel::RefreshClan));
}

void ClanViewModel::SelectMemeber(const std::string& userId) {
    if (std::ranges::count(*ClanInfoData.Value().MemberList, userId, &ClanMemberInfo::Userid))
        ClanMemberPreview.SetValue(model->GetMemberInfo(userId));
}

void ClanViewModel::OpenPrivateChat(const std::string& userId) {
    auto member = model->GetMemberInfo(userId);
    if (member.Userid().empty()) {
        LogWarning("Can not find member: " + userId);
        return;
    }
    Action<> refresh(this, [=, this] { SelectMemeber(userId); });  // the chat can befriend and block the member
    WithScreen<UIChat>([=](UIChat& window) {
        window.Open(refresh);
        window.OnOpenPrivateChat(member.UserInfo, {});
    });
}

void ClanViewModel::ChangeRelationship(const char* command, const std::string& userId) {
    if (userId.empty()) {
        LogWarning("userId is empty");
        return;
    }
    auto request = MemberRequest<URelationship>(userId);
    request.Command(command);
    auto onAccepted = [=, this] {
        model->NoteRelationship(request);
        RefreshClanAndPreview(userId);
    };
    server->RequestRelationship(request, OnSuccess<DRelationship>(onAccepted));
}

}  // namespace game
