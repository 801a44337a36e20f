// The rewards of hero stories, one for each star that a hero has reached.
#include "localserver/rules.h"

namespace localserver::badges {
namespace {

void ReceiveStoryRewards(Transaction& t) {
    Require(t.Param(0).Int() == 11, Code::DataNotFound);
    for (auto& id : t.Param(1).All()) {
        auto& unit = RequireRow("BattleUnit", id);
        auto* hero = t.FindFamily(id);
        Require(hero && (*hero)["cardId"].Int() >= id.Int(), Code::CareerQuestNotFinish);
        auto& collected = t.player["record"]["badgeMap"]["11"]["rewardList"];
        Require(!collected.Contains(id), Code::RepeatOperation);
        collected.Add(id);
        t.response["rewardList"] = collected;
        t.Grant(unit["reward_id"], unit["reward_count"]);
    }
    t.response["items"] = t.ChangedItems();
    t.response["diffItems"] = t.TakeGranted();
}

const Rule rules[] = {{Cmd::ReceiveBadgeReward, &ReceiveStoryRewards}};

}  // namespace
}  // namespace localserver::badges
