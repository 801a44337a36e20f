// The client's interface to all game servers. Each command is defined and documented in game/server/commands.
#pragma once
#include "framework/net/return_code.h"
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

template <class U, class D> class Command;

class ServerAPI {
public:
    // The latest server list and selection. They survive a restart of the game; the next login overwrites them.
    static inline std::vector<Shared<ServerGroupData>> groupList;
    static inline std::vector<Shared<ServerData>> gameList;
    static inline std::string server_id, server_area, userId, notify_url;
    static inline Shared<ServerData> serverData;
    static std::string& language();  // the code used in URLs; initially the player's language

    static void SetGameServerId(const std::string& serverId);  // an unknown id changes nothing
    // Shows the code and the server's message for a failed command; the button calls back.
    static void ShowErrorMessageBox(const IResponse& response, Action<> callback);
    // Refreshes the red dots that almost any response may change.
    static void UpdateCommonPromptNode();

    // The login server. If the session has expired, the game restarts and the callback is not called.
    static void RequestCheck(const AuthUserBindInfo& who, Action<const AuthUserCheck&> callback);
    static void RequestLogin(const AuthUserBindInfo& who, Action<const AuthUserInfo&> callback);
    static void RequestRefresh(Action<const AuthUserInfo&> callback);
    static void RequestModify(const UUpdateAccount& change, Action<DUpdateAccount&> callback);

    // REST lookups. The response is stored where the game reads it, then the callback is called.
    //   auto version = co_await PendingResponse<DVersionInfo>(&ServerAPI::RequestStoreVersion);    // in a coroutine
    // Server and version lookups call back for every code; an unparsable response has an empty code.
    static void RequestStoreVersion(Action<DVersionInfo&> callback);
    static void RequestGetServerInfo(Action<DServerInfo&> callback, bool isSetServerId);  // true selects the first server
    static void RequestClientVersion(Action<DVersionInfo&> callback);
    // Data shared by all players. The callback receives null on a refusal.
    static void RequestCheckCdnTime(Action<DCheckTime*> callback);
    static void RequestForbiddenWords(Action<DWordBanList*> callback);
    static void RequestGetMall(Action<DMallList*> callback);
    static void RequestGetBanner(Action<DBannerList*> callback);
    static void RequestGetGeneralData(Action<DGeneralData*> callback);
    static void RequestGetLeaderboard(Action<DLeaderboardMap*> callback);
    static void RequestGetNewbie(Action<DNewbieList&> callback);   // no callback on a refusal
    static void RequestBattleDemo(Action<DBattleDemo*> callback);  // loads the demo battle's player

    // The chat. It reconnects automatically and rejoins the player's channels.
    static void StartChatSystem();
    static void EndChatSystem();
    static void SendChatMessage(const ChatData& message);
    static void JoinClanChannel(const std::string& clanId);
    static void LeaveClanChannel(const std::string& clanId);
    static void JoinCampChannel();          // only during a war, and if the player has a camp
    static std::string GetCampChannelId();  // empty without a war or a camp

    // Account, gift codes, the player and the mail
    static const Command<struct UGetAccountInfo, struct DGetAccountInfo> RequestGetAccountInfo;
    static const Command<struct UActivateNumber, struct DActivateNumber> RequestActivateNumber;
    static const Command<struct UCreateUser, struct DCreateUser> RequestCreateUser;
    static const Command<struct UGetUserData, struct DGetUserData> RequestGetUserData;
    static const Command<struct UModifyUser, struct DModifyUser> RequestModifyUser;
    static const Command<struct UUpdateMail, struct DUpdateMail> RequestUpdateMail;
    static const Command<struct UCalStarReward, struct DCalStarReward> RequestCalStarReward;
    static const Command<struct UGetCrumbReward, struct DGetCrumbReward> RequestGetCrumbReward;
    static const Command<struct UIslandReward, struct DIslandReward> RequestIslandReward;
    static const Command<struct USearchUserData, struct DSearchUserData> RequestSearchUserData;
    static const Command<struct UUpgradeSkillTree, struct DUpdateSkillTree> RequestUpgradeSkillTree;

    // Decks and soldiers
    static const Command<struct UChgDeckCard, struct DChgDeckCard> RequestChgDeckCard;
    static const Command<struct UChgDeckName, struct DChgDeckName> RequestChgDeckName;
    static const Command<struct UOutputSoldier, struct DOutputSoldier> RequestOutputSoldier;
    static const Command<struct UOutputFast, struct DOutputFast> RequestOutputFast;
    static const Command<struct UGetSoldiers, struct DGetSoldiers> RequestGetSoldiers;

