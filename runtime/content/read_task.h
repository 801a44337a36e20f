// Reading and prefetching of content files. Internal to this directory.
#pragma once
#include <atomic>
#include <map>
#include <mutex>
#include <set>
#include "runtime/base/shared.h"
#include "runtime/content/bundles.h"
#include "runtime/content/catalog.h"
#include "runtime/content/content.h"

namespace rt::content {

// A file that is read exactly once: by a worker, or by the main thread if it is needed first.
class ReadTask {
public:
    ReadTask(const ContentKind& kind, ContentFile file) : kind(kind), file(std::move(file)) {}
    void Run();  // blocks until the file is read
    bool Done() const { return done; }
    bool Running() const { return running; }
    Shared<Content> Take();  // logs a read error

private:
    const ContentKind& kind;
    const ContentFile file;
    std::once_flag once;
    std::atomic<bool> running = false, done = false;
    Shared<Content> content;
    std::string damage;
};
using ReadTaskPtr = Shared<ReadTask>;

// Prefetches a file and its transitive dependencies: downloads the missing bundles, and reads the files on worker threads.
class Prefetch {
public:
    void Add(const ContentKind& kind, const std::string& address);
    bool Done();  // also starts on newly discovered dependencies
    float Fraction() const;
    bool Fetches() const { return !fetches.empty(); }
    bool Failed() const { return failed; }
    static void ForgetListings() { listed.clear(); }

private:
    struct Listing {
        std::vector<ContentDependency> dependencies;
        std::atomic<bool> done = false;
    };
    struct Fetch {
        BundleOperationPtr step;
        ContentDependency need;
    };

    std::vector<Fetch> fetches;
    std::vector<ReadTaskPtr> readings;
    static inline std::map<std::pair<const ContentKind*, std::string>, Shared<Listing>> listed;
    std::vector<Shared<Listing>> listings;
    std::size_t added = 0;              // listings whose dependencies were added
    std::vector<Shared<Content>> kept;  // was in memory already; its last user may drop it before the load is done
    std::set<std::pair<const ContentKind*, std::string>> known;
    bool failed = false;
};

const Catalog& GetCatalog();
void RenewCatalog();  // call after files were added or removed
// Downloads newer versions of what is in memory, for the next start.
void FetchReplacements();
bool IsBroken(const std::string& address);
Shared<Content> FindInMemory(const ContentKind& kind, const std::string& address);
bool IsKept(const Shared<Content>& content);  // by KeepContent
// Starts reading the address's file, or joins a read in progress. Returns null if there is no file.
ReadTaskPtr StartRead(const ContentKind& kind, const std::string& address);

}  // namespace rt::content
