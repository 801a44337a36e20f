// Shared ownership with checked access: dereferencing a null Shared throws, so a missing record is an error that is caught
// and logged instead of undefined behavior.
#pragma once
#include <memory>
#include <type_traits>
#include <utility>

namespace rt {

[[noreturn]] void ThrowNullShared();

template <class T> class Shared : public std::shared_ptr<T> {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    using std::shared_ptr<T>::shared_ptr;
    Shared(std::shared_ptr<T> pointer) : std::shared_ptr<T>(std::move(pointer)) {}

    T* operator->() const {
        if (T* target = this->get()) return target;
        ThrowNullShared();
    }
    std::add_lvalue_reference_t<T> operator*() const { return *operator->(); }
};

template <class T, class... Args> Shared<T> MakeShared(Args&&... args) {
    return std::make_shared<T>(std::forward<Args>(args)...);
}

// Downcasts. DynamicCast returns null if the target is not a T.
template <class T, class U> Shared<T> StaticCast(const std::shared_ptr<U>& from) { return {from, static_cast<T*>(from.get())}; }
template <class T, class U> Shared<T> DynamicCast(const std::shared_ptr<U>& from) { return std::dynamic_pointer_cast<T>(from); }

}  // namespace rt
