// Scene arguments of the battle: the quest, the cards, the data of the battle's mode, and the scene to return to.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Runs a battle without screens, dialogues, tutorials, countdown or server. For tests, benchmarks and balancing.
struct BattleSimulation {
    bool autoUltimate = true, skipUltimate = false;
    Action<Shared<BattleResultData>> onEnded;
};

class BattleSceneArguments : public SceneArgumentBase {
public:
    using Pointer = Shared<BattleSceneArguments>;
    using Quest = Shared<const game::QuestData>;
    using SceneRow = Shared<game::SceneData>;
    using Cards = std::vector<Shared<PlayerCardData>>;
    static constexpr const char* SceneName = "battle_scene";

    BattleSceneArguments(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, bool isReview = false);
    static Pointer ForQuest(SceneArguments prev, Quest quest, Cards cards, bool isReview);  // on the quest's own scene row
    // Also for friendly battles and the temple.
    static Pointer ForArena(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, EPVPType type, std::string matchId,
                            int resources);
    static Pointer ForWorldWar(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, int warId, int tileId,
                               int enemyType, std::int64_t timeId);
    static Pointer ForStadium(SceneArguments prev, Quest quest, SceneRow scene, const game::BattleStartData& startData);
    static Pointer ForBoss(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, int totalDamage, float bonus);

    const SceneArguments PrevSceneArgs;  // may be null
    const Quest QuestData;
    const SceneRow SceneData;
    const Cards BattleCards;
    Shared<const game::BattleStartData> BattleStartData;  // only for watched battles
    const bool IsReview;                                  // replays a cleared quest

    EPVPType PvpType = EPVPType::Offend;
    std::string PvpMatchId = "xdfafefaawe";
    int PvpResources = Currency::Money;
    int WarId = 0, WarTileId = 0, WarEnemyType = 0;
    std::int64_t TimeId = 0;
    int worldBossTotalDamage = 0;  // dealt in earlier battles
    float bossDamgeBonus = 0;      // i.e. damage

    std::optional<std::uint64_t> Seed;  // by default, the battle takes one from the clock
    std::optional<BattleSimulation> Simulation;

private:
    static int GetBgIndexByQuestData(const game::QuestData& quest);
};

}  // namespace game
