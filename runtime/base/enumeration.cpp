#include "runtime/base/enumeration.h"

#include <algorithm>
#include <utility>

namespace rt {
namespace {

thread_local std::vector<std::int64_t>* declared = nullptr;

}  // namespace

Member::Member() : Member(declared->empty() ? 0 : declared->back() + 1) {}
Member::Member(std::int64_t value) : value(value) { declared->push_back(value); }

Enumeration::Enumeration(std::string_view name, std::string_view members, void (*declare)()) : name(name) {
    std::vector<std::int64_t> values;
    auto* outer = std::exchange(declared, &values);
    declare();
    declared = outer;
    int depth = 0;
    bool atName = true;
    for (std::size_t i = 0; i < members.size(); ++i) {
        char c = members[i];
        if (c == '(' || c == '{') ++depth;
        if (c == ')' || c == '}') --depth;
        if (c == ',' && !depth) atName = true;
        else if (atName && c != ' ') {
            std::size_t end = std::min(members.find_first_of(" =,", i), members.size());
            entries.push_back({members.substr(i, end - i), values[entries.size()]});
            atName = false;
            i = end - 1;
        }
    }
}

const Enumeration::Entry* Enumeration::Find(std::int64_t value) const {
    for (auto& e : entries)
        if (e.value == value) return &e;
    return nullptr;
}

const Enumeration::Entry* Enumeration::Find(std::string_view text) const {
    for (auto& e : entries)
        if (e.name == text) return &e;
    return nullptr;
}

}  // namespace rt
