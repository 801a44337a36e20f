// Converts records to and from JSON text.
#pragma once
#include <string>
#include <string_view>
#include "runtime/base/json.h"

namespace Norvane {

struct JsonUtils {
    template <class T> static std::string Serialize(const T& source, bool indentFormatting = false) {
        return rt::ToJson(source, indentFormatting);
    }
    // Throws DataError; the message names the origin of the text.
    template <class T> static T Deserialize(std::string_view source, std::string_view origin = "JSON") {
        T value;
        rt::FromJson(source, value, origin);
        return value;
    }
};

}  // namespace Norvane
