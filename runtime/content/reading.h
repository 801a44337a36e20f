// How content gets into memory. For this folder alone.
#pragma once
#include <atomic>
#include <mutex>
#include <set>
#include "runtime/base/shared.h"
#include "runtime/content/bundles.h"
#include "runtime/content/catalog.h"
#include "runtime/content/content.h"

namespace rt::content {

// A file that is read by whoever comes first: a worker, or the main thread when it is needed at once.
class Reading {
public:
    Reading(const ContentKind& kind, ContentFile file) : kind(kind), file(std::move(file)) {}
    void Run();  // when it returns, the file is read
    bool Done() const { return done; }
    bool Running() const { return running; }
    Shared<Content> Take();  // logs what was wrong

private:
    const ContentKind& kind;
    const ContentFile file;
    std::once_flag once;
    std::atomic<bool> running = false, done = false;
    Shared<Content> content;
    std::string damage;
};
using ReadingPtr = Shared<Reading>;

// A file and, from there on, all that it is made of: fetched from the server where it is not here yet, and read by workers
// while the frames go on.
class Ahead {
public:
    void Add(const ContentKind& kind, const std::string& address);
    bool Done();  // begins with what has turned up since
    float Fraction() const;
    bool Fetches() const { return !fetches.empty(); }
    bool Failed() const { return failed; }

private:
    struct Listing {
        std::vector<ContentNeed> needs;
        std::atomic<bool> done = false;
    };
    struct Fetch {
        BundleStepPtr step;
        ContentNeed need;
    };

    std::vector<Fetch> fetches;
    std::vector<ReadingPtr> readings;
    std::vector<Shared<Listing>> listings;
    std::set<std::pair<const ContentKind*, std::string>> known;
    bool failed = false;
};

const Catalog& GetCatalog();
void RenewCatalog();  // after files have come or gone
bool IsBroken(const std::string& address);
Shared<Content> FindInMemory(const ContentKind& kind, const std::string& address);
// Begins to read the address's file, or joins who does so already; none if there is no file.
ReadingPtr StartReading(const ContentKind& kind, const std::string& address);

}  // namespace rt::content
