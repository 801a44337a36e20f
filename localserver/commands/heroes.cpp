// Hero levels, stars, resets, summons from fragments, bonds and skins, and the academy.
#include <cmath>

#include "localserver/commands/bonds.h"
#include "localserver/commands/summons.h"
#include "localserver/rules.h"

namespace localserver::heroes {
namespace {

using namespace quality;

constexpr int cardFragment = 27;  // the type of the letters that call a hero

const Json& GradeOf(const Json& unit) {
    auto& grade = GradeRow(unit["color"].Int(), unit["star"].Int());
    Require(bool(grade), Code::ExcelError);
    return grade;
}

// A shortfall is paid in diamonds if the item allows that.
void PayOrReplace(Transaction& t, const Json& itemId, const Json& amount) {
    double price = Row("Item", itemId)["item_lack_replace"].Number();
    auto missing = price > 0 ? std::max<std::int64_t>(amount.Int() - t.Amount(itemId), 0) : 0;
    t.Pay(items::diamond, std::int64_t(std::ceil(price * double(missing) - 1e-6)));
    t.Pay(itemId, amount.Int() - missing);
}

void LevelUpHero(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    for (auto count = t.Param(1).Int(); count > 0; --count) {
        Require(card["level"].Int() < Row("BattleUnit", card["cardId"])["lv_limit"].Int(), Code::HeroLevelLimit);
        t.Pay(items::heroExp, Row("Character", card["level"])["hero_exp"]);
        card["level"] += 1;
    }
    t.response["cardData"] = card;
    t.response["minus"] = t.ChangedItems();
}

// Each failure is compensated and raises the next chance.
void UpgradeHero(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    auto& unit = Row("BattleUnit", card["cardId"]);
    Require(unit.Has("target_id"), Code::DataNotFound);
    if (unit["color"].Int() == golden && unit["star"].Int() == maxStar)
        Require(card["plus"].Number() >= Parameter("PLUS_MAX") && BondCount(card) == maxStar, Code::NotCorrect);
    PayOrReplace(t, unit["item_id"], unit["qty"]);
    PayOrReplace(t, unit["item_id_2"], unit["qty_2"]);
    t.Pay(items::money, unit["money"]);
    auto& grade = GradeOf(unit);
    if (t.Chance(grade["herostar_prize"].Number() + grade["herostar_promote"].Number() * card["upgradeCount"].Number())) {
        card["cardId"] = unit["target_id"];
        card["upgradeCount"] = 0;
        t.Count(MissionEvent::StarUpHero);
        auto key = card["cardId"].String();
        t.response["diffCardCollection"][key] = t.player["record"]["addCardMap"][key] += 1;
        t.response["corpsScore"] = t.CorpsScore();
    } else {
        std::string prefix = unit["color"].Int() >= golden ? "HERO_UPGRADE_FAIL_GOLD_" : "HERO_UPGRADE_FAIL_PURPLE_";
        card["upgradeCount"] += 1;
        t.Grant(IntParameter(prefix + "ITEMID"), IntParameter(prefix + "AMOUNT"));
        t.response["DiffItems"] = t.TakeGranted();
        t.code = Code::HeroUpgradeFail;
    }
    t.response["cardData"] = t.Card(t.Param(0));
    t.response["DiffItemData"] = t.ChangedItems();
}

// Bonds, skins and equipment are kept.
void ResetHero(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    auto& unit = Row("BattleUnit", card["cardId"]);
    auto first = unit["id"].Int() / 100 * 100 + 1;
    Require(IsHero(unit) && (card["level"].Int() > 1 || unit["id"].Int() > first), Code::NotCorrect);
    t.Pay(items::diamond, GradeOf(unit)["reset_hero_diamond"]);
    Json spent = Json::Map();
    for (auto level = 1; level < card["level"].Int(); ++level)
        spent[std::to_string(items::heroExp)] += Row("Character", level)["hero_exp"].Int();
    for (auto id = first; id < unit["id"].Int(); ++id) {
        auto& row = Row("BattleUnit", id);
        if (row.Has("item_id")) spent[row["item_id"].String()] += row["qty"].Int();
        if (row.Has("item_id_2")) spent[row["item_id_2"].String()] += row["qty_2"].Int();
        spent[std::to_string(items::money)] += row["money"].Int();
    }
    card["cardId"] = first;
    card["level"] = 1;
    card["upgradeCount"] = 0;
    auto rate = float(Parameter(Numbered("RESET_HERO_RATE_", unit["color"].Int())));
    for (auto& [itemId, amount] : spent.Entries()) t.Grant(std::stoi(itemId), std::int64_t(rate * float(amount.Int())));
    t.response["diffCards"] = t.ChangedCards();
    t.response["minus"] = t.ChangedItems();
    t.response["corpsScore"] = t.CorpsScore();
}

void SummonHero(Transaction& t) {
    if (t.Param(1).Int() > 0) {
        summons::Exchange(t);
        return;
    }
    auto& fragment = Row("Item", t.Item(t.Param(0))["itemId"]);
    Require(fragment["type"].Int() == cardFragment, Code::NotCorrect);
    Require(!t.FindFamily(fragment["info_02"]), Code::RepeatCard);
    t.Pay(fragment["id"], fragment["info_03"]);
    auto reward = t.GrantCard(fragment["info_02"]);
    t.response["RewardUi"].Add(reward);
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["DiffCardData"] = t.ChangedCards();
    t.response["corpsScore"] = t.CorpsScore();
}

std::int64_t GoldStars(Transaction& t, const Json& group) {
    auto* card = group.Int() > 0 ? t.FindFamily(group.Int() * 100 + 1) : nullptr;
    if (!card) return 0;
    auto& unit = Row("BattleUnit", (*card)["cardId"]);
    return unit["color"].Int() > golden ? maxStar : unit["color"].Int() == golden ? unit["star"].Int() : 0;
}

void EnableLink(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    auto& group = Row("BattleUnit", card["cardId"])["group_id"];
    auto& bond = RequireRow("HeroLink", group);
    auto node = t.Param(1).String();
    Require(node.starts_with("link_"), Code::ParameterError);
    auto step = node.substr(4);
    std::int64_t stars = 0, needed = bond["star_count" + step].Int();
    for (int member = 1; member <= 3; ++member) stars += GoldStars(t, bond[Numbered("hero_group_", member)]);
    Require(needed > 0 && stars >= needed && GoldStars(t, group) == maxStar, Code::NotCorrect);
    Require(!card["link"][node].IsTrue(), Code::RepeatOperation);
    t.Pay(bond["item_id" + step], bond["item_count" + step]);
    card["link"][node] = true;
    t.response["cardData"] = card;
    t.response["minus"] = t.ChangedItems();
    t.response["corpsScore"] = t.CorpsScore();
}

// A skin that is already owned becomes items.
void ExchangeSkin(Transaction& t) {
    auto& skin = RequireRow("HeroSkin", t.Param(0));
    Json unit = skin["hero_group_id"].Int() * 100 + 1;
    if (auto* hero = t.FindFamily(unit)) unit = (*hero)["cardId"];  // otherwise the hero finds the skin when joining
    Require(Row("BattleUnit", unit)["color"].Int() >= purple && skin.Has("pic"), Code::NotCorrect);
    t.Pay(skin["item_id"], skin["qty"]);
    if (t.player["record"]["skinList"].Contains(skin["id"])) {
        t.Grant(IntParameter("SKIN_REPLACE_ITEMID"), IntParameter("SKIN_REPLACE_COUNT"));
        t.response["CollectList"] = t.TakeGranted();
    } else {
        t.player["record"]["skinList"].Add(skin["id"]);
    }
    t.response["DiffSkinList"] = t.player["record"]["skinList"];
    t.response["DiffItemData"] = t.ChangedItems();
}

void UseSkin(Transaction& t) {
    auto& card = t.Card(t.Param(0));
    auto& skinId = t.Param(1);
    if (skinId.Int() != 0) {
        Require(t.player["record"]["skinList"].Contains(skinId), Code::DataNotFound);
        Require(Row("HeroSkin", skinId)["hero_group_id"] == Row("BattleUnit", card["cardId"])["group_id"], Code::NotCorrect);
    }
    card["skin"] = skinId;
    t.response["cardData"] = card;
}

void StudyTalent(Transaction& t) {
    auto group = t.Param(0).String();
    auto level = std::as_const(t.player)["skillTreeMap"][group].Int() + 1;
    auto& node = Row("SkillTree", t.Param(0).Int() * 1000 + 100 + level);
    Require(bool(node), Code::LimitError);
    Require(t.HasCleared(node["cond"]), Code::NotCorrect);
    for (int i = 1; i <= 2; ++i) t.Pay(node[Numbered("item_req_", i)], node[Numbered("item_req_num_", i)]);
    t.player["skillTreeMap"][group] = level;
    t.response["DiffSkillTreeData"][group] = level;
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["corpsScore"] = t.CorpsScore();
}

// The academy shows only the books that the player has an entry for.
void AddTalentBooks(Transaction& t) {
    for (auto& [id, node] : Rows("SkillTree")) t.player["skillTreeMap"][node["tal_group"].String()] += 0;
}

// A hero may join before all the letters that call them are collected. In the shops a letter costs no more than a fragment.
void TurnLettersIntoFragments(Transaction& t) {
    const Json items = t.player["items"]["itemList"];
    for (auto& item : items.All()) {
        auto& letter = Row("Item", item["itemId"]);
        if (letter["type"].Int() != cardFragment || !t.FindFamily(letter["info_02"])) continue;
        t.player["items"]["itemList"].RemoveWhere("uid", item["uid"]);
        t.Grant(Row("BattleUnit", letter["info_02"])["item_id"], item["amount"]);
    }
}

const Rule rules[] = {{Cmd::LevelUpHero, &LevelUpHero}, {Cmd::UpgradeHero, &UpgradeHero},    {Cmd::ResetHero, &ResetHero},
                      {Cmd::SummonHero, &SummonHero},   {Cmd::LinkEnable, &EnableLink},      {Cmd::ExchangeSkin, &ExchangeSkin},
                      {Cmd::UseSkin, &UseSkin},         {Cmd::UpdateSkillTree, &StudyTalent}};
const Hook hooks[] = {{When::Login, &AddTalentBooks}, {When::Login, &TurnLettersIntoFragments}};

}  // namespace
}  // namespace localserver::heroes
