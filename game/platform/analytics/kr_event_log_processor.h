// Analytics of the Korean edition: selected events go to the attribution service, and accounts and paid
// purchases to the publisher as well.
#pragma once
#include "game/platform/analytics/event_log.h"
#include "runtime/base/fields.h"

namespace game {

// Nothing is sent if the key is empty.
struct AnalyticsSettings {
    std::string developerKey, appId;
    FIELDS(developerKey, appId)
};

class VaskKREventLogProcessor : public Entity, public IEventLogProcessor {
public:
    void Init() override;
    std::string GetLogParamForServer(const std::string& specialCase) override;

protected:
    void Send(EventLogPoint point, Arguments arguments) override;
    void Save(EventLogPoint point, Arguments arguments) override;
    std::any FindParameter(const std::string& paramName) override;

private:
    using Parameters = std::vector<std::pair<std::string, std::string>>;
    void Report(const std::string& event, Parameters parameters = {}, bool withPlayer = true) const;
    void ReachLevel(int previous, int now) const;
    void StartGame(Arguments arguments);
    // Both purchase points have the same arguments from the price on.
    void ReportPurchase(const std::string& event, Arguments fromPrice, const std::string& currency) const;

    std::string accountId, userId;
    bool started = false;  // the attribution service is running
};

}  // namespace game
