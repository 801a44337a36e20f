/*
 * Parses numbers from text, and stores a string as a small binary record: a fixed header, the
 * length, the bytes and one closing byte. Writing and reading mirror each other, so a change to
 * one of these parts makes existing files unreadable. The file functions only add disk access to
 * the two conversions.
 */
#include "framework/core/utils/plinth_utils.h"

#include <charconv>

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"
#include "runtime/base/strings.h"
#include "runtime/files/files.h"

namespace Norvane {
namespace {

// The stream header (root object id, no extra header, version 1.0), then the start of a string record with that id.
constexpr std::string_view head("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\6\1\0\0\0", 22);
constexpr std::string_view foot = "\x0B";

// from_chars stops at the first character that does not fit, so the end check is what rejects
// "12a". Empty text fails too, and value is not read after a failure.
template <class T> std::optional<T> Read(std::string_view text) {
    T value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

// A varint: seven bits per byte, least significant first; the last byte is below 128.
std::string WriteLength(std::size_t length) {
    std::string bytes;
    // The cast keeps the low eight bits, and 128 marks that more bytes follow: 300 becomes 0xAC,
    // then 300 >> 7 = 2.
    for (; length > 127; length >>= 7) bytes += char(length | 128);
    return bytes + char(length);
}
// Removes the length from the front of data and leaves the text and the closing byte to the
// caller.
std::size_t TakeLength(std::string_view& data) {
    std::size_t length = 0;
    // Reads at most five bytes, with shifts from 0 to 28. A longer run, or data that ends early,
    // reaches the throw.
    for (int shift = 0; shift < 35 && !data.empty(); shift += 7) {
        auto byte = static_cast<unsigned char>(data[0]);
        data.remove_prefix(1);
        length |= std::size_t(byte & 127) << shift;
        if (byte < 128) return length;
    }
    throw DataError("invalid text length");
}

}  // namespace

std::optional<double> PlinthUtils::ParseReal(std::string_view text) { return Read<double>(Trimmed(text)); }

std::optional<std::int64_t> PlinthUtils::ParseInteger(std::string_view text) {
    // Whole numbers are tried first because a double cannot hold every 64-bit integer exactly.
    if (auto whole = Read<std::int64_t>(Trimmed(text))) return whole;
    auto real = ParseReal(text);
    // The bound keeps the conversion within 64 bits and also rejects NaN. "2.5" gives 2 and "1e3"
    // gives 1000.
    return real && std::abs(*real) < 0x1p63 ? std::optional(ToInteger<std::int64_t>(RoundHalfEven(*real))) : std::nullopt;
}

void PlinthUtils::Refuse(const std::string& text) { LogError("not a number in range: " + text); }

bool PlinthUtils::IsMD5(std::string_view value) {
    return value.size() == 32 && value.find_first_not_of("0123456789abcdefABCDEF") == value.npos;
}

std::string PlinthUtils::ObjectToByteArray(std::string_view text) {
    return std::string(head).append(WriteLength(text.size())).append(text).append(foot);
}

std::string PlinthUtils::ByteArrayToObject(std::string_view data) {
    if (!data.starts_with(head)) throw DataError("the record holds no text");
    data.remove_prefix(head.size());
    auto length = TakeLength(data);
    // The first test keeps substr within the data. What follows the text must equal the closing
    // byte exactly.
    if (length >= data.size() || data.substr(length) != foot) throw DataError("the record is truncated or has trailing data");
    return std::string(data.substr(0, length));
}

void PlinthUtils::IOSaveFileDest(std::string_view text, const std::string& dest) { WriteFile(dest, ObjectToByteArray(text)); }

std::optional<std::string> PlinthUtils::IOReadFileDest(const std::string& source) {
    auto bytes = rt::ReadFile(source);
    return bytes ? std::optional(ByteArrayToObject(*bytes)) : std::nullopt;
}

// The path is taken by value because the coroutine still needs it after the caller has moved on.
Routine PlinthUtils::ReadFile(std::string source, Action<const std::string&> callback) {
    co_await NextFrame();
    if (auto text = IOReadFileDest(source)) callback(*text);
    else LogError(source + " cannot be read");
}

}  // namespace Norvane
