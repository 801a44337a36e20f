// An analytics processor for development: it writes every event to the log and sends nothing.
#pragma once
#include "game/platform/analytics/event_log.h"

namespace game {

class TestEventLogProcessor final : public IEventLogProcessor {
public:
    static constexpr const char* TAG = "TestEventLogProcessor";

    std::string GetLogParamForServer(const std::string& specialCase) override;

protected:
    void Send(EventLogPoint point, Arguments arguments) override;
    void Save(EventLogPoint point, Arguments arguments) override;
    std::any FindParameter(const std::string& paramName) override;
};

}  // namespace game
