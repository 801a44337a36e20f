// A pair in the JSON form used by saved files and servers: {"key":1,"value":2}
#pragma once
#include <string>
#include "runtime/base/fields.h"

namespace Norvane {

template <class K, class V> struct KeyValuePairJson {
    FIELDS(key, value)
    std::string ToString() const { return "[" + std::to_string(key) + ", " + std::to_string(value) + "]"; }
    friend bool operator==(const KeyValuePairJson&, const KeyValuePairJson&) = default;

    K key{};
    V value{};
};

// The pairs in use; each is registered in the .cpp file.
template <> const rt::Type KeyValuePairJson<int, int>::rtType;

}  // namespace Norvane
