/*
 * Wraps OpenSSL's big numbers in an owning pointer, with decimal text checked before it is parsed.
 */
#include "runtime/crypto/big_number.h"

#include <openssl/bn.h>

#include <new>

namespace rt {

// 1300 digits hold about 4318 bits, while a 4096-bit number needs at most 1234 digits.
constexpr std::size_t maxDigits = 1300;  // slightly over 4096 bits

void BigNumber::Free::operator()(bignum_st* number) const { BN_free(number); }

std::optional<BigNumber> BigNumber::FromDecimal(std::string_view text) {
    // BN_dec2bn itself would take a minus sign and stop quietly at the first non-digit.
    if (text.empty() || text.size() > maxDigits || text.find_first_not_of("0123456789") != text.npos) return {};
    // A null pointer makes BN_dec2bn allocate the number.
    BIGNUM* number = nullptr;
    BN_dec2bn(&number, std::string(text).c_str());
    return BigNumber(number);
}

std::string BigNumber::ToDecimal() const {
    std::unique_ptr<char, void (*)(char*)> text(BN_bn2dec(number.get()), [](char* text) { OPENSSL_free(text); });
    return text.get();
}

std::string BigNumber::Bytes() const {
    // Zero has no bytes, so it gives an empty string.
    std::string bytes(std::size_t(BN_num_bytes(number.get())), '\0');
    BN_bn2bin(number.get(), reinterpret_cast<unsigned char*>(bytes.data()));
    return bytes;
}

std::optional<BigNumber> BigNumber::Power(const BigNumber& exponent, const BigNumber& modulus) const {
    // With this case handled, a failure below is reported as lack of memory.
    if (BN_is_zero(modulus.number.get())) return {};
    std::unique_ptr<BN_CTX, decltype(&BN_CTX_free)> context(BN_CTX_new(), BN_CTX_free);
    BigNumber result(BN_new());
    if (!context || !BN_mod_exp(result.number.get(), number.get(), exponent.number.get(), modulus.number.get(), context.get()))
        throw std::bad_alloc();
    return result;
}

}  // namespace rt
