// Small helpers shared by the battle's screens and widgets.
#pragma once
#include "game/battle/flow/battle_info.h"
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

inline const QuestData& BattleQuest() { return *Game::BattleInfo->QuestData(); }
inline bool IsTutorialStage() { return Game::BattleInfo->IsTutorialStage(); }

// World bosses and the clan boss, which are fought for damage milestones instead of stars.
inline bool IsMilestoneBoss(EQuestType type) { return EQuestTypeExtension::IsWorldBoss(type) || type == EQuestType::ClanBoss; }

inline std::string ConditionText(const QuestCondition& condition) {
    return condition.Desciption.empty() ? "" : Game::GetMessage(condition.Desciption, condition.Argument);
}

// The handler is registered until the scene is left.
inline void ListenTo(EventKey event, EventHandler handler) {
    Game::EventManager().AddEventHandler(event, std::move(handler), CacheMethod::CacheUntilSceneExit);
}

inline void SetUniformScale(const Component& part, float scale) { part.GetTransform().SetLocalScale({scale, scale, scale}); }

inline void SetVerticalGradient(Label& label, Color top, Color bottom) {
    TextStyle style = label.Style();
    style.color = top;
    style.bottom = bottom;
    style.shaded = true;
    label.SetStyle(style);
}

// Activates the object at the index and deactivates the others.
inline void ShowOnly(const std::vector<Ref<Object>>& objects, std::size_t index) {
    for (std::size_t i = 0; i < objects.size(); ++i) objects[i]->SetActive(i == index);
}

}  // namespace game
