// The mailbox.
#include "localserver/rules.h"

namespace localserver::mail {
namespace {

enum MailStatus { New, Read, Deleted };

// Sets expired mail aside and returns it, marked as deleted. Mail that expired while the clock was ahead comes back.
Json RemoveExpired(Transaction& t) {
    auto& kept = t.State("expiredMails");
    auto isExpired = [&](const Json& mail) { return mail["deadlineTime"].Int() > 0 && mail["deadlineTime"].Int() < t.now; };
    for (auto& [id, mail] : kept.Entries())
        if (!isExpired(mail)) t.player["mailbox"]["mailMap"][id] = std::exchange(mail, {});
    Json removed = Json::Map();
    for (auto& [id, mail] : t.player["mailbox"]["mailMap"].Entries()) {
        if (mail["status"].Int() != New || !isExpired(mail)) continue;
        removed[id] = kept[id] = std::exchange(mail, {});
        removed[id]["status"] = Deleted;
    }
    return removed;
}

void UpdateMail(Transaction& t) {
    enum { Refresh, Receive, Delete, ReceiveAll, DeleteAll };
    auto type = t.Param(0).Int();
    Json changed = RemoveExpired(t), mails = t.player["mailbox"]["mailMap"];
    if (type == Refresh) {
        for (auto& [id, mail] : changed.Entries()) mails[id] = mail;
        t.response["MailMap"] = mails;
        return;
    }
    Require(type != Receive || !changed.Has(t.Param(1).String()), Code::ExpiredError);
    bool receives = type == Receive || type == ReceiveAll;
    for (auto& [id, mail] : mails.Entries()) {
        if (t.Param(1) && t.Param(1).String() != id) continue;
        if (!mail || mail["status"].Int() != (receives ? New : Read)) continue;
        if (receives) t.GrantAll(mail["rewardData"]);
        mail["status"] = receives ? Read : Deleted;
        changed[id] = mail;
        t.player["mailbox"]["mailMap"][id] = receives ? mail : Json();
    }
    t.response["DiffMailData"] = changed;
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["RewardList"] = t.TakeGranted();
}

const Rule rules[] = {{Cmd::UpdateMail, &UpdateMail}};
const Hook hooks[] = {{When::Login, [](Transaction& t) { RemoveExpired(t); }}};

}  // namespace
}  // namespace localserver::mail
