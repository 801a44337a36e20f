// Arbitrary-precision unsigned integers for key agreement.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct bignum_st;

namespace rt {

class BigNumber {
public:
    // Empty if the text has non-digits or is too long to process within a frame.
    static std::optional<BigNumber> FromDecimal(std::string_view text);
    std::string ToDecimal() const;
    std::string Bytes() const;  // big-endian, without leading zeros
    // Modular exponentiation; empty if the modulus is 0.
    std::optional<BigNumber> Power(const BigNumber& exponent, const BigNumber& modulus) const;

private:
    struct Free {
        void operator()(bignum_st* number) const;
    };
    explicit BigNumber(bignum_st* number) : number(number) {}
    std::unique_ptr<bignum_st, Free> number;
};

}  // namespace rt
