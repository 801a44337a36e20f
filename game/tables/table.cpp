#include "game/tables/table.h"

#include "game/shell/game.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

static std::string MissingText(std::string_view table, std::string_view what, const FormatArg& key) {
    return Format("::{0}:: 找不到對應的索引資料: {1}{2}", table, what, key);  // no row has this key
}

void AnyTable::Missing(std::string_view what, const FormatArg& key) const { throw MissingRow(MissingText(name, what, key)); }

void AnyTable::Miss(const FormatArg& key, IfMissing ifMissing) const {
    switch (ifMissing) {
        case IfMissing::Throw: Missing("", key);
        case IfMissing::ThrowWithId: Missing("id=", key);
        case IfMissing::LogError: LogError(MissingText(name, "", key)); return;
        case IfMissing::LogWarning: LogWarning(MissingText(name, "", key)); return;
        case IfMissing::ReturnNull: return;
    }
}

void ThrowDuplicateKey(std::string_view file, const FormatArg& key) {
    throw DataError(Format("{0}: two rows have the key {1}", file, key));
}

void LogMissingParam(std::string_view file, const rt::Type& row, const FormatArg& key) {
    auto& column = row.fields[0];
    LogError(Format("Entity_{0}: Can't get Param: {1}={2}", file, column.key ? column.key : column.name, key));
}

std::string MessageOf(std::string_view id) { return id.empty() ? "" : Game::GetMessage(id); }

}  // namespace game
