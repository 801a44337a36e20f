// The cards of the album. Progress toward them is derived from the player's state.
#include "localserver/commands/bonds.h"
#include "localserver/rules.h"

namespace localserver::album {
namespace {

enum class Condition { Hero = 1, Bond, ItemConsume, Weapon, Race };

std::int64_t Needed(const Json& row) { return Condition(row["condition"].Int()) <= Condition::Bond ? 1 : row["count"].Int(); }

std::int64_t Progress(const Transaction& t, const Json& row) {
    const Json& player = t.player;
    auto& subject = row["param_1"];
    auto hero = [&] { return t.FindFamily(row["group_id"].Int() * 100 + 1); };
    std::int64_t count = 0;
    switch (Condition(row["condition"].Int())) {
        case Condition::Hero: return hero() && (*hero())["cardId"].Int() >= row["count"].Int();
        case Condition::Bond: return hero() && BondCount(*hero()) >= row["count"].Int();
        case Condition::ItemConsume: return player["record"]["minusItemMap"][subject.String()].Int();
        case Condition::Weapon:
            for (auto& item : player["items"]["itemList"].All())
                if (auto& kind = Row("Item", item["itemId"]); IsWeapon(kind) && kind["color"].Int() >= subject.Int())
                    count += item["amount"].Int();
            break;
        case Condition::Race:
            for (auto& card : player["cards"]["cardList"].All())
                if (Row("BattleUnit", card["cardId"])["unit_id"] == subject) count += card["amount"].Int();
            break;
    }
    return count;
}

void UpdateAlbum(Transaction& t) {
    for (auto& [id, row] : Rows("Collections")) {
        auto progress = std::min(Progress(t, row), Needed(row));
        auto& recordMap = t.player["record"]["collectMap"]["recordMap"];
        if (progress <= std::as_const(recordMap)[id].Int()) continue;
        recordMap[id] = progress;
        t.response["careerRecordMap"]["collect"] = recordMap;
    }
}

void UnlockCard(Transaction& t) {
    auto& row = RequireRow("Collections", t.Param(0));
    auto& record = t.player["record"]["collectMap"];
    Require(!record["rewardList"].Contains(row["id"]), Code::RepeatOperation);
    Require(row.Has("condition") && record["recordMap"][row["id"].String()].Int() >= Needed(row), Code::CareerQuestNotFinish);
    record["rewardList"].Add(row["id"]);
    t.response["rewardList"] = record["rewardList"];
}

const Rule rules[] = {{Cmd::ReceiveCollectReward, &UnlockCard}};
const Hook hooks[] = {{When::Login, &UpdateAlbum}, {When::Changed, &UpdateAlbum}};

}  // namespace
}  // namespace localserver::album
