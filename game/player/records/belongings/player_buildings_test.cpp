/*
 * Pins down the time and boundary rules of buildings and patrols against a fixed clock. The
 * fixture sets device time and server time to the same instant and loads a player with one pending
 * building event; each test then builds records from JSON or directly and compares results just
 * before, at and after a limit. The tests on updates also check what OnParsed drops and what a
 * later update replaces.
 */
#include "game/player/records/belongings/player_buildings.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/test_game.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

constexpr std::int64_t now = 1'800'000'000;

// Fields missing from the JSON keep their defaults, which the cases rely on: a patrol read from an
// index alone has patrolTime 0 and is therefore idle.
template <class T> Shared<T> Read(const std::string& json) {
    auto record = MakeShared<T>();
    FromJson(json, *record);
    return record;
}

class PlayerBuildingsTest : public GameTest {
protected:
    PlayerBuildingsTest() {
        // The device clock takes milliseconds and the server correction seconds, hence the factor
        // of 1000.
        Clock::SetDeviceTime(now * 1000);
        DateTimeUtils::SetServerTimeCorrection(now);
        // The event at building 101101 is what makes that building report HasEvent below, while
        // 101102 stays Idle.
        Player(R"({"buildings": {"buildingEvents": [{"buildingId": 101101, "eventId": 2}]}, "patrols": {}})");
    }
    PlayerBuildings& Buildings() { return *Game::PlayerData()->buildings; }
};

TEST_F(PlayerBuildingsTest, ReportTheirState) {
    // All cases but the first use the building with the pending event, so they also fix the
    // precedence: an upgrade or a patrol under way hides the event. A patrolEvent without heroes
    // is still HasEvent. The upgrade ends at the exact second of upgradeEndTime: now + 1 is
    // InUpgrade, now is UpgradeDone.
    struct {
        const char* building;
        EBuildingState state;
    } cases[] = {
        {R"({"buildingId": 101102})", EBuildingState::Idle},
        {R"({"buildingId": 101101})", EBuildingState::HasEvent},
        {R"({"buildingId": 101101, "patrolEvent": 1})", EBuildingState::HasEvent},
        {R"({"buildingId": 101101, "patrolEvent": 1, "patrolHero": ["a"], "patrolCount": 1})", EBuildingState::InPatrol},
        {R"({"buildingId": 101101, "patrolEvent": 1, "patrolHero": ["a"], "patrolCount": 2})", EBuildingState::PatrolDone},
        {R"({"buildingId": 101101, "upgradeStartTime": 5, "upgradeEndTime": 1800000001})", EBuildingState::InUpgrade},
        {R"({"buildingId": 101101, "upgradeStartTime": 5, "upgradeEndTime": 1800000000})", EBuildingState::UpgradeDone},
    };
    for (auto& [building, state] : cases) EXPECT_EQ(Read<PlayerBuildingData>(building)->GetBuildingState(), state) << building;
}

TEST_F(PlayerBuildingsTest, ProduceForEightHours) {
    PlayerBuildingData building{.buildingId = 101101, .type = EBuildingType::Taxation};  // 100 every ten minutes
    // Only full periods of 600 seconds count: 1199 seconds give one period, so 100. 28800 seconds
    // give 48 periods, so 4800, and ten hours give no more than that. A collect time 50 seconds in
    // the future gives 0.
    for (auto [elapsed, output] : {std::pair(-50, 0), {599, 0}, {1199, 100}, {28800, 4800}, {36000, 4800}}) {
        building.lastCollectTime = now - elapsed;
        EXPECT_EQ(building.GetOutput(), output) << elapsed;
    }
    // lastCollectTime is still ten hours back from the last pass, so the 0 comes from the type
    // alone.
    building.type = EBuildingType::Barrack;
    EXPECT_EQ(building.GetOutput(), 0);
}

