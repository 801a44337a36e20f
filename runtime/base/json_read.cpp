#include "runtime/base/json.h"

#include "runtime/base/field_table.h"
#include "runtime/base/unknown_keys.h"
#include "runtime/base/utf.h"

#include <simdjson.h>
#include <bitset>
#include <charconv>
#include <cmath>
#include <cstring>

namespace rt {
namespace {

namespace od = simdjson::ondemand;
constexpr int maxDepth = 64;

struct Location {
    const Location* outer;
    std::string_view key;
    std::size_t row;
};

class Reader {
public:
    Reader(std::string_view source, JsonLinks* links, Nulls nulls, UnknownKeys* unknown)
        : source(source), links(links), nulls(nulls), unknown(unknown) {}
    void Read(const Type& type, char* to, od::value& from, unsigned char flags = 0);

private:
    void ReadMembers(const Type& type, char* to, od::object& from);
    void ReadPolymorphic(const Type& type, char* to, od::value& from);
    void ReadColor(char* to, od::value& from);
    void ReadLink(const Type& type, char* to, od::value& from);
    void ReadList(const Type& type, char* to, od::value& from, unsigned char flags = 0);
    void ReadMap(const Type& type, char* to, od::value& from);
    void ReadNumber(const Type& type, char* to, od::value& from);
    Key ReadKey(const Type& type, std::string_view text);
    std::int64_t Integer(const Type& type, od::value& from);
    void Store(const Type& type, char* to, std::int64_t number);
    std::string Where() const;
    [[noreturn]] void Fail(std::string what) const;
    // Returns false for null, which leaves the target unchanged.
    bool Open(od::value& from, od::object& object) const;
    bool Open(od::value& from, od::array& array) const;
    [[noreturn]] void Expected(const char* what, od::value& found) const;
    template <class T> T&& Must(simdjson::simdjson_result<T>&& result) const {
        if (result.error()) Fail(simdjson::error_message(result.error()));
        return std::move(result).value_unsafe();
    }

