#include "game/ui/progression/claims/ui_mail.h"

#include "framework/core/prompt/prompt_check.h"
#include "game/platform/analytics/event_log.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/common/widgets.h"
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

REGISTER(Mail)
REGISTER(MailContent)
REGISTER_SCREEN(UIMail, UIMail::AssetName)
PROMPT_CHECKS(UIMail, CheckMail)

namespace {

enum class MailAction { Refresh, Receive, Delete, ReceiveAll, DeleteAll };
constexpr std::int64_t mailRefreshSeconds = 60;
constexpr auto mailDate = "{0}.{1}.{2}";

void SendMailCommand(MailAction action, const std::string& id, Action<DUpdateMail&> callback) {
    UUpdateMail request;
    request.Type(int(action));
    if (!id.empty()) request.MailId(id);
    ServerAPI::RequestUpdateMail(request, std::move(callback));
}

Shared<MailData> FindMail(std::string_view id) {
    auto& player = Game::PlayerData();
    auto* mail = player && player->mailbox ? player->mailbox->mailMap.Find(id) : nullptr;
    return mail ? *mail : nullptr;
}

bool HasWaitingRewards(const MailData& mail) { return mail.status == MailStatus::New && !mail.rewardData.empty(); }

// A server may also delete what the player has received.
bool HasExpired(const std::pair<std::string, Shared<MailData>>& mail) {
    auto deadline = mail.second ? mail.second->deadlineTime : 0;
    return deadline > 0 && deadline <= DateTimeUtils::UtcNowTimestampSync() && mail.second->status == MailStatus::Deleted;
}

void ShowMailRewards(const Amounts& rewards) {
    if (rewards.empty()) return;
    OpenRewardPopup("1812", "", rewards, true);  // "Rewards received"
}

void ReportIfUnchanged(const DUpdateMail& response) {
    if (response.DiffMailData && response.DiffMailData->empty()) Game::ShowMessageBox("1836", {});  // nothing was received
}

}  // namespace

void Mail::SetData(const MailData& mail) {
    bool isNew = mail.status == MailStatus::New;
    titleText->SetText(mail.subject);
    statusText->SetText(mail.status == MailStatus::Deleted ? "" : Game::GetMessage(isNew ? "2179" : "2180"));  // "New", "Read"
    bg->SetSprite(isNew ? bgNewSprite : bgReadSprite);

    auto daysLeft = std::ceil((DateTime::Unix(mail.deadlineTime) - DateTimeUtils::UtcNowSync()).TotalHours() / 24);
    if (!HasWaitingRewards(mail)) dateText->SetText(LocalDate(mail.obtainTime, mailDate));
    // "No time limit", "Days left: {0}"
    else dateText->SetText(mail.deadlineTime < 1 ? Game::GetMessage("1976") : Game::GetMessage("2181", ToInt(daysLeft)));

    auto item = mail.rewardData.empty() ? nullptr : GameTable::Item->Get(mail.rewardData.begin()->first, IfMissing::LogError);
    icon->SetSprite(!item ? iconMailSprite
                          : Game::GetWeaponIcon(item->Type == EItemType::SoldierType ? "ic_item_19" : item->Icon));
}

void Mail::SetToggle(Action<NorvaneToggle&> callback) { SetToggleHandler(*toggle, std::move(callback)); }

void Mail::Select() { toggle->SetIsOn(true); }

void MailContent::Set(const MailData& mail) {
    title->SetText(mail.subject);
    date->SetText(LocalDate(mail.obtainTime, mailDate));
    content->SetText(mail.body);
    SetShown(receiveBtn, HasWaitingRewards(mail));
    SetShown(deleteBtn, mail.status == MailStatus::Read);
    receiveStatus->SetActive(!mail.rewardData.empty());
    receiveStatusText->SetMessageIndex(mail.status == MailStatus::New ? "2182" : "2183");  // attached, received
    ClearEntries(*rewardGroup);
    for (auto [id, amount] : mail.rewardData) ItemReward::AddTo(*rewardGroup, rewardSample, id, amount);
}

bool UIMail::CheckMail(PromptNode& node) {
    auto mail = FindMail(PromptNodeExtension::GetSubID(node));
    return mail && mail->status == MailStatus::New;
}

void UIMail::OnRefresh(Action<> onComplete) {
    auto onResponse = [onComplete](DUpdateMail& response) {
        if (response.Succeeded())
            Preferences::SetText(PlayerPrefsKey::MAIL_LAST_UPDATE, ToText(DateTimeUtils::UtcNowTimestampSync()));
        onComplete();
    };
    SendMailCommand(MailAction::Refresh, "", {Game::UIManager().AsEntity(), onResponse});
}

void UIMail::Awake() {
    UICanvasBase::Awake();
    receiveBtn->OnClick += {this, &UIMail::OnReceive};
    deleteBtn->OnClick += {this, &UIMail::OnDelete};
    receiveAllBtn->OnClick += {this, &UIMail::OnReceiveAll};
    deleteAllBtn->OnClick += {this, &UIMail::OnDeleteAll};
    FollowPlayerData(*this, {this, &UIMail::BuildList});
}

