/*
 * Encodes WebSocket frames and decodes them from a byte stream that may arrive cut at arbitrary
 * points. WriteFrame builds a single unfragmented frame. On the receiving side, Next repeatedly
 * takes parts from NextPart and joins data fragments in begun until the last one arrives, while
 * control frames are returned at once. An empty result means more bytes have to be added; a
 * protocol violation throws.
 */
#include "runtime/net/frame.h"

#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"

namespace rt {
namespace {

// Applies to one part in NextPart and again to the joined message in Next, since many small
// fragments could add up to more.
constexpr std::size_t largestMessage = 16 << 20;

void Mask(char* content, std::size_t size, const char* mask) {
    for (std::size_t i = 0; i < size; ++i) content[i] = char(content[i] ^ mask[i & 3]);
}

bool IsControl(Frame::Kind kind) { return kind >= Frame::Close; }

}  // namespace

std::string WriteFrame(Frame::Kind kind, std::string_view content, bool masked) {
    std::uint64_t size = content.size();
    // 200 bytes, for example, give lengthBytes 2 and the marker 126, followed by 0x00 0xC8.
    int lengthBytes = size < 126 ? 0 : size < 65536 ? 2 : 8;
    unsigned length = lengthBytes == 0 ? unsigned(size) : lengthBytes == 2 ? 126 : 127;
    std::string frame{char(0x80 | kind), char(length | (masked ? 0x80 : 0))};
    while (lengthBytes > 0) frame += char(size >> 8 * --lengthBytes);
    auto mask = masked ? RandomBytes(4) : "";
    frame += mask;
    frame += content;
    // Only the trailing content is masked; the header and the mask itself must stay readable for
    // the receiver.
    if (masked) Mask(frame.data() + frame.size() - size, size, mask.data());
    return frame;
}

std::string WebSocketAcceptValue(const std::string& key) { return ToBase64(Sha1(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")); }

std::optional<Frame> FrameReader::Next() {
    bool last = false;
    while (auto part = NextPart(last)) {
        if (IsControl(part->kind)) return part;  // control frames may interleave with fragments
        // A continuation needs a begun message, and a new text or binary part must not arrive
        // while one is unfinished.
        if ((part->kind == Frame::Continuation) != begun.has_value()) throw std::runtime_error("message parts out of order");
        if (!begun) begun = std::move(part);
        else begun->content += part->content;
        if (begun->content.size() > largestMessage) throw std::runtime_error("message too large");
        if (last) return std::exchange(begun, {});
    }
    // Consumed bytes are dropped only once no complete part is left, so several buffered frames
    // cost one erase instead of one each.
    bytes.erase(0, std::exchange(at, 0));
    return {};
}

std::optional<Frame> FrameReader::NextPart(bool& last) {
    auto byte = [this](std::size_t i) { return static_cast<unsigned char>(bytes[at + i]); };
    auto available = bytes.size() - at;
    if (available < 2) return {};
    std::size_t head = 2;
    std::uint64_t size = byte(1) & 127;
    if (size >= 126) {
        head = size == 126 ? 4 : 10;
        if (available < head) return {};
        size = 0;
        for (std::size_t i = 2; i < head; ++i) size = size << 8 | byte(i);
    }
    auto kind = Frame::Kind(byte(0) & 15);
    last = byte(0) & 0x80;
    bool known = kind <= Frame::Binary || (IsControl(kind) && kind <= Frame::Pong && last && size < 126);
    // The size is checked before waiting for the content, so an oversized announcement fails at
    // once and head + size cannot overflow.
    if (!known || byte(0) & 0x70 || bool(byte(1) & 0x80) != masked || size > largestMessage)
        throw std::runtime_error("no valid frame");
    if (masked) head += 4;
    // Nothing is consumed yet, so the next call parses the same header again with more bytes
    // available.
    if (available < head + size) return {};
    Frame frame{kind, bytes.substr(at + head, size)};
    if (masked) Mask(frame.content.data(), size, bytes.data() + at + head - 4);
    at += head + size;
    return frame;
}

}  // namespace rt
