// Stores received messages by channel while the chat is running. Private conversations and their partners are saved
// to files. Messages are sent through ServerAPI.
#pragma once
#include "framework/core/singleton.h"
#include "game/common.h"
#include "game/server/chat/chat_channel.h"

namespace game {

class ChatManager : public TSingleton<ChatManager> {
    COMPONENT(ChatManager, TSingleton<ChatManager>)
    FIELDS()

public:
    using Messages = ChatChannel::List;

    void Init();  // call after login
    void OnJoinChannel();
    void OnEndChatSystem();
    void SaveChatCache() const;  // does nothing before Init

    // In order of arrival; empty for None and Report.
    const Messages& operator[](EChatChannel channel) const;
    void AddMessage(const Messages& messages, bool isNew);
    void RemovePrivateMessages(const Messages& messages);
    void ClearPrivateMessages();
    ChannelInfo GetChannelInfo(EChatChannel channel) const;
    ChatData GetBulletinBoard(EChatChannel channel) const;  // the latest
    static std::string GetLocalMessage(const ChatData& message);

    // Partners of private conversations. An unknown id yields the player's own profile.
    static bool CheckUserInfo(const UserInfo& user);  // true unless it is the player
    void AddUserInfo(const UserInfo& user);
    UserInfo GetUserInfo(const std::string& userId) const;

    // The read status of a conversation, which drives its red dot.
    static bool GetRecordStatus(std::string_view userId);
    static void RecordReadStatus(const std::string& userId);
    static void AddOrRecordNewStatus(const std::string& userId);
    static void RemoveRecordStatusDic(const std::string& userId);
    static void ClearRecordStatusDic();

    // Whether a channel's messages pop up.
    bool GetPopMsgSetting(EChatChannel channel) const { return popMessageSettings & int(channel); }
    void UpdatePopMsgSetting(EChatChannel channel) { popMessageSettings ^= int(channel); }

private:
    void OnGetChatMessage(const EventArguments& arguments);
    void OnNewChatMessage(const EventArguments& arguments);
    void OnChannelInfo(const EventArguments& arguments);
    void OnLeaveChannel(const EventArguments& arguments);
    bool Accepts(const ChatData& message) const;

    OrderedMap<EChatChannel, ChatChannel> channelDic;  // empty while the chat is not running
    OrderedMap<EChatChannel, ChannelInfo> channelInfoDic;
    OrderedMap<std::string, UserInfo> userDic;
    int popMessageSettings = 0;
    bool isJoinChannel = false;
};

}  // namespace game
