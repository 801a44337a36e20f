// Fuzzes fragmented WebSocket frames, Socket.IO packets and URLs.
#include "runtime/net/frame.h"
#include "runtime/net/socket_packet.h"
#include "runtime/net/url.h"

// The first two bytes control the test and the rest is the input. Exceptions of type runtime_error
// are the expected answer to malformed data; anything else counts as a finding.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size < 2) return 0;
    std::string_view bytes(reinterpret_cast<const char*>(data) + 2, size - 2);
    try {
        rt::FrameReader reader(data[0] & 1);
        // Ranges from 0 to the full size, so either piece may be empty.
        std::size_t cut = data[1] % (bytes.size() + 1);
        reader.Add(bytes.substr(0, cut));
        while (reader.Next()) continue;
        reader.Add(bytes.substr(cut));
        while (reader.Next()) continue;
    } catch (const std::runtime_error&) {}
    try {
        auto packet = rt::ReadSocketPacket(bytes);
        if (packet.kind != rt::SocketPacket::Unknown) rt::ReadSocketPacket(rt::WriteSocketPacket(packet));
    } catch (const std::runtime_error&) {}
    std::string text(bytes);
    rt::ParseUrl(text);
    // Escaping must be reversible for arbitrary bytes.
    if (rt::UnescapeUrl(rt::EscapeUrl(text)) != text) __builtin_trap();
    return 0;
}