TEST_F(PlayerBuildingsTest, UpdateReplacesByGroup) {
    log.ExpectError("PlayerBuildingData without a table row");
    auto mine = Read<PlayerBuildingData>(R"({"buildingId": 101101, "groupId": 1011, "type": 2})");
    auto unknown = Read<PlayerBuildingData>(R"({"buildingId": 5, "groupId": 7})");
    // Both the row without a table entry and the null entry must go, leaving only the mine.
    Buildings().buildingList = {unknown, nullptr, mine};
    Buildings().OnParsed();
    EXPECT_EQ(Buildings().buildingList, std::vector{mine});
    EXPECT_TRUE(log.Has("is dropped: 5"));

    // Same group as the mine but another building and type, so the farm takes its place. The group
    // was already owned, so no NEW_BUILDING flag is set; the new group 1012 further down does set
    // one.
    auto farm = Read<PlayerBuildingData>(R"({"buildingId": 101102, "groupId": 1011, "type": 3, "upgradeStartTime": 1})");
    Buildings().UpdateBuildings({farm});
    EXPECT_EQ(Buildings().buildingList, std::vector{farm});
    EXPECT_TRUE(Buildings().GetByType(EBuildingType::Mine).empty());
    EXPECT_TRUE(Buildings().IsConstructing(EBuildingType::Farmland));
    EXPECT_FALSE(Preferences::Has("NEW_BUILDING_Farmland"));

    Buildings().UpdateBuildings({Read<PlayerBuildingData>(R"({"buildingId": 101201, "groupId": 1012, "type": 2})")});
    EXPECT_EQ(Buildings().GetByGroup(1012)->buildingId, 101201);
    EXPECT_EQ(Preferences::GetInt("NEW_BUILDING_Mine"), 1);
}

TEST_F(PlayerBuildingsTest, PatrolOutputGrowsWithEachHero) {
    Player(R"({"stats": {"level": 10}, "items": {}, "cards": {}, "record": {}})");
    auto first = Read<PlayerCardData>(R"({"cardId": 1101})"), second = Read<PlayerCardData>(R"({"cardId": 1110})");
    // The base yield is 30, and each hero adds a share of it: 30 * 1.98 = 59.4. Without heroes the
    // base remains, and an item that cannot be gathered yields 0.
    EXPECT_FLOAT_EQ(PlayerPatrols::CalculateOutput(109, {first, second}), 30 * (1 + 0.4f + 0.58f));
    EXPECT_EQ(PlayerPatrols::CalculateOutput(101, {}), 300);
    EXPECT_EQ(PlayerPatrols::CalculateOutput(5, {first}), 0);
}

TEST_F(PlayerBuildingsTest, PatrolsFillUp) {
    auto& patrols = *Game::PlayerData()->patrols;
    for (auto* patrol : {R"({"index": 1})", R"({"index": 99})", R"({"index": 2})"})
        patrols.patrolList.push_back(Read<PlayerPatrolData>(patrol));
    patrols.OnParsed();
    EXPECT_TRUE(log.Has("is dropped: 99"));
    auto away = Read<PlayerPatrolData>(R"({"index": 1})");  // from 30 minutes to 8 hours
    patrols.UpdatePatrolList({away});
    EXPECT_EQ(patrols.patrolList.size(), 2);
    // Index 1 is replaced, not added, so the size stays 2, and the new record moves to the end.
    EXPECT_EQ(patrols.patrolList.back(), away);
    EXPECT_EQ(away->GetPatrolState(), EPatrolState::Idle);
    // Exactly 30 minutes is still Low, one second more is Middle, and exactly 8 hours is Full.
    for (auto [elapsed, state] : {std::pair(1800, EPatrolState::Low),
                                  {1801, EPatrolState::Middle},
                                  {28799, EPatrolState::Middle},
                                  {28800, EPatrolState::Full}}) {
        away->patrolTime = now - elapsed;
        EXPECT_EQ(away->GetPatrolState(), state) << elapsed;
    }
}

}  // namespace
}  // namespace game
