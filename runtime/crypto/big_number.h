// Whole numbers of any size, never negative, for agreeing on keys.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct bignum_st;

namespace rt {

class BigNumber {
public:
    // None if there is anything but digits, or more than a frame can bear to reckon with.
    static std::optional<BigNumber> FromDecimal(std::string_view text);
    std::string ToDecimal() const;
    std::string Bytes() const;  // the highest first, without leading zeros
    // This number to that power, modulo another one; none if that is 0.
    std::optional<BigNumber> Power(const BigNumber& exponent, const BigNumber& modulus) const;

private:
    struct Free {
        void operator()(bignum_st* number) const;
    };
    explicit BigNumber(bignum_st* number) : number(number) {}
    std::unique_ptr<bignum_st, Free> number;
};

}  // namespace rt
