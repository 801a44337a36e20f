// The numbers of the game protocol and of the tables, as the server knows them. It shares no types with the client.
#pragma once

namespace localserver {

// clang-format off
enum class Cmd {
    Cheat = 910100, ActivateNumber = 910101, UpdateAccount = 910103, GetAccountInfo = 910201, CreateUser = 910301,
    GetUserData = 910302, ModifyUser = 910303, UpdateMail = 910304, CalStarReward = 910305, GetCrumbReward = 910306,
    GetIslandReward = 910307, SearchUserData = 910308, UpdateSkillTree = 910309, ChgDeckCard = 910401, ChgDeckName = 910402,
    OutputSoldier = 910501, OutputFast = 910502, GetSoldiers = 910503, UpgradeHero = 910601, ChgEquipment = 910602,
    UpgradeWeapon = 910603, ChangeItemLock = 910604, LevelUpHero = 910605, ResetHero = 910606, HeroKeepMaterial = 910607,
    ResolveWeapon = 910609, ChgLinkHero = 910610, LevelUpTalent = 910611, ResetTalent = 910612, SummonHero = 910613,
    LinkEnable = 910614, ExchangeSkin = 910615, UseSkin = 910616, WeaponBindHero = 910617, ResolveItem = 910618,
    BuyGacha = 910701, BuyItem = 910702, BuyProductWithIap = 910703, BuyProductCheckTicket = 910704,
    BuyProductWithCoins = 910705, GetContractGift = 910706, CheckIap = 910707, IapProductSupply = 910708,
    GetPackageReward = 910709, QuestStart = 910800, QuestResult = 910801, MainstoryEvents = 910802, DefenseData = 910803,
    MatchList = 910804, BuyQuestCount = 910805, GetPvp = 910806, DefenseReward = 910807, TempleCharge = 910808,
    TempleOptBuff = 910809, GetWarDetail = 910810, GetCamp = 910811, GetTile = 910812, PickData = 910813, TileTag = 910814,
    TileStar = 910815, TileTrack = 910816, ChangeGuild = 910817, ChickenExclude = 910818, GetTreasure = 910819,
    PvpLeaderboardReward = 910820, StartPatrol = 910907, PatrolDone = 910908, GetLordQuest = 911001, ReceivePt = 911002,
    BuyPt = 911003, ReceiveLordReward = 911004, GetDailyReward = 911005, ReceiveBadgeReward = 911006,
    FastReceiveLordReward = 911007, ReceiveCollectReward = 911008, Relationship = 911101, Gift = 911102, GetSocial = 911103,
    Search = 911104, GetClan = 911201, CreateClan = 911202, JoinClan = 911203, QuitClan = 911204, ClanDonate = 911205,
    AuditMember = 911206, ExpelMember = 911207, ChangeLeader = 911208, SubLeader = 911209, EditClan = 911210,
    RefreshClanSuggest = 911211, SearchClan = 911212, ReceiveClanReward = 911213, OnesdkIapBuy = 919101, SelvarIapBuy = 919201,
    BuyProductWithGold = 919202, OnestoreIapBuy = 919301, OnestoreCheckTicket = 919302, GalaxyIapBuy = 919401,
    GalaxyCheckTicket = 919402,
};

enum class Code {
    NetworkError = 0, Success = 200, BadRequest = 400, TokenExpired = 401, InternalServerError = 500, ServerMaintain = 503,
    ServerOnlineLimit = 512, ParameterError = 1001, TimeError = 1002, DataNotFound = 1003, AuthSessionFailed = 1004,
    NotCorrect = 1005, WrongParameterNum = 1006, RepeatOperation = 1007, ExcelError = 1008, VersionInconsistent = 1009,
    VersionCorrect = 1010, ForbiddenWordDetected = 1011, SerialnumberNotfound = 1013, SerialnumberUsed = 1014,
    SerialnumberUserError = 1015, SerialnumberTimeError = 1016, GmDataError = 1020, DeadlineError = 1021,
    SerialnumberLimitError = 1022, LimitError = 1023, IpBlock = 1024, LoginFail = 1102, DuplicateFailed = 1103,
    RepeatBind = 1105, NameLengthError = 1109, UserExistError = 1111, NameIsEmpty = 1112, AccountInvalid = 1113,
    NotClanMember = 1115, NotFreeJoinClan = 1116, ClanApplyLimit = 1117, ClanAuditLimit = 1118, ClanLeaderQuitError = 1119,
    UserClanExist = 1120, ClanPermissionError = 1121, ClanApplyCancel = 1122, RepeatCard = 1201, CardUnitError = 1202,
    DeckCardLimit = 1203, CardNotFound = 1205, HeroLevelLimit = 1207, UpdateCardError = 1208, OutputDone = 1303,
    OutputNotFinish = 1305, DiamondCostError = 1306, ExpiredError = 1307, NotEnoughItems = 1401, ItemNotFound = 1402,
    NotEnoughCoin = 1404, ItemAddError = 1405, InventorySpaceNotEnough = 1406, EquipmentTypeError = 1503,
    WeaponCannotUpgrade = 1504, WeaponMaterialError = 1505, HeroUpgradeFail = 1507, TalentLevelMax = 1508,
    TalentLevelLimit = 1509, ProductNotfound = 1601, ProductNotSale = 1602, MallConditionError = 1604, ContractNotFound = 1605,
    IapProductIdError = 1608, IapPlatformError = 1609, IapNotfoundTicket = 1611, IapUseridError = 1612,
    IapTicketStatusError = 1613, IapUpdatetidError = 1614, IapStatusFail = 1615, NewbieGachaError = 1620, IapSupplyYet = 1624,
    BuildUpgrading = 1701, BuildingDataNotFound = 1705, BuildingUpgradeError = 1706, CareerQuestNotFinish = 1802,
    CareerMallNotBuy = 1804, QuestCountLimit = 1901, PvpTimeError = 1902, TempleTimeError = 1904, QuestDeckScoreError = 1905,
    WorldwarTimeError = 1906, WorldwarUsertagLimit = 1907, VipbossTimeError = 1908, WorldwarPutStarLimit = 1909,
    WorldbossTimeError = 1910, WorldwarProtectError = 1911, SdkLoginExpired = 2001, SdkSignError = 2002,
    SocialLimitError = 2101,
};

// The "type" column of the Quest table.
enum class QuestType {
    Story = 1, VipBoss, Guild, Temple, Pvp, Money, Exp, Material, Building, WorldWar, WorldBossA, MonsterArena, SoldierWar,
    ChickenRacing, Tower, Relic, Bow, ChickenBurn, WorldWarPvp, Memoir = 22, ClanBoss, WorldBossB, WorldBossC, Collab = 30,
};

// The "condition" column of the CareerQuest table: what a mission counts.
enum class MissionEvent {
    PlayerLevel = 1, ClearQuest = 11, RecruitHero, EquipWeapon, StarUpHero, EarnStar, WinBattle = 21, SendGift, UpgradeWeapon,
    FinishPatrol, BuyInShop, WinEventBattle = 31, BuyInEventShop, SpendEnergy,
    FightInWar = 51, DonateToClan = 61, FightClanBoss,
};

// The "type" of a reward shown by a summon or a cleared quest.
enum class RewardKind { Hero = 1, Item, HeroFragment, SoldierFragment, Plus, Soldier };
// clang-format on

// The "color" column of the BattleUnit table.
namespace quality {
constexpr int purple = 4, golden = 5, red = 6;
}

constexpr int maxStar = 5;                  // within a quality
constexpr std::int64_t fullSecurity = 100;  // of a chapter

namespace items {
constexpr int money = 101, diamond = 102, paidDiamond = 103, energy = 108, playerExp = 109, heroExp = 110, warBanner = 111;
}

}  // namespace localserver
