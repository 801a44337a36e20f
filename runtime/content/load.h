// Asynchronous loading by address. Content that is in memory is delivered inside the call; everything else in a later frame, in
// request order, except that nothing waits for another load's download.
//
//  auto load = Load<Sprite>("bg_lobby");              // or in a routine: SpritePtr sprite = co_await Load<Sprite>("bg_lobby");
//  LoadList<Sprite> banners({"banner_1", "banner_2"});
//
// Each load has its own handle, shared by its copies. The handle keeps the result alive until it is released or the last
// copy is destroyed.
#pragma once
#include <compare>
#include "runtime/base/shared.h"
#include "runtime/content/content.h"
#include "runtime/forward.h"
#include "runtime/frame/routine.h"

namespace rt {

// How a list of keys (addresses or labels) is combined: the files of the first key that has any, of all keys, or those
// common to all keys.
enum class Merge { First, Union, Intersection };
enum class LoadStatus { None, Loading, Succeeded, Failed };

class AnyLoad {
public:
    AnyLoad() = default;
    bool Valid() const;  // started and not yet released
    LoadStatus Status() const;
    bool Done() const { return Status() != LoadStatus::Loading; }
    float Fraction() const;  // 0 to 1
    std::string Error() const;
    std::string DebugName() const;
    // Drops the result, for all copies of the handle.
    void Release() const;
    template <class T> Shared<T> As() const { return Found().empty() ? nullptr : DynamicCast<T>(Found().front()); }
    template <class T> std::vector<Shared<T>> AllAs() const {
        std::vector<Shared<T>> all;
        for (auto& content : Found()) all.push_back(DynamicCast<T>(content));
        return all;
    }
    // Ordered by request time.
    friend bool operator==(const AnyLoad&, const AnyLoad&) = default;
    friend std::strong_ordering operator<=>(const AnyLoad& a, const AnyLoad& b) { return a.Id() <=> b.Id(); }

protected:
    explicit AnyLoad(Shared<LoadState> state) : state(std::move(state)) {}
    int Id() const;
    const std::vector<Shared<Content>>& Found() const;
    Shared<LoadState> state;
};

Shared<LoadState> StartLoad(const ContentKind& kind, const std::string& address, const Type* wanted);
Shared<LoadState> StartLoad(const ContentKind& kind, const std::vector<std::string>& keys, Merge merge);

template <class T> class [[nodiscard]] Load : public AnyLoad {
public:
    Load() = default;
    // `wanted` is the component that the caller expects on a template; it selects the placeholder if there is no file.
    explicit Load(const std::string& address, const Type* wanted = nullptr) : AnyLoad(StartLoad(T::rtContent, address, wanted)) {}
    Shared<T> Result() const { return AnyLoad::As<T>(); }
};

// Addresses with neither a file nor a placeholder are skipped.
template <class T> class [[nodiscard]] LoadList : public AnyLoad {
public:
    LoadList() = default;
    explicit LoadList(const std::vector<std::string>& keys, Merge merge = Merge::Union)
        : AnyLoad(StartLoad(T::rtContent, keys, merge)) {}
    std::vector<Shared<T>> Result() const { return AnyLoad::AllAs<T>(); }
};

// Awaits a load and returns its result.
template <class L> class [[nodiscard]] AwaitLoad final : public Wait {
public:
    explicit AwaitLoad(L load) : load(std::move(load)) {}
    auto await_resume() const { return load.Result(); }

private:
    bool Ready() override { return load.Done(); }
    L load;
};
template <class L>
    requires std::is_base_of_v<AnyLoad, L>
AwaitLoad<L> operator co_await(L load) {
    return AwaitLoad<L>(std::move(load));
}

// Called once per frame.
void DeliverLoads();

}  // namespace rt
