// Composed texts shared by several screens.
#pragma once
#include "game/common.h"

namespace game {

struct GamePhrases {
    static std::vector<std::string> GetQuestStarConditionMessage(EQuestType type);  // for each of the three stars
    static std::string GetRankLevelMessage(int rankStar);                           // five stars per tier, counted from 1

    // Tips have their own placeholders: {P} {T} {EXP} {EXT} for a skill; {BP_1} {1:3} {1:3%} for the first command of
    // its buff, {EXBP_1} {EX1:3} {EX1:3%} for that of its extra buff.
    static std::string GetParsedSkillTip(std::string_view descriptionCode, const SkillData& skillData);
    static std::string GetParsedBuffTip(const BuffData& buffData, bool isExtraBuff);

    static std::string GetCampName(EWorldWar_Camp camp);
    static std::string GetGuildName(int guildId);
};

}  // namespace game