    // Heroes, equipment and items
    static const Command<struct UUpgradeHero, struct DUpgradeHero> RequestUpgradeHero;
    static const Command<struct UChgEquipment, struct DChgEquipment> RequestChgEquipment;
    static const Command<struct UUpgradeWeapon, struct DUpgradeWeapon> RequestUpgradeWeapon;
    static const Command<struct UChangeItemLock, struct DhangeItemLock> RequestChangeItemLock;
    static const Command<struct ULevelUpHero, struct DLevelUpHero> RequestLevelUpHero;
    static const Command<struct UResetHero, struct DResetHero> RequestResetHero;
    static const Command<struct UResolveWeapon, struct DResolveWeapon> RequestResolveWeapon;
    static const Command<struct UChgLinkHero, struct DChgLinkHero> RequestChgLinkHero;
    static const Command<struct ULevelUpTalent, struct DLevelUpTalent> RequestLevelUpTalent;
    static const Command<struct UResetTalent, struct DResetTalent> RequestResetTalent;
    static const Command<struct USummonHero, struct DSummonHero> RequestSummonHero;
    static const Command<struct ULinkEnable, struct DLinkEnable> RequestLinkEnable;
    static const Command<struct UExchangeSkin, struct DExchangeSkin> RequestExchangeSkin;
    static const Command<struct UUseSkin, struct DUseSkin> RequestUseSkin;
    static const Command<struct UWeaponBindHero, struct DWeaponBindHero> RequestWeaponBindHero;
    static const Command<struct UResolveItem, struct DResolveItem> RequestResolveItem;

    // Shop and purchases
    static const Command<struct UBuyGacha, struct DBuyGacha> RequestBuyGacha;
    static const Command<struct UBuyItem, struct DBuyItem> RequestBuyItem;
    static const Command<struct UBuyProductWithIAP, struct DBuyProductWithIAP> RequestBuyProductWithIAP;
    static const Command<struct UBuyProductCheckTicket, struct DBuyProductCheckTicket> RequestBuyProductCheckTicket;
    static const Command<struct UBuyProductWithCoins, struct DBuyProductWithCoins> RequestBuyProductWithCoins;
    static const Command<struct UGetContractGift, struct DGetContractGift> RequestGetContractGift;
    static const Command<struct UCheckIAP, struct DCheckIAP> RequestCheckIAP;
    static const Command<struct UIapProductSupply, struct DIapProductSupply> RequestIapProductSupply;
    static const Command<struct UGetPackageReward, struct DGetPackageReward> RequestGetPackageReward;

    // Quests, arena, temple and races
    static const Command<struct UQuestStart, struct DQuestStart> RequestQuestStart;
    static const Command<struct UQuestResult, struct DQuestResult> RequestQuestResult;
    static const Command<struct UDefenseData, struct DDefenseData> RequestDefenseData;
    static const Command<struct UMatchList, struct DMatchList> RequestMatchList;
    static const Command<struct UBuyCount, struct DBuyCount> RequestBuyCount;
    static const Command<struct UGetPvp, struct DGetPvp> RequestGetPvp;
    static const Command<struct UDefenseReward, struct DDefenseReward> RequestDefenseReward;
    static const Command<struct UTempleCharge, struct DTempleCharge> RequestTempleCharge;
    static const Command<struct UOptBuff, struct DOptBuff> RequestTempleOptBuff;
    static const Command<struct UChickenExclude, struct DChickenExclude> RequestChickenExclude;
    static const Command<struct UPvpLeaderboardReward, struct DPvpLeaderboardReward> RequestPvpLeaderboardReward;

    // World war
    static const Command<struct UGetWarDetail, struct DGetWarDetail> RequestGetWarDetail;
    static const Command<struct UPickData, struct DPickData> RequestWarPickData;
    static const Command<struct UTileTag, struct DTileTag> RequestWarTileTag;
    static const Command<struct UTileStar, struct DTileStar> RequestWarTileStar;
    static const Command<struct UTileTrack, struct DTileTrack> RequestWarTileTrack;
    static const Command<struct UChangeGuild, struct DChangeGuild> RequestChangeGuild;
    static const Command<struct UGetTreasure, struct DGetTreasure> RequestGetTreasure;
    // These call back synchronously with an empty success: the server has no camp or tile details.
    static void RequestGetCampData(const struct UGetCamp& request, Action<struct DGetCamp&> callback);
    static void RequestGetTileData(const struct UGetTile& request, Action<struct DGetTile&> callback);

