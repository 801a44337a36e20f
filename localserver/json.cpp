#include "localserver/json.h"

#include <simdjson.h>

#include <charconv>

#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace localserver {
namespace {

namespace dom = simdjson::dom;

Json From(dom::element element) {
    switch (element.type()) {
        case dom::element_type::ARRAY: {
            Json::List list;
            for (auto entry : dom::array(element)) list.push_back(From(entry));
            return list;
        }
        case dom::element_type::OBJECT: {
            Json::Map map;
            for (auto [key, entry] : dom::object(element)) map[key] = From(entry);
            return map;
        }
        case dom::element_type::INT64: return std::int64_t(element);
        case dom::element_type::UINT64:
        case dom::element_type::DOUBLE: return double(element);
        case dom::element_type::STRING: return std::string(std::string_view(element));
        case dom::element_type::BOOL: return bool(element);
        default: return {};
    }
}

}  // namespace

Json::Json(std::initializer_list<std::pair<std::string, Json>> all) : value(Map()) {
    for (auto& [key, entry] : all) (*this)[key] = entry;
}

Json Json::Read(std::string_view text) {
    dom::parser parser;
    return From(parser.parse(text.data(), text.size()));
}

std::string Json::Text() const {
    std::string text;
    Write(text);
    return text;
}

const Json& Json::operator[](std::string_view key) const {
    static const Json null;
    auto* found = Entries().Find(key);
    return found ? *found : null;
}

Json& Json::operator[](std::string_view key) { return Entries()[key]; }

std::int64_t Json::Int() const {
    if (auto* number = std::get_if<std::int64_t>(&value)) return *number;
    if (auto* number = std::get_if<double>(&value)) return std::int64_t(*number);
    if (auto* yes = std::get_if<bool>(&value)) return *yes;
    std::int64_t number = 0;
    if (auto* text = std::get_if<std::string>(&value)) std::from_chars(text->data(), text->data() + text->size(), number);
    return number;
}

double Json::Number() const {
    auto* number = std::get_if<double>(&value);
    return number ? *number : double(Int());
}

bool Json::Contains(const Json& entry) const { return std::find(All().begin(), All().end(), entry) != All().end(); }

const Json* Json::Find(std::string_view key, const Json& wanted) const {
    auto text = wanted.String();
    for (auto& entry : All())
        if (entry.Has(key) && entry[key].String() == text) return &entry;
    return nullptr;
}

void Json::RemoveWhere(std::string_view key, const Json& unwanted) {
    std::erase_if(All(), [key, text = unwanted.String()](const Json& entry) { return entry[key].String() == text; });
}

void Json::RemoveNulls() {
    if (auto* list = std::get_if<List>(&value))
        for (auto& entry : *list) entry.RemoveNulls();
    if (!IsMap()) return;
    std::vector<std::string> nulls;
    for (auto& [key, entry] : Entries()) {
        if (entry) entry.RemoveNulls();
        else nulls.push_back(key);
    }
    for (auto& key : nulls) Erase(key);
}

std::string Json::String() const {
    if (auto* number = std::get_if<std::int64_t>(&value)) return std::to_string(*number);
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    return *this ? Text() : "";
}

const Json::List& Json::All() const {
    static const List empty;
    auto* list = std::get_if<List>(&value);
    return list ? *list : empty;
}
const Json::Map& Json::Entries() const {
    static const Map empty;
    auto* map = std::get_if<Map>(&value);
    return map ? *map : empty;
}
Json::List& Json::All() {
    if (!*this) value = List();
    return std::get<List>(value);
}
Json::Map& Json::Entries() {
    if (!*this) value = Map();
    return std::get<Map>(value);
}

void Json::Write(std::string& to) const {
    auto write = [&](auto& v) {
        using T = std::decay_t<decltype(v)>;
        if constexpr (std::is_same_v<T, std::monostate>) to += "null";
        else if constexpr (std::is_same_v<T, List>) {
            to += '[';
            for (auto& entry : v) {
                if (&entry != &v.front()) to += ',';
                entry.Write(to);
            }
            to += ']';
        } else if constexpr (std::is_same_v<T, Map>) {
            to += '{';
            for (auto& [key, entry] : v) {
                if (to.back() != '{') to += ',';
                to += rt::ToJson(key) + ':';
                entry.Write(to);
            }
            to += '}';
        } else to += rt::ToJson(v);
    };
    std::visit(write, value);
}

}  // namespace localserver
