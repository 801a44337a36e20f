#include "game/maps/area_ui/ui_friend_progress.h"

#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER(FriendProgressButton)
REGISTER(FriendProgressEntry)
REGISTER_SCREEN(UIFriendProgress, UIFriendProgress::AssetName)

void FriendProgressButton::Set(const Friends& users) {
    symbol->UpdateSymbolData(users.at(0)->symbols);
    friendCountText->SetText(std::to_string(users.size()));
}

void FriendProgressButton::SetButton(Action<> action) {
    SetClickHandler(btn, {this, [action] { action(); }});
}

void FriendProgressEntry::Set(const UserInfo& user) {
    symbol->UpdateSymbolData(user.symbols);
    nameText->SetText(EscapeMarkup(user.username));
    levelText->SetText(Game::GetMessage("2652", user.lv));
    loginText->SetText(EscapeMarkup(user.onlineMsg()));
}

void UIFriendProgress::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIFriendProgress::Close};
}

void UIFriendProgress::OpenWith(Friends users) {
    WithScreen<UIFriendProgress>([users = std::move(users)](UIFriendProgress& window) {
        window.Open();
        window.Set(users);
    });
}

void UIFriendProgress::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

void UIFriendProgress::Set(const Friends& users) {
    ClearEntries(*scroll->content);
    for (auto& user : users) AddEntry(entrySample, *scroll->content).Set(*user);
}

}  // namespace game
