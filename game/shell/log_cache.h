// Log lines that must survive a crash or exit, such as purchase errors. Each is written to a file immediately and logged at
// the next start.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"

namespace game {

ENUM(ELogType, Error, Assert, Warning, Log, Exception)

struct CachedLog {
    int Item1 = 0;  // the type
    std::string Item2;
    FIELDS(Item1, Item2)
};

class LogCache {
public:
    static constexpr const char* LOG_CACHE_SAV = "logCache.sav";

    void AddCachedLog(ELogType logType, std::string msg);
    void SendCachedLogs();

private:
    void Load();
    void Save() const;
    static void SendCachedLog(const CachedLog& entry);

    std::vector<CachedLog> logCacheList;
    bool loaded = false;
};

}  // namespace game
