#include "game/tables/table.h"

#include "game/shell/game.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"

namespace game {

void AnyTable::Missing(std::string_view what, const Writable& key) const {
    throw MissingRow(Format("::{0}:: 找不到對應的索引資料: {1}{2}", name, what, key));
}

void AnyTable::Miss(const Writable& key, IfMissing answer) const {
    if (answer == IfMissing::Nothing) return;
    try {
        Missing(answer == IfMissing::ThrowWithId ? "id=" : "", key);
    } catch (const MissingRow& missing) {
        if (answer == IfMissing::LogError) LogError(missing.what());
        else if (answer == IfMissing::LogWarning) LogWarning(missing.what());
        else throw;
    }
}

void AnyTable::RefuseKey(std::string_view file, const Writable& key) {
    throw DataError(Format("{0}: two rows have the key {1}", file, key));
}

std::string MessageOf(std::string_view id) { return id.empty() ? "" : Game::GetMessage(id); }

}  // namespace game
