// Weapons and wingmen.
#include "localserver/rules.h"

namespace localserver::equipment {
namespace {

void ChangeEquipment(Transaction& t) {
    auto& uid = t.Param(0);
    for (auto& worn : Json::List(t.Card(uid)["equipments"].All())) t.Item(worn)["use"] = "";
    for (auto& wanted : t.Param(1).All()) {
        auto& item = t.Item(wanted);
        if (auto wearer = item["use"].String(); !wearer.empty()) t.Card(wearer)["equipments"] = Json::List();
        item["use"] = uid;
    }
    t.Card(uid)["equipments"] = t.Param(1);
    t.Card(uid)["slaves"] = t.Param(2);
    t.Count(Deed::EquipWeapon, std::ssize(t.Param(1).All()));
    t.response["cards"] = t.ChangedCards();
    t.response["items"] = t.ChangedItems();
    t.response["corpsScore"] = t.CorpsScore();
}

void LockItem(Transaction& t) {
    auto& item = t.Item(t.Param(0));
    item["protectStatus"] = t.Param(1);
    t.response["Item"] = item;
}

const Rule rules[] = {{Cmd::ChgEquipment, &ChangeEquipment}, {Cmd::ChangeItemLock, &LockItem}};

}  // namespace
}  // namespace localserver::equipment
