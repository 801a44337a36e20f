/*
 * Turns an address into a content object, trying memory, then the local file, then the file it
 * replaced, then the placeholder generators. GetContent drives this path, and StartRead gives
 * callers of the same address a common ReadTask, so that a file is parsed once while somebody
 * holds the task. The shared state is in `store`, whose weak pointers leave the lifetime of
 * content to its users. The catalog is built on first use and dropped by RenewCatalog when the
 * folder changes.
 */
#include "runtime/content/content.h"

#include "runtime/base/log.h"
#include "runtime/content/kept_content.h"
#include "runtime/content/load_state.h"
#include "runtime/files/file_problems.h"
#include "runtime/files/files.h"

#include <set>

namespace rt {
namespace content {
namespace {

using Key = std::pair<const ContentKind*, std::string>;

// `known` and `readings` keep nothing alive; `kept` does. Keys include the kind, so one address
// can be loaded as two kinds side by side.
struct Store {
    std::string folder = "content";
    std::unique_ptr<Catalog> catalog;
    std::map<Key, std::weak_ptr<Content>> known;
    std::map<Key, std::weak_ptr<ReadTask>> readings;
    std::set<std::string> broken;
    std::set<Shared<Content>> kept;
} store;

struct GeneratorEntry {
    const ContentKind* kind;
    const char* pattern;
    PlaceholderGenerator make;
};
std::vector<GeneratorEntry>& Generators() {
    // A local static is built on the first call, so generators can be registered even before this
    // file's globals are initialized.
    static std::vector<GeneratorEntry> all;
    return all;
}

Shared<Content> GeneratePlaceholder(const ContentKind& kind, const std::string& address, const Type* wanted) {
    for (auto& one : Generators())
        if (one.kind == &kind && Matches(one.pattern, address))
            if (auto made = one.make(address, wanted)) return made;
    return nullptr;
}

// A download may have been published damaged. The file that it replaces ships with the program.
Shared<Content> ReadReplaced(const ContentKind& kind, const std::string& address) {
    auto file = GetCatalog().FindReplaced(address, kind.extensions);
    // Uses a task of its own, because the one in `readings` under this key belongs to the first
    // file.
    return file.path.empty() ? nullptr : ReadTask(kind, {address, file.path, file.settings}).Take();
}

}  // namespace

void ReadTask::Run() {
    // Concurrent callers wait here for the one that reads. The exception is caught inside, since
    // one that left the lambda would make call_once run it again for the next caller.
    std::call_once(once, [this] {
        running = true;
        try {
            content = kind.read(file);
        } catch (const std::exception& e) { damage = e.what(); }
        running = false;
        done = true;
    });
}

Shared<Content> ReadTask::Take() {
    Run();
    if (!damage.empty()) LogError(damage.starts_with(file.address) ? damage : file.address + ": " + damage);
    // Clearing makes a shared task log its damage once; later calls just return the same null.
    damage.clear();
    return content;
}

const Catalog& GetCatalog() {
    if (!store.catalog) {
        store.catalog = std::make_unique<Catalog>();
        // Bundles go first because earlier files take precedence over those of the content folder.
        Bundles::AddTo(*store.catalog);
        store.catalog->AddFolder(store.folder);
    }
    return *store.catalog;
}

void RenewCatalog() {
    Prefetch::ForgetListings();
    // `known` is left alone, so content that is still referenced continues to be served from
    // memory.
    store.catalog.reset();
    store.kept.clear();
}

void FetchReplacements() {
    for (auto& [key, content] : store.known) {
        // Expired entries count as -1, so only content still in use causes a download.
        int bundle = content.expired() ? -1 : GetCatalog().FindBundle(key.second, key.first->extensions);
        if (bundle >= 0) Bundles::FetchLater(bundle);
    }
}

bool IsBroken(const std::string& address) { return store.broken.contains(address); }

Shared<Content> FindInMemory(const ContentKind& kind, const std::string& address) {
    auto found = store.known.find({&kind, address});
    return found == store.known.end() ? nullptr : found->second.lock();
}

bool IsKept(const Shared<Content>& content) { return store.kept.contains(content); }

ReadTaskPtr StartRead(const ContentKind& kind, const std::string& address) {
    auto file = GetCatalog().Find(address, kind.extensions);
    if (file.path.empty()) return nullptr;
    // The entry may be new and empty or have expired; in both cases lock() gives null and a fresh
    // task takes its place.
    auto& known = store.readings[{&kind, address}];
    if (auto reading = known.lock()) return reading;
    auto reading = MakeShared<ReadTask>(kind, ContentFile{address, file.path, file.settings});
    known = reading;
    return reading;
}

}  // namespace content

using namespace content;

std::string ContentFile::Read() const {
    // A missing main file throws, which Run turns into damage, whereas a missing settings file
    // just reads as empty.
    if (auto bytes = ReadFile(path)) return std::move(*bytes);
    throw std::runtime_error(path + " cannot be read");
}

std::string ContentFile::Settings() const { return settingsPath.empty() ? "" : ReadFile(settingsPath).value_or(""); }

Shared<Content> GetContent(const ContentKind& kind, const std::string& address, const Type* wanted) {
    if (auto here = FindInMemory(kind, address)) return here;
    // The shipped file or the placeholder serves until the download is complete: nothing waits here.
    if (int bundle = GetCatalog().FindBundle(address, kind.extensions); bundle >= 0) Bundles::FetchLater(bundle);
    auto reading = StartRead(kind, address);
    // Must precede Take: content that requests itself while being read would enter the same
    // call_once again and never return.
    if (reading && kind.dependencies && reading->Running()) {
        LogError(address + ": it contains itself");
        return nullptr;
    }
    auto made = reading ? reading->Take() : nullptr;
    if (reading && !made) made = ReadReplaced(kind, address);
    // Other kinds have harmless placeholders; a screen or a record without its content does not work.
    if (reading && !made && kind.dependencies)
        ReportFileProblem({FileProblem::Damaged, GetCatalog().Find(address, kind.extensions).path});
    if (!made) made = GeneratePlaceholder(kind, address, wanted);
    if (!made) return nullptr;
    made->name = address;
    // Placeholders are remembered too, so repeated requests share one object while it is
    // referenced.
    store.known[{&kind, address}] = made;
    return made;
}

bool ContentExists(const std::string& address) {
    auto& catalog = GetCatalog();
    return catalog.Has(address) || catalog.HasLabel(address, "generated");
}

bool AddPlaceholders(const ContentKind& kind, const char* pattern, PlaceholderGenerator make) {
    auto length = [](const GeneratorEntry& one) { return std::string_view(one.pattern).size(); };
    auto& all = Generators();
    GeneratorEntry added{&kind, pattern, make};
    // The list runs from long to short, and lower_bound stops at the first pattern that is not
    // longer. With lengths 9, 8, 8, 1, another 8 goes to index 1, ahead of its equals. The pattern
    // is stored as a pointer and must live as long as the list.
    all.insert(std::ranges::lower_bound(all, length(added), std::greater(), length), added);
    return true;
}

void SetContentFolder(std::string folder) {
    store.folder = std::move(folder);
    RenewCatalog();
}

void DeclareBroken(const std::string& address) { store.broken.insert(address); }

void KeepContent(Shared<Content> content) { store.kept.insert(std::move(content)); }

void DropUnusedContent() {
    std::erase_if(store.known, [](auto& entry) { return entry.second.expired(); });
    std::erase_if(store.readings, [](auto& entry) { return entry.second.expired(); });
}

void ClearContent() {
    ClearLoads();
    Bundles::Forget();
    // This also resets the folder to "content" and forgets the addresses declared broken. The
    // generators are outside `store` and stay.
    store = {};
}

}  // namespace rt
