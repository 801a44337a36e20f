// Weapons and wingmen.
#include "localserver/rules.h"

namespace localserver::equipment {
namespace {

void ChangeEquipment(Transaction& t) {
    auto& uid = t.Param(0);
    for (auto& worn : Json::List(t.Card(uid)["equipments"].All())) t.Item(worn)["use"] = "";
    for (auto& wanted : t.Param(1).All()) {
        auto& item = t.Item(wanted);
        Require(item["bind"].String().empty() || item["bind"] == uid, Code::EquipmentTypeError);
        if (auto wearer = item["use"].String(); !wearer.empty()) t.Card(wearer)["equipments"] = Json::List();
        item["use"] = uid;
    }
    t.Card(uid)["equipments"] = t.Param(1);
    t.Card(uid)["slaves"] = t.Param(2);
    t.Count(MissionEvent::EquipWeapon, std::ssize(t.Param(1).All()));
    t.response["cards"] = t.ChangedCards();
    t.response["items"] = t.ChangedItems();
    t.response["corpsScore"] = t.CorpsScore();
}

void LockItem(Transaction& t) {
    auto& item = t.Item(t.Param(0));
    item["protectStatus"] = t.Param(1);
    t.response["Item"] = item;
}

std::int64_t LevelOf(const Json& weapon) {
    return weapon["talentList"].All().empty() ? 0 : weapon["talentList"].All()[0]["groupLv"].Int();
}
bool IsFree(const Json& item) {
    return item["amount"].Int() > 0 && !item["protectStatus"].IsTrue() && item["use"].String().empty();
}

bool IsFullyUpgraded(const Json& weapon) {
    auto& row = Row("Item", weapon["itemId"]);
    return !row.Has("info_01") && LevelOf(weapon) >= LastWeaponLevel(row);
}

void UpgradeWeapon(Transaction& t) {
    auto& weapon = t.Item(t.Param(0));
    auto* row = &Row("Item", weapon["itemId"]);
    Require(IsWeapon(*row) && LevelOf(weapon) > 0 && !IsFullyUpgraded(weapon), Code::WeaponCannotUpgrade);
    for (auto& uid : t.Param(1).All()) {
        auto& material = t.Item(uid);
        auto& kind = Row("Item", material["itemId"]);
        Require(uid != t.Param(0) && kind["type"] == (*row)["type"] && IsFree(material), Code::WeaponMaterialError);
        weapon["exp"] += material["exp"].Int() + Row("Character", LevelOf(material))["weapon_exp"].Int();
        t.Pay(items::money, kind["info_02"]);
        t.RemoveItem(uid);
    }
    auto before = LevelOf(weapon), level = before;
    for (std::int64_t need; (need = Row("Character", level)["weapon_talent_exp"].Int()) > 0 && weapon["exp"].Int() >= need;
         ++level) {
        weapon["exp"] += -need;
        if (level < LastWeaponLevel(*row) || !row->Has("info_01")) continue;
        row = &Row("Item", (*row)["info_01"]);
        auto kind = (*row)["id"].String();
        t.response["diffItemCollection"][kind] = t.player["record"]["addItemMap"][kind] += 1;
    }
    if (double(before) <= Parameter("WEAPONS_TALENT_LVMAX_GOLD") && double(level) >= Parameter("WEAPONS_TALENT_LVMIN_RED")) {
        Require(!weapon["use"].String().empty(), Code::WeaponCannotUpgrade);
        weapon["bind"] = Json(weapon["use"]);
    }
    weapon["itemId"] = (*row)["id"];
    weapon["talentList"].All()[0]["groupLv"] = level;
    t.response["item"] = weapon;
    t.response["minus"] = t.ChangedItems();
    t.response["minus"].RemoveWhere("uid", t.Param(0));
    t.response["corpsScore"] = t.CorpsScore();
    t.Count(MissionEvent::UpgradeWeapon);
}

void DismantleWeapon(Transaction& t) {
    auto& weapon = t.Item(t.Param(0));
    Require(IsWeapon(Row("Item", weapon["itemId"])) && IsFree(weapon) && IsFullyUpgraded(weapon), Code::NotCorrect);
    t.RemoveItem(t.Param(0));
    t.response["minus"] = t.ChangedItems();
    t.Grant(IntParameter("ITEM_RESOLVE_REWARD"), IntParameter("ITEM_RESOLVE_REWARD_QTY"));
    t.response["items"] = t.ChangedItems();
    t.response["items"].RemoveWhere("uid", t.Param(0));
    t.response["diffItems"] = t.TakeGranted();
}

// Recycles souls or sells weapons.
void ResolveItems(Transaction& t) {
    constexpr int sale = 2, knightSoul = 28, heroSoul = 29;
    for (auto& [uid, amount] : t.Param(1).Entries()) {
        auto& item = t.Item(uid);
        auto& row = Row("Item", item["itemId"]);
        if (t.Param(0).Int() == sale) {
            Require(IsWeapon(row) && IsFree(item), Code::NotCorrect);
            t.RemoveItem(uid);
            t.Grant(items::money, row["coin_count"]);
        } else {
            Require(row["type"].Int() == knightSoul || row["type"].Int() == heroSoul, Code::NotCorrect);
            t.Pay(row["id"], amount);
            t.Grant(row["price_type"], row["price_count"].Int() * amount.Int());
        }
    }
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["diffItems"] = t.TakeGranted();
}

const Rule rules[] = {{Cmd::ChgEquipment, &ChangeEquipment},
                      {Cmd::ChangeItemLock, &LockItem},
                      {Cmd::UpgradeWeapon, &UpgradeWeapon},
                      {Cmd::ResolveWeapon, &DismantleWeapon},
                      {Cmd::ResolveItem, &ResolveItems}};

}  // namespace
}  // namespace localserver::equipment
