/*
 * Spreads loading over frames. StartLoad resolves keys to addresses and returns a finished state
 * if everything is in memory; otherwise it starts prefetching and queues the state. DeliverLoads
 * steps the queued states in order, one address per step, until the time budget is spent or a load
 * must wait for something other than a download. AnyLoad is the holder's view of a state:
 * releasing it only marks the state, and the queue drops it on a later pass.
 */
#include "runtime/content/load.h"

#include "runtime/base/log.h"
#include "runtime/content/load_state.h"
#include "runtime/content/placeholder_labels.h"
#include "runtime/frame/clock.h"

#include <chrono>
#include <deque>

namespace rt {
namespace {

using namespace content;
using namespace std::chrono;

constexpr auto deliveryBudget = milliseconds(6);  // time budget per frame

// The first load gets 1, which leaves 0 for AnyLoad::Id to mean no load.
int lastId = 0;
std::deque<Shared<LoadState>> pendingLoads;
// Queuing a load counts as progress too, so HaveLoadsProgressed does not report a stall right
// after a start.
steady_clock::time_point lastProgress;

struct ContentLoad : LoadState {
    const Type* wanted;
    const std::vector<std::string> addresses;
    // Parallel to `addresses`, and declared after it because its size comes from there.
    std::vector<Prefetch> prefetch;
    std::size_t next = 0;

    ContentLoad(const ContentKind& kind, std::vector<std::string> all, std::string name, const Type* wanted)
        : LoadState(kind, std::move(name)), wanted(wanted), addresses(std::move(all)), prefetch(addresses.size()) {}

    // All or nothing: one missing or broken address discards what was found. An empty list
    // succeeds at once and is never queued, which Step relies on when it indexes `addresses` and
    // divides by its size.
    bool FindInMemory() {
        for (auto& address : addresses) {
            auto here = IsBroken(address) ? nullptr : content::FindInMemory(kind, address);
            if (!here) {
                found.clear();
                return false;
            }
            found.push_back(std::move(here));
        }
        Finish(LoadStatus::Succeeded);
        return true;
    }

    void StartPrefetch() {
        for (std::size_t i = 0; i < addresses.size(); ++i) prefetch[i].Add(kind, addresses[i]);
    }

