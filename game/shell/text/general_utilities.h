// Number and time formatting for screens.
#pragma once
#include "game/common.h"
#include "runtime/base/format.h"

namespace game {

struct GeneralUtilities {
    static std::string ToPercent(float value) { return ToText(value, "P2"); }
    static std::string ToBigNumberString(std::int64_t number);                                    // 123456 is "123K"
    static std::string ToAmountString(const FormatArg& number) { return ToText(number, "#,0"); }  // "1,234,567"
    static std::string ToHourTimeFormat(TimeSpan span);                                           // "27:05:09"

private:
    static void SetMessage(Label& label, std::string_view messageId, std::span<const FormatArg> args);

public:
    // Unused interface (docs/architecture.md)
    template <class... T> static void SetMsg(Label& label, std::string_view messageId, const T&... args) {
        const FormatArg all[] = {args..., ""};
        SetMessage(label, messageId, std::span(all, sizeof...(T)));
    }
};

}  // namespace game