    std::string_view source;
    JsonLinks* links;
    Nulls nulls;
    UnknownKeys* unknown;
    const Location* location = nullptr;
    int depth = 0;
};

// Tracks the current location for error messages.
struct Inside {
    Inside(const Location*& location, std::string_view key, std::size_t row = 0) : location(location), here{location, key, row} {
        location = &here;
    }
    ~Inside() { location = here.outer; }
    const Location*& location;
    Location here;
};

std::string Reader::Where() const {
    std::string where;
    for (auto* p = location; p; p = p->outer) {
        auto step = p->key.data() ? std::string(p->key) : "row " + std::to_string(p->row);
        where = where.empty() ? step : step + ", " + where;
    }
    return where;
}

void Reader::Fail(std::string what) const {
    auto where = Where();
    throw DataError(std::string(source) + ": " + where + (where.empty() ? "" : ": ") + what);
}

void Reader::Expected(const char* what, od::value& found) const {
    static constexpr const char* kinds[] = {"", "a list", "an object", "a number", "text", "true or false", "null"};
    od::json_type type;
    Fail(std::string(what) + " was expected, not " + (found.type().get(type) ? "damaged JSON" : kinds[int(type)]));
}

// simdjson rejects an unpaired surrogate; this fallback decodes it as U+FFFD.
bool DecodeLenient(std::string_view token, std::string& to) {
    auto unit = [&](std::size_t at) {  // the code unit of "\\uXXXX", or -1
        unsigned u = 0;
        if (at + 6 > token.size()) return -1;
        auto hex = token.substr(at + 2, 4);
        bool good =
            token.substr(at, 2) == "\\u" && std::from_chars(hex.data(), hex.data() + hex.size(), u, 16).ptr == hex.data() + 4;
        return good ? int(u) : -1;
    };
    to.clear();
    for (std::size_t i = 1; i < token.size() && token[i] != '"'; ++i) {
        if (token[i] != '\\') {
            to += token[i];
            continue;
        }
        static constexpr std::string_view names = "\"\\/bfnrt", values = "\"\\/\b\f\n\r\t";
        if (auto n = names.find(token[++i]); n != names.npos) {
            to += values[n];
            continue;
        }
        int first = unit(i - 1), second = unit(i + 5);
        if (first < 0) return false;
        i += 4;
        auto c = char32_t(first);
        if (first >= 0xD800 && first < 0xDC00 && second >= 0xDC00 && second < 0xE000) {
            c = 0x10000 + ((first - 0xD800) << 10) + (second - 0xDC00);
            i += 6;
        }
        AddCharacter(to, c);
    }
    return true;
}

bool IsNull(od::value& from) {
    od::json_type type;
    bool null;
    return !from.type().get(type) && type == od::json_type::null && !from.is_null().get(null) && null;
}

void Reader::Read(const Type& type, char* to, od::value& from, unsigned char flags) {
    switch (type.kind) {
        case Kind::Text: {
            std::string_view text;
            if (!from.get_string().get(text)) {
                reinterpret_cast<std::string*>(to)->assign(text);
                return;
            }
            if (IsNull(from)) {
                reinterpret_cast<std::string*>(to)->clear();
                return;
            }
            if (auto token = from.raw_json_token();
                token.starts_with('"') && DecodeLenient(token, *reinterpret_cast<std::string*>(to)))
                return;
            Expected("text", from);
        }
        case Kind::Signed:
        case Kind::Unsigned:
        case Kind::Float:
        case Kind::Double: ReadNumber(type, to, from); return;
        case Kind::Bool:
            if (from.get_bool().get(*reinterpret_cast<bool*>(to)) && !IsNull(from)) Expected("true or false", from);
            return;
        case Kind::Record:
            if (od::object object; Open(from, object)) ReadMembers(type, to, object);
            return;
        case Kind::Array:
        case Kind::List:
        case Kind::Bytes:
        case Kind::Set:
        case Kind::Map:
            if (!(flags & field::InPlace)) type.clear(to);
            if (type.kind == Kind::Map) ReadMap(type, to, from);
            else ReadList(type, to, from, flags);
            return;
        case Kind::Pointer:
        case Kind::Maybe:
            if (IsNull(from)) {
                type.clear(to);
                if (type.kind == Kind::Maybe) reinterpret_cast<Presence*>(to)->state = Presence::Null;
                return;
            }
            Read(*type.element, static_cast<char*>(type.add(to, {})), from);
            return;
        case Kind::Color: ReadColor(to, from); return;
        case Kind::Polymorphic: ReadPolymorphic(type, to, from); return;
        case Kind::Reference:
        case Kind::Content: ReadLink(type, to, from); return;
        case Kind::Raw: reinterpret_cast<RawJson*>(to)->text = Must(simdjson::to_json_string(from)); return;
        case Kind::UnusedField:
        case Kind::Time:
        case Kind::RawMsgpack: return;
    }
}

bool Reader::Open(od::value& from, od::object& object) const {
    if (!from.get_object().get(object)) return true;
    if (!IsNull(from)) Expected("an object", from);
    return false;
}

bool Reader::Open(od::value& from, od::array& array) const {
    if (!from.get_array().get(array)) return true;
    if (!IsNull(from)) Expected("a list", from);
    return false;
}

void Reader::ReadMembers(const Type& type, char* to, od::object& object) {
    const FieldTable& fieldTable = FieldTable::Of(type);
    if (++depth > maxDepth) Fail("nested too deeply");
    std::size_t next = 0;
    std::bitset<FieldTable::maxColumns> given;  // columns matched exactly; a case-insensitive match must not overwrite them
    for (auto result : object) {
        od::field&& entry = Must(std::move(result));
        const Column* column;
        bool exact = true;
        if (next < fieldTable.columns.size() && entry.key().unsafe_is_equal(fieldTable.columns[next].key)) {
            column = &fieldTable.columns[next];
        } else {
            std::string_view key = Must(entry.unescaped_key());
            column = fieldTable.Find(key, exact);
            if (!column && unknown && !unknown->contains(key)) unknown->emplace(key);
            if (!column) continue;
            if (!exact && given[std::size_t(column - fieldTable.columns.data())]) continue;
        }
        next = std::size_t(column - fieldTable.columns.data());
        if (exact) given.set(next);
        ++next;
        if (column->flags & field::Unread) continue;
        Inside here(location, column->key);
        Read(*column->type, to + column->offset, entry.second, column->flags);
    }
    --depth;
    if (!type.afterRead) return;
    try {
        type.afterRead(to);
    } catch (const std::exception& e) { Fail(e.what()); }
}

// {"class": "ImageAlphaTweener", "duration": 0.2, ...}
void Reader::ReadPolymorphic(const Type& type, char* to, od::value& from) {
    type.clear(to);
    od::object object;
    if (!Open(from, object)) return;
    std::string_view name;
    if (object["class"].get(name)) Fail("the class is missing");
    const Type* found = FindClass(name);
    if (!found || !found->Is(*type.element) || !found->description->create) Fail("no class " + std::string(name) + " fits here");
    Reflected* made = found->description->create();
    type.adopt(to, made);
    Must(object.reset());
    ReadMembers(*found, reinterpret_cast<char*>(made), object);
}

void Reader::ReadColor(char* to, od::value& from) {
    auto& color = *reinterpret_cast<Color*>(to);
    color = Color();
    std::string_view text;
    if (from.get_string().get(text)) ReadList(*TypeOf<Vector4>(), to, from);
    else if (!Color::Read(text, color)) Fail("invalid colour: " + std::string(text));
}

void Reader::ReadLink(const Type& type, char* to, od::value& from) {
    std::string_view name;
    bool given = !from.get_string().get(name);
    if (!given && !IsNull(from)) Expected("a name", from);
    if (given && links) links->Link(type, to, name, Where());
}

void Reader::ReadList(const Type& type, char* to, od::value& from, unsigned char flags) {
    od::array array;
    if (!Open(from, array)) return;
    if (++depth > maxDepth) Fail("nested too deeply");
    Inside here(location, {}, 0);
    std::size_t& row = here.here.row;
    bool skipsNull =
        nulls == Nulls::Dropped && type.kind == Kind::List && type.element->kind == Kind::Pointer && !(flags & field::InPlace);
    for (auto result : array) {
        od::value&& entry = Must(std::move(result));
        ++row;
        if (type.kind == Kind::Set) {
            std::string_view text;
            if (type.key->kind == Kind::Text) {
                if (entry.get_string().get(text)) Expected("text", entry);
                type.add(to, {text});
            } else type.add(to, {{}, Integer(*type.key, entry)});
        } else if (type.kind == Kind::Array) {
            if (row > type.count) Fail("more than " + std::to_string(type.count) + " entries");
            Read(*type.element, to + (row - 1) * type.element->size, entry);
        } else if (!skipsNull || !IsNull(entry)) Read(*type.element, static_cast<char*>(type.add(to, {})), entry);
    }
    --depth;
}

void Reader::ReadMap(const Type& type, char* to, od::value& from) {
    od::object object;
    if (!Open(from, object)) return;
    if (++depth > maxDepth) Fail("nested too deeply");
    for (auto result : object) {
        od::field&& entry = Must(std::move(result));
        std::string_view text = Must(entry.unescaped_key());
        if (nulls == Nulls::Dropped && IsNull(entry.second)) continue;
        Inside here(location, text);
        Read(*type.element, static_cast<char*>(type.add(to, ReadKey(*type.key, text))), entry.second);
    }
    --depth;
}

Key Reader::ReadKey(const Type& type, std::string_view text) {
    if (type.kind == Kind::Text) return {text};
    if (type.members)
        if (auto* member = type.members().Find(text)) return {{}, member->value};
    std::int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) Fail("the key is not a whole number");
    alignas(8) char scratch[8];
    Store(type, scratch, number);  // checks the range
    return {{}, number};
}

std::int64_t Reader::Integer(const Type& type, od::value& from) {
    std::int64_t number;
    if (!from.get_int64().get(number)) return number;
    std::string_view text;
    if (type.members && !from.get_string().get(text)) {
        if (auto* member = type.members().Find(text)) return member->value;
        Fail("no member of " + std::string(type.members().name) + ": " + std::string(text));
    }
    double real;
    if (from.get_double().get(real)) Expected("a whole number", from);
    if (real != std::trunc(real)) Fail("a whole number was expected, not a fraction");
    if (std::abs(real) >= 0x1p63) Fail("the number is out of range");
    return static_cast<std::int64_t>(real);
}

void Reader::Store(const Type& type, char* to, std::int64_t number) {
    if (!StoreInteger(type, to, number)) Fail(std::to_string(number) + " is out of range");
}

void Reader::ReadNumber(const Type& type, char* to, od::value& from) {
    if (type.kind == Kind::Float || type.kind == Kind::Double) {
        double real;
        if (from.get_double().get(real)) {
            if (IsNull(from)) return;
            Expected("a number", from);
        }
        if (type.kind == Kind::Double) {
            std::memcpy(to, &real, 8);
            return;
        }
        float single = static_cast<float>(real);  // round first: the shortest text of FLT_MAX is slightly above it
        if (std::isinf(single)) Fail("the number is out of range");
        std::memcpy(to, &single, 4);
        return;
    }
    std::int64_t number;
    if (!from.get_int64().get(number)) {
        Store(type, to, number);
        return;
    }
    std::uint64_t large;
    if (type.kind == Kind::Unsigned && type.size == 8 && !from.get_uint64().get(large)) {
        std::memcpy(to, &large, 8);
        return;
    }
    if (!IsNull(from)) Store(type, to, Integer(type, from));
}

bool IsContainer(const Type& type) {
    switch (type.kind) {
        case Kind::Record:
        case Kind::Array:
        case Kind::List:
        case Kind::Map:
        case Kind::Set:
        case Kind::Polymorphic: return true;
        default: return false;
    }
}

// Moved out while in use, because AfterRead may parse JSON itself.
thread_local std::unique_ptr<od::parser> spare;

void ReadDocument(std::string_view text, std::string_view source, const Type& type, void* to, JsonLinks* links, Nulls nulls,
                  UnknownKeys* unknown) {
    auto parser = spare ? std::move(spare) : std::make_unique<od::parser>();
    text = WithoutByteOrderMark(text);
    auto fail = [&](const char* what) { throw DataError(std::string(source) + ": " + what); };
    // simdjson has a separate API for scalar documents. Wrapping the text in an array lets the same code read them.
    auto first = text.find_first_not_of(" \t\r\n");
    bool single = first != text.npos && ((text[first] != '{' && text[first] != '[') || !IsContainer(type));
    simdjson::padded_string padded =
        single ? simdjson::padded_string("[" + std::string(text) + "]") : simdjson::padded_string(text);
    od::document document;
    od::value root;
    simdjson::error_code error = parser->iterate(padded).get(document);
    if (!error && single) {
        od::array all;
        error = document.get_array().get(all);
        int count = 0;
        if (!error)
            for (auto entry : all) {
                if ((error = std::move(entry).get(root)) || count++) break;
                Reader(source, links, nulls, unknown).Read(type, static_cast<char*>(to), root);
            }
        if (!error && count != 1) fail(count ? "text after the end" : "the document is empty");
    } else if (!error && !(error = document.get_value().get(root))) {
        Reader(source, links, nulls, unknown).Read(type, static_cast<char*>(to), root);
    }
    if (error) fail(simdjson::error_message(error));
    if (document.current_location().error() != simdjson::OUT_OF_BOUNDS) fail("text after the end");
    spare = std::move(parser);
}

}  // namespace

void FreeJsonMemory() { spare.reset(); }

void ReadJson(std::string_view text, std::string_view source, const Type& type, void* to, JsonLinks* links, Nulls nulls) {
    ReadDocument(text, source, type, to, links, nulls, nullptr);
}

UnknownKeys ReadJsonAndKeys(std::string_view text, std::string_view source, const Type& type, void* to) {
    UnknownKeys unknown;
    ReadDocument(text, source, type, to, nullptr, Nulls::Kept, &unknown);
    return unknown;
}

}  // namespace rt
