/*
 * Derives the session key by modular exponentiation of decimal numbers and fits the result into 16
 * bytes.
 */
#include "framework/net/session_key.h"

#include "runtime/crypto/big_number.h"
#include "runtime/crypto/digest.h"

namespace Norvane {

std::optional<SessionKey> ProcKey(std::string_view yText, std::string_view xText, std::string_view pText, unsigned keylen) {
    auto y = rt::BigNumber::FromDecimal(yText), x = rt::BigNumber::FromDecimal(xText), p = rt::BigNumber::FromDecimal(pText);
    auto v = y && x && p ? y->Power(*x, *p) : std::nullopt;
    if (!v) return {};
    auto bytes = keylen == 128 ? v->Bytes() : rt::Md5(v->ToDecimal());
    SessionKey key{};
    auto count = std::min(bytes.size(), key.size());  // keep the high bytes of a long value; right-align a short one
    // A value of 3 bytes lands behind 13 zero bytes; of 20 bytes the first 16 fill the key.
    std::copy_n(bytes.begin(), count, key.end() - std::ptrdiff_t(count));
    return key;
}

}  // namespace Norvane
