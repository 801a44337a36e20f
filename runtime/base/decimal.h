// Exact decimal arithmetic for prices and probabilities: 1.1 * 3 is 3.3.
#pragma once
#include <compare>
#include <cstdint>
#include <string>

namespace rt {

class Decimal {
public:
    constexpr Decimal() = default;
    constexpr Decimal(int whole) : digits(whole) {}
    constexpr Decimal(std::int64_t whole) : digits(whole) {}
    // Keeps 7 significant digits. Throws for NaN and for magnitudes of 1e28 or more.
    explicit Decimal(float value);

    friend Decimal operator+(Decimal a, Decimal b);
    friend Decimal operator-(Decimal a, Decimal b) { return a + Decimal(-b.digits, b.places); }
    friend Decimal operator*(Decimal a, Decimal b);
    Decimal& operator+=(Decimal o) { return *this = *this + o; }
    friend std::strong_ordering operator<=>(Decimal a, Decimal b);
    friend bool operator==(Decimal a, Decimal b) { return (a <=> b) == 0; }

    std::int64_t Floor() const;
    std::int64_t Ceiling() const { return -Decimal(-digits, places).Floor(); }
    std::string Text() const;  // all digits: "-0.05"

private:
    using Digits = __int128;
    constexpr Decimal(Digits digits, int places) : digits(digits), places(places) {}
    Decimal Checked() const;
    Digits digits = 0;
    int places = 0;  // decimal places
};

}  // namespace rt
