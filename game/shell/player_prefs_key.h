// Preference keys. Logging out deletes all preferences.
#pragma once

namespace game {

struct PlayerPrefsKey {
    static constexpr const char* LAST_LOGIN_SERVERID = "LAST_LOGIN_SERVERID";
    static constexpr const char* HAS_LAST_LOGIN = "HAS_LAST_LOGIN";
    static constexpr const char* FIRST_BATTLE_TUTORIAL = "FirstBattleTutorial";  // 1 once it was fought
    static constexpr const char* LOGIN_RECORD_HERO_SUM = "LoginRecordHeroSum";   // the stars on the login screen

    // 1 from the unlock or event until the player has seen it.
    static constexpr const char* CHALLENGE_PVP_UNLOCK = "CHALLENGE_PVP_UNLOCK";
    static constexpr const char* CHALLENGE_TEMPLE_UNLOCK = "CHALLENGE_TEMPLE_UNLOCK";
    static constexpr const char* CHALLENGE_MONEY_UNLOCK = "CHALLENGE_MONEY_UNLOCK";
    static constexpr const char* CHALLENGE_EXP_UNLOCK = "CHALLENGE_EXP_UNLOCK";
    static constexpr const char* CHALLENGE_MATERIAL_UNLOCK = "CHALLENGE_MATERIAL_UNLOCK";
    static constexpr const char* CHALLENGE_PVP_TIER_UP = "CHALLENGE_PVP_TIER_UP";

    static constexpr const char* CHALLENGE_PVP_NEW_MAP = "CHALLENGE_PVP_NEW_MAP";
    static constexpr const char* CHALLENGE_PVP_ADVANCED_MODE = "CHALLENGE_PVP_ADVANCED_MODE";
    static constexpr const char* GOVERN_NEW_BUILDING = "NEW_BUILDING";  // NEW_BUILDING_Mine
    static constexpr const char* SYSTEM_ALARM_NEW_PVP_REPORT = "SYSTEM_ALARM_NEW_PVP_REPORT";
    static constexpr const char* CHAT_SETTING = "CHAT_SETTING";
    static constexpr const char* CHICKEN_RACING_BET = "CHICKEN_RACING_BET";  // followed by the user id
    static constexpr const char* CHICKEN_RACING_BET_DIFF_TIME = "CHICKEN_RACING_BET_DIFF_TIME";

    // When something was last shown, read or chosen.
    static constexpr const char* SHOW_FIRST_BUY_TIME = "SHOW_FIRST_BUY_TIME";
    static constexpr const char* SHOW_RECOMMEND_TIME = "SHOW_RECOMMEND_TIME";
    static constexpr const char* MAIL_LAST_UPDATE = "MAIL_LAST_UPDATE";
    static constexpr const char* BANNER_READ_TIME = "BANNER_READ_TIME";
    static constexpr const char* CLAN_BOSS_DIFFUCULTY = "CLAN_BOSS_DIFFUCULTY";

    // The hero on the home screen.
    static constexpr const char* CG_LOBBY_HERO_GROUP_INDEX = "CG_LOBBY_HERO_GROUP_INDEX";
    static constexpr const char* CG_LOBBY_RANDOM_COSTUME = "CG_LOBBY_RANDOM_COSTUME";
    static constexpr const char* CG_LOBBY_RANDOM_COSTUME_TIME = "CG_LOBBY_RANDOM_COSTUME_TIME";
    static constexpr const char* CG_LOBBY_RANDOM_COSTUME_ID = "CG_LOBBY_RANDOM_COSTUME_ID";

    // Battle view options.
    static constexpr const char* BATTLE_SPEED_STATE = "BattleSpeedState";
    static constexpr const char* AUTO_ULTIMATE = "AutoUltimate";
    static constexpr const char* SKIP_ULTIMATE = "SkipUltimate";
    static constexpr const char* HPBAR_RESIDENT_VISIBLE = "HPBarResidentVisible";
    static constexpr const char* BATTLE_ZOOM_IN = "BattleZoomIn";

    // The day of the year on which the player was last warned.
    static constexpr const char* DUPLICATE_HERO_HINT = "DuplicateHeroHint";
    static constexpr const char* PIECE_TRANSFER_HINT = "PieceTransferHint";
    static constexpr const char* PAID_DIAMOND_HINT = "PaidDiamondHint";

    static constexpr const char* GACHA_VIEWED_HINT = "GachaViewed";
};

}  // namespace game
