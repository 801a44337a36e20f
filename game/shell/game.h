// The facade through which screens, records and commands use the shell. Each topic is declared in its own header.
#pragma once
#include "game/shell/facade/game_battle.h"
#include "game/shell/facade/game_boxes.h"
#include "game/shell/facade/game_mall.h"
#include "game/shell/facade/game_mini_games.h"
#include "game/shell/facade/game_phrases.h"
#include "game/shell/facade/game_players.h"
#include "game/shell/facade/game_prompts.h"
#include "game/shell/facade/game_quest_info.h"
#include "game/shell/facade/game_rules.h"
#include "game/shell/facade/game_scenes.h"
#include "game/shell/facade/game_services.h"
#include "game/shell/facade/game_sounds.h"
#include "game/shell/facade/game_sprites.h"
#include "game/shell/facade/game_state.h"
#include "game/shell/facade/game_texts.h"
#include "game/shell/facade/game_timers.h"
#include "game/shell/facade/game_world_war.h"

namespace game {

// Also the persistent component that starts the game's services. The framework's root creates it.
class Game : public Component,
             public GameServices,
             public GameState,
             public GameTexts,
             public GameBoxes,
             public GamePrompts,
             public GameTimers,
             public GameScenes,
             public GameRules,
             public GameMall,
             public GamePlayers,
             public GamePhrases,
             public GameQuestInfo,
             public GameMiniGames,
             public GameWorldWar,
             public GameSprites,
             public GameSounds,
             public GameBattle {
    COMPONENT(Game, Component)
    FIELDS()

public:
    static Game* Instance() { return instance.get(); }

protected:
    void Awake() override;

private:
    static inline Ref<Game> instance;
};

}  // namespace game
