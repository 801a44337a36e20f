/*
 * Keeps one store in memory, read from its file on first use, and writes all of it back on a
 * change. Instance reuses the loaded store, while Load discards it and reads the file again.
 */
#include "game/platform/analytics/log_save.h"

#include "framework/net/io_utils.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"
#include "runtime/files/saved_file.h"

namespace game {

REGISTER(LogSave)

namespace {

std::optional<LogSave> loadedLogSave;
const StaticReset resetLogSave(Lifetime::Run, [] { loadedLogSave.reset(); });

}  // namespace

LogSave& LogSave::Instance() { return loadedLogSave ? *loadedLogSave : Load(); }

LogSave& LogSave::Load() {
    loadedLogSave.emplace();
    LoadSavedJson(IOUtils::GetFullPath(FileName), *loadedLogSave);
    return *loadedLogSave;
}

// Static, so it writes the shared store: changes made on a separate copy do not reach the file.
void LogSave::Save() { StoreSaved(IOUtils::GetFullPath(FileName), ToJson(Instance())); }

void LogSave::SaveEventLog(const std::string& key, std::string value) {
    EventLogDic[key] = std::move(value);
    Save();
}

void LogSave::ClearEventLog() {
    if (EventLogDic.empty()) return;
    EventLogDic.clear();
    Save();
}

}  // namespace game
