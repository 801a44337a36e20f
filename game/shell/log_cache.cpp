/*
 * Keeps log lines in a saved file and replays them into the normal log. Both public calls load the
 * file first, so lines from an earlier run are not overwritten, and they save the list again after
 * changing it.
 */
#include "game/shell/log_cache.h"

#include "framework/net/io_utils.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/saved_file.h"

namespace game {

REGISTER(CachedLog)

void LogCache::Load() {
    // The flag is set before the read, so the file is read at most once per object.
    if (!std::exchange(loaded, true)) LoadSavedJson(IOUtils::GetFullPath(LOG_CACHE_SAV), logCacheList);
}

void LogCache::Save() const { StoreSaved(IOUtils::GetFullPath(LOG_CACHE_SAV), ToJson(logCacheList)); }

void LogCache::AddCachedLog(ELogType logType, std::string msg) {
    Load();
    logCacheList.push_back({int(logType), std::move(msg)});
    Save();
}

void LogCache::SendCachedLogs() {
    Load();
    if (logCacheList.empty()) return;
    LogWarning("[LogCache] Start sending cached logs");
    // The list is emptied before the replay, so a line added meanwhile joins the new list and is
    // kept by the Save below.
    for (auto& entry : std::exchange(logCacheList, {})) SendCachedLog(entry);
    LogWarning("[LogCache] End sending cached logs");
    Save();
}

void LogCache::SendCachedLog(const CachedLog& entry) {
    auto text = "(Cached Log) " + entry.Item2;
    switch (ELogType(entry.Item1)) {
        case ELogType::Error:
        case ELogType::Exception: LogError(text); return;
        case ELogType::Warning: LogWarning(text); return;
        case ELogType::Log: LogInfo(text); return;
        case ELogType::Assert: return;
        default: LogInfo(Format("(Cached Log) Unknown LogType: {0}. msg= {1}", entry.Item1, entry.Item2));
    }
}

}  // namespace game
