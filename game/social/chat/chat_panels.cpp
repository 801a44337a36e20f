/*
 * Connects the chat settings and the bulletin boards to ChatManager and the server. A channel
 * toggle reaches ChatManager at once, while the friends-only choice is sent to the server when the
 * panel closes, and only if it differs from the stored one. The board shows the stored message and
 * hands its channel to the editor. The editor's confirm button and the board's clear button share
 * OnModifyBulletinBoard, which filters, compares and sends the text.
 */
#include "game/social/chat/chat_panels.h"

#include "game/competitive/war_windows/war_utils.h"
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/common/request_utils.h"

namespace game {

REGISTER(ChatSetting)
REGISTER(ChatEditBulletinBoardWindow)
REGISTER(ChatBulletinBoard)

void ChatSetting::Awake() {
    // "System", "World", "Camp", "Clan", "Whisper"
    constexpr const char* channelNames[] = {"2149", "206", "2148", "209", "2152", "209"};
    closeBtn->OnClick += {this, &ChatSetting::Close};
    // handlerId is the toggle's position, which chat::ChannelAt later turns into a channel, so
    // toggles and names must keep the same order.
    for (std::size_t i = 0; i < std::min(toggles.size(), std::size(channelNames)); ++i) {
        toggles[i]->handlerId = int(i);
        toggles[i]->OnValueChanged += {this, &ChatSetting::OnToggleValueChanged};
        toggles[i]->labelText->SetText(Game::GetMessage(channelNames[i]) + Game::GetMessage("2147"));
    }
    friendOnlyToggle->SetIsOnSilently(social::Lists().chat == 1);
}

void ChatSetting::Open() {
    GetObject().SetActive(true);
    SetCampToggle(WarUtils::OwnCamp() < 1);
    SetGuildToggle(false);
    SetClanToggle(chat::OwnClanId().empty());
    for (auto& toggle : toggles)
        toggle->SetIsOnSilently(ChatManager::instance().GetPopMsgSetting(chat::ChannelAt(toggle->handlerId)));
}

// at throws if the channel has no toggle, so the list must reach as far as the camp, guild and
// clan entries.
void ChatSetting::SetLocked(EChatChannel channel, Object& mark, bool locked) {
    auto& toggle = *toggles.at(std::size_t(chat::IndexOf(channel)));
    toggle.SetInteractable(!locked);
    UIUtils::SetAlpha(toggle.labelText->Label(), locked ? 100 / 255.f : 1);
    SetShown(toggle.targetImage, !locked);
    mark.SetActive(locked);
}

// Passes the channel but not the toggle's new state. Open therefore sets the toggles silently, or
// merely showing the stored settings would count as changing them.
void ChatSetting::OnToggleValueChanged(NorvaneToggle& toggle) {
    ChatManager::instance().UpdatePopMsgSetting(chat::ChannelAt(toggle.handlerId));
}

void ChatSetting::Close() {
    // The ticker listens for this event and rebuilds its lines with the new channel filter.
    Game::EventManager().SendEvent(EUIEvent::OnUpdateChatPopMessageSetting);
    UpdateChatSetting();
    GetObject().SetActive(false);
}

void ChatSetting::UpdateChatSetting() {
    bool friendsOnly = friendOnlyToggle->IsOn();
    if (friendsOnly == (social::Lists().chat == 1)) return;

    // The stored setting changes only after the server accepts. After a failure the toggle still
    // differs from it, so the next Close sends the request again.
    auto onResponse = [friendsOnly](DModifyUser& response) {
        if (response.Succeeded()) social::Lists().UpdateChat(friendsOnly);
        else LogError(Format("Return code not found - {0}", response.ReturnCode().Text()));
    };
    ModifyUser("editChat", friendsOnly ? "true" : "false", {this, onResponse});
}

void ChatEditBulletinBoardWindow::Awake() {
    editConfirmBtn->OnClick += {this, &ChatEditBulletinBoardWindow::OnClickEditConfirmBtn};
    editCancelBtn->OnClick += {this, &ChatEditBulletinBoardWindow::CloseEditWindow};
    editCancelEmptyBtn->OnClick += {this, &ChatEditBulletinBoardWindow::CloseEditWindow};
}

void ChatEditBulletinBoardWindow::OpenEditWindow() {
    editInputField->SetTextWithoutNotify(ChatManager::instance().GetBulletinBoard(channel).message);
    GetObject().SetActive(true);
}

void ChatEditBulletinBoardWindow::OnModifyBulletinBoard(const std::string& message) {
    if (Game::IsForbiddenWord(message, 0)) {
        Game::ShowMessageBox("1428", {});  // "This text cannot be used"
        return;
    }
    auto current = ChatManager::instance().GetBulletinBoard(channel).message;
    // Compares the text both as typed and without trailing whitespace: "Hi " on a board that says
    // "Hi" sends nothing. For blank text find_last_not_of returns npos, and npos + 1 is 0, so it
    // compares as empty.
    if (message != current && message.substr(0, message.find_last_not_of(" \t\r\n") + 1) != current) {
        auto notice = chat::Compose(channel, chat::bulletinBoard, message);
        // Without a composed message nothing is sent and the window stays open with the player's
        // text.
        if (!notice) return;
        ServerAPI::SendChatMessage(*notice);
    }
    CloseEditWindow();
}

void ChatBulletinBoard::Awake() {
    editBtn->OnClick += {this, &ChatBulletinBoard::OnClickEditBtn};
    clearBtn->OnClick += {this, &ChatBulletinBoard::OnClickClearBtn};
}

void ChatBulletinBoard::Set(EChatChannel channel) {
    auto& war = Game::PlayerData()->worldwar;
    bool editable = false;
    std::string authorTitle;
    if (channel == EChatChannel::Guild) {
        editable = war && war->rank.leader > 0;
        authorTitle = Game::GetMessage("2458");  // "Guild leader"
    } else if (channel == EChatChannel::Camp) {
        editable = war && war->rank.rank == RankType::CampLeader;
        if (auto rank = GameTable::WorldWarRank->Find(RankType::CampLeader)) authorTitle = rank->NameMsg();
    }
    auto bulletinBoard = ChatManager::instance().GetBulletinBoard(channel);
    bool isEmpty = bulletinBoard.message.empty();
    // Hidden only when the board is empty and the player may edit it.
    messageContain->SetActive(!isEmpty || !editable);
    nameText->SetText(isEmpty ? "" : authorTitle + " " + EscapeMarkup(bulletinBoard.user.username) + "：");
    contentText->SetText(chat::EscapeKeepingEmojis(bulletinBoard.message));
    editBtn->SetInteractable(editable);
    SetShown(clearBtn, editable);
    // The editor looks up the board by this channel, so it must be set before either button is
    // used.
    editWindow->Set(channel);
}

}  // namespace game
