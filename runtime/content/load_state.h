// The shared state behind a load handle. Internal to this directory.
#pragma once
#include <chrono>
#include "runtime/base/shared.h"
#include "runtime/content/load.h"
#include "runtime/content/read_task.h"

namespace rt {

struct LoadState {
    LoadState(const ContentKind& kind, std::string name);
    virtual ~LoadState() = default;
    // Delivers the next item. Returns false if that item is not ready.
    virtual bool Step() = 0;
    void Finish(LoadStatus how) {
        status = how;
        fraction = 1;
    }
    void Fail(const std::string& why);
    // Returns whether the prefetch is complete; otherwise updates the progress.
    bool IsRead(content::Prefetch& part, float before = 0, float share = 1);

    const ContentKind& kind;
    const int id;
    const std::string name;
    LoadStatus status = LoadStatus::Loading;
    float fraction = 0;
    std::string error;
    std::vector<Shared<Content>> found;
    bool released = false;
    bool fetching = false;    // waiting for a download
    bool needsHolder = true;  // the load is abandoned when its last handle is destroyed
};

// Queues the load behind all earlier ones. Its first step runs in a later frame.
void Enqueue(Shared<LoadState> state);
bool HaveLoadsProgressed(std::chrono::milliseconds within);  // false if none is pending
void ClearLoads();

}  // namespace rt
