// The gateway's strict MessagePack encoding: a record is an array of its fields in FIELDS order.
#pragma once
#include "runtime/base/json.h"

namespace rt {

void Pack(std::string& to, const Type& type, const void* from);
void Unpack(std::string_view from, const Type& type, void* to);

// A tagged union: one of several messages, identified by an integer key.
std::string PackUnion(int key, std::string_view message);
struct UnionValue {
    int key = 0;
    std::string message;
};  // the message is empty if the union was nil
UnionValue UnpackUnion(std::string_view from, std::string_view name);

template <class T> std::string Pack(const T& from) {
    std::string to;
    Pack(to, T::rtType, &from);
    return to;
}
template <class T> void Unpack(std::string_view from, T& to) { Unpack(from, T::rtType, &to); }

}  // namespace rt
