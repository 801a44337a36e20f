/*
 * Shows the chat channels as tabs and fills the open one with message rows. Turning a tab on sets
 * channel and calls OpenChannel, which picks the panels, updates the header and rebuilds the rows
 * from a copy of the stored messages. After that, events add new messages at the bottom and
 * scrolling adds older ones at the top. The tabs share the row pools, and channel and privateId
 * decide what is shown, so both must be set before OpenChannel runs.
 */
#include "game/social/chat/ui_chat.h"

#include "game/competitive/war_windows/war_utils.h"
#include "game/social/chat/chat_panels.h"
#include "game/social/chat/chat_player_setting.h"
#include "game/social/chat/chat_rows.h"
#include "game/social/clan_symbol_module.h"

namespace game {

REGISTER(ChatChannelPage)
REGISTER_SCREEN(UIChat, UIChat::AssetName)

namespace {

// Off the screen, also if a wide one has widened the panel.
float HiddenX(const RectTransform& panel) { return std::min(-1500.f, -panel.Size().x); }

std::string MemberCountText(int number) { return Game::GetMessage("2157", number); }

}  // namespace

void UIChat::Awake() {
    UICanvasBase::Awake();
    InitTabs();
    InitInput();
    settingBtn->OnClick += {setting.get(), &ChatSetting::Open};
    closePrivateBtn->OnClick += {this, &UIChat::ClosePrivate};
    privatePlayerBtn->OnClick += {this, &UIChat::OpenPartnerProfile};

    // The parents given here are only a start: PlaceRow moves each row to the list of the open
    // tab.
    systemMsgPool = {GetMessageScroll(EChatChannel::System).content->GetObject(), systemMsgSample->GetObject()};
    normalMsgPool = {GetMessageScroll(EChatChannel::World).content->GetObject(), normalMsgSample->GetObject()};
    normalMsgSelfPool = {GetMessageScroll(EChatChannel::Camp).content->GetObject(), normalMsgSelfSample->GetObject()};
    privateRecordPool = {recordScroll->content->GetObject(), privateRecordSample->GetObject()};
    cdTime = ToInt(Game::GetParameterTableValue("35"));
    msgInitLimit = ToInt(Game::GetParameterTableValue("CHAT_MESSAGE_INIT_LIMIT"));
    msgShowMax = ToInt(Game::GetParameterTableValue("CHAT_MESSAGE_SHOW_MAX"));

    // These last until OnDestroy, so member counts and left channels are noted while the window is
    // hidden too.
    channelSubscriptions.Add(SocketEvent::OnChannelInfo, {this, &UIChat::OnChannelInfo});
    channelSubscriptions.Add(EUIEvent::LeaveChannel, {this, &UIChat::OnLeaveChannel});
}

void UIChat::InitTabs() {
    using enum EChatChannel;
    auto& tabs = *toggleGroup;
    // The report tab is hidden but keeps its place, because tabs, pages and lock marks share one
    // index.
    tabs[chat::IndexOf(Report)].GetObject().SetActive(false);
    for (auto [of, name] : {std::pair{System, "2149"}, {Report, "2598"}, {Camp, "2148"}, {Guild, "209"}, {Clan, "209"}})
        PageOf(of).titleText->SetText(Game::GetMessage(name) + Game::GetMessage("2147"));  // " channel"
    auto onChanged = [this](NorvaneToggle& toggle) {
        // Only a tab that is now on may choose the channel.
        if (!toggle.IsOn()) return;
        CloseEmojiPanel();
        SetOpenChannel(toggle.handlerId);
        OpenChannel();
    };
    for (int i = 0; i < tabs.Count(); ++i) {
        tabs[i].handlerId = i;
        tabs[i].OnValueChanged += {this, onChanged};
        if (chat::ChannelAt(i) != Report) GetMessageScroll(chat::ChannelAt(i)).onValueChanged += {this, &UIChat::OnScrolled};
    }
}

void UIChat::OnEnable() {
    UICanvasBase::OnEnable();
    // Messages that arrive while the window is hidden need no handling here, because OpenChannel
    // reads them from ChatManager at the next opening.
    subscriptions.Add(EUIEvent::OnAddNewChatMessage, {this, &UIChat::OnAddNewChatMessage});
    subscriptions.Add(EUIEvent::OnUpdateChatHistoryMessage, {this, &UIChat::OpenChannel});
}

void UIChat::OnDisable() {
    UICanvasBase::OnDisable();
    subscriptions.Clear();
}

void UIChat::OnDestroy() {
    UICanvasBase::OnDestroy();
    channelSubscriptions.Clear();
    if (cdTimer) cdTimer->Remove();
}

void UIChat::Open(Action<> closed) {
    // The end of a slide-out hides the window, clears privateId and calls the old onClosed, so it
    // must not come after the new opening. The flag also stays true once a close has finished;
    // then no slide is left to complete.
    if (std::exchange(slidingOut, false)) CompleteTweens(panel);
    EnterStack(std::move(closed));
    Show();
    KillTweens(panel);
    panel->SetAnchoredPosition({HiddenX(*panel), panel->AnchoredPosition().y});
    MoveAnchoredX(panel, 0, 0.4).SetEase(Ease::OutQuart).SetUnscaled().OnComplete({this, [this] { AfterOpen(); }});
    SetMainCamera(false);
    toggleGroup->ResetAllToggle();
    // The tab's handler fills the window by calling OpenChannel.
    toggleGroup->NotifyToggles(chat::IndexOf(channel));
    UpdateTabLocks();
}

void UIChat::Close() {
    // Only Open resets the flag, so a second Close does nothing, during the slide or after it, and
    // the stack is left once.
    if (std::exchange(slidingOut, true)) return;
    playerSetting->Close();  // the back key closes the window under these two
    guildBulletinBoard->CloseEditWindow();
    SetMainCamera(true);
    LeaveStack();
    KillTweens(panel);
    auto finish = [this] {
        // Without a partner, the private tab starts with the list next time.
        privateId.clear();
        GetObject().SetActive(false);
        onClosed();
    };
    MoveAnchoredX(panel, HiddenX(*panel), 0.2).SetEase(Ease::InQuint).SetUnscaled().OnComplete({this, finish});
}

void UIChat::GetBackButtonClick() {
    if (setting->IsOpen()) setting->Close();
    else UICanvasBase::GetBackButtonClick();
}

void UIChat::UpdateTabLocks() {
    using enum EChatChannel;
    bool isAtWar = WarUtils::OwnCamp() > 0 && WarUtils::IsFirstWarRunning();
    // Camp and report need a camp and a running war, Clan needs a clan, and Guild stays locked.
    // Tabs that are not listed keep their state.
    for (auto [of, usable] : {std::pair{Camp, isAtWar}, {Report, isAtWar}, {Guild, false}, {Clan, !chat::OwnClanId().empty()}}) {
        (*toggleGroup)[chat::IndexOf(of)].SetInteractable(usable);
        lockMarks.at(std::size_t(chat::IndexOf(of)))->SetActive(!usable);
    }
}

void UIChat::OpenChannel() {
    using enum EChatChannel;
    // Conversations are regrouped each time, because messages may have arrived while another tab
    // was shown. The other tabs forget the partner, so coming back to the private tab shows the
    // list.
    if (channel == Private) privateChatDic = chat::PrivateConversations();
    else privateId.clear();
    bool showsRecords = channel == Private && privateId.empty();
    for (auto& page : pages) SetShown(page, !showsRecords && page.get() == &PageOf(channel));
    recordPanel->SetActive(showsRecords);
    SetBg(showsRecords || channel == System || channel == World ? 1 : 2);
    inputObj->SetActive(!showsRecords && channel != System && channel != Report);
    // The list has no partner yet, which the header and the rows below need.
    if (showsRecords) {
        SetPrivateRecords();
        return;
    }
    UpdateHeader();
    UpdateChannelMessage();
}

void UIChat::UpdateHeader() {
    using enum EChatChannel;
    auto& page = PageOf(channel);
    auto& store = ChatManager::instance();
    if (channel == Camp || channel == Guild || channel == Report) {
        auto camp = EWorldWar_Camp(WarUtils::OwnCamp());
        SetSpriteOrDisable(*page.banner, GetChatBanner(camp));
        page.nameText->SetText(channel == Guild ? Game::GetGuildName(1) : Game::GetCampName(camp));
        if (channel != Report) page.numberText->SetText(MemberCountText(store.GetChannelInfo(channel).number));
    } else if (channel == Private) {
        privatePlayerInfo->Set(store.GetUserInfo(privateId));
        // Showing a conversation marks it as read.
        ChatManager::RecordReadStatus(privateId);
    } else if (auto& clan = Game::PlayerData()->clan; channel == Clan && clan && clan->info) {
        // Escaped so that markup in a clan's name shows as plain text.
        page.nameText->SetText(EscapeMarkup(clan->info->name));
        clanSymbol->UpdateSymbolData(clan->info->symbols);
    }
}

void UIChat::SetBg(int type) {
    UIUtils::SetAlpha(*bg1, type == 1);
    UIUtils::SetAlpha(*bg2, type == 2);
}

SpritePtr UIChat::GetChatBanner(EWorldWar_Camp camp) {
    // The number gets two digits, so camp 3 uses bg_chat_campbanner_03. Numbers outside 1 to 4
    // give null, which UpdateHeader hands to SetSpriteOrDisable.
    return int(camp) >= 1 && int(camp) <= 4 ? Game::GetWorldWarSprite(Format("bg_chat_campbanner_{0:00}", int(camp))) : nullptr;
}

void UIChat::UpdateChannelMessage() {
    using enum EChatChannel;
    if (channel != System) UpdateStrips(channel == World ? System : channel);
    // All three pools are emptied whatever the tab, because their rows may still be in the list of
    // the tab shown before.
    systemMsgPool.ReturnAll();
    normalMsgPool.ReturnAll();
    normalMsgSelfPool.ReturnAll();
    rowCount = 0;
    if (channel == Private) {
        // A new partner has no messages yet, which gives an empty list.
        auto* conversation = privateChatDic.Find(privateId);
        chatDataList = conversation ? *conversation : ChatManager::Messages();
    } else {
        chatDataList = chat::Stored(channel == Report ? Camp : channel);
        // Camp messages and reports share one store. The report tab keeps only the reports, and
        // the other tabs drop them.
        std::erase_if(chatDataList, [this](auto& data) { return chat::IsReport(data) != (channel == Report); });
    }
    InitChannelMessage();
    ScrollToBottom();
}

// The world tab pins the newest system message; the other tabs pin their own.
void UIChat::UpdateStrips(EChatChannel source) {
    using enum EChatChannel;
    if (source != System && source != Camp && source != Guild && source != Clan) return;
    auto& page = PageOf(source == System ? World : source);
    page.pinned->Set(source, *page.scroll);
    if (source == Guild) guildBulletinBoard->Set(Guild);
}

void UIChat::InitChannelMessage() {
    // With 25 messages and a limit of 10, oldestShown is 15 and messages 15 to 24 are tried. The
    // subtraction is done in int, because an unsigned one would wrap around with fewer messages
    // than the limit. Pinned messages count towards the limit without making a row.
    oldestShown = std::size_t(std::max(int(chatDataList.size()) - msgInitLimit, 0));
    for (auto i = oldestShown; i < chatDataList.size(); ++i) AddRow(chatDataList[i], false);
}

bool UIChat::AddRow(const ChatData& data, bool isOld) {
    using enum EChatChannel;
    auto source = data.channelType();
    if (channel == Report ? chat::IsReport(data) : channel == System && source == System) {
        AddSystemMessage(data, isOld);
        return true;
    }
    // Pinned messages and notices make no row, and messages of other channels wait in ChatManager
    // until their tab is opened.
    if (source != channel || data.type != chat::ordinary) return false;
    if (source == Private && chat::PartnerOf(data) != privateId) return false;
    AddMessage(data, isOld);
    return true;
}

void UIChat::AddSystemMessage(const ChatData& data, bool isOld) {
    auto& row = systemMsgPool.Get();
    PlaceRow(row, isOld);
    row.Set(data);
}

void UIChat::AddMessage(const ChatData& data, bool isOld) {
    auto& row = (chat::IsOwn(data) ? normalMsgSelfPool : normalMsgPool).Get();
    PlaceRow(row, isOld);
    row.Set(data);
    // The player has this conversation open, so a received message counts as read at once.
    if (channel == EChatChannel::Private && !chat::IsOwn(data)) ChatManager::RecordReadStatus(privateId);
}

void UIChat::PlaceRow(Component& row, bool isOld) {
    auto& object = row.GetObject();
    // A pooled row may come from another tab's list, so its parent is set each time.
    object.SetParent(&GetMessageScroll(channel).content->GetObject(), false);
    object.SetActive(true);
    if (isOld) object.SetAsFirst();
    else object.SetAsLast();
    ++rowCount;
}

void UIChat::AddNewMessage(const ChatData& data) {
    // Asked before the row is added, because the row changes the scroll position. A player who is
    // reading older messages is moved only by their own message.
    bool wasAtBottom = IsAtBottom();
    if (AddRow(data, false) && (wasAtBottom || chat::IsOwn(data))) ScrollToBottom();
}

// Adds the next older message that makes a row, and keeps the visible rows in place.
void UIChat::AddOldMessage() {
    auto& content = *GetMessageScroll(channel).content;
    float height = content.Size().y;
    // oldestShown also steps over messages that make no row, so none is tried twice and one call
    // adds a row as long as an older one exists.
    bool added = false;
    while (!added && oldestShown > 0) added = AddRow(chatDataList[--oldestShown], true);
    // The new height is needed at once: if the list grows from 1000 to 1200, the content is
    // shifted by 200.
    RebuildLayoutNow(content);
    content.SetAnchoredPosition(content.AnchoredPosition() + Vector2{0, content.Size().y - height});
}

void UIChat::OnScrolled() {
    constexpr float assumedRowHeight = 305;
    // msgShowMax limits only the loading of older rows; new messages are added beyond it.
    if (oldestShown == 0 || rowCount >= msgShowMax) return;
    auto& scroll = GetMessageScroll(channel);
    float height = std::max(scroll.content->Size().y, 1.f);
    // Position 1 is the top. At a height of 6100 loading starts above 0.9; below 610 the bound is
    // negative, and any position from 0 to 1 passes.
    if (scroll.NormalizedPosition(Axis::Vertical) > 1 - 2 * assumedRowHeight / height) AddOldMessage();
}

void UIChat::ScrollToBottom() {
    // The position is a share of the scrollable height, so the layouts have to be current before
    // it is set. Movement is stopped first, or the list could drift away from the bottom again.
    auto& scroll = GetMessageScroll(channel);
    UpdateLayout();  // the list's own size depends on the pinned message and the input
    RebuildLayoutNow(*scroll.content);
    scroll.StopMovement();
    scroll.SetNormalizedPosition(Axis::Vertical, 0);
}

void UIChat::OnAddNewChatMessage(const EventArguments& arguments) {
    auto* data = arguments.Get<ChatData>(0);
    if (!data) return;
    auto source = data->channelType();
    if (source == EChatChannel::System || data->type != chat::ordinary) UpdateStrips(source);
    // The row is made from the event's data. chatDataList is not extended, so oldestShown keeps
    // its meaning.
    AddNewMessage(*data);
    // The other tabs leave the conversations alone, as OpenChannel regroups them when the private
    // tab is opened.
    if (channel == EChatChannel::Private && source == channel) OnPrivateMessage(*data);
}

void UIChat::OnChannelInfo(const EventArguments& arguments) {
    auto* info = arguments.Get<ChannelInfo>(0);
    if (!info) return;
    auto of = ChatData::GetChannel(info->channel);
    // Guild counts are taken only for id "1", matching the guild whose name UpdateHeader shows.
    if (of == EChatChannel::Camp || (of == EChatChannel::Guild && *info->id == "1"))
        PageOf(of).numberText->SetText(MemberCountText(info->number));
}

void UIChat::OnLeaveChannel(const EventArguments& arguments) {
    auto* key = arguments.Get<std::string>(0);
    if (!key || *key != ChatData::GetChannelKey(channel)) return;
    // Open chooses its tab by channel, so this must not stay on a channel that the player has
    // left.
    channel = Game::SceneManager().MainSceneName() == "world_war" ? EChatChannel::Camp : EChatChannel::World;
}

}  // namespace game
