/*
 * Checks the crypto helpers against known answers, round trips and damaged input. The damaged
 * cases matter as much as the good ones, because the decoders must return empty instead of a
 * partial result.
 */
#include <gtest/gtest.h>

#include "runtime/crypto/big_number.h"
#include "runtime/crypto/compress.h"
#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/crypto/xxtea.h"

namespace rt {
namespace {

TEST(Crypto, WritesAndReadsBase64) {
    // The lengths 0 to 3 cover each amount of padding, and the last case yields both "+" and "/".
    struct {
        std::string bytes, text;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff\xfe", "+//+"}};
    for (auto& c : cases) {
        EXPECT_EQ(ToBase64(c.bytes), c.text);
        EXPECT_EQ(FromBase64(c.text), c.bytes);
    }
    // Covers wrong lengths, padding in the wrong place, whitespace at either end or inside, and
    // characters outside the alphabet.
    for (auto damaged : {"Zg", "Zg=", "=Zg=", "Zm9v ", " Zm9", "Zm\n8", "Zm9v----", "Zm9-", "Z===", "===="})
        EXPECT_FALSE(FromBase64(damaged)) << damaged;
}

TEST(Crypto, DigestsMatchThePublishedVectors) {
    EXPECT_EQ(ToHex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(ToHex(Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Crypto, IdsDiffer) {
    auto id = RandomId();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(id.find_first_not_of("0123456789abcdef"), id.npos);
    EXPECT_NE(id, RandomId());
}

TEST(Crypto, XxteaRoundTrips) {
    XxteaKey key{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    for (std::size_t count : {0, 1, 2, 3, 200}) {
        std::vector<std::uint32_t> words(count, 7), before = words;
        XxteaEncrypt(words, key);
        // Zero words or one word must come back unchanged from encryption; from two words on the
        // data must differ.
        EXPECT_EQ(words != before, count >= 2) << count;
        XxteaDecrypt(words, key);
        EXPECT_EQ(words, before);
    }
    // The published test vector: two zero words under a zero key.
    std::vector<std::uint32_t> words(2);
    XxteaEncrypt(words, {});
    EXPECT_EQ(words, (std::vector<std::uint32_t>{0x053704ab, 0x575d8c80}));
}

TEST(Crypto, DecompressRespectsTheLimit) {
    for (std::string text : {"", "a", "안녕하세요"}) EXPECT_EQ(Decompress(Compress(text), 1000), text);
    // 2 MiB of one letter packs to under 20000 bytes, so the packed size says little about the
    // unpacked one.
    auto bomb = Compress(std::string(2 << 20, 'x'));
    EXPECT_LT(bomb.size(), 20000u);
    EXPECT_FALSE(Decompress(bomb, 1 << 20));
    // A limit equal to the exact size is enough.
    EXPECT_EQ(Decompress(bomb, 2 << 20)->size(), std::size_t(2 << 20));
    // Without its last byte the stream's checksum is incomplete, so even a generous limit does not
    // help.
    EXPECT_FALSE(Decompress(bomb.substr(0, bomb.size() - 1), 4 << 20));
    EXPECT_FALSE(Decompress("no such thing", 100));
    // The thread's stream has just failed several times and must work again after its reset.
    EXPECT_EQ(Decompress(Compress("after damage"), 100), "after damage");
}

TEST(Crypto, BigNumberArithmetic) {
    auto number = [](std::string text) { return BigNumber::FromDecimal(text).value(); };
    auto large = number("123456789012345678901234567890");
    EXPECT_EQ(large.Power(number("12345"), number("1000000000000000000000007"))->ToDecimal(), "878424648931546676392698");
    // This is 2 to the 64th, a one followed by eight zero bytes.
    EXPECT_EQ(ToHex(number("18446744073709551616").Bytes()), "010000000000000000");
    EXPECT_EQ(number("0").Bytes(), "");
    // A power of 7 is divisible by 7, so the remainder is 0.
    EXPECT_EQ(number("7").Power(number("5"), number("7"))->ToDecimal(), "0");
    EXPECT_FALSE(large.Power(large, number("0")));
    // An empty text, a sign, a prefix, a trailing space and too many digits are each refused.
    for (const std::string& text :
         {std::string(), std::string("-2"), std::string("0x10"), std::string("1 "), std::string(5000, '9')})
        EXPECT_FALSE(BigNumber::FromDecimal(text)) << text.substr(0, 10);
}

}  // namespace
}  // namespace rt
