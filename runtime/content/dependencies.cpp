/*
 * Walks parsed JSON and a type description side by side and collects the addresses found where the
 * type has content. List chooses by kind and ListFields pairs members with fields; they call each
 * other until they reach content or a plain value. Whatever does not fit the type is passed over
 * silently, and repeated addresses are listed repeatedly.
 */
#include "runtime/content/dependencies.h"

#include "runtime/base/field_table.h"
#include "runtime/object/component.h"

#include <simdjson.h>

namespace rt {
namespace {

using simdjson::dom::element;

struct Lister {
    std::vector<ContentDependency>& to;

    void List(const Type& type, element value) {
        std::string_view name;
        switch (type.kind) {
            case Kind::Content:
                // get() returns an error code, so "!" means success. The name is copied because
                // the view points into the parser's memory, which ends with ListDependencies.
                if (!value.get(name) && !name.empty()) to.push_back({type.content, std::string(name)});
                return;
            case Kind::Polymorphic:
                // The JSON itself names the concrete type in "class"; if that is absent or
                // unknown, nothing below this value is listed.
                if (!value["class"].get(name))
                    if (auto* found = FindClass(name)) ListFields(*found, value);
                return;
            case Kind::Record: ListFields(type, value); return;
            case Kind::Pointer:
            case Kind::Maybe: List(*type.element, value); return;
            case Kind::Array:
            case Kind::List: EachEntry(value, [&](element entry) { List(*type.element, entry); }); return;
            case Kind::Map: EachMember(value, [&](std::string_view, element entry) { List(*type.element, entry); }); return;
            default: return;
        }
    }

    void ListFields(const Type& type, element value) {
        EachMember(value, [&](std::string_view key, element member) {
            bool exact;
            // A key without a field is skipped with all that it contains.
            if (auto* column = FieldTable::Of(type).Find(key, exact)) List(*column->type, member);
        });
    }

    template <class F> static void EachEntry(element value, F visit) {
        simdjson::dom::array all;
        if (!value.get(all))
            for (auto entry : all) visit(entry);
    }
    template <class F> static void EachMember(element value, F visit) {
        simdjson::dom::object all;
        if (!value.get(all))
            for (auto member : all) visit(member.key, member.value);
    }
};

}  // namespace

void ListDependencies(std::string_view json, const Type& type, std::vector<ContentDependency>& to) {
    simdjson::dom::parser parser;
    element top;
    if (!parser.parse(json.data(), json.size()).get(top)) Lister{to}.List(type, top);
}

}  // namespace rt
