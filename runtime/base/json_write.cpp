#include "runtime/base/json.h"

#include "runtime/base/field_table.h"
#include "runtime/base/utf.h"

#include <charconv>
#include <cmath>
#include <cstring>

namespace rt {
namespace {

class Writer {
public:
    Writer(std::string& to, bool indented) : to(to), indented(indented) {}
    void Write(const Type& type, const char* from);

private:
    void Members(const Type& type, const char* from);
    void Text(std::string_view text);
    void Number(const Type& type, const char* from);
    template <class T> void Digits(T number) {
        char digits[32];
        to.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
    }
    void Open(char bracket) {
        to += bracket;
        ++depth;
        first = true;
    }
    void Next() {
        if (!first) to += ',';
        first = false;
        if (indented) to.append(1, '\n').append(depth * 2, ' ');
    }
    void Close(char bracket) {
        --depth;
        if (indented && !first) to.append(1, '\n').append(depth * 2, ' ');
        to += bracket;
        first = false;
    }
    void Name(std::string_view key) {
        Next();
        Text(key);
        to += indented ? ": " : ":";
    }

    std::string& to;
    bool indented, first = true;
    std::size_t depth = 0;
};

void Writer::Write(const Type& type, const char* from) {
    struct Walk {
        Writer& writer;
        const Type& type;
    } walk{*this, type};
    switch (type.kind) {
        case Kind::Bool: to += *reinterpret_cast<const bool*>(from) ? "true" : "false"; return;
        case Kind::Signed:
        case Kind::Unsigned:
        case Kind::Float:
        case Kind::Double: Number(type, from); return;
        case Kind::Text: Text(*reinterpret_cast<const std::string*>(from)); return;
        case Kind::Record:
            Open('{');
            Members(type, from);
            Close('}');
            return;
        case Kind::Array:
        case Kind::List:
        case Kind::Bytes:
            Open('[');
            type.each(from, &walk, [](void* w, const Key&, const void* value) {
                auto& [writer, type] = *static_cast<Walk*>(w);
                writer.Next();
                writer.Write(*type.element, static_cast<const char*>(value));
            });
            Close(']');
            return;
        case Kind::Set:
            Open('[');
            type.each(from, &walk, [](void* w, const Key& key, const void*) {
                auto& [writer, type] = *static_cast<Walk*>(w);
                writer.Next();
                if (type.key->kind == Kind::Text) writer.Text(key.text);
                else writer.Digits(key.number);
            });
            Close(']');
            return;
        case Kind::Map:
            Open('{');
            type.each(from, &walk, [](void* w, const Key& key, const void* value) {
                auto& [writer, type] = *static_cast<Walk*>(w);
                auto* member = type.key->members ? type.key->members().Find(key.number) : nullptr;
                writer.Name(type.key->kind == Kind::Text ? key.text
                            : member                     ? member->name
                                                         : std::string_view(std::to_string(key.number)));
                writer.Write(*type.element, static_cast<const char*>(value));
            });
            Close('}');
            return;
        case Kind::Pointer:
        case Kind::Maybe: {
            auto before = to.size();
            type.each(from, &walk, [](void* w, const Key&, const void* value) {
                auto& [writer, type] = *static_cast<Walk*>(w);
                writer.Write(*type.element, static_cast<const char*>(value));
            });
            if (to.size() == before) to += "null";
            return;
        }
        case Kind::Color: Write(*TypeOf<Vector4>(), from); return;
        case Kind::Raw: {
            auto& text = reinterpret_cast<const RawJson*>(from)->text;
            to += text.empty() ? "null" : text;
            return;
        }
        case Kind::Polymorphic: {
            auto before = to.size();
            type.each(from, this, [](void* w, const Key&, const void* value) {
                auto& writer = *static_cast<Writer*>(w);
                auto& named = *static_cast<const Reflected*>(value);
                writer.Open('{');
                writer.Name("class");
                writer.Text(named.GetType().name);
                writer.Members(named.GetType(), reinterpret_cast<const char*>(&named));
                writer.Close('}');
            });
            if (to.size() == before) to += "null";
            return;
        }
        case Kind::Reference:
        case Kind::Content:  // references are never serialized
        case Kind::UnusedField:
        case Kind::Time:
        case Kind::RawMsgpack: to += "null"; return;
    }
}

void Writer::Members(const Type& type, const char* from) {
    for (const Column& c : FieldTable::Of(type).columns) {
        const char* at = from + c.offset;
        if (c.flags & field::Unwritten) continue;
        if (c.type->kind == Kind::Maybe && reinterpret_cast<const Presence*>(at)->state == Presence::Absent) continue;
        Name(c.writeKey);
        Write(*c.type, at);
    }
}

void Writer::Number(const Type& type, const char* from) {
    auto real = [&]<class T>(T number) {
        std::memcpy(&number, from, sizeof number);
        if (!std::isfinite(number)) throw DataError("JSON has no form for an infinite number");
        Digits(number);
    };
    if (type.kind == Kind::Float) real(float());
    else if (type.kind == Kind::Double) real(double());
    else if (type.kind == Kind::Unsigned) Digits(static_cast<std::uint64_t>(LoadInteger(type, from)));
    else Digits(LoadInteger(type, from));
}

void Writer::Text(std::string_view text) {
    to += '"';
    std::size_t done = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char c = text[i];
        if (c >= 0x80) {  // invalid UTF-8 would make the whole file unreadable
            auto rest = text.substr(i);
            TakeCharacter(rest);
            if (auto size = text.size() - i - rest.size(); size > 1) {
                i += size - 1;
                continue;
            }
            to.append(text, done, i - done).append("\\ufffd");
            done = i + 1;
            continue;
        }
        if (c >= 0x20 && c != '"' && c != '\\') continue;
        to.append(text, done, i - done);
        done = i + 1;
        static constexpr char hex[] = "0123456789abcdef";
        if (c == '\n') to += "\\n";
        else if (c < 0x20) ((to += "\\u00") += hex[c >> 4]) += hex[c & 15];
        else (to += '\\') += char(c);
    }
    to.append(text, done);
    to += '"';
}

}  // namespace

void WriteJson(std::string& to, const Type& type, const void* from, bool indented) {
    Writer(to, indented).Write(type, static_cast<const char*>(from));
}

}  // namespace rt
