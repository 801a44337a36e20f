/*
 * Takes a request from its start to its callbacks. Begin() passes the request to the asset
 * manager's coroutine, which calls Report() while the load runs and Finish() when it has ended. A
 * sequence awaits its requests one after another and averages their progress into its own. Both
 * coroutines hold a shared pointer, so a request stays alive while it loads even if the caller
 * drops it.
 */
#include "framework/core/asset_request.h"

#include <stdexcept>

#include "framework/core/asset_manager.h"
#include "framework/core/engine.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/frame/clock.h"

namespace Norvane {

RoutineHandle AssetRequestBase::Begin() {
    spendTime = Clock::Real();
    isLoading = true;
    isCancelled = false;
    auto self = StaticCast<AssetRequestBase>(shared_from_this());
    return StartRoutine(nullptr, "load " + Keys(), IfRunning::Parallel, Engine::AssetManager()->LoadAssetAsync(std::move(self)));
}

void AssetRequestBase::Load() {
    if (!isList) LogInfo("[AssetRequest] " + Keys() + " is loading.");
    Begin();
}

Ended AssetRequestBase::LoadUntilDone() { return Ended(Begin()); }

void AssetRequestBase::Cancel() {
    LogWarning(isList ? Format("{0}: Load() is cancelled.", "AssetListRequest")
                      : Format("{0}: {1} is cancelled.", "AssetRequest", Keys()));
    // This only marks the request. The load runs on until Finish() sees the mark, skips the
    // callbacks and releases the result. Begin() resets the mark, so cancelling before Load() has
    // no effect.
    isCancelled = true;
}

void AssetRequestBase::Release() { Engine::AssetManager()->ReleaseAsset(loader); }

void AssetRequestBase::Report(float percent) {
    percentCompletion = percent;
    onAssetUpdate(percent);
}

void AssetRequestBase::Finish(AnyLoad finished) {
    spendTime = Clock::Real() - spendTime;
    if (!isList) LogInfo(Format("[AssetRequest] {0} is loaded. Spend time: {1} sec.", Keys(), float(spendTime)));
    isLoading = false;
    // Stored before the callbacks run, because they read the result through it. A failed load gets
    // here too and also runs the completion callback, which therefore has to check the result.
    loader = std::move(finished);
    bool wanted = !isCancelled;
    if (wanted) Report(1);
    EndCallbacks(wanted);
    if (!wanted) Release();
}

Merge MergeOf(EMergeMode mode) {
    switch (mode) {
        case EMergeMode::None:
        case EMergeMode::UseFirst: return Merge::First;
        case EMergeMode::Union: return Merge::Union;
        case EMergeMode::Intersection: return Merge::Intersection;
    }
    throw std::invalid_argument(Format("未定義的合併模式: {0}", int(mode)));  // unknown merge mode
}

std::string AssetRequestBase::Keys() const {
    std::string all;
    for (auto& key : keys) all += (all.empty() ? "" : ";") + key;
    return all;
}

AssetSequence::Pointer AssetSequence::Append(Shared<IAssetRequest> request) {
    request->onAssetUpdate += {this, &AssetSequence::Recompute};
    requestPool.push_back(std::move(request));
    return Self();
}

AssetSequence::Pointer AssetSequence::OnUpdate(Action<float> callback) {
    onAssetUpdate += std::move(callback);
    return Self();
}

AssetSequence::Pointer AssetSequence::OnCompleted(Action<> callback) {
    onAssetReady += std::move(callback);
    return Self();
}

void AssetSequence::Recompute() {
    // Without a listener the average is not computed, and PercentCompletion() keeps its former
    // value.
    if (!onAssetUpdate.Count()) return;
    float sum = 0;
    for (auto& request : requestPool) sum += request->PercentCompletion();
    // Four requests at 1, 1, 0.5 and 0 give 2.5 / 4 = 0.625.
    percentCompletion = sum / float(requestPool.size());
    onAssetUpdate(percentCompletion);
}

Routine AssetSequence::LoadAll(Pointer sequence) {
    // The size is read again after each await, so a request appended in the meantime is loaded as
    // well.
    for (std::size_t i = 0; i < sequence->requestPool.size(); ++i) co_await sequence->requestPool[i]->LoadUntilDone();
    auto ready = std::exchange(sequence->onAssetReady, {});
    ready();
    sequence->requestPool.clear();
    sequence->onAssetUpdate.Clear();
}

void AssetSequence::Load() { StartRoutine(nullptr, "load sequence", IfRunning::Parallel, LoadAll(Self())); }
Ended AssetSequence::LoadUntilDone() {
    return Ended(StartRoutine(nullptr, "load sequence", IfRunning::Parallel, LoadAll(Self())));
}

namespace {
// Being [[noreturn]], it lets the bool methods below do without a return statement.
[[noreturn]] void NotImplemented() { throw std::logic_error("not supported by an asset sequence"); }
}  // namespace
bool AssetSequence::IsValid() const { NotImplemented(); }
bool AssetSequence::IsLoading() const { NotImplemented(); }
bool AssetSequence::IsCancelled() const { NotImplemented(); }
void AssetSequence::Cancel() { NotImplemented(); }
void AssetSequence::Release() { NotImplemented(); }

void AssetLoader::RefuseEmptyKey() { LogError("AssetRequest: addressKey不能傳null"); }  // the address must not be null

}  // namespace Norvane
