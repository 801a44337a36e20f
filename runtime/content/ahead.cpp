#include "runtime/base/worker.h"
#include "runtime/content/reading.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"

namespace rt::content {

void Ahead::Add(const ContentKind& kind, const std::string& address) {
    // On a stepped clock everything is read when its turn comes, so that every run is alike down to the log.
    if (Clock::Stepped() || FindInMemory(kind, address) || !known.insert({&kind, address}).second) return;
    if (!kind.needs) {
        auto reading = readings.emplace_back(StartReading(kind, address));
        if (reading) RunOnWorker([reading] { reading->Run(); });
        return;
    }
    auto path = GetCatalog().Find(address, kind.endings);
    if (path.empty()) return;
    RunOnWorker([listing = listings.emplace_back(std::make_shared<Listing>()), path, list = kind.needs] {
        list(ReadFile(path).value_or(""), listing->needs);
        listing->done = true;
    });
}

bool Ahead::Done() {
    for (std::size_t i = 0; i < listings.size(); ++i) {
        if (!listings[i]->done) return false;
        for (auto& need : std::exchange(listings[i]->needs, {})) Add(*need.kind, need.address);
    }
    return std::ranges::all_of(readings, [](auto& reading) { return !reading || reading->Done(); });
}

}  // namespace rt::content
