// A key-value store for analytics events that must survive until the next start. Every change is saved at once.
#pragma once
#include "game/common.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct LogSave {
    static constexpr const char* FileName = "LogSave.sav";

    OrderedMap<std::string, std::string> EventLogDic;
    FIELDS(EventLogDic)

    static LogSave& Instance();
    static LogSave& Load();  // a missing or damaged file yields an empty store
    static void Save();
    void SaveEventLog(const std::string& key, std::string value);
    void ClearEventLog();
};

}  // namespace game
