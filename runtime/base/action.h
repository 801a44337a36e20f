// Callbacks bound to an owner (Action) and multicast events (Event).
#pragma once
#include <cstring>
#include <exception>
#include <memory>
#include <vector>
#include "runtime/base/entity.h"

namespace rt {

// Two actions made from the same object and method are equal. Calling one is a no-op once the object is destroyed.
template <class... Args> class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class F>
        requires(std::is_empty_v<F> && (std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>))
    Action(F f) : call(&CallCode<F>), code(std::make_shared<F>(std::move(f))) {}
    // A free function; actions made from the same function are equal.
    template <class R, class... Taken> Action(R (*f)(Taken...)) : call(&CallFunction<R (*)(Taken...)>) {
        std::memcpy(method, &f, sizeof f);
    }
    // A lambda that captures needs an owner: Action(this, [=, this] { ... }).
    // Methods and lambdas may omit the arguments.
    template <class T, class F>
        requires std::is_base_of_v<Entity, T>
    Action(T* object, F f) : owner(object, object), owned(true) {
        if constexpr (std::is_member_function_pointer_v<F>) {
            static_assert(sizeof f == sizeof method);
            std::memcpy(method, &f, sizeof f);
            call = &CallMethod<T, F>;
        } else {
            code = std::make_shared<F>(std::move(f));
            call = &CallCode<F>;
        }
    }

    void operator()(Args... args) const {
        if (!*this) return;
        auto keep = *this;  // the handler may replace this very action
        keep.call(keep, std::forward<Args>(args)...);
    }
    explicit operator bool() const { return call && (!owned || owner.Get()); }
    friend bool operator==(const Action& a, const Action& b) {
        return a.owner.Same(b.owner) && a.call == b.call && a.code == b.code && !std::memcmp(a.method, b.method, sizeof a.method);
    }

private:
    template <class T, class F> static void CallMethod(const Action& a, Args... args) {
        F f;
        std::memcpy(&f, a.method, sizeof f);
        auto* object = static_cast<T*>(a.owner.Get());
        if constexpr (std::is_invocable_v<F, T*, Args...>) (object->*f)(std::forward<Args>(args)...);
        else (object->*f)();
    }
    template <class F> static void CallFunction(const Action& a, Args... args) {
        F f;
        std::memcpy(&f, a.method, sizeof f);
        if constexpr (std::is_invocable_v<F, Args...>) f(std::forward<Args>(args)...);
        else f();
    }
    template <class F> static void CallCode(const Action& a, Args... args) {
        auto& f = *static_cast<F*>(a.code.get());
        if constexpr (std::is_invocable_v<F&, Args...>) f(std::forward<Args>(args)...);
        else f();
    }

    void (*call)(const Action&, Args...) = nullptr;
    AnyRef owner;
    std::uintptr_t method[2] = {};
    std::shared_ptr<void> code;
    bool owned = false;
};

void LogHandlerError(const std::exception& error);

// Calls handlers in order of registration, over a snapshot: changes made while it is raised apply to the next call.
template <class... Args> class Event {
public:
    using Handler = Action<Args...>;

    void operator+=(Handler a) { Mutable().push_back(std::move(a)); }
    void operator-=(const Handler& a) {
        if (!handlers) return;
        auto& all = Mutable();
        for (auto i = all.size(); i-- > 0;)
            if (all[i] == a) {
                all.erase(all.begin() + std::ptrdiff_t(i));
                break;
            }
    }
    void Clear() { handlers.reset(); }
    std::size_t Count() const { return handlers ? handlers->size() : 0; }
    void operator()(Args... args) const {
        if (!handlers) return;
        auto all = handlers;
        for (auto& handler : *all) handler(args...);
    }
    // Like operator(), but an exception in one handler is logged and the remaining handlers still run.
    void RaiseGuarded(Args... args) const {
        if (!handlers) return;
        auto all = handlers;
        for (auto& handler : *all) try {
                handler(args...);
            } catch (const std::exception& e) { LogHandlerError(e); }
    }

private:
    // Copy-on-write, so that raising the event does not allocate.
    std::vector<Handler>& Mutable() {
        if (!handlers) handlers = std::make_shared<std::vector<Handler>>();
        else if (handlers.use_count() > 1) handlers = std::make_shared<std::vector<Handler>>(*handlers);
        return *handlers;
    }
    std::shared_ptr<std::vector<Handler>> handlers;
};

}  // namespace rt
