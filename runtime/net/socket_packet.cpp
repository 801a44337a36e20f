/*
 * Translates between packet texts and SocketPacket. A text is a type prefix, then for events and
 * acknowledgements an optional id and a JSON list, and for other kinds an optional raw payload.
 * Reading and writing share one prefix table.
 */
#include "runtime/net/socket_packet.h"

#include <charconv>

#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace rt {
namespace {

// Indexed by SocketPacket::Kind, so the order must match the enum. Unknown has no entry and must
// not be written.
constexpr std::string_view starts[] = {"0", "1", "2", "3", "40", "41", "42", "43", "44"};

bool IsList(SocketPacket::Kind kind) { return kind == SocketPacket::Event || kind == SocketPacket::Ack; }

}  // namespace

SocketPacket ReadSocketPacket(std::string_view text) {
    SocketPacket packet;
    // No prefix begins another, so at most one matches; a text such as "45" stays Unknown.
    for (int kind = SocketPacket::Open; kind < SocketPacket::Unknown; ++kind)
        if (text.starts_with(starts[kind])) packet.kind = SocketPacket::Kind(kind);
    if (packet.kind == SocketPacket::Unknown) return packet;
    text.remove_prefix(starts[packet.kind].size());
    if (!IsList(packet.kind)) {
        if (!text.empty()) packet.arguments.emplace_back(text);
        return packet;
    }
    // Without digits nothing is removed and the id stays -1. In 4312["ok"] the id is 12.
    text.remove_prefix(std::size_t(std::from_chars(text.data(), text.data() + text.size(), packet.id).ptr - text.data()));
    std::vector<RawJson> parts;
    FromJson(text, parts, "chat packet");
    for (auto& part : parts) packet.arguments.push_back(std::move(part.text));
    if (packet.kind == SocketPacket::Event) {
        if (parts.empty()) throw DataError("chat packet: the event has no name");
        FromJson(packet.arguments[0], packet.event, "chat packet");
        // The name leaves the list, so arguments[0] is the event's first real argument.
        packet.arguments.erase(packet.arguments.begin());
    }
    return packet;
}

std::string WriteSocketPacket(const SocketPacket& packet) {
    std::string text(starts[packet.kind]);
    if (packet.id >= 0) text += std::to_string(packet.id);
    std::string all = packet.kind == SocketPacket::Event ? ToJson(packet.event) : "";
    // The comma depends on what is already there: event "say" with id 3 and argument 7 gives
    // 423["say",7], while an acknowledgement starts without a name.
    for (auto& argument : packet.arguments) (all += all.empty() ? "" : ",") += argument;
    return IsList(packet.kind) ? text + "[" + all + "]" : text + all;
}

}  // namespace rt
