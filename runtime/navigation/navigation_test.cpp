#include "runtime/navigation/nav_agent.h"

#include "runtime/base/random.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class NavigationTest : public testing::Test {
protected:
    // Seven columns of hexagons with radius 2, without the given tiles.
    void Build(std::vector<int> holes = {}) {
        int column = -3, tile = 0;
        for (int rows : {3, 4, 5, 4, 5, 4, 3}) {
            for (int row = 0; row < rows; ++row)
                if (!std::ranges::count(holes, tile++))
                    centers.push_back({float(column) * 3, 0, float(rows - 1 - 2 * row) * 1.7320508f});
            ++column;
        }
        NavField::Build(centers, 2);
    }
    static NavAgent& AddAgent(Vector3 position) {
        auto& agent = Object::Create("unit").AddComponent<NavAgent>();
        agent.GetTransform().SetPosition(position);
        agent.clearance = 1;
        return agent;
    }
    std::vector<Vector3> centers;
    NavPath path;
};

TEST_F(NavigationTest, PathsAreStraightOrBendAroundHoles) {
    EXPECT_FALSE(NavField::CalculatePath({}, {1, 0, 0}, path));
    Build({13, 14});
    NavField::CalculatePath({-9, 0, 0}, {-3, 5, 0}, path);
    EXPECT_EQ(path.corners, (std::vector<Vector3>{{-9, 0, 0}, {-3, 0, 0}}));
    NavField::CalculatePath({-3, 0, 0}, {3, 0, 0}, path);
    EXPECT_EQ(path.status, NavPathStatus::Complete);
    EXPECT_NEAR(path.Length(), 10, 0.05);
    EXPECT_FALSE(NavField::Sample({0, 0, 1.73f}, 1.5f));
    EXPECT_TRUE(NavField::Sample({0, 0, 1.73f}, 1.8f));
}

// Units in a crowd are pushed against the outline, and stand on it except for rounding.
TEST_F(NavigationTest, PathsAlongTheOutlineAreStraight) {
    Build();
    NavField::CalculatePath({0.5f, 0, 6.92825f}, {-0.9f, 0, 6.92829f}, path);
    EXPECT_EQ(path.corners.size(), 2u);
}

TEST_F(NavigationTest, EveryPathIsCompleteAndStaysOnTheField) {
    Build({4, 9, 13, 14, 22});
    Random random(1);
    auto point = [&] { return Vector3(random.Range(-13.f, 13.f), 0, random.Range(-11.f, 11.f)); };
    for (int i = 0; i < 2000; ++i) {
        NavField::CalculatePath(point(), point(), path);
        ASSERT_EQ(path.status, NavPathStatus::Complete) << i;
        for (std::size_t k = 1; k < path.corners.size(); ++k)
            for (float t : {0.25f, 0.5f, 0.75f})
                ASSERT_TRUE(NavField::Sample(Lerp(path.corners[k - 1], path.corners[k], t), 0.01f)) << i;
    }
}

TEST_F(NavigationTest, AnotherIslandGivesAPartialPath) {
    Build({12, 13, 14, 15});
    NavField::CalculatePath({-9, 0, 0}, {9, 0, 0}, path);
    EXPECT_EQ(path.status, NavPathStatus::Partial);
    EXPECT_NEAR(path.corners.back().x, -1, 0.01);
}

TEST_F(NavigationTest, AgentWalksStopsAndContinuesFromWhereItWasPut) {
    Build({13, 14});
    auto& agent = Object::Create("unit").AddComponent<NavAgent>();
    auto& transform = agent.GetTransform();
    transform.SetPosition({-9, 0, 0});
    agent.speed = 2;
    agent.SetDestination({-3, 0, 0});
    StepFrame(1);
    EXPECT_EQ(transform.Position(), Vector3(-7, 0, 0));
    EXPECT_EQ(agent.velocity, Vector3(2, 0, 0));
    agent.isStopped = true;
    StepFrame(1);
    EXPECT_EQ(transform.Position(), Vector3(-7, 0, 0));
    agent.isStopped = false;
    transform.SetPosition({3, 0, 0});
    StepFrames(4.9);
    EXPECT_GT(Distance(transform.Position(), {-3, 0, 0}), 0.1f);
    StepFrames(0.2);
    EXPECT_NEAR(Distance(transform.Position(), {-3, 0, 0}), 0, 0.001);
}

TEST_F(NavigationTest, AgentsOnTheSameSpotPartWithoutLeavingTheField) {
    Build();
    Vector3 rim(-11, 0, 0);
    NavAgent* agents[] = {&AddAgent(rim), &AddAgent(rim), &AddAgent(rim)};
    StepFrames(3);
    for (int i = 0; i < 3; ++i) {
        Vector3 position = agents[i]->GetTransform().Position();
        EXPECT_GT(Distance(position, agents[(i + 1) % 3]->GetTransform().Position()), 1.8f);
        EXPECT_TRUE(NavField::Sample(position, 0.01f));
    }
}

TEST_F(NavigationTest, AWalkingAgentPassesBusyOnesWithoutMovingThem) {
    Build();
    auto& walker = AddAgent({-6, 0, 0});
    NavAgent* wall[] = {&AddAgent({0, 0, 1}), &AddAgent({0, 0, -1})};
    for (auto* agent : wall) agent->avoidancePriority = 0;
    walker.SetDestination({6, 0, 0});
    StepFrames(12);
    EXPECT_NEAR(Distance(walker.GetTransform().Position(), {6, 0, 0}), 0, 0.001);
    EXPECT_EQ(wall[0]->GetTransform().Position(), Vector3(0, 0, 1));
    EXPECT_EQ(wall[1]->GetTransform().Position(), Vector3(0, 0, -1));
}

TEST_F(NavigationTest, AWalkingAgentIsHeldUpByOtherGroupsOnly) {
    Build();
    auto& walker = AddAgent({-6, 0, 0});
    std::vector<NavAgent*> crowd;
    for (float x : {-2.f, 0.f, 2.f})
        for (float z : {-1.8f, 0.f, 1.8f}) crowd.push_back(&AddAgent({x, 0, z}));
    auto secondsToPass = [&](int group) {
        for (auto* agent : crowd) {
            agent->avoidancePriority = 0;
            agent->group = group;
        }
        walker.GetTransform().SetPosition({-6, 0, 0});
        walker.SetDestination({6, 0, 0});
        int frames = 0;
        for (; frames < 1000 && walker.GetTransform().Position().x < 5.9f; ++frames) StepFrame(1.0 / 60);
        return frames / 60.0;
    };
    double freely = 12 / walker.speed;
    EXPECT_LT(secondsToPass(0), freely * 1.4);
    EXPECT_GT(secondsToPass(1), freely * 1.6);
    EXPECT_LT(secondsToPass(1), freely * 4);
}

// Arriving must be possible where another agent stands, however long the frames are.
TEST_F(NavigationTest, AWalkingAgentReachesAnOccupiedDestination) {
    Build();
    auto& walker = AddAgent({-6, 0, 0});
    AddAgent({0.5f, 0, 0}).avoidancePriority = 0;
    bool hasArrived = false;
    for (int i = 0; i < 60; ++i) {
        walker.SetDestination({});
        StepFrame(0.1);
        hasArrived |= walker.GetTransform().Position() == Vector3();
    }
    EXPECT_TRUE(hasArrived);
}

}  // namespace
}  // namespace rt
