// Any input must either be rejected with a DataError or survive a round trip.
#include "runtime/base/msgpack.h"
#include "runtime/base/type.h"

namespace {

struct Message {
    int id = 0;
    std::int8_t small = 0;
    rt::Maybe<std::string> text;
    std::vector<std::uint8_t> bytes;
    std::vector<std::uint16_t> versions;
    rt::Time time;
    double real = 0;
    std::uint64_t large = 0;
    rt::RawMsgpack inner;
    rt::Shared<Message> next;
    FIELDS(id, small, text, bytes, versions, time, real, large, inner, next)
};
REGISTER(Message)

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    Message first, second;
    try {
        auto choice = rt::UnpackUnion({reinterpret_cast<const char*>(data), size}, "Message");
        rt::Unpack(choice.message, first);
    } catch (const rt::DataError&) { return 0; }
    auto packed = rt::Pack(first);
    rt::Unpack(packed, second);
    if (rt::Pack(second) != packed) std::abort();
    return 0;
}
