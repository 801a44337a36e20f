// The selected story difficulty, kept for the session.
#include "game/shell/game.h"
#include "game/shell/per_session.h"

namespace game {
namespace {

PerSession<EMainStoryDifficulty> difficulty{EMainStoryDifficulty::Level1};

}  // namespace

EMainStoryDifficulty GameRules::MainStoryDifficulty() { return *difficulty; }

void GameRules::SetMainStoryDifficulty(EMainStoryDifficulty to) {
    // The exchange stores the new value before comparing, so event listeners and the quest nodes
    // refreshed below already read the new difficulty. Selecting the current difficulty again
    // sends no event and refreshes nothing.
    if (to == std::exchange(*difficulty, to)) return;
    Game::EventManager().SendEvent(EGameSettingEvent::MainStoryDifficulty, to);
    for (auto missions : {ECareerQuestType::NoviceQuest, ECareerQuestType::HardQuest, ECareerQuestType::PeakQuest})
        Game::AddOrUpdateNoviceQuestNode(missions, 0);
}

}  // namespace game
