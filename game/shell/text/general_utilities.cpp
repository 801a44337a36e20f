#include "game/shell/text/general_utilities.h"

#include "game/shell/game.h"
#include "runtime/ui/label.h"

namespace game {

void GeneralUtilities::SetMessage(Label& label, std::string_view messageId, std::span<const FormatArg> args) {
    label.SetText(Game::GetMessage(messageId, args));
}

std::string GeneralUtilities::ToBigNumberString(std::int64_t number) {
    if (number < 100'000) return std::to_string(number);
    return number < 100'000'000 ? Format("{0}K", number / 1'000) : Format("{0}M", number / 1'000'000);
}

std::string GeneralUtilities::ToHourTimeFormat(TimeSpan span) {
    return Format("{0:00}:{1:mm\\:ss}", span.milliseconds / 3'600'000, span);
}

}  // namespace game
