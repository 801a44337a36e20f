// JSON serialization for every type with FIELDS.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include "runtime/forward.h"

namespace rt {

template <class T> constexpr const Type* TypeOf();

// The message includes the location: "Shop.json: row 17, item_id_03: a whole number was expected, not text".
struct DataError : std::runtime_error {
    using runtime_error::runtime_error;
};

// Resolves names in the JSON to content addresses.
class JsonLinks {
public:
    virtual void Link(const Type& type, void* field, std::string_view name, const std::string& where) = 0;

protected:
    ~JsonLinks() = default;
};

// How null entries of lists and maps are read. Dropped, for untrusted input, drops them unless positions matter: in lists
// of plain values and in lists that are filled in place.
enum class Nulls : bool { Kept, Dropped };

// Keys match exactly, else ignoring case. Unknown keys are skipped; missing keys leave their field unchanged.
void ReadJson(std::string_view text, std::string_view source, const Type& type, void* to, JsonLinks* links = nullptr,
              Nulls nulls = Nulls::Kept);
// Frees this thread's parser buffer, which is about six times the size of the largest document parsed so far.
void FreeJsonMemory();
void WriteJson(std::string& to, const Type& type, const void* from, bool indented = false);

template <class T> void FromJson(std::string_view text, T& to, std::string_view source = "JSON") {
    if constexpr (requires { T::rtType; }) ReadJson(text, source, T::rtType, &to);
    else ReadJson(text, source, *TypeOf<T>(), &to);
}
template <class T> std::string ToJson(const T& from, bool indented = false) {
    std::string text;
    if constexpr (requires { T::rtType; }) WriteJson(text, T::rtType, &from, indented);
    else WriteJson(text, *TypeOf<T>(), &from, indented);
    return text;
}

}  // namespace rt
