// What was said, by channel, for as long as the chat is open. Private conversations and whom the player has them with are kept
// in files. It sends nothing: that is what ServerAPI is for.
#pragma once
#include "framework/core/singleton.h"
#include "game/server/chat/chat_data.h"

namespace Norvane {
class EventArguments;
}

namespace game {

class ChatManager : public TSingleton<ChatManager> {
    COMPONENT(ChatManager, TSingleton<ChatManager>)
    FIELDS()

public:
    using Messages = std::vector<ChatData>;

    void Init();  // for the player who has logged in
    void OnJoinChannel();
    void OnEndChatSystem();
    void SaveChatCache() const;  // nothing, unless the chat has begun

    // In the order in which they came; empty for None and Report.
    const Messages& operator[](EChatChannel channel) const;
    void AddMessage(const Messages& messages, bool isNew);
    void RemovePrivateMessages(const Messages& messages);
    void ClearPrivateMessages();
    ChannelInfo GetChannelInfo(EChatChannel channel) const;
    ChatData GetBulletinBoard(EChatChannel channel) const;  // the latest
    static std::string GetLocalMessage(const ChatData& message);

    // Whom the player talks to in private. Nobody who is unknown has a profile: then it is the player's own.
    static bool CheckUserInfo(const UserInfo& user);  // is somebody else
    void AddUserInfo(const UserInfo& user);
    UserInfo GetUserInfo(const std::string& userId) const;

    // Whether a conversation was read; its red dot follows.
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
    bool IsWelcome(const ChatData& message) const;

    OrderedMap<EChatChannel, Messages> channelDic;  // empty before the chat begins, and after its end
    OrderedMap<EChatChannel, ChannelInfo> channelInfoDic;
    OrderedMap<std::string, UserInfo> userDic;
    int popMessageSettings = 0;
    bool isJoinChannel = false;
};

}  // namespace game
