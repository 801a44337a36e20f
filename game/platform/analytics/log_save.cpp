#include "game/platform/analytics/log_save.h"

#include "framework/net/io_utils.h"
#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(LogSave)

namespace {

std::optional<LogSave> loadedLogSave;
const StaticReset resetLogSave(Lifetime::Run, [] { loadedLogSave.reset(); });

}  // namespace

LogSave& LogSave::Instance() { return loadedLogSave ? *loadedLogSave : Load(); }

LogSave& LogSave::Load() {
    LogSave stored;
    try {
        if (IOUtils::FileExist(FileName)) stored = IOUtils::LoadJsonFromPersistance<LogSave>(FileName).value_or(LogSave());
    } catch (const DataError& e) { LogError(e.what()); }
    loadedLogSave = std::move(stored);
    return *loadedLogSave;
}

void LogSave::Save() { IOUtils::SaveJsonToPersistance(Instance(), FileName); }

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
