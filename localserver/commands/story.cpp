// Story quests: what a first clear unlocks, and replays.
#include <ranges>
#include <span>

#include "localserver/quests.h"

namespace localserver::story {
namespace {

void UnlockBuilding(QuestRun& run) {
    auto& t = run.t;
    auto& group = run.quest["reward_building"];
    if (!group || t.player["buildings"]["buildingList"].Find("groupId", group)) return;
    for (auto& [id, row] : Rows("Building")) {
        if (row["group_id"] != group || row["level"].Int() != 1) continue;
        Json building{{"buildingId", row["id"]},  {"groupId", group},           {"type", row["type"]},
                      {"lastCollectTime", t.now}, {"patrolHero", Json::List()}, {"obtainTime", t.now}};
        t.player["buildings"]["buildingList"].Add(building);
        t.response["DiffBuildingData"].Add(building);
        t.response["DiffItemDetail"]["building"][id] = 1;
    }
}

void AdvanceChapter(QuestRun& run) {
    // A chapter's twenty Normal quests make it fully prosperous. Harder ones and wanted monsters bring the rest of its security.
    constexpr std::int64_t securityPerQuest = 4, bustlingPerQuest = 50, idsPerDifficulty = 1000;
    if (run.Type() != QuestType::Story || !Row("Mainstory", run.quest["quest_group"])) return;
    auto id = std::to_string(run.quest["quest_group"].Int() % idsPerDifficulty);  // the difficulties share one record
    auto& chapter = run.t.player["record"]["mainstoryMap"][id];
    chapter["security"] = std::min(fullSecurity, chapter["security"].Int() + securityPerQuest);
    chapter["bustling"] = std::min(IntParameter("BUSTLING_MAX"), chapter["bustling"].Int() + bustlingPerQuest);
    if (auto& group = run.quest["reward_building"]; group && !chapter["buildings"].Contains(group))
        chapter["buildings"].Add(group);
    run.t.response["DiffMainstoryData"][id] = chapter;
}

// Diamonds that the maps show in a bubble, under the key of the moment at which they do so.
void GrantBubble(Transaction& t, const char* key, int diamonds) {
    t.Grant(items::diamond, diamonds);
    t.response["Bubble"][key] += diamonds;
}

bool IsStationBoss(const QuestRun& run) { return Row("Mainstory", run.quest["quest_group"]) && run.quest["id"].Int() % 10 == 4; }

void GrantBubbles(QuestRun& run) {
    enum { Hard = 2, Expert };
    constexpr auto stationFreed = "RECOVER_AREA_SUCCESS";
    auto& chapter = Row("Mainstory", run.quest["quest_group"]);
    if (!chapter) return;
    bool freesStation = IsStationBoss(run);
    GrantBubble(run.t, freesStation ? stationFreed : "BEAT_AREA_MONSTER", freesStation ? 20 : 5);
    if (chapter["end_quest"] != run.quest["id"]) return;
    // The world map does not celebrate the end of a harder chapter, so its last station shows these diamonds as well.
    bool isHarder = chapter["type"].Int() == Hard || chapter["type"].Int() == Expert;
    GrantBubble(run.t, isHarder ? stationFreed : "RECOVER_MAP_SUCCESS", 100);
}

// Keeps a player who follows the story at the level of its enemies.
void GrantStoryExperience(QuestRun& run) {
    constexpr int expPerEnemyLevel = 60;
    if (!Row("Mainstory", run.quest["quest_group"])) return;
    auto exp = run.quest["level"].Int() * expPerEnemyLevel;
    run.t.Grant(items::playerExp, exp);
    run.t.response["DiffItemDetail"]["item"][std::to_string(items::playerExp)] += exp;
}

// Fills the free places of the first deck: a player who only fights on would leave new heroes at home.
void CompleteFirstDeck(Transaction& t) {
    constexpr auto firstDeck = "101";
    std::size_t places = 2;
    for (int opened = 1; opened <= 4; ++opened)
        if (t.HasCleared(IntParameter(Numbered("DECK_FIELD_OPEN_", opened)))) places = std::size_t(opened) + 2;

    auto& deck = t.Deck(firstDeck);
    auto& heroes = deck["cardMap"]["heroes"].All();
    if (heroes.size() < places) heroes.resize(places, "");
    auto isSpare = [&](const Json& card) {
        return IsHero(Row("BattleUnit", card["cardId"])) && !std::ranges::count(heroes, card["uid"]);
    };
    for (auto& hero : std::span(heroes).first(places)) {
        if (!hero.String().empty()) continue;
        auto& cards = std::as_const(t.player)["cards"]["cardList"].All();
        auto spare = std::ranges::find_if(cards, isSpare);
        if (spare == cards.end()) break;
        hero = (*spare)["uid"];
    }
    t.CorpsScore();
    t.response["DiffDeckData"][firstDeck] = deck;
}

// Heroes who lead no soldiers yet take the latest to join.
void AssignSoldiers(Transaction& t) {
    const Json cards = t.player["cards"]["cardList"];
    auto isSoldier = [](const Json& card) { return !IsHero(Row("BattleUnit", card["cardId"])); };
    auto latest = std::ranges::find_if(cards.All() | std::views::reverse, isSoldier);
    if (latest == cards.All().rend()) return;
    for (auto& card : cards.All())
        if (!isSoldier(card) && card["slaves"].String().empty()) t.Card(card["uid"])["slaves"] = (*latest)["uid"];
}

void GrantFirstClear(QuestRun& run) {
    auto& t = run.t;
    Json starRewards = t.response["DiffItemDetail"]["bonus"];
    t.response["DiffItemDetail"]["drop"] = starRewards;  // shown again by the area map
    if (auto& hero = run.quest["reward_card"]) {
        t.response["DiffRewardUIData"] = t.GrantCard(hero);
        CompleteFirstDeck(t);
    }
    if (auto& soldiers = run.quest["reward_card_arm"]) t.response["DiffRewardUIArm"] = t.GrantCard(soldiers);
    AssignSoldiers(t);
    UnlockBuilding(run);
    AdvanceChapter(run);
    GrantStoryExperience(run);
    GrantBubbles(run);
}

// Keeps the best replay. The first perfect one of a station's boss is rewarded.
void RecordReview(QuestRun& run) {
    auto stars = EarnedStars(run);
    auto& best = run.t.player["record"]["reviewQuestMap"][run.Id()];
    bool isBetter = CountStars(stars) > CountStars(best);
    if (isBetter) best = stars;
    run.t.response["DiffReviewQuestData"][run.Id()] = best;
    if (isBetter && CountStars(stars) == 3 && IsStationBoss(run)) GrantBubble(run.t, "RECOVER_REVIEW_SUCCESS", 10);
}

void StartStory(QuestRun& run) {
    Require(!run.request["Review"].IsTrue() || run.t.HasCleared(run.quest["id"]), Code::NotCorrect);
    if (run.Type() == QuestType::Story)
        Require(run.t.HasCleared(Row("Mainstory", run.quest["quest_group"])["pre_quest"]), Code::NotCorrect);
    StartStandardQuest(run);
}

void FinishStory(QuestRun& run) {
    FinishStandardQuest(run);
    if (!run.won) return;
    if (run.firstClear) GrantFirstClear(run);
    if (run.request["Review"].IsTrue()) RecordReview(run);
}

const QuestKind kinds[] = {{{QuestType::Story, QuestType::Collab, QuestType::Memoir}, &StartStory, &FinishStory}};

}  // namespace
}  // namespace localserver::story
