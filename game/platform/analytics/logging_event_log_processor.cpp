/*
 * Turns each call into one log line and answers queries with empty values. Sent and saved events
 * differ only in the prefix of that line, and nothing is stored.
 */
#include "game/platform/analytics/logging_event_log_processor.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {
namespace {

std::string ArgumentsAsJson(IEventLogProcessor::Arguments arguments) {
    // Arguments become text first, so numbers are logged as strings too.
    std::vector<std::string> texts;
    for (auto& argument : arguments) texts.push_back(ToText(argument));
    return ToJson(texts);
}

}  // namespace

void TestEventLogProcessor::Send(EventLogPoint point, Arguments arguments) {
    LogInfo(Format("SendEvent: {0} {1}", point, ArgumentsAsJson(arguments)));
}

void TestEventLogProcessor::Save(EventLogPoint point, Arguments arguments) {
    LogInfo(Format("SaveEventUntilNextStart: {0} {1}", point, ArgumentsAsJson(arguments)));
}

std::string TestEventLogProcessor::GetLogParamForServer(const std::string& specialCase) {
    LogInfo("GetLogParamForServer: " + specialCase);
    return {};
}

std::any TestEventLogProcessor::FindParameter(const std::string& paramName) {
    LogInfo("GetParameter: " + paramName);
    // An empty std::any, on which a std::any_cast by value throws, so callers must check it first.
    return {};
}

}  // namespace game
