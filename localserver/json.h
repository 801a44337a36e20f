// A mutable, untyped JSON value. The server stores players in the protocol's own format.
//
//   player["items"]["itemList"].Add({{"uid", "s1"}, {"amount", 5}});
//   if (player["stats"]["level"].Int() < 10) ...
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>
#include "runtime/base/ordered_map.h"

namespace localserver {

class Json {
public:
    using List = std::vector<Json>;
    using Map = rt::OrderedMap<std::string, Json>;

    Json() = default;
    template <class T>
        requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
    Json(T v) {
        if constexpr (std::is_same_v<T, bool>) value = v;
        else if constexpr (std::is_floating_point_v<T>) value = double(v);
        else value = std::int64_t(v);
    }
    Json(std::string v) : value(std::move(v)) {}
    Json(const char* v) : value(std::string(v)) {}
    Json(List v) : value(std::move(v)) {}
    Json(Map v) : value(std::move(v)) {}
    Json(std::initializer_list<std::pair<std::string, Json>> all);

    static Json Read(std::string_view text);  // throws on invalid JSON
    std::string Text() const;

    // Reading an absent key yields null, 0 or empty; non-const access creates it.
    const Json& operator[](std::string_view key) const;
    Json& operator[](std::string_view key);
    bool Has(std::string_view key) const { return bool((*this)[key]); }
    explicit operator bool() const { return !std::holds_alternative<std::monostate>(value); }
    std::int64_t Int() const;
    double Number() const;
    std::string String() const;  // a number is converted to text
    bool IsTrue() const { return Int() != 0; }
    const List& All() const;
    List& All();
    const Map& Entries() const;
    Map& Entries();
    void Add(Json entry) { All().push_back(std::move(entry)); }
    bool IsMap() const { return std::holds_alternative<Map>(value); }
    void Erase(std::string_view key) { Entries().Erase(key); }
    void RemoveNulls();  // from all nested maps

    Json& operator+=(std::int64_t amount) { return *this = Int() + amount; }
    // Compares as text, because the protocol writes an id as 7 in one place and as "7" in another.
    bool operator==(const Json& other) const { return String() == other.String(); }

    // For lists. Find returns the first entry whose `key` has that value, or null.
    bool Contains(const Json& entry) const;
    const Json* Find(std::string_view key, const Json& wanted) const;
    Json* Find(std::string_view key, const Json& wanted) { return const_cast<Json*>(std::as_const(*this).Find(key, wanted)); }
    void RemoveWhere(std::string_view key, const Json& unwanted);  // every such entry

private:
    void Write(std::string& to) const;
    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Map> value;
};

}  // namespace localserver
