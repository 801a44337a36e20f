// Numbers, lists and whole records as text.
#pragma once
#include <ranges>
#include <string>
#include "framework/forward.h"
#include "runtime/base/format.h"

namespace rt {
template <class T> constexpr const Type* TypeOf();
}  // namespace rt

namespace Norvane {

class StringExtension {
public:
    static std::string ToStringInKiloNotation(std::int64_t val);  // 9999, 10K

    template <std::ranges::range R, class F>
        requires std::invocable<F, std::ranges::range_reference_t<const R>>
    static std::string ConcatToString(const R& values, F toStringFunc, std::string_view separator = ",") {
        std::string all;
        for (bool first = true; const auto& value : values) {
            if (!std::exchange(first, false)) all += separator;
            all += std::invoke(toStringFunc, value);
        }
        return all;
    }
    template <std::ranges::range R> static std::string ConcatToString(const R& values, std::string_view separator = ",") {
        return ConcatToString(values, [](const auto& value) { return ToText(value); }, separator);
    }

    // Dumps every field in FIELDS for the log: one line per field, up to ten levels deep.
    template <class T> static std::string AllFieldToString(const T& obj) {
        if constexpr (requires { T::rtType; }) return AllFieldToString(T::rtType, &obj);
        else return AllFieldToString(*TypeOf<T>(), &obj);
    }

private:
    static std::string AllFieldToString(const Type& type, const void* value);
};

}  // namespace Norvane
