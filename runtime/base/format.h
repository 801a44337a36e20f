// Locale-independent formatting of numbers, dates and durations.
//
//   Format("{0} of {1:#,0}", 3, 1200)   "3 of 1,200"
//   ToText(0.125f, "+0.#%;-#.#%")       "+12.5%"
//   ToText(span, "mm\\:ss")             "05:09"
//
// Numbers take D, F, N or P with a digit count, or a pattern of 0 # , . % with a second section for negatives; dates and
// durations take yyyy MM dd HH mm ss and the like. Rounding is half away from zero. Floats have 7 significant digits.
#pragma once
#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include "runtime/base/date.h"
#include "runtime/base/decimal.h"
#include "runtime/base/enumeration.h"

namespace rt {

struct FormatError : std::runtime_error {
    using runtime_error::runtime_error;
};

// A type-erased format argument. It owns a copy of the value, so it can be stored.
class FormatArg {
public:
    template <std::integral T> FormatArg(T v) : kind(std::is_signed_v<T> ? Signed : Unsigned), whole(std::uint64_t(v)) {}
    FormatArg(bool v) : text(v ? "True" : "False") {}
    FormatArg(float v) : kind(Float), real(v) {}
    FormatArg(double v) : kind(Double), real(v) {}
    FormatArg(Decimal v) : kind(Exact), text(v.Text()) {}
    FormatArg(TimeSpan v) : kind(Span), whole(std::uint64_t(v.milliseconds)) {}
    FormatArg(DateTime v) : kind(Date), whole(std::uint64_t(v.milliseconds)) {}
    FormatArg(std::string v) : text(std::move(v)) {}
    FormatArg(std::string_view v) : text(v) {}
    FormatArg(const char* v) : text(v) {}
    // Formats as the enumerator's name; as its number if it has no name or a format is given.
    template <class E>
        requires std::is_enum_v<E>
    FormatArg(E v) : kind(Signed), whole(std::uint64_t(v)) {
        if constexpr (Enumerated<E>) text = NameOf(v);
    }

    void Write(std::string& to, std::string_view format) const;

private:
    enum : unsigned char { Text, Signed, Unsigned, Float, Double, Exact, Span, Date } kind = Text;
    union {
        std::uint64_t whole = 0;
        double real;
    };
    std::string text;
};

std::string ToText(const FormatArg& value, std::string_view format = {});

// Fills {0}, {1:00} ...; "{{" and "}}" are literal braces. Throws FormatError for a missing argument or a stray brace.
std::string Format(std::string_view pattern, std::span<const FormatArg> values);
template <class... T> std::string Format(std::string_view pattern, const T&... values) {
    const FormatArg all[] = {values..., ""};
    return Format(pattern, std::span(all, sizeof...(T)));
}

}  // namespace rt
