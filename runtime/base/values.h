// Small value wrappers for serialized data.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>
#include "runtime/base/reflected.h"
#include "runtime/base/shared.h"

namespace rt {

// Distinguishes an absent field, an explicit null, and a given (possibly empty) value.
struct Presence {
    enum State : unsigned char { Absent, Null, Given } state = Absent;
};
template <class T> class Maybe : public Presence {
public:
    Maybe() = default;
    Maybe(T v) : value(std::move(v)) { state = Given; }
    explicit operator bool() const { return state == Given; }
    T& operator*() { return value; }
    const T& operator*() const { return value; }
    T* operator->() { return &value; }
    const T* operator->() const { return &value; }
    T& Emplace() {
        state = Given;
        value = T();
        return value;
    }
    friend bool operator==(const Maybe&, const Maybe&) = default;

private:
    T value{};
};
inline bool operator==(const Presence& a, const Presence& b) { return a.state == b.state; }

// MessagePack only: an unused array position, a UTC timestamp, and a value that stays encoded.
struct UnusedField {};
struct Time {
    std::int64_t seconds = -62135596800;  // year 1
    std::uint32_t nanoseconds = 0;
    friend bool operator==(const Time&, const Time&) = default;
};
struct RawMsgpack {
    std::string bytes;
};

// A JSON fragment that is kept unparsed.
struct RawJson {
    std::string text;
};

// An owned polymorphic value, such as one tween in a list. Copying clones it.
template <class T> class Polymorphic {
public:
    Polymorphic() = default;
    explicit Polymorphic(T* value) : value(value) {}
    Polymorphic(const Polymorphic& o) : value(o.value ? static_cast<T*>(CloneReflected(*o.value)) : nullptr) {}
    Polymorphic(Polymorphic&&) noexcept = default;
    Polymorphic& operator=(Polymorphic o) noexcept {
        value.swap(o.value);
        return *this;
    }
    T* get() const { return value.get(); }
    T* operator->() const { return value.get(); }
    T& operator*() const { return *value; }
    explicit operator bool() const { return bool(value); }

private:
    std::unique_ptr<T> value;
};

// An immutable shared list, compared by identity.
template <class T> class List {
public:
    List() = default;
    List(std::vector<T> all) : all(MakeShared<const std::vector<T>>(std::move(all))) {}
    auto begin() const { return Get().begin(); }
    auto end() const { return Get().end(); }
    std::size_t size() const { return Get().size(); }
    const T& operator[](std::size_t i) const { return Get().at(i); }
    explicit operator bool() const { return bool(all); }
    const std::vector<T>& operator*() const { return Get(); }
    std::vector<T>& Renew() {
        auto fresh = MakeShared<std::vector<T>>();
        all = fresh;
        return *fresh;
    }  // for deserialization
    friend bool operator==(const List& a, const List& b) { return a.all == b.all; }

private:
    const std::vector<T>& Get() const {
        static const std::vector<T> nothing;
        return all ? *all : nothing;
    }
    Shared<const std::vector<T>> all;
};

}  // namespace rt
