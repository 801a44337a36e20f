/*
 * Builds display texts from message table entries and table values. Skill and buff tips start from
 * the raw template in the game language and replace placeholders step by step: a skill tip fills
 * its own values first, then passes the text through its buff and its extra buff, which answer to
 * differently prefixed placeholders. A placeholder that finds no value stays in the text. The
 * other methods pick messages by enum or id and have a fallback for values they don't know.
 */
#include "game/shell/facade/game_phrases.h"

#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/enum_convert.h"
#include "game/tables/enums/arena.h"
#include "game/tables/game_table.h"
#include "game/tables/table_utils.h"
#include "game/tables/texts/message_table.h"
#include "runtime/base/log.h"
#include "runtime/base/strings.h"

namespace game {
namespace {

std::string TransferSkillValue(float sourceValue) { return ToText(std::abs(sourceValue), "0.##"); }

// Returns the template with its placeholders intact. Callers must copy it before replacing, as
// they do by initializing a std::string from it.
const std::string& Unfilled(std::string_view messageId) {
    return GameTable::MessageData(messageId)->GetValue(Game::Settings().GameLanguage());
}

std::string GetParsedBuffTipContent(std::string text, const BuffData& buff, bool isExtraBuff) {
    const char* prefix = isExtraBuff ? "EX" : "";
    const CommandDetailInfo* commands[] = {buff.CommandData_1(), buff.CommandData_2(), buff.CommandData_3(),
                                           buff.CommandData_4()};
    for (int place = 1; auto* command : commands) {
        // The number advances even for an empty slot, so the third command keeps {3:1} when the
        // second is missing.
        int number = place++;
        if (!command) continue;
        // Doubled braces are literal: with prefix "EX" and number 1 the key is {EXBP_1}.
        ReplaceAll(text, Format("{{{0}BP_{1}}}", prefix, number), TransferSkillValue(command->affectProbability * 100));
        for (int argument = 1; argument <= 6; ++argument) {
            float value = command->commandArgs[std::size_t(argument - 1)];
            ReplaceAll(text, Format("{{{0}{1}:{2}}}", prefix, number, argument), TransferSkillValue(value));
            // The percent form is a key of its own, which the replacement above can't touch
            // because its closing brace comes earlier. A value of 0.125 fills {1:2%} with "12.5%".
            ReplaceAll(text, Format("{{{0}{1}:{2}%}}", prefix, number, argument), TransferSkillValue(value * 100) + "%");
        }
    }
    return text;
}

}  // namespace

std::vector<std::string> GamePhrases::GetQuestStarConditionMessage(EQuestType type) {
    auto within = [](const char* messageId, const char* seconds) {
        return Game::GetMessage(messageId, Game::GetParameterTableValue(seconds));
    };
    auto first = Game::GetMessage("1990");  // "Win the battle"
    switch (type) {
        // "Win within {0} seconds", "Destroy all towers"
        case EQuestType::Material: return {first, within("1991", "QUEST_CONDITION_TIME"), Game::GetMessage("1998")};
        // "Hold out for {0} seconds", "Keep the castle unharmed"
        case EQuestType::Money: return {first, within("1992", "QUEST_CONDITION_TIME2"), Game::GetMessage("1994")};
        // "Win within {0} seconds", "Win without losing a hero"
        default: return {first, within("1991", "QUEST_CONDITION_TIME"), Game::GetMessage("1993")};
    }
}

std::string GamePhrases::GetRankLevelMessage(int rankStar) {
    // Five stars make a tier: 5 gives (5-1)/5+1 = 1, 6 gives 2. Division truncates toward zero, so
    // 0 also lands in tier 1 and passes, while -4 gives 0 and is refused.
    if (auto rank = EPVPRank((rankStar - 1) / 5 + 1); rank < EPVPRank::Bronze || rank > EPVPRank::Diamond) {
        LogError(Format("找不到對應的rankQuality : {0}", int(rank)));  // no such rank
        return "";
    }
    return TableUtils::GetPvPRankMessage(rankStar == 0 ? 5 : rankStar);  // 0 means unranked
}

std::string GamePhrases::GetParsedSkillTip(std::string_view descriptionCode, const SkillData& skill) {
    auto text = Unfilled(descriptionCode);
    ReplaceAll(text, "{P}", TransferSkillValue(skill.BuffProbability * 100));
    ReplaceAll(text, "{T}", TransferSkillValue(skill.BuffDuration));
    ReplaceAll(text, "{EXP}", TransferSkillValue(skill.ExtraBuffProbability * 100));
    ReplaceAll(text, "{EXT}", TransferSkillValue(skill.ExtraBuffDuration));
    // An id above 0 must have a row in the buff table, since the result is dereferenced. The order
    // of the two buffs doesn't matter to their keys: {1:1} is not part of {EX1:1}.
    if (skill.BuffId > 0) text = GetParsedBuffTipContent(std::move(text), *GameTable::BuffData(skill.BuffId), false);
    if (skill.ExtraBuffId > 0) text = GetParsedBuffTipContent(std::move(text), *GameTable::BuffData(skill.ExtraBuffId), true);
    return text;
}

std::string GamePhrases::GetParsedBuffTip(const BuffData& buffData, bool isExtraBuff) {
    return GetParsedBuffTipContent(Unfilled(buffData.Tip), buffData, isExtraBuff);
}

std::string GamePhrases::GetCampName(EWorldWar_Camp camp) {
    switch (camp) {
        case EWorldWar_Camp::Lancelot: return Game::GetMessage("2502");
        case EWorldWar_Camp::Lion: return Game::GetMessage("2501");
        case EWorldWar_Camp::Eden: return Game::GetMessage("1205");
        case EWorldWar_Camp::Gil: return Game::GetMessage("1204");
        default: return Game::GetMessage("1302");  // "None"
    }
}

std::string GamePhrases::GetGuildName(int guildId) {
    bool known = guildId >= 1 && guildId <= 5;
    // The names of guilds 1 to 5 are the consecutive messages 2139 to 2143.
    return Game::GetMessage("2473", known ? Game::GetMessage(std::to_string(2138 + guildId)) : "???");
}

}  // namespace game
