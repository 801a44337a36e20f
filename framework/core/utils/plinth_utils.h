// Lenient value conversion, and binary files that hold one serialized string.
#pragma once
#include <optional>
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/base/format.h"
#include "runtime/frame/routine.h"

namespace Norvane {

class PlinthUtils {
public:
    // Converts any writable value to a number. On failure logs an error and returns failedValue.
    template <class T> static T TryParse(const FormatArg& value, T failedValue = {}) {
        std::string text = ToText(value);
        if constexpr (std::is_same_v<T, std::string>) return text;
        else if constexpr (std::is_integral_v<T>) {
            if (auto whole = ParseInteger(text); whole && std::in_range<T>(*whole)) return T(*whole);
        } else if (auto real = ParseReal(text)) return T(*real);
        Refuse(text);
        return failedValue;
    }

    static bool IsMD5(std::string_view value);

    static std::string ObjectToByteArray(std::string_view text);
    static std::string ByteArrayToObject(std::string_view data);  // throws DataError on malformed input
    static void IOSaveFileDest(std::string_view text, const std::string& dest);
    static std::optional<std::string> IOReadFileDest(const std::string& source);
    // Reads the file in a later frame. A missing file is logged, and the callback is not called.
    static Routine ReadFile(std::string source, Action<const std::string&> callback);

private:
    static std::optional<std::int64_t> ParseInteger(std::string_view text);
    static std::optional<double> ParseReal(std::string_view text);
    static void Refuse(const std::string& text);
};

}  // namespace Norvane