    // Patrols, missions and rewards
    static const Command<struct UStartPatrol, struct DStartPatrol> RequestStartPatrol;
    static const Command<struct UPatrolDone, struct DPatrolDone> RequestPatrolDone;
    static const Command<struct UGetLordQuest, struct DGetLordQuest> RequestGetLordQuest;
    static const Command<struct UReceivePt, struct DReceivePt> RequestReceivePt;
    static const Command<struct UBuyPt, struct DBuyPt> RequestBuyPt;
    static const Command<struct UReceiveLordReward, struct DReceiveLordReward> RequestReceiveLordReward;
    static const Command<struct UGetDailyReward, struct DGetDailyReward> RequestGetDailyReward;
    static const Command<struct UReceiveBadgeReward, struct DReceiveBadgeReward> RequestReceiveBadgeReward;
    static const Command<struct UFastReceiveLordReward, struct DFastReceiveLordReward> RequestFastReceiveLordReward;
    static const Command<struct UReceiveCollectReward, struct DReceiveCollectReward> RequestReceiveCollectReward;

    // Friends and clans
    static const Command<struct URelationship, struct DRelationship> RequestRelationship;
    static const Command<struct UGift, struct DGift> RequestGift;
    static const Command<struct UGetSocial, struct DGetSocial> RequestGetSocial;
    static const Command<struct USearch, struct DSearch> RequestSearch;
    static const Command<struct UGetClan, struct DGetClan> RequestGetClan;
    static const Command<struct UCreateClan, struct DCreateClan> RequestCreateClan;
    static const Command<struct UJoinClan, struct DJoinClan> RequestJoinClan;
    static const Command<struct UQuitClan, struct DQuitClan> RequestQuitClan;
    static const Command<struct UClanDonate, struct DClanDonate> RequestClanDonate;
    static const Command<struct UAuditMember, struct DAuditMember> RequestAuditMember;
    static const Command<struct UExpelMember, struct DExpelMember> RequestExpelMember;
    static const Command<struct UChangeLeader, struct DChangeLeader> RequestChangeLeader;
    static const Command<struct USubLeader, struct DSubLeader> RequestSubLeader;
    static const Command<struct UEditClan, struct DEditClan> RequestEditClan;
    static const Command<struct URefreshSuggest, struct DRefreshSuggest> RequestRefreshSuggest;
    static const Command<struct USearchClan, struct DSearchClan> RequestSearchClan;
    static const Command<struct UReceiveClanReward, struct DReceiveClanReward> RequestReceiveClanReward;

    // Partner sign-in services: only code 200 means that the user is verified. RequestOneSdkLoginCheck does not call back for
    // an expired or badly signed login.
    static void RequestQihooLog(const UQihooLog& log, Action<bool> callback);  // true if accepted
    static void RequestOneSdkLoginCheck(const ULoginCheck& who, Action<DLoginCheck&> callback);

    // Partners' stores
    static const Command<struct USelvarIAPBuy, struct DBuyProductWithIAP> RequestSelvarIAPBuy;
    static const Command<struct UBuyProductWithGold, struct DBuyProductWithGold> RequestBuyProductWithGold;
    static const Command<struct UZavAdoIAPBuy, struct DBuyProductWithIAP> RequestOneSdkIAPBuy;
    static const Command<struct UOneStoreIAPBuy, struct DBuyProductWithIAP> RequestOneStoreIAPBuy;
    static const Command<struct UOneStoreCheckTicket, struct DBuyProductCheckTicket> RequestOneStoreCheckTicket;
    static const Command<struct UGalaxyIAPBuy, struct DBuyProductWithIAP> RequestGalaxyIAPBuy;
    static const Command<struct UGalaxyCheckTicket, struct DBuyProductCheckTicket> RequestGalaxyCheckTicket;

    // Unused interface (docs/architecture.md)
    static void RequestSelvarLogin(const USelvarLogin& who, Action<DSelvarLogin&> callback);
    static void RequestQihooLogin(const UQihooLogin& who, Action<DQihooLogin&> callback);
};

}  // namespace game
