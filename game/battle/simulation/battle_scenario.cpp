/*
 * Turns a scenario into the objects that start a battle, and can draw a scenario at random from
 * the loaded tables. MakePlayer builds a player from the deck and soldiers. MakeArguments copies
 * the quest and scene rows, lays the scenario's set fields over the copies and adds the line-ups.
 * The two meet through CardUid: the uid that MakePlayer gives to the card of slot i is the one
 * that MakeArguments looks up, so their numbering must stay the same.
 */
#include "game/battle/simulation/battle_scenario.h"

namespace game {

REGISTER(BattleScenario)

namespace {

constexpr int firstTile = 21;

// Tests for presence, not for a nonzero value: a scene buff set to 0 replaces the row's buff, an
// unset one keeps it.
template <class T> void Override(T& value, const Maybe<T>& with) {
    if (with) value = *with;
}

// Tiles are handed out in list order without gaps: the second of two units stands on tile 22.
SceneData::LineUp LineUpOf(const std::vector<int>& unitIds) {
    SceneData::LineUp lineUp;
    for (int tile = firstTile; int id : unitIds) lineUp.push_back(MakeShared<EnemyGenerationData>(id, tile++, 0));
    return lineUp;
}

// The deck's cards come first, in slot order. The inventory sorts its cards.
std::string CardUid(std::size_t number) { return "scenario " + std::to_string(number); }

// Draws rows for BattleScenario::Random.
class RandomRows {
public:
    explicit RandomRows(int seed) : random(std::uint64_t(seed)) {}

    // Range excludes its upper bound, hence the + 1: Between(0, 1) gives 0 or 1.
    int Between(int least, int most) { return random.Range(least, most + 1); }
    // The list must not be empty, as there would be no valid index. It returns a copy, so the list
    // may be a temporary.
    template <class List> auto Pick(const List& list) { return list.begin()[Between(0, int(list.size()) - 1)]; }
    int Buff() { return Pick(GameTable::Buff->DataMap).first; }

