/*
 * Checks the hexagon coordinates, the war map grid with its tiles, and the sliding map camera. The
 * grid tests load the map through a routine and wait for its callback before they touch a tile.
 * They then feed in owners, battle results or a shortened layout and read the outcome back from
 * the tiles, mostly as names of buildings and effects. The camera test needs no map: it pushes and
 * zooms a camera built by hand.
 */
#include "game/competitive/war_map/grid.h"

#include <set>
#include "game/competitive/war_map/world_war_camera.h"
#include "game/competitive/war_windows/ui_world_war_tile_details.h"
#include "game/test_game.h"

namespace game {
namespace {

using enum EWorldWar_Camp;

// The object stays inactive until camRigidbody is assigned, so the camera becomes active with its
// body in place.
WorldWarCamera& AddWarCamera() {
    auto& object = Object::Create("camera");
    object.tag = "MainCamera";
    object.SetActive(false);
    object.AddComponent<Body>().damping = 70;
    auto& camera = object.AddComponent<WorldWarCamera>();
    camera.camRigidbody = object.Get<Body>();
    object.SetActive(true);
    return camera;
}

// The map of content/war/map/worldwar_01.json.
class WarGridTest : public GameTest {
protected:
    // With 15 tiles to a column, a number is 15 * column + row: 142 is column 9, row 7, and 141 is
    // the tile before it in the same column.
    static constexpr int westgate = 97, silverMine = 71, eastgate = 187, shrine = 142, ruins = 141;

    void Load() {
        bool loaded = false;
        StartRoutine(&grid, "load", IfRunning::Refuse, StopWhen::Destroyed, grid.StartAssetLoad({this, [&] { loaded = true; }}));
        Until([&] { return loaded; });
    }
    WorldWarTile& At(int number) { return *grid.worldwarTileList.At(number); }

