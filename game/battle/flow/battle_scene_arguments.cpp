/*
 * Builds the arguments that a battle scene is started with. One constructor sets what all battles
 * share, and the static creators call it and then fill in what their mode needs, leaving other
 * modes' fields at their defaults. The background index starts as the number of the quest type,
 * and the creators for plain quests and bosses replace it.
 */
#include "game/battle/flow/battle_scene_arguments.h"

namespace game {

using Arguments = BattleSceneArguments;

namespace {

// An item tip on the result screen can lead straight into another battle, which must not return to the finished one.
SceneArguments WayBack(SceneArguments previous) {
    // One step back is enough, because the earlier battle's own PrevSceneArgs went through here
    // too. From the map to battle A to battle B, B gets the map. Null, or a scene that is no
    // battle, is returned as it is.
    auto battle = DynamicCast<BattleSceneArguments>(previous);
    return battle ? battle->PrevSceneArgs : previous;
}

}  // namespace

BattleSceneArguments::BattleSceneArguments(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, bool isReview)
    : PrevSceneArgs(WayBack(std::move(prev))),
      QuestData(std::move(quest)),
      SceneData(std::move(scene)),
      BattleCards(std::move(cards)),
      IsReview(isReview) {
    nextSceneName = SceneName;
    // Reads the member, because the parameter has been moved from by now.
    BgIndex = int(QuestData->QuestType);
}

Arguments::Pointer Arguments::ForQuest(SceneArguments prev, Quest quest, Cards cards, bool isReview) {
    // The quest is copied rather than moved, since its scene index is read in the same call and
    // the quest again below.
    auto arguments =
        MakeShared<Arguments>(std::move(prev), quest, GameTable::SceneData(quest->SceneDataIndex), std::move(cards), isReview);
    arguments->BgIndex = GetBgIndexByQuestData(*quest);
    return arguments;
}

Arguments::Pointer Arguments::ForArena(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, EPVPType type,
                                       std::string matchId, int resources) {
    auto arguments = MakeShared<Arguments>(std::move(prev), std::move(quest), std::move(scene), std::move(cards));
    arguments->PvpType = type;
    arguments->PvpMatchId = std::move(matchId);
    arguments->PvpResources = resources;
    return arguments;
}

Arguments::Pointer Arguments::ForWorldWar(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, int warId, int tileId,
                                          int enemyType, std::int64_t timeId) {
    auto arguments = MakeShared<Arguments>(std::move(prev), std::move(quest), std::move(scene), std::move(cards));
    arguments->WarId = warId;
    arguments->WarTileId = tileId;
    arguments->WarEnemyType = enemyType;
    arguments->TimeId = timeId;
    return arguments;
}

Arguments::Pointer Arguments::ForStadium(SceneArguments prev, Quest quest, SceneRow scene,
                                         const game::BattleStartData& startData) {
    // A watched battle brings no cards of its own, so the list stays empty. The start data is
    // copied, so the caller's object need not outlive the call.
    auto arguments = MakeShared<Arguments>(std::move(prev), std::move(quest), std::move(scene), Cards());
    arguments->BattleStartData = MakeShared<const game::BattleStartData>(startData);
    return arguments;
}

Arguments::Pointer Arguments::ForBoss(SceneArguments prev, Quest quest, SceneRow scene, Cards cards, int totalDamage,
                                      float bonus) {
    auto arguments = MakeShared<Arguments>(std::move(prev), quest, std::move(scene), std::move(cards));
    // The last two digits of the group, the type in thousands, and an offset of 200. Group 1234
    // with a type numbered 7 gives 34 + 7000 + 200 = 7234. Groups that differ by a multiple of 100
    // share an index.
    arguments->BgIndex = quest->QuestGroup % 100 + int(quest->QuestType) * 1000 + 200;
    arguments->worldBossTotalDamage = totalDamage;
    arguments->bossDamgeBonus = bonus;
    return arguments;
}

// For a quest outside a collab this equals the constructor's default.
int Arguments::GetBgIndexByQuestData(const game::QuestData& quest) {
    return Game::IsCollabQuest(quest.QuestGroup) ? Game::GetCollabBgIndex(quest.QuestGroup) : int(quest.QuestType);
}

}  // namespace game
