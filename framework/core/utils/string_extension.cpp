/*
 * Turns values into log text by walking their type tables. Dump drives the recursion: Simple
 * handles values that need no breakdown, DumpFields lists the fields of a record, and Entries
 * collects the elements of containers and pointers, both of the latter calling Dump again. The
 * depth passed along sets the indentation, decides whether a type prefix is written, and ends the
 * recursion.
 */
#include "framework/core/utils/string_extension.h"

#include "runtime/base/field_table.h"
#include "runtime/base/type.h"
#include "runtime/content/content.h"

namespace Norvane {
namespace {

// Also stops records that reach themselves through pointers, since each field adds a level.
constexpr int deepest = 10;

// The kind is tested first because other types may have no element.
bool IsVector(const Type& type) { return type.kind == Kind::Array && type.element->kind == Kind::Float && type.count <= 4; }

std::string ShortName(const Type& type) {
    // The type's own name wins, then the name of its enumeration, then the vector form, and only
    // then a name for the kind.
    if (*type.name) return type.name;
    if (type.members) return std::string(type.members().name);
    if (IsVector(type)) return "Vector" + std::to_string(type.count);
    switch (type.kind) {
        case Kind::Bool: return "bool";
        case Kind::Signed:
        // Only the width counts: eight bytes give "long", smaller ones "int", signed or not.
        case Kind::Unsigned: return type.size > 4 ? "long" : "int";
        case Kind::Float: return "float";
        case Kind::Double: return "double";
        case Kind::Text: return "string";
        case Kind::Color: return "Color";
        case Kind::Array:
        case Kind::Bytes:
        case Kind::List: return "List";
        case Kind::Map: return "Map";
        case Kind::Set: return "Set";
        case Kind::Content: return type.content->name;
        // Wrappers take the name of what they hold.
        default: return type.element ? ShortName(*type.element) : "object";
    }
}

std::string IntegerToText(const Type& type, std::int64_t number) {
    // A value that matches no member is written as digits.
    auto* member = type.members ? type.members().Find(number) : nullptr;
    return member ? std::string(member->name) : std::to_string(number);
}

std::string Dump(const Type& type, const void* value, int depth);

// The elements of a container or pointer, each as text.
std::vector<std::string> Entries(const Type& type, const void* range, int depth) {
    struct Walk {
        const Type& type;
        int depth;
        std::vector<std::string> texts;
    } walk{type, depth, {}};
    // The lambda captures nothing, so its state travels through the context pointer.
    type.each(range, &walk, [](void* context, const Key& key, const void* value) {
        auto& [type, depth, texts] = *static_cast<Walk*>(context);
        std::string text;
        // This remains the result if the type has a key but no element. Otherwise a branch below
        // replaces it, and only a map keeps the key, next to its value.
        if (type.key) text = type.key->kind == Kind::Text ? std::string(key.text) : IntegerToText(*type.key, key.number);
        if (type.kind == Kind::Map) text = "(" + text + " , " + Dump(*type.element, value, depth) + ")";
        else if (type.kind == Kind::Polymorphic) text = Dump(static_cast<const Reflected*>(value)->GetType(), value, depth);
        else if (type.element) text = Dump(*type.element, value, depth);
        texts.push_back(std::move(text));
    });
    return walk.texts;
}

// Returns nullopt for a composite value.
std::optional<std::string> Simple(const Type& type, const void* value) {
    switch (type.kind) {
        case Kind::Bool: return ToText(*static_cast<const bool*>(value));
        case Kind::Signed:
        case Kind::Unsigned: return IntegerToText(type, LoadInteger(type, value));
        case Kind::Float: return ToText(*static_cast<const float*>(value));
        case Kind::Double: return ToText(*static_cast<const double*>(value));
        case Kind::Text: return *static_cast<const std::string*>(value);
        case Kind::Raw: return static_cast<const RawJson*>(value)->text;
        // Passing depth 1 keeps Dump from putting a type prefix before each component.
        case Kind::Color: return "(" + StringExtension::ConcatToString(Entries(type, value, 1), ", ") + ")";
        case Kind::Reference:
            // Only the type name is written, so the dump does not follow references into other
            // entities.
            if (auto* entity = static_cast<Entity*>(static_cast<const AnyRef*>(value)->Get())) return entity->GetType().name;
            return "";
        default: break;
    }
    if (IsVector(type)) return "(" + StringExtension::ConcatToString(Entries(type, value, 1), ", ") + ")";
    // With neither elements to visit nor fields, nothing can be listed, so this counts as simple
    // and empty.
    if (!type.each && type.kind != Kind::Record) return "";
    return {};
}

void DumpFields(std::string& to, const Type& record, const char* value, int depth) {
    // Inherited fields come first, read from the same address and at the same depth.
    if (record.description) DumpFields(to, *record.description->base, value, depth);
    for (auto& field : record.fields) {
        auto* at = value + field.offset;
        // Such a field gets no line of its own: its fields are listed at this depth, and base()
        // adds the rest of the offset.
        if (field.base) DumpFields(to, *field.type, at + field.base(), depth);
        else
            to += "\n" + std::string(std::size_t(depth), '\t') + "(" + ShortName(*field.type) + ")" + field.name + " : " +
                  Dump(*field.type, at, depth + 1);
    }
}

std::string Dump(const Type& type, const void* value, int depth) {
    if (depth > deepest) return "";
    std::string head = "(" + ShortName(type) + ") : ";
    // Only the outermost value needs the prefix; for a field, DumpFields has already written the
    // type and name. An unnamed int 5 is "(int) : 5" at the top and "5" in a field.
    if (auto simple = Simple(type, value)) return (depth ? "" : head) + *simple;
    if (type.kind == Kind::Record) {
        std::string all = depth ? "" : ShortName(type);
        DumpFields(all, type, static_cast<const char*>(value), depth);
        return all;
    }
    // These are transparent: the content appears at the same depth without brackets, and an empty
    // one gives empty text.
    if (type.kind == Kind::Pointer || type.kind == Kind::Maybe || type.kind == Kind::Polymorphic)
        return StringExtension::ConcatToString(Entries(type, value, depth));
    // A nested container starts on its own line, indented by its depth.
    std::string indent = depth ? "\n" + std::string(std::size_t(depth), '\t') : "";
    return indent + head + "[" + StringExtension::ConcatToString(Entries(type, value, depth + 1), ", ") + "]";
}

}  // namespace

std::string StringExtension::ToStringInKiloNotation(std::int64_t val) {
    // The division cuts off the remainder: 12999 becomes 12K. Negative numbers keep all their
    // digits.
    return val < 10000 ? std::to_string(val) : std::to_string(val / 1000) + "K";
}

std::string StringExtension::AllFieldToString(const Type& type, const void* value) { return Dump(type, value, 0); }

}  // namespace Norvane
