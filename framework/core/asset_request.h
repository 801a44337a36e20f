// Content requests. The caller creates one, adds callbacks, starts it, and releases the result when done with it. The asset
// manager releases non-permanent results at scene exit.
//
//   AssetLoader::AssetRequest<Sprite>("bg_lobby", CacheMethod::CacheUntilSceneExit)->OnCompleted({this, &X::Show})->Load();
#pragma once
#include <deque>
#include "framework/core/cache_method.h"
#include "framework/core/service.h"
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/content/load.h"

namespace Norvane {

// The common interface of single loads and sequences, which lets a sequence hold either kind.
// Starting a request or chaining callbacks calls shared_from_this(), so an object must be owned by
// a shared pointer before it is used. AssetLoader creates requests that way.
class IAssetRequest : public Entity, public std::enable_shared_from_this<IAssetRequest> {
public:
    virtual bool IsValid() const = 0;
    virtual bool IsLoading() const = 0;
    // A fraction from 0 to 1, not a percentage.
    virtual float PercentCompletion() const = 0;
    virtual void Load() = 0;
    virtual void Cancel() = 0;  // drops the callbacks and releases the result when it arrives
    virtual void Release() = 0;
    // In a coroutine: co_await request->LoadUntilDone();
    virtual Ended LoadUntilDone() = 0;

protected:
    // A sequence subscribes to the progress of its requests through IAssetRequest pointers.
    // Deriving from this class does not give access to a protected member of another object
    // through such a pointer, so the friend declaration is needed.
    friend class AssetSequence;
    Event<float> onAssetUpdate;

public:
    // Unused interface (docs/architecture.md)
    virtual bool IsCancelled() const = 0;
};

// Base of single-address and list requests.
class AssetRequestBase : public IAssetRequest {
public:
    // Asks the load itself rather than a flag of the request, so it also turns false when the
    // asset manager releases the load at scene exit.
    bool IsValid() const override { return loader.Valid(); }
    bool IsLoading() const override { return isLoading; }
    float PercentCompletion() const override { return percentCompletion; }
    void Load() override;
    void Cancel() override;
    void Release() override;
    Ended LoadUntilDone() override;
    // This method hides the type of the same name inside the class, which is why the type is
    // written with its namespace here and in the derived classes.
    Norvane::CacheMethod CacheMethod() const { return cacheMethod; }

protected:
    // The manager's coroutine drives the protected part: Start() once, Report() while the load
    // runs, then Finish().
    friend class EngineKeyloadManager;
    AssetRequestBase(std::vector<std::string> keys, Norvane::CacheMethod cacheMethod, bool isList)
        : keys(std::move(keys)), cacheMethod(cacheMethod), isList(isList) {}
    virtual AnyLoad Start() = 0;
    virtual const char* TypeName() const = 0;
    virtual void EndCallbacks(bool call) = 0;  // callbacks last for one load

    void Report(float percent);
    void Finish(AnyLoad finished);

    std::string Keys() const;  // joined with ";"

    const std::vector<std::string> keys;
    // Empty until Finish() stores the ended load. During a repeated load it still refers to the
    // previous one.
    AnyLoad loader;

private:
    RoutineHandle Begin();

