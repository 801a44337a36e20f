// The temple: a daily path of battles against rivals. Each new win leaves an offer, which must be settled before the next stage.
#include "localserver/quests.h"
#include "localserver/rules.h"
#include "localserver/world.h"

namespace localserver::temple {
namespace {

constexpr int matchWon = 1, topBuffColor = 5, rewardCards = 3, rewardDrop = 8;

std::vector<std::string> StageIds() {
    std::vector<std::string> ids;
    for (auto& [id, quest] : Rows("Quest"))
        if (QuestType(quest["type"].Int()) == QuestType::Temple) ids.push_back(id);
    return ids;
}

std::size_t StagesWon(const Json& player) { return player["temple"]["starMap"].Entries().size(); }

bool IsCardDue(const Json& temple) {
    return !temple["bufferList"].All().empty() && temple["matchData"]["state"].Int() == matchWon;
}

// The path starts below the player's level and ends above it.
void DrawOpponent(Transaction& t) {
    auto level = t.Level() - 12 + 2 * std::int64_t(StagesWon(t.player));
    auto rivals = RivalsNearLevel(level);
    auto& rival = rivals.at(std::size_t(t.Random(2)));
    auto& match = t.player["temple"]["matchData"] = MatchOf(rival, t.now);
    match["defenseData"]["cardDeckScore"] = rival["deckScore"];  // here the decks fight at their own levels
}

void OfferBuffs(Json& temple, std::int64_t color) {
    temple["buffColor"] = color;
    temple["bufferList"] = Json::List();
    for (auto& [id, buff] : Rows("TempleBuff"))
        if (buff["color"].Int() == color) temple["bufferList"].Add(buff["id"]);
}

// The last win's offer stays open for the new path.
void RenewTemple(Transaction& t) {
    constexpr int firstWeapon = 2, weapons = 3;
    auto& temple = t.player["temple"];
    for (auto* map : {"matchHistory", "purchaseMap", "starMap", "timeMap"}) temple[map] = Json::Map();
    temple["buffList"] = Json::List();
    for (auto& id : StageIds()) temple["banMap"][id] = firstWeapon + t.Random(weapons);
    if (!IsCardDue(temple)) DrawOpponent(t);
}

// The client opens the temple only if it has a count record for it.
void PrepareLogin(Transaction& t) {
    t.player["temple"]["deadlineTime"] = NextDay(t.now);
    auto& counts = t.player["record"]["dailyQuestCountList"];
    if (!counts.Find("type", QuestType::Temple))
        counts.Add(
            {{"type", QuestType::Temple}, {"group", Row("Quest", StageIds().at(0))["quest_group"]}, {"value", Json::Map()}});
}

void StartStage(QuestRun& run) {
    const Json& temple = run.t.player["temple"];
    auto ids = StageIds();
    auto stage = std::size_t(std::ranges::find(ids, run.Id()) - ids.begin());
    bool isNext = stage == StagesWon(run.t.player) && temple["bufferList"].All().empty();
    Require(isNext || temple["starMap"].Has(run.Id()), Code::NotCorrect);
    for (auto& uid : run.request["CardList"].All()) {
        auto* card = std::as_const(run.t.player)["cards"]["cardList"].Find("uid", uid);
        Require(card && Row("BattleUnit", (*card)["cardId"])["weapon"] != temple["banMap"][run.Id()], Code::CardUnitError);
    }
    StartStandardQuest(run);
}

void FinishStage(QuestRun& run) {
    auto& t = run.t;
    FinishStandardQuest(run);
    if (!run.won) return;
    auto& temple = t.player["temple"];
    if (!temple["starMap"].Has(run.Id())) {
        temple["matchData"]["state"] = matchWon;
        Json match = temple["matchData"];
        temple["matchHistory"][run.Id()] = match;
        OfferBuffs(temple, 1 + std::int64_t(StagesWon(t.player)) / 3);
        t.State("templeOffer") = StagesWon(t.player) + 1;
    }
    auto stars = EarnedStars(run);
    auto& best = temple["starMap"][run.Id()];
    if (CountStars(stars) > CountStars(best)) best = stars;

    t.response["templeStarMap"] = temple["starMap"];
    t.response["templeMatchHistory"] = temple["matchHistory"];
    t.response["templeBufferList"] = temple["bufferList"];
    t.response["templeBuffColor"] = temple["buffColor"];
    t.response["DiffMatchData"] = temple["matchData"];
    RecordScore(run, std::int64_t(StagesWon(t.player)));
}

// Different entries of the reward drop; later stages multiply their amounts.
Json DrawRewardCards(Transaction& t) {
    auto& drop = RequireRow("Drop", rewardDrop);
    auto factor = 1 + t.State("templeOffer").Int() / 3;
    Json::List pool, cards;
    for (int i = 1; drop.Has(Numbered("item_id_", i)); ++i)
        pool.push_back({{"itemId", drop[Numbered("item_id_", i)]}, {"amount", drop[Numbered("count_", i)].Int() * factor}});
    while (std::ssize(cards) < rewardCards && !pool.empty()) {
        auto drawn = pool.begin() + t.Random(std::ssize(pool));
        cards.push_back(*drawn);
        pool.erase(drawn);
    }
    return cards;
}

// A new win pays a reward card, which is requested without a buff id, and then a buff of the player's choice. The card also
// brings the next opponent. After the last stage, whose buff helps only replays, it brings a random buff instead.
void SettleOffer(Transaction& t) {
    const Json offer = t.player["temple"]["bufferList"];
    Json buff = t.Param(0);
    bool wantsCard = buff.Int() == 0;
    Require(!offer.All().empty() && wantsCard == IsCardDue(t.player["temple"]), Code::RepeatOperation);
    if (wantsCard) {
        const Json cards = t.response["showList"] = DrawRewardCards(t);
        t.Grant(cards.All().at(0)["itemId"], cards.All().at(0)["amount"]);
        if (StagesWon(t.player) < StageIds().size()) DrawOpponent(t);
        else buff = offer.All()[std::size_t(t.Random(std::ssize(offer.All())))];
    }
    auto& temple = t.player["temple"];
    if (buff.Int() != 0) {
        Require(offer.Contains(buff), Code::ParameterError);
        temple["buffList"].Add(buff);
        temple["bufferList"] = Json::List();
    }
    for (auto* key : {"buffColor", "bufferList", "buffList"}) t.response[key] = temple[key];
    t.response["DiffMatchData"] = temple["matchData"];
    t.ReportGrants();
}

void UpgradeOffer(Transaction& t) {
    auto color = t.player["temple"]["buffColor"].Int();
    Require(t.Param(0).Int() == 0, Code::ParameterError);
    Require(!t.player["temple"]["bufferList"].All().empty() && color < topBuffColor, Code::LimitError);
    t.PayCharge(Numbered("TempleBuff_CHARGE_", color));
    auto& temple = t.player["temple"];
    OfferBuffs(temple, color + 1);
    for (auto* key : {"buffColor", "bufferList"}) t.response[key] = temple[key];
    t.response["items"] = t.ChangedItems();
}

const QuestKind kinds[] = {{{QuestType::Temple}, &StartStage, &FinishStage}};
const Rule rules[] = {{Cmd::TempleOptBuff, &SettleOffer}, {Cmd::TempleCharge, &UpgradeOffer}};
const Hook hooks[] = {{When::NewDay, &RenewTemple}, {When::Login, &PrepareLogin}};

}  // namespace
}  // namespace localserver::temple
