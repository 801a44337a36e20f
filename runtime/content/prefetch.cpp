/*
 * Gets a requested file and its dependencies ready ahead of use: Add sorts each address into a
 * download, a listing of dependencies or a read on a worker. Done has to be polled, because it
 * feeds finished downloads and listings back into Add, which may start more work. Listings are
 * shared by all Prefetch objects and reused until they are forgotten.
 */
#include "runtime/base/worker.h"
#include "runtime/content/read_task.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"

namespace rt::content {
namespace {

// With a stepped clock runs must be deterministic, including the order of log lines, so the work runs synchronously.
void RunInBackground(std::function<void()> work) {
    if (Clock::Stepped()) work();
    else RunOnWorker(std::move(work));
}

}  // namespace

void Prefetch::Add(const ContentKind& kind, const std::string& address) {
    auto& catalog = GetCatalog();
    if (Clock::Stepped() && !catalog.HasBundles()) return;
    // Repeats end here, which also stops cycles such as a record that names itself.
    if (!known.insert({&kind, address}).second) return;
    if (auto here = FindInMemory(kind, address)) {
        kept.push_back(here);
        if (!IsKept(here)) return;  // a layout's part does not hold the content that it names
    }
    auto file = catalog.Find(address, kind.extensions);
    auto& path = file.path;
    int bundle = path.empty() ? catalog.FindBundle(address, kind.extensions) : -1;
    if (bundle >= 0) {
        fetches.push_back({Bundles::Fetch(bundle), {&kind, address}});
    } else if (Bundles::NeedsCheck(path)) {
        fetches.push_back({Bundles::CheckFile(path), {&kind, address}});
    } else if (Bundles::NeedsCheck(file.settings)) {
        fetches.push_back({Bundles::CheckFile(file.settings), {&kind, address}});
    } else if (kind.dependencies && !path.empty()) {
        auto& listing = listed[{&kind, address}];
        if (!listing) {
            listing = MakeShared<Listing>();
            RunInBackground([listing, path, list = kind.dependencies] {
                list(ReadFile(path).value_or(""), listing->dependencies);
                // Set last: whoever sees it may read the dependencies, which no longer change.
                listing->done = true;
            });
        }
        listings.push_back(listing);
    } else if (!path.empty() && !Clock::Stepped()) {
        RunOnWorker([reading = readings.emplace_back(StartRead(kind, address))] { reading->Run(); });
    }
}

bool Prefetch::Done() {
    // Emptied first, because Add may append new fetches during the loop.
    for (auto& fetch : std::exchange(fetches, {})) {
        if (!fetch.step->done) {
            fetches.push_back(fetch);
        } else if (fetch.step->failed) {
            failed = true;
        } else {
            // Otherwise Add would take the address for a repeat and never go on to the downloaded
            // file.
            known.erase({fetch.need.kind, fetch.need.address});
            Add(*fetch.need.kind, fetch.need.address);
        }
    }
    for (; added < listings.size(); ++added) {
        // A copy of the pointer, because Add may reallocate the vector.
        auto listing = listings[added];
        if (!listing->done) return false;
        for (auto& need : listing->dependencies) Add(*need.kind, need.address);
    }
    return fetches.empty() && std::ranges::all_of(readings, &ReadTask::Done);
}

// Two of three reads done and one fetch at half give 2.5 / 4 = 0.625. Without reads or fetches it
// is 0.
float Prefetch::Fraction() const {
    float done = float(std::ranges::count_if(readings, &ReadTask::Done));
    for (auto& fetch : fetches) done += fetch.step->fraction;
    return done / float(std::max<std::size_t>(readings.size() + fetches.size(), 1));
}

}  // namespace rt::content
