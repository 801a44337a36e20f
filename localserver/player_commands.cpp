#include <algorithm>
#include <random>

#include "localserver/player_server.h"
#include "localserver/served.h"

namespace localserver {
namespace {

// A dice that falls the same way in every run.
std::int64_t Dice(std::int64_t sides) {
    static std::mt19937 random(7);
    return std::int64_t(random() % std::uint64_t(sides));
}

bool Holds(const Json& list, const Json& value) {
    return std::ranges::any_of(list.All(), [&](const Json& entry) { return entry.String() == value.String(); });
}

std::string Numbered(const char* name, int number, const char* form = "%s%d") {
    char text[64];
    std::snprintf(text, sizeof text, form, name, number);
    return text;
}

Json Pair(const Json& key, const Json& value) { return {{key.String(), value}}; }

// The account.

void CreateUser(Turn& turn) {
    turn.player["stats"]["name"] = turn.Asked(1);
    turn.player["lang"] = turn.Asked(3);
    turn.answer["UserId"] = turn.player["userId"];
}

void GetUserData(Turn& turn) {
    turn.Item("108");
    turn.answer = turn.player;
}

void ModifyUser(Turn& turn) {
    auto what = turn.Asked(0).String(), data = turn.Asked(1).String();
    auto& stats = turn.player["stats"];
    if (what == "editName") stats["name"] = data;
    if (what == "editIntro") stats["intro"] = data;
    if (what == "editLang") turn.player["lang"] = data;
    if (what == "editSymbol") stats["symbol"] = Json::Read(data);
    if (what == "editChat") turn.player["social"]["chat"] = Json::Read(data).Int();
    if (what == "editInit") turn.answer["initList"] = turn.player["record"]["initList"] = Json::Read(data);
}

void UpdateMail(Turn& turn) {
    enum { Refresh, Receive, Delete, ReceiveAll, DeleteAll };
    enum { New, Read, Deleted };
    auto& mails = turn.player["mailbox"]["mailMap"];
    auto type = turn.Asked(0).Int();
    if (type == Refresh) {
        turn.answer["MailMap"] = mails;
        return;
    }
    bool receives = type == Receive || type == ReceiveAll;
    auto& changed = turn.answer["DiffMailData"] = Json::Map();
    for (auto& [id, mail] : mails.Entries()) {
        if (turn.Asked(1) && turn.Asked(1).String() != id) continue;
        if (mail["status"].Int() != (receives ? New : Read)) continue;
        if (receives) turn.GainAll(mail["rewardData"]);
        mail["status"] = receives ? Read : Deleted;
        changed[id] = mail;
    }
    turn.answer["DiffItemData"] = turn.Items();
    turn.answer["RewardList"] = turn.Gained();
}

void SearchUser(Turn& turn) {
    for (auto list : {"friendList", "applyList", "auditList", "suggestList", "blackList"})
        for (auto& user : turn.player["social"][list].All())
            if (user["userid"].String() == turn.Asked(0).String()) turn.answer["member"] = user;
    if (!turn.answer.Has("member")) throw Turn::Refusal{Turn::NotFound};
}

// Decks and heroes.

void ChangeDeck(Turn& turn) {
    auto& deck = turn.Deck(turn.Asked(0).String());
    deck["cardMap"] = turn.Asked(1);
    deck["lockMap"] = turn.Asked(2);
    turn.answer["diffDeckMap"] = Pair(turn.Asked(0), deck);
}

void RenameDeck(Turn& turn) {
    auto& deck = turn.Deck(turn.Asked(0).String());
    deck["name"] = turn.Asked(1);
    turn.answer["deckMapData"] = deck;
}

void ChangeEquipment(Turn& turn) {
    auto uid = turn.Asked(0).String();
    for (auto& worn : Json::List(turn.Card(uid)["equipments"].All())) turn.Item(worn.String())["use"] = "";
    for (auto& wanted : turn.Asked(1).All()) {
        auto& item = turn.Item(wanted.String());
        if (auto other = item["use"].String(); !other.empty()) turn.Card(other)["equipments"] = Json::List();
        item["use"] = uid;
    }
    turn.Card(uid)["equipments"] = turn.Asked(1);
    turn.Card(uid)["slaves"] = turn.Asked(2);
    turn.Count(13);
    turn.answer["cards"] = turn.Cards();
    turn.answer["items"] = turn.Items();
}

void LockItem(Turn& turn) {
    auto& item = turn.Item(turn.Asked(0).String());
    item["protectStatus"] = turn.Asked(1);
    turn.answer["Item"] = item;
}

void LevelUpHero(Turn& turn) {
    constexpr int heroExperience = 110;
    auto uid = turn.Asked(0).String();
    for (auto count = turn.Asked(1).Int(); count > 0; --count) {
        auto& level = turn.Card(uid)["level"];
        turn.Pay(heroExperience, Turn::Row("Character", level)["hero_exp"].Int());
        level = level.Int() + 1;
    }
    turn.answer["cardData"] = turn.Card(uid);
    turn.answer["minus"] = turn.Items();
}

void UpgradeHero(Turn& turn) {
    constexpr int money = 101;
    auto& card = turn.Card(turn.Asked(0).String());
    auto& unit = Turn::Row("BattleUnit", card["cardId"]);
    if (!unit.Has("target_id")) throw Turn::Refusal{Turn::NotFound};
    turn.Pay(int(unit["item_id"].Int()), unit["qty"].Int());
    turn.Pay(money, unit["money"].Int());
    card["cardId"] = unit["target_id"];
    turn.answer["cardData"] = card;
    turn.answer["DiffItemData"] = turn.Items();
}

// Shops.

const Json& Product(const char* list, const Json& id) {
    static const Json mall = Json::Read(ReadServed("lookups/mall.json", Turn::Now()));
    for (auto& product : mall[list].All())
        if (product["id"].String() == id.String()) return product;
    throw Turn::Refusal{Turn::NotFound};
}

bool OwnsHeroOf(Turn& turn, const Json& unit) {
    return std::ranges::any_of(turn.player["cards"]["cardList"].All(), [&](const Json& card) {
        return Turn::Row("BattleUnit", card["cardId"])["group_id"].Int() == unit["group_id"].Int();
    });
}

void Summon(Turn& turn) {
    enum { Hero = 1, Item, HeroFragment };
    auto& pool = Product("gachaList", turn.Asked(0));
    auto& purchase = turn.player["purchase"];
    auto id = pool["id"].String();
    auto count = turn.Asked(1).Int();
    auto& free = purchase["gachaFreeMap"][id];
    if (count == 1 && free.Int() < pool["freeCount"].Int()) free = free.Int() + 1;
    else turn.Pay(int(pool["itemId"].Int()), count == 10 ? pool["tenAmount"].Int() : count * pool["amount"].Int());

    auto& chances = pool["probTip"].All();
    auto& towardsHero = purchase["gachaGuarMap"][id];
    for (int i = 0; i < count; ++i) {
        bool certain = towardsHero.Int() + 1 >= pool["guarCount"].Int();
        auto& won = certain ? chances.front() : chances[std::size_t(Dice(std::int64_t(chances.size())))];
        auto type = won["rewardType"], reward = won["rewardId"], quantity = won["rewardQty"];
        if (type.Int() == Hero) towardsHero = -1;
        // Whoever has the hero already gets fragments.
        if (auto& unit = Turn::Row("BattleUnit", reward); type.Int() == Hero && OwnsHeroOf(turn, unit)) {
            type = HeroFragment;
            reward = unit["item_id"];
            quantity = 10;
        }
        Json shown{{"type", type}, {"quantity", quantity}};
        towardsHero = towardsHero.Int() + 1;
        if (type.Int() == Hero) {
            auto& card = turn.GainCard(int(reward.Int()));
            shown["card_id"] = reward;
            shown["card_uid"] = card["uid"];
        } else {
            turn.Gain(int(reward.Int()), quantity.Int());
            shown["item_id"] = reward;
        }
        turn.answer["rewardUi"].Add(shown);
    }
    auto& bonus = purchase["gachaBonusMap"][id];
    bonus = bonus.Int() + count;
    for (auto map : {"gachaGuarMap", "gachaFreeMap", "gachaBonusMap"}) turn.answer[map] = purchase[map];
    turn.answer["items"] = turn.Items();
    turn.answer["cards"] = turn.Cards();
}

void BuyItem(Turn& turn) {
    auto& shop = Turn::Row("Shop", turn.Asked(0));
    auto column = [&](const char* name) { return shop[Numbered(name, int(turn.Asked(1).Int()), "%s_%02d")].Int(); };
    auto amount = turn.Asked(2).Int(), limit = column("limit");
    if (!column("item_id") || amount < 1) throw Turn::Refusal{Turn::NotFound};
    auto& limits = turn.player["purchase"]["mallLimitMap"];
    auto& bought = limits[shop["id"].String() + "_" +
                          Numbered(std::to_string(column("item_id")).c_str(), int(turn.Asked(1).Int()), "%s_%02d")];
    bought = bought.Int() + amount;
    if (limit > 0 && bought.Int() > limit) throw Turn::Refusal{Turn::CountLimit};
    turn.answer["mallLimitMap"] = limits;
    turn.Pay(int(column("type")), column("price") * amount);
    turn.answer["minus"] = turn.Items();
    turn.Gain(int(column("item_id")), column("count") * amount);
    turn.Count(25);
    turn.answer["items"] = turn.Items();
    turn.answer["DiffItems"] = turn.Gained();
}

void BuyWithCoins(Turn& turn) {
    auto& product = Product("mallList", turn.Asked(0));
    auto id = product["id"].String();
    auto amount = std::max<std::int64_t>(1, turn.Asked(1).Int()), limit = product["productLimit"].Int();
    auto& purchase = turn.player["purchase"];
    auto& bought = purchase["mallLimitMap"][id];
    if (limit > 0 && bought.Int() + amount > limit) throw Turn::Refusal{Turn::CountLimit};
    bought = bought.Int() + amount;
    purchase["mallMap"][id] = purchase["mallMap"][id].Int() + amount;
    if (auto currency = product["priceType"].Int(); currency > 1) turn.Pay(int(currency), product["priceAmount"].Int() * amount);
    for (; amount > 0; --amount) {
        turn.GainAll(product["bagReward"]);
        turn.Gain(int(product["coinType"].Int()), product["coinAmount"].Int());
    }
    turn.answer["items"] = turn.Items();
    turn.answer["DiffItems"] = turn.Gained();
    turn.answer["mallLimitMap"] = purchase["mallLimitMap"];
    turn.answer["mallMap"] = purchase["mallMap"];
}

// Quests.

void StartQuest(Turn& turn) {
    auto& start = turn.Asked(0);
    auto& quest = Turn::Row("Quest", start["QuestId"]);
    if (!quest) throw Turn::Refusal{Turn::NotFound};
    turn.Pay(108, quest["ap"].Int());
    turn.answer["DiffItemData"] = turn.Items();
}

void GainDrop(Turn& turn, const Json& dropId) {
    auto& drop = Turn::Row("Drop", dropId);
    for (int i = 1; drop.Has(Numbered("item_id_", i)); ++i)
        turn.Gain(int(drop[Numbered("item_id_", i)].Int()), drop[Numbered("count_", i)].Int());
}

// What the player sees of the battle tells the server enough: a star for winning, one for speed, one for living heroes.
Json StarsOf(const Json& result) {
    bool won = result["PlayerWin"].IsTrue();
    return Json::List{won, won && result["SpendTime"].Int() <= 120, won && result["HeroDeadList"].All().empty()};
}

void EndQuest(Turn& turn) {
    constexpr int experience = 109;
    auto& result = turn.Asked(0);
    auto id = result["QuestId"].String();
    auto& quest = Turn::Row("Quest", result["QuestId"]);
    if (!quest) throw Turn::Refusal{Turn::NotFound};
    auto stars = StarsOf(result);
    bool won = stars.All()[0].IsTrue();
    turn.answer["QuestWin"] = won;
    turn.answer["QuestStar"] = stars;
    if (!won) return;

    auto& record = turn.player["record"];
    auto& best = record["questMap"][id];
    bool isFirst = !best;
    if (std::ranges::count_if(stars.All(), &Json::IsTrue) > std::ranges::count_if(best.All(), &Json::IsTrue)) best = stars;
    turn.answer["DiffQuestData"] = Pair(id, best);
    GainDrop(turn, quest["quest_drop_id"]);
    turn.Gain(experience, quest["ap"].Int() * 10);
    turn.answer["DiffItemDetail"]["drop"] = turn.Gained();
    if (isFirst) {
        for (auto place : {"first", "second", "third"}) {
            auto reward = std::string(place) + "_reward_";
            turn.Gain(int(quest[reward + "type"].Int()), quest[reward + "count"].Int());
        }
        for (auto unit : {"reward_card", "reward_card_arm"})
            if (quest.Has(unit)) turn.GainCard(int(quest[unit].Int()));
        auto area = quest["quest_group"].String();
        if (auto& story = record["mainstoryMap"][area]; Turn::Row("Mainstory", area)) {
            story["security"] = std::min<std::int64_t>(100, story["security"].Int() + 10);
            turn.answer["DiffMainstoryData"] = Pair(area, story);
        }
    }
    turn.Count(11, int(result["QuestId"].Int()));
    turn.Count(15, int(result["QuestId"].Int()));
    turn.Count(21);
    turn.answer["DiffItemData"] = turn.Items();
    turn.answer["DiffCardData"] = turn.Cards();
}

void GetPvp(Turn& turn) {
    for (auto part : {"rankData", "defenseData", "defensesList"}) turn.answer[part] = turn.player["pvp"][part];
}

void GetMatches(Turn& turn) {
    turn.answer["matchList"] = turn.player["pvp"]["matchList"];
    turn.answer["rankNumber"] = turn.player["pvp"]["rankData"]["rankNumber"];
}

// Patrols and missions.

Json& Patrol(Turn& turn, const std::string& index) {
    for (auto& patrol : turn.player["patrols"]["patrolList"].All())
        if (patrol["index"].String() == index) return patrol;
    throw Turn::Refusal{Turn::NotFound};
}

void StartPatrol(Turn& turn) {
    for (auto& [index, heroes] : turn.Asked(0).Entries()) {
        auto& patrol = Patrol(turn, index);
        patrol["patrolHero"] = heroes;
        patrol["patrolTime"] = Turn::Now();
        turn.answer["DiffPatrolList"].Add(patrol);
    }
}

void EndPatrol(Turn& turn) {
    for (auto& index : turn.Asked(0).All()) {
        auto& patrol = Patrol(turn, index.String());
        auto minutes = (Turn::Now() - patrol["patrolTime"].Int()) / 60;
        auto most = Turn::Row("NewPatrol", index)["max_patrol_time"].Int();
        if (patrol["patrolTime"].Int() > 0) turn.Gain(int(patrol["itemId"].Int()), std::min(minutes, most) * 10);
        patrol["patrolHero"] = Json::List();
        patrol["patrolTime"] = 0;
        turn.answer["DiffPatrolList"].Add(patrol);
    }
    turn.Count(24);
    turn.answer["DiffItemData"] = turn.Items();
    turn.answer["PatrolReward"] = turn.Gained();
}

// Where the player's record keeps a line of missions, by its type.
Json& MissionLine(Turn& turn, std::int64_t type) {
    static const std::map<std::int64_t, const char*> lines{{1, "levelQuestMap"}, {2, "noviceQuestMap"}, {3, "dailyGiftMap"},
                                                           {4, "weeklyGiftMap"}, {13, "hardQuestMap"},  {14, "peakQuestMap"}};
    auto line = lines.find(type);
    if (line == lines.end()) throw Turn::Refusal{Turn::NotFound};
    return turn.player["record"][line->second];
}

void ReceivePoints(Turn& turn) {
    auto& mission = Turn::Row("CareerQuest", turn.Asked(0));
    auto& line = MissionLine(turn, mission["type"].Int());
    auto& taken = line["ptList"];
    if (line["recordMap"][turn.Asked(0).String()].Int() < mission["count"].Int()) throw Turn::Refusal{Turn::NotFound};
    if (!Holds(taken, turn.Asked(0))) taken.Add(turn.Asked(0));
    turn.answer["type"] = mission["type"];
    turn.answer["ptList"] = taken;
}

void ReceiveMissionReward(Turn& turn) {
    auto& reward = Turn::Row("PointReward", turn.Asked(0));
    auto& taken = MissionLine(turn, reward["type"].Int())["rewardList"];
    if (Holds(taken, turn.Asked(0))) throw Turn::Refusal{Turn::CountLimit};
    taken.Add(turn.Asked(0));
    turn.Gain(int(reward["reward_id"].Int()), reward["reward_count"].Int());
    turn.Gain(int(reward["reward2_id"].Int()), reward["reward2_count"].Int());
    turn.answer["rewardList"] = taken;
    turn.answer["items"] = turn.Items();
    turn.answer["diffItems"] = turn.Gained();
}

void GetDailyReward(Turn& turn) {
    auto& days = turn.player["record"]["dailyRewardMap"];
    auto day = std::ranges::find_if(days["rewardList"].All(), [](const Json& taken) { return taken.Int() == 0; });
    if (day == days["rewardList"].All().end() || days["deadline"].Int() > Turn::Now()) throw Turn::Refusal{Turn::CountLimit};
    auto number = day - days["rewardList"].All().begin() + 1;
    *day = 1;
    days["deadline"] = Turn::Now() + 86400;
    for (auto& [id, row] : Turn::Rows("DailyReward"))
        if (row["group"].Int() == days["group"].Int() && row["day"].Int() == number)
            turn.Gain(int(row["reward_id_1"].Int()), row["reward_quantity_1"].Int());
    turn.answer["items"] = turn.Items();
    turn.answer["rewardUi"] = turn.Gained();
    turn.answer["dailyRewardMap"] = days;
}

// Friends and the clan.

void ChangeRelationship(Turn& turn) {
    struct {
        const char *command, *from, *to;
    } constexpr moves[] = {{"applyFriend", "suggestList", "applyList"}, {"beFriend", "auditList", "friendList"},
                           {"rejectFriend", "auditList", ""},           {"unFriend", "friendList", ""},
                           {"beBlack", "friendList", "blackList"},      {"unBlack", "blackList", ""}};
    auto& social = turn.player["social"];
    for (auto& move : moves) {
        if (turn.Asked(0).String() != move.command) continue;
        auto& from = social[move.from].All();
        auto who =
            std::ranges::find_if(from, [&](const Json& user) { return user["userid"].String() == turn.Asked(1).String(); });
        if (who == from.end()) throw Turn::Refusal{Turn::NotFound};
        if (*move.to) social[move.to].Add(*who);
        from.erase(who);
    }
}

void GiveGifts(Turn& turn) {
    auto& social = turn.player["social"];
    auto what = turn.Asked(0).String();
    for (auto& user : turn.Asked(1).All()) {
        if (what != "oneGet") social["sendGiftMap"][user.String()] = true;
        if (what != "oneSend" && social["receiveGiftMap"].Has(user.String())) social["receiveGiftMap"][user.String()] = true;
    }
    turn.Count(22);
    turn.answer["sendGiftMap"] = social["sendGiftMap"];
    turn.answer["receiveGiftMap"] = social["receiveGiftMap"];
}

void GetSocial(Turn& turn) {
    for (auto& [name, list] : turn.player["social"].Entries())
        if (name.ends_with("List") || name.ends_with("Map")) turn.answer[name] = list;
}

void GetClan(Turn& turn) {
    turn.answer["clanInfo"] = turn.player["clan"]["info"];
    turn.answer["clanBoss"] = turn.player["clan"]["boss"];
}

}  // namespace

const std::map<int, PlayerCommand>& PlayerCommands() {
    static const std::map<int, PlayerCommand> all{{910301, &CreateUser},      {910302, &GetUserData},
                                                  {910303, &ModifyUser},      {910304, &UpdateMail},
                                                  {910308, &SearchUser},      {910401, &ChangeDeck},
                                                  {910402, &RenameDeck},      {910601, &UpgradeHero},
                                                  {910602, &ChangeEquipment}, {910604, &LockItem},
                                                  {910605, &LevelUpHero},     {910701, &Summon},
                                                  {910702, &BuyItem},         {910705, &BuyWithCoins},
                                                  {910800, &StartQuest},      {910801, &EndQuest},
                                                  {910804, &GetMatches},      {910806, &GetPvp},
                                                  {910907, &StartPatrol},     {910908, &EndPatrol},
                                                  {911002, &ReceivePoints},   {911004, &ReceiveMissionReward},
                                                  {911005, &GetDailyReward},  {911101, &ChangeRelationship},
                                                  {911102, &GiveGifts},       {911103, &GetSocial},
                                                  {911201, &GetClan}};
    return all;
}

}  // namespace localserver