    // Returns true if the load advanced or ended, false if it has to wait.
    bool Step() override {
        auto& address = addresses[next];
        if (IsBroken(address)) {
            Fail(address + " is broken");
            return true;
        }
        // Each address has an equal share of the progress. With 4 addresses, the third one half
        // read gives 0.5 + 0.25 * 0.5 = 0.625.
        if (!IsRead(prefetch[next], float(next) / float(addresses.size()), 1 / float(addresses.size()))) return false;
        if (prefetch[next].Failed()) {
            Fail(address + ": a required bundle could not be downloaded");
            return true;
        }
        // Content that is null is left out and the load still succeeds, so `found` can be shorter
        // than `addresses`.
        if (auto content = GetContent(kind, address, wanted)) found.push_back(std::move(content));
        prefetch[next] = {};
        fraction = float(++next) / float(addresses.size());
        if (next == addresses.size()) Finish(LoadStatus::Succeeded);
        return true;
    }
};

Shared<LoadState> Start(Shared<ContentLoad> load) {
    if (load->FindInMemory()) return load;
    load->StartPrefetch();
    Enqueue(load);
    return load;
}

// The addresses of a label, or the key itself.
std::vector<std::string> Locate(const ContentKind& kind, const std::string& key) {
    auto all = GetCatalog().Labelled(key);
    // The key goes last, behind the members of its label, and stays only if it has a file of this
    // kind.
    all.push_back(key);
    std::erase_if(all, [&](auto& address) { return !GetCatalog().Has(address, kind.extensions); });
    for (auto& address : PlaceholdersLabelled(kind, key))
        if (std::ranges::find(all, address) == all.end()) all.push_back(address);
    // Never empty, which the call of front() below needs. A key without any file is returned as it
    // is, so that GetContent can make a placeholder for it.
    return all.empty() ? std::vector{key} : all;
}

std::vector<std::string> Locate(const ContentKind& kind, const std::vector<std::string>& keys, Merge merge) {
    if (keys.empty()) return {};
    if (merge == Merge::First) {
        // Takes the first key that leads to a file; if none does, the first key stands in.
        auto real = [&](auto& key) { return GetCatalog().Has(Locate(kind, key).front(), kind.extensions); };
        auto first = std::ranges::find_if(keys, real);
        return Locate(kind, first == keys.end() ? keys.front() : *first);
    }
    std::vector<std::string> all = Locate(kind, keys.front());
    for (auto& key : std::span(keys).subspan(1)) {
        auto more = Locate(kind, key);
        auto isIn = [](auto& list) { return [&](auto& address) { return std::ranges::count(list, address) > 0; }; };
        // `isIn` refers to the list itself, so while addresses are appended to `all`, each one is
        // compared with those just added, and repeats within `more` are dropped as well.
        if (merge == Merge::Intersection) std::erase_if(all, std::not_fn(isIn(more)));
        else std::ranges::remove_copy_if(more, std::back_inserter(all), isIn(all));
    }
    return all;
}

std::string Joined(const std::vector<std::string>& keys) {
    std::string all;
    for (auto& key : keys) all += (all.empty() ? "" : ";") + key;
    return all;
}

}  // namespace

LoadState::LoadState(const ContentKind& kind, std::string name) : kind(kind), id(++lastId), name(std::move(name)) {}

void LoadState::Fail(const std::string& why) {
    LogError(name + " cannot be loaded: " + why);
    error = why;
    // Content already collected is let go, so a failed load delivers nothing.
    found.clear();
    Finish(LoadStatus::Failed);
}

bool LoadState::IsRead(content::Prefetch& part, float before, float share) {
    if (part.Done()) return true;
    fetching = part.Fetches();
    // The maximum keeps the progress from running backwards.
    fraction = std::max(fraction, before + share * part.Fraction());
    return false;
}

void Enqueue(Shared<LoadState> state) {
    pendingLoads.push_back(std::move(state));
    lastProgress = steady_clock::now();
}

// A released state is still there but counts as invalid; its error, name and id remain readable.
bool AnyLoad::Valid() const { return state && !state->released; }
LoadStatus AnyLoad::Status() const { return Valid() ? state->status : LoadStatus::None; }
float AnyLoad::Fraction() const { return Valid() ? state->fraction : 0; }
std::string AnyLoad::Error() const { return state ? state->error : ""; }
std::string AnyLoad::DebugName() const { return state ? state->name : "nothing"; }
int AnyLoad::Id() const { return state ? state->id : 0; }

const std::vector<Shared<Content>>& AnyLoad::Found() const {
    // Gives the returned reference something to refer to when the load has not succeeded. Partial
    // results stay hidden while loading.
    static const std::vector<Shared<Content>> nothing;
    return Status() == LoadStatus::Succeeded ? state->found : nothing;
}

void AnyLoad::Release() const {
    if (!Valid()) {
        LogWarning(DebugName() + " is released, but was not held");
        return;
    }
    state->released = true;
    // Drops the references to the content at once, without waiting for the queue.
    state->found.clear();
}

Shared<LoadState> StartLoad(const ContentKind& kind, const std::string& address, const Type* wanted) {
    return Start(MakeShared<ContentLoad>(kind, std::vector{address}, std::string(kind.name) + " " + address, wanted));
}

Shared<LoadState> StartLoad(const ContentKind& kind, const std::vector<std::string>& keys, Merge merge) {
    return Start(MakeShared<ContentLoad>(kind, Locate(kind, keys, merge), std::string(kind.name) + "s " + Joined(keys), nullptr));
}

void DeliverLoads() {
    auto begin = steady_clock::now();
    // `i` advances only past loads that wait for a download. A load that waits for anything else
    // ends the pass, so those behind it cannot overtake it.
    for (std::size_t i = 0, count = pendingLoads.size(); i < count;) {  // loads started during delivery wait for the next frame
        auto state = pendingLoads[i];
        // A count of 2 means the queue and the local copy, so nobody else holds the load.
        bool abandoned = state->released || (state->needsHolder && state.use_count() == 2);
        if (abandoned || state->status != LoadStatus::Loading) {
            pendingLoads.erase(pendingLoads.begin() + std::ptrdiff_t(i));
            --count;
        } else if (state->Step()) {
            lastProgress = steady_clock::now();
            // Checked only after a step, so even a step longer than the budget gets through and
            // each frame advances. The budget does not apply while Clock::Stepped() is true. A
            // load that has just finished is erased on the next turn of the loop, or in the next
            // call.
            if (!Clock::Stepped() && lastProgress - begin > deliveryBudget) return;
        } else if (state->fetching) {
            ++i;  // a download takes any time, so nothing else waits for it
        } else return;
    }
}

bool HaveLoadsProgressed(milliseconds within) { return !pendingLoads.empty() && steady_clock::now() - lastProgress < within; }

void ClearLoads() { pendingLoads.clear(); }

}  // namespace rt
