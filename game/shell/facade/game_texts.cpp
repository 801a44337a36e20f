#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/game_table.h"
#include "game/tables/texts/message_table.h"
#include "game/tables/texts/parameter_table.h"
#include "runtime/base/log.h"

namespace game {

std::string GameTexts::GetMessage(std::string_view id, std::span<const Writable> values) {
    if (!GameTable::Message) return "N/A";
    try {
        return Format(GameTable::Message->Get(id)->GetValue(Game::Settings().GameLanguage()), values);
    } catch (const std::exception& e) {
        LogError(Format("取得訊息表資料例外: {0}\n{1}", id, e.what()));
        return "N/A";
    }
}

float GameTexts::GetParameterTableValue(std::string_view key) { return GameTable::Parameter->Get(key)->value; }

}  // namespace game
