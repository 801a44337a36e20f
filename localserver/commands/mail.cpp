// The mailbox.
#include "localserver/rules.h"

namespace localserver::mail {
namespace {

void UpdateMail(Transaction& t) {
    enum { Refresh, Receive, Delete, ReceiveAll, DeleteAll };
    enum { New, Read, Deleted };
    auto type = t.Param(0).Int();
    Json mails = t.player["mailbox"]["mailMap"], changed = Json::Map();
    if (type == Refresh) {
        t.response["MailMap"] = mails;
        return;
    }
    bool receives = type == Receive || type == ReceiveAll;
    for (auto& [id, mail] : mails.Entries()) {
        if (t.Param(1) && t.Param(1).String() != id) continue;
        if (mail["status"].Int() != (receives ? New : Read)) continue;
        bool isExpired = receives && mail["deadlineTime"].Int() > 0 && mail["deadlineTime"].Int() < t.now;
        if (isExpired) {
            if (type == Receive) t.code = Code::ExpiredError;
            t.State("expiredMails")[id] = mail;
            mail["status"] = Deleted;
            changed[id] = mail;
            t.player["mailbox"]["mailMap"][id] = Json();
            continue;
        }
        if (receives) t.GrantAll(mail["rewardData"]);
        mail["status"] = receives ? Read : Deleted;
        changed[id] = mail;
        t.player["mailbox"]["mailMap"][id] = receives ? mail : Json();
    }
    t.response["DiffMailData"] = changed;
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["RewardList"] = t.TakeGranted();
}

void ReturnMails(Transaction& t) {
    for (auto& [id, mail] : t.State("expiredMails").Entries())
        if (mail["deadlineTime"].Int() > t.now) t.player["mailbox"]["mailMap"][id] = std::exchange(mail, {});
}

const Rule rules[] = {{Cmd::UpdateMail, &UpdateMail}};
const Hook hooks[] = {{When::Login, &ReturnMails}};

}  // namespace
}  // namespace localserver::mail
