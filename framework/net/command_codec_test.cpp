/*
 * Tests key derivation and the codec, first with hand-made cases and then against vectors produced
 * by a Python script. The round trips show that encoding and decoding agree with each other; only
 * the vectors show that they also agree with another implementation.
 */
#include "framework/net/command_codec.h"

#include <gtest/gtest.h>

#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/crypto/compress.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/files/files.h"
#include "runtime/net/test_peer.h"

namespace Norvane {
namespace {

std::string Hex(const SessionKey& key) { return rt::ToHex({reinterpret_cast<const char*>(key.data()), key.size()}); }

// The key comes from y^x mod p. A short result is filled with leading zeros, as in the first case,
// whose 8 bytes become 16. With 256, 2^10 mod 1000 = 24 is hashed as decimal text. A negative
// base, a zero modulus or an empty number yields no key, written here as an empty string.
TEST(SessionKey, DerivesFromYXAndP) {
    struct {
        std::string y, x, p;
        unsigned keylen;
        std::string key;
    } cases[] = {
        {"18446744073709551615", "1", "1000000000000000000000", 128, "0000000000000000ffffffffffffffff"},
        // 20 bytes: the first 16 stay
        {"5753854965885600108575829560559299546819203860", "1", "99999999999999999999999999999999999999999999999999", 128,
         "0102030405060708090a0b0c0d0e0f10"},
        {"7", "5", "7", 128, "00000000000000000000000000000000"},
        {"2", "10", "1000", 256, "1ff1de774005f8da13f42943881c655f"},  // the digest of "24"
        {"-2", "3", "7", 128, ""},
        {"2", "3", "0", 128, ""},
        {"", "3", "7", 128, ""},
    };
    for (auto& c : cases) {
        auto key = ProcKey(c.y, c.x, c.p, c.keylen);
        EXPECT_EQ(key ? Hex(*key) : "", c.key) << c.y << "^" << c.x;
    }
}

TEST(CommandCodec, RoundTrips) {
    SessionKey key{1, 2, 3, 250, 251, 252};
    std::string json = R"({"mode":910601,"params":{"0":"안녕하세요"}})";
    EXPECT_EQ(DecodeOutput(EncodeCommand(json, &key), &key), json);
    // Without a key, encoding still ends in Base64 but decoding expects raw bytes, so the test
    // removes the Base64 itself.
    EXPECT_EQ(DecodeOutput(*rt::FromBase64(EncodeCommand(json, nullptr)), nullptr), json);
    EXPECT_EQ(DecodeOutput(json, nullptr), json);
}

TEST(CommandCodec, RejectsCorruptInput) {
    SessionKey key{1}, other{2};
    auto good = EncodeCommand(R"({"mode":1})", &key);
    // "QUJD" is valid Base64 for the three bytes ABC, which are not whole words. Dropping four
    // characters removes three bytes and breaks the word size as well.
    for (auto& text : {std::string("%%%%"), good.substr(1), std::string("QUJD"), good.substr(4)})
        EXPECT_ANY_THROW(DecodeOutput(text, &key)) << text;
    EXPECT_ANY_THROW(DecodeOutput(good, &other));
}

// Test vectors from an independent Python implementation of the codec.
struct CodecCase {
    FIELDS(text, secret, key, y, x, p, key128, key256)
    std::string text, secret, key, y, x, p, key128, key256;
};
REGISTER(CodecCase)

TEST(CommandCodec, MatchesAnIndependentImplementation) {
    std::vector<CodecCase> cases;
    rt::Peer peer(rt::python + "codec.py");
    rt::FromJson(peer.Rest(), cases, "codec.py");
    // Guards against a script that delivers too few cases, since an empty list would let the loop
    // pass without checking anything.
    ASSERT_GT(cases.size(), 30u);
    for (auto& c : cases) {
        SessionKey key{};
        // Two hex digits make one byte: i = 1 reads characters 2 and 3.
        for (std::size_t i = 0; i < key.size(); ++i)
            key[i] = static_cast<unsigned char>(std::stoi(c.key.substr(i * 2, 2), nullptr, 16));
        // Compares the encoded text exactly, so the compressed bytes have to match too, not just
        // the decoded result.
        EXPECT_EQ(EncodeCommand(c.text, &key), c.secret) << c.key;
        EXPECT_EQ(DecodeOutput(c.secret, &key), c.text) << c.key;
        EXPECT_EQ(Hex(ProcKey(c.y, c.x, c.p, 128).value()), c.key128) << c.y << "^" << c.x << "%" << c.p;
        EXPECT_EQ(Hex(ProcKey(c.y, c.x, c.p, 256).value()), c.key256);
    }
}

}  // namespace
}  // namespace Norvane
