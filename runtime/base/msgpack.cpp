#include "runtime/base/msgpack.h"

#include "runtime/base/field_table.h"

#include <bit>
#include <cstring>

namespace rt {
namespace {

constexpr unsigned char nil = 0xC0;
constexpr int maxPackedDepth = 64;

void AppendBigEndian(std::string& to, std::uint64_t number, int bytes) {
    while (bytes--) to += char(number >> 8 * bytes);
}

// A format byte, followed by a big-endian number.
void AppendTagged(std::string& to, char format, std::uint64_t number, int bytes) {
    to += format;
    AppendBigEndian(to, number, bytes);
}

void PackUnsigned(std::string& to, std::uint64_t n) {
    if (n < 0x80) to += char(n);
    else if (n <= 0xFF) AppendTagged(to, '\xCC', n, 1);
    else if (n <= 0xFFFF) AppendTagged(to, '\xCD', n, 2);
    else if (n <= 0xFFFFFFFF) AppendTagged(to, '\xCE', n, 4);
    else AppendTagged(to, '\xCF', n, 8);
}
void PackSigned(std::string& to, std::int64_t n) {
    if (n >= 0) PackUnsigned(to, n);
    else if (n >= -32) to += char(n);
    else if (n >= INT8_MIN) AppendTagged(to, '\xD0', n, 1);
    else if (n >= INT16_MIN) AppendTagged(to, '\xD1', n, 2);
    else if (n >= INT32_MIN) AppendTagged(to, '\xD2', n, 4);
    else AppendTagged(to, '\xD3', n, 8);
}
// Writes the header of a string, binary or array: the fix form for small sizes, else 8, 16 or 32 bits.
void PackSize(std::string& to, std::size_t size, unsigned shortest, std::size_t below, int by8, int by16) {
    if (size < below) to += char(shortest | size);
    else if (by8 && size <= 0xFF) AppendTagged(to, char(by8), size, 1);
    else if (size <= 0xFFFF) AppendTagged(to, char(by16), size, 2);
    else AppendTagged(to, char(by16 + 1), size, 4);
}
void PackTime(std::string& to, Time t) {
    if (t.seconds >> 34) {
        to += "\xC7\x0C\xFF";
        AppendBigEndian(to, t.nanoseconds, 4);
        AppendBigEndian(to, t.seconds, 8);
    } else if (t.nanoseconds || t.seconds >> 32) {
        to += "\xD7\xFF";
        AppendBigEndian(to, std::uint64_t(t.nanoseconds) << 34 | t.seconds, 8);
    } else {
        to += "\xD6\xFF";
        AppendBigEndian(to, t.seconds, 4);
    }
}

class Unpacker {
public:
    explicit Unpacker(std::string_view from) : from(from) {}
    void Read(const Type& type, char* to);
    std::uint32_t Array() {
        unsigned char c = Byte();
        if ((c & 0xF0) == 0x90) return c & 15;
        if (c != 0xDC && c != 0xDD) Fail("an array was expected");
        return std::uint32_t(ReadBigEndian(c == 0xDC ? 2 : 4));
    }
    bool Nil() {
        if (from.empty() || static_cast<unsigned char>(from[0]) != nil) return false;
        Byte();
        return true;
    }
    std::string_view Skip();
    template <class T> T Integer();
    [[noreturn]] static void Fail(const char* what) { throw DataError(std::string("MessagePack: ") + what); }

private:
    unsigned char Byte() { return static_cast<unsigned char>(Take(1)[0]); }
    std::string_view Take(std::size_t n) {
        if (n > from.size()) Fail("the end is missing");
        auto taken = from.substr(0, n);
        from.remove_prefix(n);
        return taken;
    }
    std::uint64_t ReadBigEndian(int bytes) {
        std::uint64_t n = 0;
        for (char c : Take(bytes)) n = n << 8 | static_cast<unsigned char>(c);
        return n;
    }
    std::string_view Text(unsigned char shortest, unsigned char by8) {  // str or bin; bin has no fix form
        unsigned char c = Byte();
        if (shortest && (c & 0xE0) == shortest) return Take(c & 31);
        if (c < by8 || c > by8 + 2) Fail(shortest ? "text was expected" : "bytes were expected");
        return Take(ReadBigEndian(1 << (c - by8)));
    }
    Time ReadTime();
    double Real();

