// The cards of the album.
#include "localserver/commands/album.h"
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
                if (auto& kind = Row("Item", item["itemId"]); IsWeapon(kind) && kind["color"].Int() >= subject.Int()) ++count;
            break;
        case Condition::Race:
            for (auto& card : player["cards"]["cardList"].All())
                if (Row("BattleUnit", card["cardId"])["unit_id"] == subject) count += card["amount"].Int();
            break;
    }
    return count;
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
const Hook hooks[] = {{When::Login, &UpdateAlbum}};
const CountHook counters[] = {+[](Transaction& t, MissionEvent, std::int64_t, std::int64_t) { UpdateAlbum(t); }};

}  // namespace
}  // namespace localserver::album

namespace localserver {

std::int64_t BondCount(const Json& card) {
    return std::ranges::count_if(card["link"].Entries(), [](auto& step) { return step.second.IsTrue(); });
}

void UpdateAlbum(Transaction& t) {
    for (auto& [id, row] : Rows("Collections")) {
        auto progress = std::min(album::Progress(t, row), album::Needed(row));
        auto& recordMap = t.player["record"]["collectMap"]["recordMap"];
        if (progress <= std::as_const(recordMap)[id].Int()) continue;
        recordMap[id] = progress;
        t.response["careerRecordMap"]["collect"] = recordMap;
    }
}

}  // namespace localserver
