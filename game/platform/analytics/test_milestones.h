// Test helper: records all analytics events during its lifetime.
#pragma once
#include "game/platform/analytics/event_log.h"

namespace game {

struct Milestones : IEventLogProcessor {
    Milestones() { current = this; }
    ~Milestones() override { current = nullptr; }
    void Send(EventLogPoint point, Arguments values) override {
        events += NameOf(point);
        for (auto& value : values) events += " " + ToText(value);
        events += "; ";
    }
    std::string events;
};

}  // namespace game
