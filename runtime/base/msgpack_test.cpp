#include "runtime/base/msgpack.h"

#include "runtime/base/type.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

ENUM_OF(std::int8_t, EMarket, Guest, Mail = 3)

struct Request {
    std::int64_t Suid = 0, Ticks = 0;
    std::uint8_t Retry = 0;
    RawMsgpack Protocol;
    FIELDS(Suid, Ticks, Retry, Protocol)
};
struct Greeting {
    int ProtocolId = 201;
    Maybe<std::string> Language;
    FIELDS(ProtocolId, Language)
};
struct Shake {
    int ProtocolId = 101;
    std::vector<std::uint16_t> version, client;
    std::string language;
    EMarket market{};
    FIELDS(ProtocolId, version, client, language, market)
};
struct Result {
    int ProtocolId = 1, Code = 0;
    bool down = false;
    Time start, end;
    Maybe<std::string> url;
    FIELDS(ProtocolId, Code, down, start, end, url)
};
struct Signed {
    UnusedField unused;
    Maybe<std::string> url;
    std::int64_t ticks = 0;
    FIELDS(unused, url, ticks)
};
struct Nested {
    Shared<Nested> inner;
    FIELDS(inner)
};
REGISTER(Nested)
REGISTER(Request)
REGISTER(Greeting)
REGISTER(Shake)
REGISTER(Result)
REGISTER(Signed)

std::string Hex(std::string_view bytes) {
    std::string out;
    for (unsigned char c : bytes) {
        char two[4];
        std::snprintf(two, sizeof two, "%02x ", c);
        out += two;
    }
    if (!out.empty()) out.pop_back();
    return out;
}

std::string Bytes(std::string_view hex) {
    std::string out;
    for (std::size_t i = 0; i < hex.size(); i += 3) out += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return out;
}

std::string Greet(Maybe<std::string> language) { return PackUnion(201, Pack(Greeting{201, std::move(language)})); }

TEST(MsgpackTest, PacksByteForByte) {
    struct {
        std::string packed;
        const char* hex;
    } cases[] = {
        {Pack(Request{5, 7, 0, {Greet(std::string("ko"))}}), "94 05 07 00 92 d2 00 00 00 c9 92 cc c9 a2 6b 6f"},
        {Pack(Request{5, 4294967296, 200, {}}), "94 05 cf 00 00 00 01 00 00 00 00 cc c8 c0"},
        {Greet({}), "92 d2 00 00 00 c9 92 cc c9 c0"},
        {Pack(Shake{101, {1, 0, 0, 0}, {1, 1, 0, 0}, "ko", {}}), "95 65 94 01 00 00 00 94 01 01 00 00 a2 6b 6f 00"},
        {Pack(Result{1, -1000, true, {1, 0}, {1, 5}, {}}),
         "96 01 d1 fc 18 c3 d6 ff 00 00 00 01 d7 ff 00 00 00 14 00 00 00 01 c0"},
        {Pack(Signed{{}, std::string("a"), -33}), "93 c0 a1 61 d0 df"},
    };
    for (auto& c : cases) EXPECT_EQ(Hex(c.packed), c.hex);
}

TEST(MsgpackTest, UnpacksOrReportsTheError) {
    struct {
        const char *hex, *result;  // id, code and down, or the error
    } cases[] = {
        {"92 63 92 63 fb", "99 -5 0"},
        {"92 cd 01 2c 90", "0 0 0"},
        {"92 01 91 01", "1 0 0"},
        {"92 01 90", "0 0 0"},
        {"92 01 93 01 00 c3", "1 0 1"},
        {"92 01 98 01 02 c3 d6 ff 00 00 00 01 c7 0c ff 00 00 00 00 ff ff ff f1 88 6e 09 00 c0 81 a1 61 92 01 02 05", "1 2 1"},
        {"c0", "none"},
        {"93 01 90 c0", "Invalid Union data was detected. Type:Answer"},
        {"92 01 92 01 c0", "MessagePack: a whole number was expected"},
        {"92 01 92 01 ce ff ff ff ff", "MessagePack: a number is out of range"},
        {"92 01 81 01 02", "MessagePack: an array was expected"},
        {"92 01 92 01", "MessagePack: the end is missing"},
    };
    for (auto& c : cases) {
        std::string got = "none";
        Result r;
        try {
            auto choice = UnpackUnion(Bytes(c.hex), "Answer");
            if (!choice.message.empty()) {
                Unpack(choice.message, r);
                got = std::to_string(r.ProtocolId) + " " + std::to_string(r.Code) + " " + std::to_string(r.down);
            }
        } catch (const DataError& e) { got = e.what(); }
        EXPECT_EQ(got, c.result) << c.hex;
    }
}

TEST(MsgpackTest, RejectsExcessiveNesting) {
    Nested n;
    EXPECT_THROW(Unpack(std::string(1'000'000, '\x91'), n), DataError);
}

}  // namespace
}  // namespace rt
