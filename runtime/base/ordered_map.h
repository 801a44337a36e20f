// A hash map that iterates in insertion order. String keys are looked up without allocating.
// Entries are stored in one vector, so inserting and erasing invalidate references.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace rt {

// The hash index from key to entry position. It is independent of the key type, so it is compiled once.
class KeyIndex {
public:
    struct Slot {
        std::uint32_t hash, position;
    };
    static constexpr std::uint32_t npos = ~0u;

    void Add(std::uint32_t hash, std::uint32_t position);
    void Erase(std::uint32_t hash, std::uint32_t position);  // also decrements later positions
    void clear() {
        slots.clear();
        used = 0;
    }
    template <class Same> std::uint32_t Find(std::uint32_t hash, Same same) const {
        if (slots.empty()) return npos;
        for (std::size_t mask = slots.size() - 1, i = hash & mask;; i = (i + 1) & mask) {
            if (slots[i].position == npos) return npos;
            if (slots[i].hash == hash && same(slots[i].position)) return slots[i].position;
        }
    }

private:
    void Grow();
    std::vector<Slot> slots;
    std::size_t used = 0;
};
std::uint32_t HashOf(std::string_view text);
inline std::uint32_t HashOf(std::uint64_t number) { return static_cast<std::uint32_t>((number * 0x9E3779B97F4A7C15u) >> 32); }

template <class K, class V> class OrderedMap {
    using Look = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>;  // do not write to first
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> all) {
        for (auto& [k, v] : all) (*this)[k] = v;
    }

    V* Find(Look key) {
        auto i = Place(key);
        return i == KeyIndex::npos ? nullptr : &entries[i].second;
    }
    const V* Find(Look key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(Look key) const { return Find(key); }
    V& operator[](Look key) { return *Add(key).first; }
    const V& At(Look key) const {
        if (auto* v = Find(key)) return *v;
        throw std::out_of_range("OrderedMap: no such key");
    }
    std::pair<V*, bool> Add(Look key) {  // the key's value, and whether it was inserted
        if (V* v = Find(key)) return {v, false};
        index.Add(Hash(key), static_cast<std::uint32_t>(entries.size()));
        return {&entries.emplace_back(K(key), V()).second, true};
    }
    bool Erase(Look key) {
        auto i = Place(key);
        if (i == KeyIndex::npos) return false;
        index.Erase(Hash(key), i);
        entries.erase(entries.begin() + i);
        return true;
    }
    void clear() {
        entries.clear();
        index.clear();
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    std::size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries == b.entries; }

private:
    static std::uint32_t Hash(Look key) {
        if constexpr (std::is_same_v<K, std::string>) return HashOf(key);
        else return HashOf(static_cast<std::uint64_t>(key));
    }
    std::uint32_t Place(Look key) const {
        return index.Find(Hash(key), [&](std::uint32_t i) { return entries[i].first == key; });
    }

    std::vector<value_type> entries;
    KeyIndex index;
};

}  // namespace rt