void UIMail::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    ClearEntries(*mailScroll->content);
    ScrollToTop(*mailScroll);
    mailId.clear();
    SetShown(mailContent, false);
    SetShown(receiveAllBtn, false);  // until the list is known
    SetShown(deleteAllBtn, false);
    auto lastUpdate = std::strtoll(Preferences::GetText(PlayerPrefsKey::MAIL_LAST_UPDATE).c_str(), nullptr, 10);
    auto age = DateTimeUtils::UtcNowTimestampSync() - lastUpdate;  // negative if the clock was ahead
    if (age >= 0 && age < mailRefreshSeconds) BuildList();
    else OnRefresh({this, &UIMail::BuildList});
}

// Keeps the selection: the player's data may be replaced while a mail is read.
void UIMail::BuildList() {
    auto selected = std::exchange(mailId, "");
    ClearEntries(*mailScroll->content);
    mailObjDic.clear();
    SetShown(mailContent, false);
    UpdateSummary();
    mailShowList = Game::PlayerData()->mailbox->GetShowIdList();
    for (auto& id : mailShowList) {
        auto& row = AddEntry(mailSample, *mailScroll->content);
        row.SetData(*FindMail(id));
        auto onToggled = [this, id](NorvaneToggle& toggle) {
            if (toggle.IsOn()) Select(id);
        };
        row.SetToggle({this, onToggled});
        mailObjDic[id] = &row;
    }
    if (auto* row = mailObjDic.Find(selected)) (*row)->Select();
}

void UIMail::Select(const std::string& id) {
    auto mail = FindMail(id);
    mailId = id;
    SetShown(mailContent, true);
    Refresh(id);
    if (mail && mail->status == MailStatus::New && mail->rewardData.empty()) OnReceive();  // marks it as read
}

void UIMail::OnReceive() {
    Game::EventLogProcessor().SendEvent(EventLogPoint::ReceiveMail);
    auto onResponse = [this, id = mailId](DUpdateMail& response) {
        Game::EventLogProcessor().SendEvent(EventLogPoint::ReceiveMailComplete);
        if (response.Succeeded()) {
            ApplyChanges(response);
            Action<> showRewards{this, [rewards = response.RewardList] { ShowMailRewards(rewards); }};
            if (response.armReplace) ShowNews("2558", showRewards);  // soldiers were replaced
            else showRewards();
            ReportIfUnchanged(response);
        } else if (auto mail = FindMail(id); mail && response.ReturnCode() == EReturnCodeCustom::EXPIRED_ERROR) {
            mail->status = MailStatus::Deleted;
            Game::AddOrUpdateMailNode(id);
            RemoveRow(id);
            UpdateSummary();
        }
    };
    SendMailCommand(MailAction::Receive, mailId, {this, onResponse});
}

void UIMail::OnReceiveAll() {
    Game::EventLogProcessor().SendEvent(EventLogPoint::ReceiveAllMail);
    auto onResponse = [this](DUpdateMail& response) {
        Game::EventLogProcessor().SendEvent(EventLogPoint::ReceiveAllMailComplete);
        if (!response.Succeeded()) return;
        ApplyChanges(response);
        ReportIfUnchanged(response);
        if (response.DiffMailData && std::ranges::any_of(*response.DiffMailData, &HasExpired))
            Game::ShowMessageBox("mail_expired", {});
        ShowMailRewards(response.RewardList);
    };
    SendMailCommand(MailAction::ReceiveAll, "", {this, onResponse});
}

void UIMail::OnDelete() { SendMailCommand(MailAction::Delete, mailId, {this, &UIMail::ApplyChanges}); }

void UIMail::OnDeleteAll() {
    auto onResponse = [this](DUpdateMail& response) {
        ApplyChanges(response);
        if (response.Succeeded()) SetShown(mailContent, false);
    };
    SendMailCommand(MailAction::DeleteAll, "", {this, onResponse});
}

void UIMail::ApplyChanges(const DUpdateMail& response) {
    if (!response.Succeeded()) return;
    for (auto& id : mailShowList) Refresh(id);
    UpdateSummary();
}

void UIMail::Refresh(const std::string& id) {
    auto mail = FindMail(id);
    if (!mail || mail->status == MailStatus::Deleted) {
        RemoveRow(id);
        return;
    }
    if (auto* row = mailObjDic.Find(id); row && *row) (*row)->SetData(*mail);
    if (id == mailId) mailContent->Set(*mail);
}

void UIMail::RemoveRow(const std::string& id) {
    if (auto* row = mailObjDic.Find(id); row && *row) (*row)->GetObject().Destroy();
    mailObjDic.Erase(id);
    if (id != mailId) return;
    mailId.clear();
    SetShown(mailContent, false);
}

void UIMail::UpdateSummary() {
    int count = 0;
    bool canReceive = false, canDelete = false;
    for (auto& [id, mail] : mailDic()) {
        count += mail->status != MailStatus::Deleted;
        canReceive |= HasWaitingRewards(*mail);
        canDelete |= mail->status == MailStatus::Read;
    }
    mailCount->SetText(Format("{0}/{1}", count, MAIL_COUNT_MAX));
    SetShown(receiveAllBtn, canReceive);
    SetShown(deleteAllBtn, !canReceive && canDelete);
    SetShown(noMailBtn, count == 0);
    SetShown(empty, count == 0);
    SetShown(selectHint, count > 0);
}

}  // namespace game
