#include "runtime/base/decimal.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace rt {
namespace {

constexpr int maxPlaces = 28;

[[noreturn]] void TooLarge() { throw std::overflow_error("too large for a decimal number"); }

__int128 Multiply(__int128 a, __int128 b) {
    __int128 product;
    if (__builtin_mul_overflow(a, b, &product)) TooLarge();
    return product;
}
__int128 PowerOfTen(int power) {
    __int128 v = 1;
    while (power-- > 0) v = Multiply(v, 10);
    return v;
}

}  // namespace

// Strips trailing zeros and rounds to the maximum number of decimal places.
Decimal Decimal::Checked() const {
    Decimal d = *this;
    while (d.places > 0 && (d.digits % 10 == 0 || d.places > maxPlaces)) {
        int last = int(d.digits % 10);
        d.digits = d.digits / 10 + (last >= 5) - (last <= -5);
        --d.places;
    }
    return d;
}

Decimal::Decimal(float value) {
    if (!(std::abs(value) < 1e28f)) TooLarge();
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::scientific, 6).ptr;  // -1.234567e+08
    auto* exponent = std::find(text, end, 'e');
    for (auto* c = text; c < exponent; ++c)
        if (*c >= '0' && *c <= '9') digits = digits * 10 + (*c - '0');
    if (value < 0) digits = -digits;
    int power = 0;
    std::from_chars(exponent + (exponent[1] == '+' ? 2 : 1), end, power);
    places = 6 - power;
    if (places < 0) digits = Multiply(digits, PowerOfTen(std::exchange(places, 0) * -1));
    *this = Checked();
}

Decimal operator+(Decimal a, Decimal b) {
    if (a.places < b.places) std::swap(a, b);
    __int128 sum;
    if (__builtin_add_overflow(a.digits, Multiply(b.digits, PowerOfTen(a.places - b.places)), &sum)) TooLarge();
    return Decimal(sum, a.places).Checked();
}

Decimal operator*(Decimal a, Decimal b) { return Decimal(Multiply(a.digits, b.digits), a.places + b.places).Checked(); }

std::strong_ordering operator<=>(Decimal a, Decimal b) { return (a - b).digits <=> 0; }

std::int64_t Decimal::Floor() const {
    Digits one = PowerOfTen(places), whole = digits / one - (digits % one < 0);
    if (whole > std::numeric_limits<std::int64_t>::max() || whole < std::numeric_limits<std::int64_t>::min()) TooLarge();
    return std::int64_t(whole);
}

std::string Decimal::Text() const {
    std::string text;
    Digits rest = digits < 0 ? -digits : digits;
    for (int i = 0; rest || i <= places; ++i, rest /= 10) {
        if (i && i == places) text += '.';
        text += char('0' + int(rest % 10));
    }
    if (digits < 0) text += '-';
    std::ranges::reverse(text);
    return text;
}

}  // namespace rt
