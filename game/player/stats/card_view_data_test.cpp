/*
 * Checks which quality, stars and buffs the snapshots of heroes and troops show. Each test loads a
 * player from JSON before it builds any snapshot, because cards and weapons are looked up there by
 * uid. The buff test also fills the tables and the account's buff lists by hand, so each expected
 * sum can be traced to rows in view.
 */
#include "game/player/stats/card_view_data.h"

#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/stats/player_buff_caculator.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/test_game.h"

namespace game {
namespace {

class CardViews : public GameTest {
protected:
    // The found card is dereferenced, so the uid must be in the card list that the test loaded.
    static HeroData Hero(std::string_view uid) { return HeroData(*Game::PlayerData()->cards->Find(uid)); }
};

TEST_F(CardViews, BondsOfACompleteGoldenHeroAreItsStars) {
    using enum EQualityColor;
    Player(R"({"stats": {"level": 1}, "items": {}, "cards": {"cardList": [
        {"uid": "bonds", "cardId": 1110, "link": {"link_1": true, "link_3": true}}, {"uid": "none", "cardId": 1110, "link": {}},
        {"uid": "4 stars", "cardId": 1109, "link": {"link_1": true}}, {"uid": "purple", "cardId": 1105, "link": {"link_1": true}}]}})");
    // Two set links turn "bonds" into a red hero with two stars. The last two cards have a link
    // too, but one lacks a star and the other is not golden, so both keep their own values.
    struct {
        const char* uid;
        EQualityColor quality;
        int star;
    } cases[] = {{"bonds", Red, 2}, {"none", Golden, 5}, {"4 stars", Golden, 4}, {"purple", Purple, 5}};
    for (auto& [uid, quality, star] : cases) {
        EXPECT_EQ(Hero(uid).Quality(), quality) << uid;
        EXPECT_EQ(Hero(uid).Star(), star) << uid;
    }
}

// Each source adds a different power of two, so the sum shows which ones were applied.
TEST_F(CardViews, StatsIncludeAllOutOfBattleBuffs) {
    // Both units have passive skill 1, but only group 7 gets a skin buff below, so 32 must be
    // missing from the troop's sum.
    GameTable::FillTable("BattleUnit", R"([{"id": 1, "unit_id": 1, "group_id": 7, "attack_time": 2, "passive_skill": 1},
        {"id": 2, "unit_id": 2, "group_id": 8, "attack_time": 2, "passive_skill": 1}])");
    GameTable::FillTable("Arm", R"([{"id": 9, "monster_ability": 2, "position_id": 55}])");
    GameTable::FillTable("Skill", R"([{"id": 1, "buff_id": 1}])");
    GameTable::FillTable("Item", R"([{"id": 22001, "type": 22, "buff_id": 2}])");
    GameTable::FillTable("WeaponTalent", R"([{"id": 1, "group_id": 1, "talent_lv": 2, "buff_id": 4},
        {"id": 2, "group_id": 1, "talent_lv": 3, "buff_id": 8}])");
    std::string buffs;
    for (int id : {1, 2, 4, 8, 16, 32})
        buffs +=
            Format("{0}{{\"id\": {1}, \"cmd_1_trigger\": 1, \"cmd_1_id\": 1005, \"cmd_1_2\": {1}}}", id == 1 ? "[" : ", ", id);
    GameTable::FillTable("Buff", buffs + "]");
    auto& account = PlayerBuffCaculator::Instance();
    account.BuffDict[EPlayerBuffType::Album] = {GameTable::BuffData(16)};
    account.SkinBuffDict[7] = {GameTable::BuffData(32)};
    // Talent level 0 has no row and adds nothing. Levels 2 and 3 add 4 and 8; if level 3 also
    // brought in the row of level 2, 4 would count twice.
    Player(R"({"stats": {"level": 1}, "cards": {"cardList": [{"uid": "hero", "cardId": 1, "level": 3, "equipments": ["sword"]},
        {"uid": "troop", "cardId": 2}]}, "items": {"itemList": [{"uid": "sword", "itemId": 22001, "amount": 1, "talentList":
        [{"groupId": 1, "groupLv": 0}, {"groupId": 1, "groupLv": 2}, {"groupId": 1, "groupLv": 3}]}]}})");

    EXPECT_EQ(Hero("hero").Stats.Buff.CombatBuff, 1 + 2 + 4 + 8 + 16 + 32);
    EXPECT_EQ(Hero("hero").Level, 3);
    auto hero = GameTable::BattleUnitData(1);
    // Without the sword, its own buff 2 and its talents 4 and 8 drop out, which leaves 49.
    EXPECT_EQ(HeroData(hero, 1).Stats.Buff.CombatBuff, 1 + 16 + 32);
    EXPECT_EQ(HeroData(hero, {"sword"}, "", 1, 0).Stats.Buff.CombatBuff, 1 + 2 + 4 + 8 + 16 + 32);

    TroopData troop(*Game::PlayerData()->cards->Find("troop"));
    EXPECT_EQ(troop.Stats.Buff.CombatBuff, 1 + 16);
    EXPECT_EQ(troop.ArmTableId, 9);
    EXPECT_EQ(troop.BuildingId, 55);
    EXPECT_EQ(TroopData(9).unitData, troop.unitData);
}

}  // namespace
}  // namespace game
