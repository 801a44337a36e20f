// A mutable, untyped JSON value. The server stores players in the protocol's own format.
//
//   player["items"]["itemList"].Add({{"uid", "s1"}, {"amount", 5}});
//   if (player["stats"]["level"].Int() < 10) ...
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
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
    std::string String() const;  // a number is converted to text
    bool IsTrue() const { return Int() != 0; }
    const List& All() const;
    List& All();
    const Map& Entries() const;
    Map& Entries();
    void Add(Json entry) { All().push_back(std::move(entry)); }

private:
    void Write(std::string& to) const;
    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Map> value;
};

}  // namespace localserver
