/*
 * Translates the game's event points into named events of the attribution service, and passes
 * account data and successful purchases on to the publisher's gateway. Send is the entry: it
 * checks the argument count, then picks the event and reads the arguments by position. The account
 * and user ids arrive with separate points and are kept, because most later reports put them in
 * front of their own parameters. Init must have found a key before Report lets anything through,
 * but the gateway calls do not depend on that key.
 */
#include "game/platform/analytics/kr_event_log_processor.h"

#include "framework/core/utils/plinth_utils.h"
#include "game/platform/accounts/masked.h"
#include "game/platform/accounts/third_party_login.h"
#include "game/platform/gateway/dunmere_sdk.h"
#include "game/shell/game.h"
#include "game/shell/log_cache.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/device/device.h"
#include "runtime/device/services.h"

#include <algorithm>

namespace game {

REGISTER(AnalyticsSettings)

namespace {

// ReachLevel cuts its range here, so higher levels are not reported.
constexpr int MAX_LOG_LEVEL = 30;
constexpr auto ACCOUNT_ID = "af_account_id";
constexpr auto store = "googleplay";
#ifdef NDEBUG
constexpr bool isDevelopmentBuild = false;
#else
constexpr bool isDevelopmentBuild = true;
#endif

int ParseInteger(const FormatArg& value) { return PlinthUtils::TryParse<int>(value); }
double ParseReal(const FormatArg& value) { return PlinthUtils::TryParse<double>(value); }

// An id without a provider gives None silently, while an unfamiliar provider gives None and an
// error in which the id is masked.
DunmereData::AccountType AccountTypeOf(const std::string& thirdPartyId) {
    auto provider = VaskThirdPartyLogin::ProviderOf(thirdPartyId);
    if (provider == "Facebook") return DunmereData::AccountType::Facebook;
    if (provider == "Google") return DunmereData::AccountType::GoogleId;
    if (provider == "Apple") return DunmereData::AccountType::AppleId;
    if (!provider.empty())
        LogError(Format("[VaskKREventLogProcessor] Unknown thirdparty bind type: {0}, thirdPartyId= {1}", provider,
                        Masked(thirdPartyId)));
    return DunmereData::AccountType::None;
}

// The minimum number of arguments of a point.
std::size_t LeastOf(EventLogPoint point) {
    // Send and its helpers index the arguments without further checks, so each number must cover
    // the highest index read for that point. IAPPaid passes on the arguments from index 7, of
    // which five are read, so it reaches index 11 and needs 12.
    switch (point) {
        case EventLogPoint::CreateAccount:
        case EventLogPoint::TutorialStart: return 1;
        case EventLogPoint::CreateCharacterSuccess:
        case EventLogPoint::ReachLv: return 2;
        case EventLogPoint::GameStart: return 7;
        case EventLogPoint::IAPStartCheckTicket: return 10;
        case EventLogPoint::IAPPaid: return 12;
        default: return 0;
    }
}

}  // namespace

void VaskKREventLogProcessor::Init() {
    LogInfo("[VaskKR] VaskKREventLogProcessor Init");
    auto settings = BuiltInOrDefault<AnalyticsSettings>("DefaultRes/Settings/AnalyticsSettings");
    auto& service = *PlatformServices().attribution;
    auto onResponse = [](int status, const std::string& error) {
        LogInfo(Format("status code={0}, error description={1}", status, error));
    };
    // Subscribed before Start, so that a response to the start itself can be logged too.
    service.onResponse += {this, onResponse};
    // With an empty key this stays false, and Report then drops every event.
    started = !settings.developerKey.empty();
    if (started) service.Start(settings.developerKey, settings.appId, isDevelopmentBuild);
    // Done with or without an attribution key, since the gateway has settings of its own.
    gateway::DunmereSDK::instance();
}

void VaskKREventLogProcessor::Report(const std::string& event, Parameters parameters, bool withPlayer) const {
    if (!started) return;
    if (withPlayer) {
        Parameters player = {{ACCOUNT_ID, accountId}, {"af_customer_user_id", userId}};
        // The ids go in front, and the event's own parameters follow in the order given.
        parameters.insert(parameters.begin(), player.begin(), player.end());
    }
    PlatformServices().attribution->Send(event, parameters);
}

void VaskKREventLogProcessor::Send(EventLogPoint point, Arguments a) {
    // An event with too few arguments is dropped without a log entry.
    if (a.size() < LeastOf(point)) return;
    switch (point) {
        case EventLogPoint::CheckNetwork: Game::LogCache().SendCachedLogs(); return;
        case EventLogPoint::StartPageOpen: Report("af_login", {{"af_channel", store}}, false); return;
        case EventLogPoint::CreateAccount:
            Report("af_complete_registration", {{"af_registration_method", VaskThirdPartyLogin::ProviderOf(ToText(a[0]))}},
                   false);
            return;
        case EventLogPoint::CreateCharacterSuccess:
            // Stored before the report, which already carries this id.
            userId = ToText(a[0]);
            Report("af_complete_nickname_setting");
            return;
        case EventLogPoint::LoginSuccess:
            // Nothing is sent here. The id is kept for later reports, and a call without arguments
            // leaves the previous one in place.
            if (!a.empty()) accountId = ToText(a[0]);
            return;
        case EventLogPoint::GameStart: StartGame(a); return;
        case EventLogPoint::TutorialFirstGacha: Report("tutorial_2", {{ACCOUNT_ID, accountId}}, false); return;
        case EventLogPoint::FirstQuest: Report("af_tutorial_completion"); return;
        case EventLogPoint::ReachLv: ReachLevel(ParseInteger(a[0]), ParseInteger(a[1])); return;
        case EventLogPoint::TutorialStart:
            if (ParseInteger(a[0]) == 6) Report("af_tutorial_4");
            return;
        // The price is at index 5 here and at index 7 in IAPPaid. Cutting the arguments there lets
        // ReportPurchase use the same offsets for both, while the currency, which stands before
        // the price, is passed separately.
        case EventLogPoint::IAPStartCheckTicket: ReportPurchase("af_iap_start_check_ticket", a.subspan(5), ToText(a[3])); return;
        case EventLogPoint::IAPPaid: {
            // Any text other than "success" counts as a failed ticket check, which is reported but
            // not sent to the publisher.
            bool paid = ToText(a[4]) == "success";
            if (paid)
                gateway::DunmereSDK::instance().SendConsumeMarketReceipt(ToText(a[10]), ToText(a[8]), ParseInteger(a[9]),
                                                                         ParseReal(a[7]));
            ReportPurchase(paid ? "af_purchase" : "af_iap_check_ticket_failed", a.subspan(7), ToText(a[3]));
            return;
        }
        default: return;
    }
}

void VaskKREventLogProcessor::ReachLevel(int previous, int now) const {
    // Starts after the previous level and stops at the cap: from 28 to 35 it reports 29 and 30,
    // and an unchanged level reports nothing.
    for (int level = previous + 1; level <= std::min(now, MAX_LOG_LEVEL); ++level)
        Report("af_level_achieved", {{"af_level", std::to_string(level)}});
}

void VaskKREventLogProcessor::StartGame(Arguments a) {
    userId = ToText(a[0]);
    auto suid = std::int64_t(std::atoll(userId.c_str()));  // 0 for the local server, whose ids are not numbers
    // The arguments at 2 and 5 are not used. The last one, the third-party id, only determines the
    // account type.
    gateway::DunmereSDK::instance().SendAuth(AccountTypeOf(ToText(a[6])), ToText(a[1]), ToText(a[3]), suid, ParseInteger(a[4]));
}

void VaskKREventLogProcessor::ReportPurchase(const std::string& event, Arguments a, const std::string& currency) const {
    Report(event, {{"af_currency", currency},
                   {"af_price", ToText(ParseReal(a[0]))},
                   {"af_product_id", ToText(a[1])},
                   {"af_server_id", std::to_string(ParseInteger(a[2]))},
                   {"af_order_id", ToText(a[3])},
                   {"af_channel", ToText(a[4])}});
}

void VaskKREventLogProcessor::Save(EventLogPoint, Arguments) {
    LogInfo("VaskKREventLogProcessor not implement SaveEventUntilNextStart");
}

std::any VaskKREventLogProcessor::FindParameter(const std::string&) {
    LogInfo("VaskKREventLogProcessor not implement GetParameter");
    return {};
}

std::string VaskKREventLogProcessor::GetLogParamForServer(const std::string&) {
    auto& device = ThisDevice();
    return ToJson(std::vector<std::string>{device.model, device.platform, device.version, store});
}

}  // namespace game
