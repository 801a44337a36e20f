// Hero levels and stars.
#include "localserver/rules.h"

namespace localserver::heroes {
namespace {

void LevelUpHero(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    for (auto count = t.Param(1).Int(); count > 0; --count) {
        Require(card["level"].Int() < Row("BattleUnit", card["cardId"])["lv_limit"].Int(), Code::HeroLevelLimit);
        t.Pay(items::heroExp, Row("Character", card["level"])["hero_exp"]);
        card["level"] += 1;
    }
    t.Count(Deed::LevelUpHero, t.Param(1).Int());
    t.response["cardData"] = card;
    t.response["minus"] = t.ChangedItems();
}

void UpgradeHero(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    auto& unit = Row("BattleUnit", card["cardId"]);
    Require(unit.Has("target_id"), Code::DataNotFound);
    t.Pay(unit["item_id"], unit["qty"]);
    t.Pay(unit["item_id_2"], unit["qty_2"]);
    t.Pay(items::money, unit["money"]);
    card["cardId"] = unit["target_id"];
    t.response["cardData"] = card;
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["corpsScore"] = t.CorpsScore();
}

const Rule rules[] = {{Cmd::LevelUpHero, &LevelUpHero}, {Cmd::UpgradeHero, &UpgradeHero}};

}  // namespace
}  // namespace localserver::heroes
