// JSON from and to everything that FIELDS describes.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace rt {

struct Type;
template <class T> constexpr const Type* TypeOf();

// Says where: "Shop.json: row 17, item_id_03: a whole number was expected, not text".
struct DataError : std::runtime_error {
    using runtime_error::runtime_error;
};

// Gives meaning to what a text can only name: parts of the same tree, and content by address.
class JsonLinks {
public:
    virtual void Link(const Type& type, void* field, std::string_view name, const std::string& where) = 0;

protected:
    ~JsonLinks() = default;
};

// Whether null makes an entry of a list or map: always; or, in what strangers send, only where places count: among plain
// values, and in a list that is filled in place.
enum class Nulls : bool { Kept, LeftOut };

// A key fits exactly or else but for letter case; unknown keys are skipped, missing ones leave their field as it is.
void ReadJson(std::string_view text, std::string_view source, const Type& type, void* to, JsonLinks* links = nullptr,
              Nulls nulls = Nulls::Kept);
// A thread keeps memory for its next text, some six times the size of the largest so far. This lets it go.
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
