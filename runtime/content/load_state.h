// What stands behind the handle of a load. For this folder alone.
#pragma once
#include "runtime/base/shared.h"
#include "runtime/content/load.h"
#include "runtime/content/reading.h"

namespace rt {

struct LoadState {
    LoadState(const ContentKind& kind, std::string name);
    virtual ~LoadState() = default;
    // Goes on by one piece, when its turn has come; false if that piece is not there yet.
    virtual bool Step() = 0;
    void Finish(LoadStatus how) {
        status = how;
        fraction = 1;
    }
    void Fail(const std::string& why);
    // Whether this part is read; else how far the whole has come.
    bool IsRead(content::Ahead& part, float before = 0, float share = 1);

    const ContentKind& kind;
    const int id;
    const std::string name;
    LoadStatus status = LoadStatus::Loading;
    float fraction = 0;
    std::string error;
    std::vector<Shared<Content>> found;
    bool released = false;
    bool fetching = false;    // what it waits for comes from the server
    bool needsHolder = true;  // nobody waits for it once the last handle is gone
};

// Its first step comes in a later frame, after all that was asked for before.
void Enqueue(Shared<LoadState> state);
void ClearLoads();

}  // namespace rt