    Grid& grid = Object::Create("grid").AddComponent<Grid>();
};

TEST(HexTest, OffsetsConvertBothWays) {
    EXPECT_EQ(CubeIndex(2, -3).ToString(), "[2,1,-3]");
    // The row is z plus half of x, rounded down: -2 + (3 - 1) / 2 = -1. The even variant below
    // rounds up: 2 + (-3 + 1) / 2 = 1.
    EXPECT_EQ(Tile::CubeToOddFlat({3, -1, -2}), (OffsetIndex{-1, 3}));
    EXPECT_EQ(Tile::CubeToEvenFlat({-3, 1, 2}), (OffsetIndex{1, -3}));
    // Odd negative coordinates are included because halving must round in the same direction on
    // both sides of 0.
    for (CubeIndex c : {CubeIndex(-3, 2), {3, -5}, {0, 1}, {-4, -7}}) {
        EXPECT_EQ(Tile::EvenFlatToCube(Tile::CubeToEvenFlat(c)), c);
        EXPECT_EQ(Tile::OddFlatToCube(Tile::CubeToOddFlat(c)), c);
        EXPECT_EQ(Tile::EvenPointyToCube(Tile::CubeToEvenPointy(c)), c);
        EXPECT_EQ(Tile::OddPointyToCube(Tile::CubeToOddPointy(c)), c);
    }
}

TEST_F(WarGridTest, NumbersTilesByColumnAndFindsNeighbours) {
    Load();
    EXPECT_EQ(grid.HexGridSum, 285);
    EXPECT_EQ(At(15).Tile().index, CubeIndex(1, 0, -1));
    EXPECT_EQ(grid.Neighbours(At(0).Tile()).size(), 2);
    auto& center = At(shrine).Tile();
    EXPECT_EQ(grid.Neighbours(center).front()->index, center.index + CubeIndex(1, -1, 0));
    // A full hexagon of radius r holds 1 + 3r(r + 1) tiles, hence 1, 7 and 19. A negative range
    // holds none.
    for (auto [range, count] : {std::pair(-1, 0u), {0, 1u}, {1, 7u}, {2, 19u}})
        EXPECT_EQ(grid.TilesInRange(center, range).size(), count);
    // 97 = 6 * 15 + 7 and 187 = 12 * 15 + 7, so the gates share row 7 and lie six columns apart.
    EXPECT_EQ(Grid::Distance(At(westgate).Tile(), At(eastgate).Tile()), 6);
    EXPECT_TRUE(At(shrine).IsRemainCenter());
    EXPECT_FALSE(At(ruins).IsRemainCenter());

    // The set merges units with the same Index, so two quests that shared a boss would make the
    // count too small.
    std::set<int> bosses;
    for (auto& unit : grid.BossUnits()) bosses.insert(unit->Index);
    auto quests = grid.CurWorldWarData->value.GenerateEnemyTileIndices();
    std::erase(quests, At(ruins).QuestId());
    EXPECT_EQ(bosses.size(), quests.size()) << "each quest outside the ruins has its own boss";
}

TEST_F(WarGridTest, OwnersDecideBuildingsAndReach) {
    Load();
    EXPECT_TRUE(grid.IsInvadeAble(At(westgate), Lancelot));
    EXPECT_FALSE(grid.IsInvadeAble(At(westgate), Lion));

    DGetWarDetail detail;
    detail.bossMap.Emplace();
    detail.GetBossRankData(At(westgate).QuestId()).OwnCampId = int(Lion);
    detail.GetBossRankData(At(silverMine).QuestId()).OwnCampId = int(Lancelot);
    grid.UpdateData(detail);
    auto quests = grid.CurWorldWarData->value.GenerateEnemyTileIndices();
    // Two owners were set above, yet the update is expected to leave an entry for each distinct
    // quest.
    EXPECT_EQ(detail.bossMap->size(), std::set(quests.begin(), quests.end()).size()) << "each quest has an entry";
    Ref<Object> outpost = At(westgate).Building();
    // Lion has content number 1, which gives ct101. Lancelot has 2, so the mine below becomes
    // ww201_02.
    EXPECT_EQ(outpost->name, "ct101");
    EXPECT_EQ(At(silverMine).Building()->name, "ww201_02");
    grid.UpdateData(detail);
    EXPECT_TRUE(outpost) << "the same owner keeps the building";

    // Owner 0 brings back the authored building. SwitchCamp returns before it stores the camp, so
    // Lion still counts as the holder.
    detail.GetBossRankData(At(westgate).QuestId()).OwnCampId = 0;
    grid.UpdateData(detail);
    EXPECT_EQ(At(westgate).Building()->name, "ww_lair");
    EXPECT_TRUE(grid.IsInvadeAble(At(westgate), Lion)) << "the tile keeps its last camp";
}

TEST_F(WarGridTest, EffectsRunToTheirEnd) {
    Player(R"({"worldwar": {"campId": 2}})");
    Load();
    auto& tile = At(westgate);
    // A missing child counts as not shown: the brick effect destroys itself at its end, while the
    // win effect is merely deactivated.
    auto isShown = [&](const char* name) { return tile.GetObject().Find(name) && tile.GetObject().Find(name)->IsActive(); };
    tile.RefreshServerData(Lion, 0, true);
    EXPECT_EQ(tile.CheckPlayWinLoseEffect(), 1);
    tile.ShowBlockEffectAfterBattle(3);
    tile.CheckSelfLandEffect(0, 20, 1);
    EXPECT_TRUE(isShown("effect_trans_01") && isShown("effect_bricks_get") && isShown("effect_world_war_fg02"));
    tile.CheckSelfLandEffect(0, 0, 1);
    // Long enough for the win effect, which lasts 1.5 seconds, and the brick effect, which lasts
    // 2.
    StepFrames(2.1);
    EXPECT_FALSE(isShown("effect_trans_01") || isShown("effect_bricks_get") || isShown("effect_world_war_fg02"));
    EXPECT_EQ(tile.CheckPlayWinLoseEffect(), 0);
}

TEST_F(WarGridTest, ShortLayoutLeavesEmptyGround) {
    Load();
    auto layout = MakeShared<Record<WorldWarData>>();
    layout->value = grid.CurWorldWarData->value;
    // The shortest array decides how many tiles are complete, so tile 97 keeps its data and tile
    // 187 falls outside.
    layout->value.yRotate.resize(100);
    grid.CurWorldWarData = layout;
    log.ExpectError("describes only 100 of 285");
    grid.GenerateGrid();
    EXPECT_EQ(At(westgate).QuestId(), 4601);
    EXPECT_EQ(At(eastgate).QuestId(), -1);
    EXPECT_EQ(At(eastgate).MainType(), EWorldWar_BlockMainType::None);
}

TEST_F(WarGridTest, GoToTilePreviewsItAndMovesTheCamera) {
    Player(R"({"worldwar": {"campId": 1}})");
    Load();
    grid.cameraTarget = &Object::Create("preview");
    grid.GetTransform().SetPosition({-10, 0, -12});
    auto& camera = AddWarCamera().GetTransform();
    Game::GoToTile(westgate, 1, EWorldWar_TagType::None);
    Until([] { return Top<UIWorldWarTileDetails>(); });
    EXPECT_TRUE(Top<UIWorldWarTileDetails>()->Focus().invadeAble);
    EXPECT_EQ(camera.Position(), At(westgate).GetTransform().Position() + Vector3(0, 9.4f, -8.008f));
    EXPECT_TRUE(grid.cameraTarget->FindAnywhere("ww_lair"));

    grid.ShowModelPreview(At(ruins));
    // A second preview has to replace the first, not join it.
    EXPECT_EQ(grid.cameraTarget->Children().size(), 1);
    EXPECT_TRUE(grid.cameraTarget->FindAnywhere("remains"));
}

using WarCameraTest = GameTest;

TEST_F(WarCameraTest, BoundsStopPanningButNotZooming) {
    auto& camera = AddWarCamera();
    auto& pose = camera.GetTransform();
    pose.SetPosition({0, 9.4f, -8});
    pose.SetRotation(Quaternion::Euler({49.5f, 0, 0}));
    auto push = [&](float x) {
        camera.AddForce({x, 0, 0});
        StepFrames(0.5);
        return pose.Position().x;
    };

    // The push would carry the camera far past the near bound of 6.5, where it has to stop.
    EXPECT_EQ(push(5000), 6.5f);
    camera.ZoomByPreset(true, {});
    StepFrames(0.5);
    EXPECT_EQ(push(5000), 6.5f) << "it is outside the far bounds already";
    camera.ZoomByPreset(false, {});
    // The zoom takes 0.4 seconds, so the camera has arrived. The rotation is unchanged, so both
    // zooms cover the same distance.
    StepFrames(0.5);
    EXPECT_LT(Distance(pose.Position(), {6.5f, 9.4f, -8}), 0.001f);
    camera.IsFar = true;
    // A push of -70 against a damping of 70 slides by about -1. Moving inwards is allowed although
    // 5.5 is still outside the far bound of 2.5.
    EXPECT_NEAR(push(-70), 5.5f, 0.001f);
    camera.FixSelfPos();
    EXPECT_EQ(pose.Position().x, 2.5f);
}

}  // namespace
}  // namespace game