    // Draws a type first and then a unit of that type, so repeating a type raises its odds however
    // many rows it has. {Hero, Hero, Warrior} gives a hero two times in three. The same unit can
    // be drawn twice.
    std::vector<int> Units(int count, std::initializer_list<EBattleUnitType> types) {
        std::vector<int> ids;
        while (int(ids.size()) < count) {
            auto type = Pick(types);
            ids.push_back(Pick(GameTable::BattleUnit->Where([&](auto& unit) { return unit.UnitType == type; }))->Index);
        }
        return ids;
    }

private:
    rt::Random random;
};

}  // namespace

// The fields share one generator, so a seed repeats its scenario only while the tables and the
// order of draws stay the same. A new draw in the middle changes the fields after it.
BattleScenario BattleScenario::Random(int seed) {
    using enum EBattleUnitType;
    RandomRows rows(seed);
    BattleScenario scenario{.seed = seed};
    scenario.quest = rows.Pick(GameTable::Quest->GetByType(EQuestType::Tower))->Index;
    scenario.type = rows.Pick(std::array{EQuestType::AreaMapStage, EQuestType::AreaMapStage, EQuestType::PVP,
                                         EQuestType::EvEArena, EQuestType::WorldBossA});
    bool isStory = *scenario.type == EQuestType::AreaMapStage;
    // Only story battles draw here; for the other types && skips the draw.
    scenario.mode = isStory && rows.Between(0, 1) ? EBattleMode::Defense : EBattleMode::Offense;
    scenario.timeLimit = float(rows.Between(40, 120));
    scenario.level = rows.Between(15, 25);
    scenario.enemyLevel = rows.Between(15, 25);
    scenario.deck = rows.Units(rows.Between(1, 6), {Hero});
    // No more soldiers than cards, because MakePlayer gives soldiers[i] to card i.
    scenario.soldiers = rows.Units(rows.Between(0, int(scenario.deck.size())), {Warrior});
    auto enemies = rows.Units(rows.Between(1, 6), {Hero, Hero, Warrior, Warrior, Warrior, UnMovableUnit});
    // The boss takes the place of the first enemy, which exists because at least one is drawn.
    if (*scenario.type == EQuestType::WorldBossA) enemies[0] = rows.Units(1, {MovableWorldBoss})[0];
    scenario.enemies = enemies;
    scenario.buildings = std::vector{rows.Units(1, {Castle})[0], rows.Units(1, {Tower})[0]};
    scenario.sceneBuff = rows.Buff();
    for (int count = rows.Between(0, 3); count > 0; --count) scenario.enemyBuffs.push_back(rows.Buff());
    scenario.framesPerSecond = rows.Pick(std::array{20.f, 30.f, 60.f});
    scenario.speed = rows.Pick(std::array{1.f, 2.f});
    scenario.skipUltimate = rows.Between(0, 1);
    return scenario;
}

Shared<PlayerData> BattleScenario::MakePlayer() const {
    auto player = MakeShared<PlayerData>();
    FromJson(R"({"stats": {}, "cards": {}, "items": {}, "record": {}, "pvp": {}})", *player);
    player->stats->level = level;
    auto& cards = player->cards->cardList;
    // The uid is numbered before the card is appended. With a deck of three, the cards are
    // "scenario 0" to "scenario 2" and the first soldiers are "scenario 3".
    auto add = [&](int id) {
        cards.push_back(MakeShared<PlayerCardData>(PlayerCardData{.uid = CardUid(cards.size()), .cardId = id, .amount = 1}));
        return cards.back()->uid;
    };
    for (int id : deck) add(id);
    // Deck card i is still at index i here. The right side of the assignment runs first, so at(i)
    // is evaluated after add may have reallocated the list. A 0 skips the card but keeps the later
    // entries aligned with their slots.
    for (std::size_t i = 0; i < soldiers.size(); ++i)
        if (soldiers[i] > 0) cards.at(i)->slaves = add(soldiers[i]);
    player->cards->OnParsed();
    return player;
}

Shared<BattleSceneArguments> BattleScenario::MakeArguments(const PlayerData& player) const {
    auto questRow = MakeShared<QuestData>(*GameTable::QuestData(quest));
    Override(questRow->QuestType, type);
    Override(questRow->BattleMode, mode);
    Override(questRow->TimeLimit, timeLimit);

    auto scene = MakeShared<SceneData>(*GameTable::SceneData(questRow->SceneDataIndex));
    scene->ResetData();
    Override(scene->BattleFieldDataIndex, field);
    Override(scene->Level, enemyLevel);
    Override(scene->SceneEffectBuffId, sceneBuff);
    if (enemies) scene->EnemyGenerationData = LineUpOf(*enemies);
    for (auto& enemy : scene->EnemyGenerationData) {
        // The copied scene still shares its entries with the table's row. Without a copy of each
        // entry, the buffs would be added to the table and pile up from battle to battle.
        enemy = MakeShared<EnemyGenerationData>(*enemy);
        for (int id : enemyBuffs) enemy->BuffList.push_back(GameTable::BuffData(id));
    }
    if (buildings) {
        auto ids = *buildings;
        // Pads with 0 for a missing tower: {5101, 5301} becomes {5101, 5301, 0}.
        ids.resize(3);
        std::tie(scene->CastleBattleUnitIndex, scene->TowerId01, scene->TowerId02) = std::tie(ids[0], ids[1], ids[2]);
    }

    if (Game::IsEvEBattle(questRow->QuestType)) {
        // In a watched battle the enemies move to the second line-up and the deck takes the first.
        // The deck's entries are made after the loop above, so enemyBuffs affect only the second.
        scene->EnemyGenerationData2 = std::exchange(scene->EnemyGenerationData, LineUpOf(deck));
        return BattleSceneArguments::ForStadium(nullptr, questRow, scene, {.QuestId = quest, .BetType = bet});
    }
    BattleSceneArguments::Cards cards;
    for (std::size_t i = 0; i < deck.size(); ++i) cards.push_back(player.cards->Find(CardUid(i)));
    for (auto& uid : heroes) cards.push_back(player.cards->Find(uid));
    if (questRow->IsBossQuest()) return BattleSceneArguments::ForBoss(nullptr, questRow, scene, cards, 0, 1);
    return MakeShared<BattleSceneArguments>(nullptr, questRow, scene, cards);
}

}  // namespace game