    const Norvane::CacheMethod cacheMethod;
    const bool isList;
    // Begin() sets the first and resets the second. Finish() clears only isLoading, so
    // IsCancelled() stays true until the next start.
    bool isLoading = false, isCancelled = false;
    float percentCompletion = 0;
    double spendTime = 0;  // the start time while loading, then the duration

public:
    // Unused interface (docs/architecture.md)
    bool IsCancelled() const override { return isCancelled; }
};

// Adds the callbacks; the completion callback receives the request itself.
template <class Request> class CallingRequest : public AssetRequestBase {
public:
    using Pointer = Shared<Request>;
    Pointer OnUpdate(Action<float> callback) { return Add(onAssetUpdate, std::move(callback)); }
    Pointer OnCompleted(Action<Request&> callback) { return Add(onAssetReady, std::move(callback)); }

protected:
    using AssetRequestBase::AssetRequestBase;

private:
    // An empty callback is skipped, so callers may pass one when they have nothing to run. The
    // cast returns the concrete request type, which keeps OnUpdate(), OnCompleted() and Load()
    // chainable.
    template <class E, class A> Pointer Add(E& event, A callback) {
        if (callback) event += std::move(callback);
        return StaticCast<Request>(shared_from_this());
    }
    void EndCallbacks(bool call) override {
        onAssetUpdate.Clear();
        // The callbacks are moved out before they are called. A callback that adds another one for
        // a further load thus adds it to the emptied event, where it survives this call. For a
        // cancelled request they are dropped without being called.
        auto ready = std::exchange(onAssetReady, {});
        if (call) ready(static_cast<Request&>(*this));
    }

    Event<Request&> onAssetReady;
};

template <class T> class AssetRequest final : public CallingRequest<AssetRequest<T>> {
public:
    // The braces make a list of exactly one key, so AddressKey() can rely on front().
    AssetRequest(std::string addressKey, Norvane::CacheMethod cacheMethod, const Type* wanted = nullptr)
        : CallingRequest<AssetRequest>({std::move(addressKey)}, cacheMethod, false), wanted(wanted) {}
    const std::string& AddressKey() const { return this->keys.front(); }
    // Null after a failed load; the audio manager uses this as its test for failure.
    Shared<T> Result() const { return this->loader.template As<T>(); }

private:
    AnyLoad Start() override { return rt::Load<T>(AddressKey(), wanted); }
    const char* TypeName() const override { return T::rtContent.name; }

    const Type* wanted;
};

ENUM(EMergeMode, None, UseFirst, Union, Intersection)
Merge MergeOf(EMergeMode mode);

template <class T> class AssetListRequest final : public CallingRequest<AssetListRequest<T>> {
public:
    // Inside the parentheses the name means the parameter, outside them the member. An undefined
    // mode therefore throws when the request is created, not when it is loaded.
    AssetListRequest(std::vector<std::string> addressKeys, EMergeMode mergeMode, Norvane::CacheMethod cacheMethod)
        : CallingRequest<AssetListRequest>(std::move(addressKeys), cacheMethod, true), mergeMode(MergeOf(mergeMode)) {}
    const std::vector<std::string>& AddressKeys() const { return this->keys; }
    std::vector<Shared<T>> Result() const { return this->loader.template AllAs<T>(); }

private:
    AnyLoad Start() override { return LoadList<T>(AddressKeys(), mergeMode); }
    const char* TypeName() const override { return T::rtContent.name; }

    const Merge mergeMode;

public:
    // Unused interface (docs/architecture.md)
    Merge MergeMode() const { return mergeMode; }
};

// Loads several requests sequentially.
class AssetSequence final : public IAssetRequest {
public:
    using Pointer = Shared<AssetSequence>;
    Pointer Append(Shared<IAssetRequest> request);
    template <class T> Pointer Append(std::string addressKey, Action<AssetRequest<T>&> onAssetReady, CacheMethod cacheMethod) {
        // The caller's callback is added before the sequence takes the request, and belongs to
        // this request alone. The sequence's own OnCompleted() callbacks run after all requests
        // have ended.
        return Append(MakeShared<AssetRequest<T>>(std::move(addressKey), cacheMethod)->OnCompleted(std::move(onAssetReady)));
    }
    template <class T> Pointer Append(std::vector<std::string> addressKeys, EMergeMode mergeMode,
                                      Action<AssetListRequest<T>&> onAssetReady, CacheMethod cacheMethod) {
        return Append(MakeShared<AssetListRequest<T>>(std::move(addressKeys), mergeMode, cacheMethod)
                          ->OnCompleted(std::move(onAssetReady)));
    }
    Pointer OnUpdate(Action<float> callback);
    Pointer OnCompleted(Action<> callback);
    float PercentCompletion() const override { return percentCompletion; }
    void Load() override;
    Ended LoadUntilDone() override;

    // Not supported by a sequence: these throw.
    bool IsValid() const override;
    bool IsLoading() const override;
    void Cancel() override;
    void Release() override;

private:
    // Static with a shared pointer as parameter, because a coroutine keeps its parameters until it
    // ends. The sequence thus outlives a caller that drops it right after Load().
    static Routine LoadAll(Pointer sequence);
    Pointer Self() { return StaticCast<AssetSequence>(shared_from_this()); }
    void Recompute();

    std::deque<Shared<IAssetRequest>> requestPool;
    Event<> onAssetReady;
    // Changes only in Recompute(), and so only while someone listens to the sequence's progress.
    float percentCompletion = 0;

public:
    // Unused interface (docs/architecture.md)
    bool IsCancelled() const override;  // throws
};

// Creates requests without starting them, so that callbacks can be added before Load(). Its
// methods have the same names as the request types, hence the namespace in front of the types.
struct AssetLoader {
    template <class T> static Shared<Norvane::AssetRequest<T>> AssetRequest(std::string addressKey, CacheMethod cacheMethod,
                                                                            const Type* wanted = nullptr) {
        // This only logs an error; the request is still created with the empty key.
        if (addressKey.empty()) RefuseEmptyKey();
        return MakeShared<Norvane::AssetRequest<T>>(std::move(addressKey), cacheMethod, wanted);
    }
    template <class T> static Shared<Norvane::AssetListRequest<T>> AssetListRequest(std::vector<std::string> addressKeys,
                                                                                    EMergeMode mergeMode,
                                                                                    CacheMethod cacheMethod) {
        return MakeShared<Norvane::AssetListRequest<T>>(std::move(addressKeys), mergeMode, cacheMethod);
    }
    // Loading a sequence without requests completes at once and still calls its completion
    // callbacks.
    static AssetSequence::Pointer Sequence() { return MakeShared<AssetSequence>(); }

private:
    static void RefuseEmptyKey();
};

}  // namespace Norvane
