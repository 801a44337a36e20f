// Requests to partner sign-in services and to a partner's log collector.
#include "game/platform/accounts/masked.h"
#include "game/server/lookups/lookup.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/responses/partner_responses.h"
#include "game/server/server_api.h"
#include "runtime/base/log.h"

namespace game {
namespace {

template <class D, class Handler> void Post(NetStatus server, const char* path, HttpFields form, Handler handle) {
    Ask<D>({server, path, HttpMethod::POST, true, std::move(form)}, [=](D& response) {
        if (!EndExpiredLogin(response.ReturnCode())) handle(response);
    });
}

}  // namespace

void ServerAPI::RequestSelvarLogin(const USelvarLogin& who, Action<DSelvarLogin&> callback) {
    Post<DSelvarLogin>(NetStatus::LOGIN, "selvar/check", {{"selvarUid", who.selvarUid()}, {"token", who.token()}}, callback);
}

void ServerAPI::RequestQihooLogin(const UQihooLogin& who, Action<DQihooLogin&> callback) {
    HttpFields form{{"qihooUserId", who.qihooUserId()}, {"token", who.token()}};
    Post<DQihooLogin>(NetStatus::LOGIN, "qihoo/login", std::move(form), [=](auto& response) {
        if (response.Succeeded()) {
            LogInfo("Qihoo userID:" + Masked(response.QihooUserId));
            LogInfo("Qihoo username:" + response.QihooUsername);
            LogInfo("Qihoo qid:" + Masked(response.Qid));
        }
        callback(response);
    });
}

void ServerAPI::RequestQihooLog(const UQihooLog& log, Action<bool> callback) {
    Post<DQihooLog>(NetStatus::LOG, "", {{"list", log.list()}, {"sign", log.sign()}}, [=](auto& response) {
        bool taken = response.Succeeded();
        LogInfo(taken ? "Send Log To Server: success" : "Send Log To Server: fail");
        callback(taken);
    });
}

void ServerAPI::RequestOneSdkLoginCheck(const ULoginCheck& who, Action<DLoginCheck&> callback) {
    HttpFields form{{"uid", who.uid()}, {"timestamp", who.timestamp()}, {"sign", who.sign()}};
    if (auto guest = who.guest_uid(); !guest.empty()) form.emplace_back("guest_uid", guest);
    Post<DLoginCheck>(NetStatus::LOGIN, "onesdk/check", std::move(form), [=](auto& response) {
        auto code = response.ReturnCode();
        if (code == EReturnCodeCustom::SDK_LGOIN_EXPIRED) {
            LogInfo("SDK登入超過時效");  // the login has expired
            return;
        }
        if (code == EReturnCodeCustom::SDK_SIGN_ERROR) {
            LogInfo("SDK簽名錯誤");  // wrong signature
            return;
        }
        if (code == EReturnCodeCommon::RETURN_SUCCESS) {
            LogInfo("sdk uid:" + Masked(who.uid()));
            LogInfo("sdk timestamp:" + who.timestamp());
            if (!who.guest_uid().empty()) LogInfo("sdk guest_uid:" + Masked(who.guest_uid()));
        }
        callback(response);
    });
}

}  // namespace game