    std::string_view from;
    int depth = 0;
};

template <class T> T Unpacker::Integer() {
    unsigned char c = Byte();
    std::int64_t n = 0;
    if (c < 0x80) n = c;
    else if (c >= 0xE0) n = static_cast<std::int8_t>(c);
    else if (c >= 0xCC && c <= 0xCF) {
        std::uint64_t large = ReadBigEndian(1 << (c - 0xCC));
        if (!std::in_range<T>(large)) Fail("a number is out of range");
        return static_cast<T>(large);
    } else if (c == 0xD0) n = static_cast<std::int8_t>(ReadBigEndian(1));
    else if (c == 0xD1) n = static_cast<std::int16_t>(ReadBigEndian(2));
    else if (c == 0xD2) n = static_cast<std::int32_t>(ReadBigEndian(4));
    else if (c == 0xD3) n = static_cast<std::int64_t>(ReadBigEndian(8));
    else Fail("a whole number was expected");
    if (!std::in_range<T>(n)) Fail("a number is out of range");
    return static_cast<T>(n);
}

double Unpacker::Real() {
    unsigned char c = from.empty() ? nil : static_cast<unsigned char>(from[0]);
    if (c == 0xCA) {
        Byte();
        return std::bit_cast<float>(std::uint32_t(ReadBigEndian(4)));
    }
    if (c == 0xCB) {
        Byte();
        return std::bit_cast<double>(ReadBigEndian(8));
    }
    return c == 0xCF ? double(Integer<std::uint64_t>()) : double(Integer<std::int64_t>());
}

Time Unpacker::ReadTime() {
    unsigned char c = Byte();
    std::size_t size = c == 0xD6 ? 4 : c == 0xD7 ? 8 : c == 0xC7 ? ReadBigEndian(1) : 0;
    if (!size || Byte() != 0xFF || (c == 0xC7 && size != 12)) Fail("a time was expected");
    if (size == 4) return {std::int64_t(ReadBigEndian(4)), 0};
    if (size == 12) {
        auto nanoseconds = std::uint32_t(ReadBigEndian(4));
        return {std::int64_t(ReadBigEndian(8)), nanoseconds};
    }
    std::uint64_t both = ReadBigEndian(8);
    return {std::int64_t(both & 0x3FFFFFFFF), std::uint32_t(both >> 34)};
}

std::string_view Unpacker::Skip() {
    std::string_view before = from;
    for (std::uint64_t left = 1; left; --left) {
        unsigned char c = Byte();
        static constexpr unsigned char sizes[] = {0, 0, 0, 0, 1, 2, 4, 1, 2,  4, 4, 8, 1, 2, 4, 8,
                                                  1, 2, 4, 8, 2, 3, 5, 9, 17, 1, 2, 4, 2, 4, 2, 4};  // from 0xC0
        if (c < 0x80 || c >= 0xE0) continue;
        if (c < 0x90) left += 2 * (c & 15);
        else if (c < 0xA0) left += c & 15;
        else if (c < 0xC0) Take(c & 31);
        else if (c == 0xC1) Fail("damaged");
        else if (int n = sizes[c - 0xC0]; c >= 0xDC) left += ReadBigEndian(n) * (c >= 0xDE ? 2 : 1);
        else if ((c >= 0xC4 && c <= 0xC9) || c >= 0xD9) Take(ReadBigEndian(n) + (c >= 0xC7 && c <= 0xC9));
        else Take(n);
    }
    return before.substr(0, before.size() - from.size());
}

void Clear(const Type& type, char* to) {
    if (type.clear) {
        type.clear(to);
        return;
    }
    for (auto& c : FieldTable::Of(type).columns) Clear(*c.type, to + c.offset);
}

void Unpacker::Read(const Type& type, char* to) {
    Clear(type, to);
    switch (type.kind) {
        case Kind::Bool: {
            auto c = Byte();
            if (c != 0xC2 && c != 0xC3) Fail("true or false was expected");
            *to = c == 0xC3;
            return;
        }
        case Kind::Signed:
        case Kind::Unsigned:
            if (type.kind == Kind::Unsigned && type.size == 8) {
                auto large = Integer<std::uint64_t>();
                std::memcpy(to, &large, sizeof large);
            } else if (!StoreInteger(type, to, Integer<std::int64_t>())) {
                Fail("a number is out of range");
            }
            return;
        case Kind::Float: {
            auto real = static_cast<float>(Real());
            std::memcpy(to, &real, 4);
            return;
        }
        case Kind::Double: {
            double real = Real();
            std::memcpy(to, &real, 8);
            return;
        }
        case Kind::Time: *reinterpret_cast<Time*>(to) = ReadTime(); return;
        case Kind::Text:
            if (!Nil()) reinterpret_cast<std::string*>(to)->assign(Text(0xA0, 0xD9));
            return;
        case Kind::Bytes:
            if (!Nil()) {
                auto b = Text(0, 0xC4);
                reinterpret_cast<std::vector<std::uint8_t>*>(to)->assign(b.begin(), b.end());
            }
            return;
        case Kind::RawMsgpack:
            if (!Nil()) reinterpret_cast<RawMsgpack*>(to)->bytes = Skip();
            return;
        case Kind::Pointer:
        case Kind::Maybe:
            if (!Nil()) Read(*type.element, static_cast<char*>(type.add(to, {})));
            return;
        case Kind::List:
            if (!Nil())
                for (auto n = Array(); n--;) Read(*type.element, static_cast<char*>(type.add(to, {})));
            return;
        case Kind::Record: {
            if (Nil()) return;
            if (++depth > maxPackedDepth) Fail("nested too deeply");
            auto& columns = FieldTable::Of(type).columns;
            for (std::uint32_t i = 0, n = Array(); i < n; ++i)
                if (i < columns.size() && columns[i].type->kind != Kind::UnusedField)
                    Read(*columns[i].type, to + columns[i].offset);
                else Skip();
            --depth;
            return;
        }
        default: throw std::logic_error("the gateway has no form for maps, sets and fixed arrays");
    }
}

}  // namespace

void Pack(std::string& to, const Type& type, const void* from) {
    auto load = [&]<class T>(T n) {
        std::memcpy(&n, from, sizeof n);
        return n;
    };
    auto visit = [](void* to, const Key&, const void*) { ++*static_cast<std::size_t*>(to); };
    struct Walk {
        std::string& to;
        const Type& element;
    } walk{to, type.element ? *type.element : type};
    auto write = [](void* w, const Key&, const void* value) {
        auto& walk = *static_cast<Walk*>(w);
        Pack(walk.to, walk.element, value);
    };
    switch (type.kind) {
        case Kind::UnusedField: to += char(nil); return;
        case Kind::Bool: to += load(bool()) ? '\xC3' : '\xC2'; return;
        case Kind::Signed: PackSigned(to, LoadInteger(type, from)); return;
        case Kind::Unsigned: PackUnsigned(to, std::uint64_t(LoadInteger(type, from))); return;
        case Kind::Float: AppendTagged(to, '\xCA', load(std::uint32_t()), 4); return;
        case Kind::Double: AppendTagged(to, '\xCB', load(std::uint64_t()), 8); return;
        case Kind::Time: PackTime(to, *static_cast<const Time*>(from)); return;
        case Kind::Text: {
            auto& text = *static_cast<const std::string*>(from);
            PackSize(to, text.size(), 0xA0, 32, 0xD9, 0xDA);
            to += text;
            return;
        }
        case Kind::Bytes: {
            auto& b = *static_cast<const std::vector<std::uint8_t>*>(from);
            PackSize(to, b.size(), 0, 0, 0xC4, 0xC5);
            to.append(b.begin(), b.end());
            return;
        }
        case Kind::RawMsgpack: {
            auto& p = *static_cast<const RawMsgpack*>(from);
            if (p.bytes.empty()) to += char(nil);
            else to += p.bytes;
            return;
        }
        case Kind::Record: {
            auto& columns = FieldTable::Of(type).columns;
            PackSize(to, columns.size(), 0x90, 16, 0, 0xDC);
            for (auto& c : columns) Pack(to, *c.type, static_cast<const char*>(from) + c.offset);
            return;
        }
        case Kind::List: {
            std::size_t size = 0;
            type.each(from, &size, visit);
            PackSize(to, size, 0x90, 16, 0, 0xDC);
            type.each(from, &walk, write);
            return;
        }
        case Kind::Pointer:
        case Kind::Maybe: {
            auto before = to.size();
            type.each(from, &walk, write);
            if (to.size() == before) to += char(nil);
            return;
        }
        default: throw std::logic_error("the gateway has no form for maps, sets and fixed arrays");
    }
}

void Unpack(std::string_view from, const Type& type, void* to) { Unpacker(from).Read(type, static_cast<char*>(to)); }

std::string PackUnion(int key, std::string_view message) {
    std::string to = "\x92\xD2";
    AppendBigEndian(to, std::uint32_t(key), 4);
    return to.append(message);
}

UnionValue UnpackUnion(std::string_view from, std::string_view name) {
    Unpacker in(from);
    if (in.Nil()) return {};
    if (in.Array() != 2) throw DataError("Invalid Union data was detected. Type:" + std::string(name));
    int key = in.Integer<std::int32_t>();
    auto message = in.Skip();
    return {key, message == "\xC0" ? "" : std::string(message)};
}

}  // namespace rt
