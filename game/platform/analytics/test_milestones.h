// Test helper: records all analytics events during its lifetime.
#pragma once
#include "game/platform/analytics/event_log.h"

namespace game {

struct Milestones : IEventLogProcessor {
    Milestones() { current = this; }
    ~Milestones() override { current = nullptr; }
    void Send(EventLogPoint point, Arguments values) override {
        told += NameOf(point);
        for (auto& value : values) told += " " + ToText(value);
        told += "; ";
    }
    std::string told;
};

}  // namespace game
