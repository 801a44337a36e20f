/*
 * Holds the parts of the table code that don't depend on a row type: what happens when a key is
 * missing or repeated, or when a file has columns that no field takes. The templates in the header
 * do the searching and call in here only once something has failed. Depending on the case, the
 * result is an exception or a log line.
 */
#include "game/tables/table.h"

#include "game/shell/game.h"
#include "game/tables/table_file.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/catalog.h"

namespace game {

namespace {

// Columns of the tables' format that the game does not read: file, column.
constexpr std::pair<std::string_view, std::string_view> unreadColumns[] = {
    {"*", "enable"},
    {"Arm", "later_id"},
    {"BattleTest", "talent_*"},
    {"BattleUnit", "drop"},
    {"BattleUnit", "gender"},
    {"BattleUnit", "hero_group_id"},
    {"BattleUnit", "replace_*"},
    {"Buff", "anim"},
    {"Buff", "tip_2"},
    {"Character", "ap_lvup"},
    {"Character", "bustling"},
    {"ChickenBurnReward", "count"},
    {"DailyReward", "name"},
    {"Heads", "init"},
    {"LeaderboardReward", "msgid"},
    {"Mainstory", "area_*"},
    {"Mainstory", "quest_unlock_id"},
    {"Mainstory", "star_drop"},
    {"PatrolEvent", "drop_count"},
    {"RacingChicken", "odds_*"},
    {"RandomName", "value_fra"},
    {"RandomName", "value_deu"},
    {"RandomName", "value_esp"},
    {"RandomName", "value_ita"},
    {"Skill", "invoke_interval"},
    {"TempleBuff", "extra_energy"},
    {"WorldWarRank", "reward_*_lose"},
    {"WorldWarRank", "reward_*_win"},
};

}  // namespace

// For the table "EmojiTable", the prefix "id=" and the key 5, the text ends in "id=5".
static std::string MissingText(std::string_view table, std::string_view what, const FormatArg& key) {
    return Format("::{0}:: 找不到對應的索引資料: {1}{2}", table, what, key);  // no row has this key
}

void AnyTable::Missing(std::string_view what, const FormatArg& key) const { throw MissingRow(MissingText(name, what, key)); }

void AnyTable::Miss(const FormatArg& key, IfMissing ifMissing) const {
    switch (ifMissing) {
        // Missing never returns, so the first two cases need no break. After the others,
        // Table::Get goes on and returns its empty pointer.
        case IfMissing::Throw: Missing("", key);
        case IfMissing::ThrowWithId: Missing("id=", key);
        case IfMissing::LogError: LogError(MissingText(name, "", key)); return;
        case IfMissing::LogWarning: LogWarning(MissingText(name, "", key)); return;
        case IfMissing::ReturnNull: return;
    }
}

// The exception leaves LoadDictionaryData in the middle, with only the rows before the repeated
// one in the map.
void ThrowDuplicateKey(std::string_view file, const FormatArg& key) {
    throw DataError(Format("{0}: two rows have the key {1}", file, key));
}

void LogUnknownColumns(std::string_view file, const UnknownKeys& columns) {
    std::string unknown;
    for (auto& column : columns) {
        // Both the file and the column must match an entry. The entry for "enable" has "*" as its
        // file, so it covers that column in each table.
        auto isUnread = [&](auto& one) { return Matches(one.first, file) && Matches(one.second, column); };
        if (std::ranges::none_of(unreadColumns, isUnread)) unknown += (unknown.empty() ? "" : ", ") + column;
    }
    // All unknown columns of a file share one line, so a new column doesn't flood the log.
    if (!unknown.empty()) LogError(Format("{0}.json: unknown columns are ignored: {1}", file, unknown));
}

void LogMissingParam(std::string_view file, const rt::Type& row, const FormatArg& key) {
    // Relies on each row type listing its key first; otherwise the message would name the wrong
    // column. For EmojiData it gives "id=5".
    auto& column = row.fields[0];
    LogError(Format("Entity_{0}: Can't get Param: {1}={2}", file, column.key ? column.key : column.name, key));
}

// An empty id means that the row has no text, so it is not looked up.
std::string MessageOf(std::string_view id) { return id.empty() ? "" : Game::GetMessage(id); }

}  // namespace game
