// Loads by address. What somebody holds already is there inside the call; everything else comes in a later frame, in the
// order in which it was asked for.
//
//  auto load = Load<Sprite>("bg_lobby");              // or in a routine: SpritePtr picture = co_await Load<Sprite>("bg_lobby");
//  LoadList<Sprite> banners({"banner_1", "banner_2"});
//
// Every load has a handle of its own, and copies of it are the same handle. It holds its result until it is released or
// the last copy is gone; who uses the result holds it too.
#pragma once
#include <compare>
#include "runtime/base/shared.h"
#include "runtime/content/content.h"
#include "runtime/frame/routine.h"

namespace rt {

class Scene;

// A list of keys, each an address or a label, may mean the files of the first one that has any, of all, or those that all
// of them share.
enum class Merge { First, Union, Intersection };
enum class LoadStatus { None, Loading, Succeeded, Failed };
struct LoadState;

class AnyLoad {
public:
    AnyLoad() = default;
    bool Valid() const;  // asked for and not released yet
    LoadStatus Status() const;
    bool Done() const { return Status() != LoadStatus::Loading; }
    float Fraction() const;  // 0 to 1
    std::string Error() const;
    std::string DebugName() const;
    // Lets go of the result. Only the first time counts, for all copies.
    void Release() const;
    template <class T> Shared<T> As() const {
        return Found().empty() ? nullptr : DynamicCast<T>(Found().front());
    }
    template <class T> std::vector<Shared<T>> AllAs() const {
        std::vector<Shared<T>> all;
        for (auto& content : Found()) all.push_back(DynamicCast<T>(content));
        return all;
    }
    // In the order in which they were asked for.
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
    // The class that a template is wanted for helps to sketch it where there is no file.
    explicit Load(const std::string& address, const Type* wanted = nullptr) : AnyLoad(StartLoad(T::rtContent, address, wanted)) {}
    Shared<T> Result() const { return AnyLoad::As<T>(); }
};

// What cannot be found, and has no stand-in, is left out.
template <class T> class [[nodiscard]] LoadList : public AnyLoad {
public:
    LoadList() = default;
    explicit LoadList(const std::vector<std::string>& keys, Merge merge = Merge::Union)
        : AnyLoad(StartLoad(T::rtContent, keys, merge)) {}
    std::vector<Shared<T>> Result() const { return AnyLoad::AllAs<T>(); }
};

// Waits for a load and answers its result.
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

// Once a frame.
void DeliverLoads();

}  // namespace rt
