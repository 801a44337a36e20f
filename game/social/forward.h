// Forward declarations for the clans, the chat and the friends.
#pragma once
#include "game/forward.h"

namespace game {

class BlackListInfo;
class ChatBulletinBoard;
class ChatEmoji;
class ChatMessage;
class ChatPinnedMessage;
class ChatPlayerInfo;
class ChatPlayerSetting;
class ChatPrivateRecord;
class ChatSetting;
class ChatSystemMessage;
class ClanAnnouncement;
class ClanBossReward;
class ClanCreate;
class ClanDonate;
class ClanFilter;
class ClanLeaderboard;
class ClanListEntry;
class ClanMember;
class ClanPlayerInfo;
class ClanPreview;
class ClanSetting;
class ClanSymbol;
class ClanSymbolModule;
class FriendAdd;
class FriendInfo;
class FriendList;
class FriendRequestInfo;
class TipClanBuff;
class UIChat;
class UIClan;
struct ClanLevelBonusData;

}  // namespace game
