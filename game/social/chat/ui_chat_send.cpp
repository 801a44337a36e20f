/*
 * Takes text from the input field, checks whether the player may send it, and hands it to the
 * server. The field's events keep message at the last finished text and cut text that is too wide.
 * OnSendMsg works on message, not on the field: it checks, composes, sends, clears the input and
 * starts the cooldown. CheckCanSend refuses further messages while cdTimer runs, and the same
 * timer updates the notice that counts down.
 */
#include "game/social/chat/chat_rows.h"
#include "game/social/chat/ui_chat.h"
#include "game/ui/common/ui_message_box.h"

namespace game {

void UIChat::InitInput() {
    sendBtn->OnClick += {this, &UIChat::OnSendMsg};
    emojiBtn->OnClick += {this, &UIChat::OpenEmojiPanel};
    emojiCloseBtn->OnClick += {this, &UIChat::CloseEmojiPanel};
    inputField->deselected += {this, &UIChat::OnDeselect};
    inputField->onEndEdit += {this, &UIChat::OnEndEdit};
    inputField->onValueChanged += {this, &UIChat::OnValueChanged};
    InitEmoji();
}

void UIChat::InitEmoji() {
    chat::LoadEmojiSprites();
    ClearEntries(*emojiScroll->content);
    for (auto& [id, emoji] : GameTable::Emoji->DataMap) AddEntry(emojiSample, *emojiScroll->content).Set(*emoji);
}

// The panel shortens the list, which would hide the newest messages.
void UIChat::OpenEmojiPanel() {
    // Asked first, because opening the panel changes the scroll position.
    bool wasAtBottom = IsAtBottom();
    emojiPanel->SetActive(true);
    if (wasAtBottom) ScrollToBottom();
}

// Text that has grown too wide loses the characters before the caret, but never its first one.
void UIChat::OnValueChanged(const std::string& text) {
    constexpr float maxWidth = 1970;
    auto& label = *inputField->GetLabel();
    // Text that did not get longer is left alone, so deleting never triggers a cut.
    if (text.size() > inputTextOld.size() && label.Measure(text).x > maxWidth) {
        // The caret counts UTF-16 units while the string is cut by bytes, so the position is
        // converted here and back again below.
        auto caret = Utf16Offset(text, inputField->StringPosition());
        auto before = text.substr(0, caret), after = text.substr(caret);
        // The offsets tell where each character starts, so a cut never splits one. With three
        // characters before the caret, the first round keeps two and the second keeps one; then
        // the loop ends whatever the width.
        auto characters = ReadMarkup(before, {}, true);
        for (auto count = characters.characters.size(); count > 1 && label.Measure(before + after).x > maxWidth;)
            before.resize(characters.offsets[--count]);
        // A notification would call OnValueChanged again.
        inputField->SetTextWithoutNotify(before + after);
        inputField->SetStringPosition(Utf16Length(before));
    }
    // Read from the field, because the text may have been cut.
    inputTextOld = inputField->Text();
}

// Explains a refusal to the player.
bool UIChat::CheckCanSend() {
    // Only the first reason that applies is shown, so the order of the checks matters.
    float requiredLevel = Game::GetParameterTableValue("36");
    if (float(Game::PlayerData()->stats->level) < requiredLevel) {
        Game::ShowMessageBox("2172", {}, requiredLevel);  // "Chat unlocks at level {0}"
    } else if (social::Lists().chatStatus == 0) {
        Game::ShowMessageBox("2762", {});  // muted
    } else if (cdTimer && cdTimer->RemainingTime().TotalSeconds() > 0) {
        auto open = [this](UIMessageBox& box) {
            // Keeping the box lets the timer rewrite the seconds while the notice is open.
            uiMsgBox = &box;
            ShowCooldown(box);
            box.Open();
        };
        Game::UIManager().GetUIInstance<UIMessageBox>(UIMessageBox::AssetName, {this, open}, UIMessageBox::Lifetime);
    } else if (Game::IsForbiddenWord(message, 0)) {
        Game::ShowMessageBox("1428", {});  // "This text cannot be used"
    } else {
        return true;
    }
    return false;
}

void UIChat::OnSendMsg() {
    if (channel == EChatChannel::System) {
        LogError("[Chat]  錯誤的頻道，系統頻道不能發訊息");  // players cannot write to the system channel
        return;
    }
    // Blank text is dropped without a notice.
    if (social::IsBlank(message) || !CheckCanSend()) return;
    auto data = chat::Compose(channel, chat::ordinary, message, privateId);
    // Without a camp channel the text stays in the field and no cooldown starts.
    if (!data) return;
    ServerAPI::SendChatMessage(*data);
    message.clear();
    inputField->SetText("");
    CloseEmojiPanel();
    // The server delivers a private message only to its recipient.
    if (channel == EChatChannel::Private) Game::EventManager().SendEvent(SocketEvent::OnNewChatMessage, *data);
    SetupCdTimer();
    inputTextOld.clear();
}

void UIChat::SetupCdTimer() {
    // The old timer has to go first, or it would keep updating the notice beside the new one.
    if (cdTimer) cdTimer->Remove();
    cdTimer = MakeShared<RealTimer>("CHAT_CD_TIMER", EUpdateFrequency::PerSecond);
    cdTimer->Run(cdTime);
    auto onUpdate = [this] {
        if (uiMsgBox && uiMsgBox->GetObject().ActiveSelf()) ShowCooldown(*uiMsgBox);
    };
    cdTimer->AddUpdateEvent({this, onUpdate});
}

// Needs cdTimer: CheckCanSend tests it before opening the box, and the other call comes from the
// timer's own updates. Closing the box clears uiMsgBox, which ends the rewriting.
void UIChat::ShowCooldown(UIMessageBox& box) {
    int seconds = std::max(int(cdTimer->RemainingTime().TotalSeconds()), 0) % 60;
    // "You can send another message in {0} s"
    box.InitArguments(MessageBoxDirectly(Game::GetMessage("2171", seconds), {this, [this] { uiMsgBox = nullptr; }}));
}

}  // namespace game
