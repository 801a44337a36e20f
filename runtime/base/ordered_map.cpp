#include "runtime/base/ordered_map.h"

#include <functional>

namespace rt {

std::uint32_t HashOf(std::string_view text) { return static_cast<std::uint32_t>(std::hash<std::string_view>()(text)); }

void KeyIndex::Add(std::uint32_t hash, std::uint32_t position) {
    if (slots.size() < 2 * ++used) Grow();
    std::size_t mask = slots.size() - 1, i = hash & mask;
    while (slots[i].position != npos) i = (i + 1) & mask;
    slots[i] = {hash, position};
}

void KeyIndex::Grow() {
    std::vector<Slot> old(slots.empty() ? 8 : slots.size() * 2, Slot{0, npos});
    old.swap(slots);
    for (Slot s : old)
        if (s.position != npos) {
            std::size_t mask = slots.size() - 1, i = s.hash & mask;
            while (slots[i].position != npos) i = (i + 1) & mask;
            slots[i] = s;
        }
}

void KeyIndex::Erase(std::uint32_t hash, std::uint32_t position) {
    std::size_t mask = slots.size() - 1, hole = hash & mask;
    while (slots[hole].position != position) hole = (hole + 1) & mask;
    // Backward-shift deletion keeps probe sequences free of gaps.
    for (std::size_t i = (hole + 1) & mask; slots[i].position != npos; i = (i + 1) & mask)
        if (((i - slots[i].hash) & mask) >= ((i - hole) & mask)) {
            slots[hole] = slots[i];
            hole = i;
        }
    slots[hole].position = npos;
    --used;
    for (Slot& s : slots)
        if (s.position != npos && s.position > position) --s.position;
}

}  // namespace rt
