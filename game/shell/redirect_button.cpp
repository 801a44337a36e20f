/*
 * Turns a mission button's handler number into navigation. SetAsRedirectButton first asks the
 * unlock gate of the feature, then opens a screen, sends a command word to one, or selects a page
 * of the mall. For story missions it first works out which stage the player can play now. A number
 * without a case does nothing.
 */
#include "game/shell/redirect_button.h"

#include "framework/core/scene/scene_manager.h"
#include "framework/ui/controls/norvane_clickable_base.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/competitive/war_windows/ui_world_war_cycle_reward.h"
#include "game/maps/world/ui_world.h"
#include "game/minigames/patrol/ui_patrol.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game.h"
#include "game/social/clan/screen/ui_clan.h"
#include "game/social/friends/ui_friend.h"
#include "game/ui/heroes/list/ui_hero.h"
#include "game/ui/open_screen.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/ui_collab.h"

namespace game {
namespace {

// The feature that must be unlocked, or null.
const char* FeatureBehind(int handler) {
    // The numbers must match the cases in SetAsRedirectButton. One that is absent here, such as 42
    // or 90, passes without a gate check at this point.
    switch (handler) {
        case 21: return "PVP";
        case 22: return "TEMPLE";
        case 23: return "CHA_MONEY_0";
        case 24: return "CHA_EXP_0";
        case 25: return "CHA_MATERIAL_0";
        case 30: return "CARD";
        case 50: return "FRIEND";
        case 60: return "GACHA";
        case 70: return "PATROL";
        case 80: return "WORLD_WAR";
        case 100: return "CLAN";
        case 110: return "COLLAB";
        default: return nullptr;
    }
}

// The callback captures the pointer and not the text, so word must outlive it, as the string
// literals used here do.
template <class Screen> void ReopenCommand(const char* word) {
    WithScreen<Screen>([=](Screen& screen) { screen.UseCommand(word); });
}

// False for an id that the table lacks and for quests that are not area map stages, so such a
// requirement never diverts the search.
bool IsUnclearedStage(int questId) {
    auto quest = GameTable::Quest->Find(questId);
    return quest && quest->QuestType == EQuestType::AreaMapStage && !Game::HasQuestClear(questId);
}

// A mission may name a stage that is still locked, which the server would refuse. Returns that stage if it and its chapter are
// open, otherwise the open one that leads to it.
int OpenStageTowards(int questId) {
    std::set<int> visited;
    // Each id is followed only once. When a pass finds no uncleared requirement, the id stays the
    // same, the insert fails and the loop ends; requirements that form a circle end it the same
    // way.
    while (auto quest = visited.insert(questId).second ? GameTable::Quest->Find(questId) : nullptr) {
        auto chapter = GameTable::MainStory->Find(quest->QuestGroup);
        // The chapter's requirement goes before the stage's own. If stage 30 requires 20 and 20
        // requires 10, with none cleared, the search goes from 30 to 20 to 10 and returns 10; once
        // 10 is cleared, it returns 20.
        if (chapter && IsUnclearedStage(chapter->RequiredQuest)) questId = chapter->RequiredQuest;
        else if (IsUnclearedStage(quest->RequiredQuest)) questId = quest->RequiredQuest;
    }
    return questId;
}

void OpenMall(UIMart::MallType page) {
    WithScreen<UIMart>([=](UIMart& mart) { mart.OpenMall(page); });
}

void OpenWorldWar() {
    // From another scene the press goes through the time check. On the world war scene itself, it
    // is enough to close the missions window.
    if (Game::SceneManager().MainSceneName() != WorldWarSceneArgument::SceneName) {
        Game::CheckWorldWarTime();
        return;
    }
    WithScreen<UIWorldWarCycleReward>([](UIWorldWarCycleReward& missions) {
        if (missions.Closeable()) missions.Close();
    });
}

}  // namespace

void SetAsRedirectButton(const NorvaneClickableBase& source, Action<> refreshCb, int mainStoryQuestId) {
    int handler = source.handlerId;
    if (auto* feature = FeatureBehind(handler)) {
        // A feature without a gate entry counts as unlocked.
        auto* gate = Game::PlayerUnlock()->Item(feature);
        if (gate && !gate->UnlockCheck()) return;
    }
    using enum UIMart::MallType;
    // Only the hero, friend, summon and patrol screens receive refreshCb; the other targets open
    // without it.
    switch (handler) {
        case 10: OpenScreen<UIWorld>(); break;
        case 20: OpenScreen<UIChallengeLobby>(); break;
        case 21: ReopenCommand<UIChallengeLobby>("open_pvp"); break;
        case 22: ReopenCommand<UIChallengeLobby>("open_temple"); break;
        case 23: ReopenCommand<UIChallengeLobby>("open_quest_money"); break;
        case 24: ReopenCommand<UIChallengeLobby>("open_quest_exp"); break;
        case 25: ReopenCommand<UIChallengeLobby>("open_quest_material"); break;
        case 30: OpenScreen<UIHero>(refreshCb); break;
        case 40:
        case 41: OpenMall(Deposit); break;
        case 42: OpenMall(Cash); break;
        case 43: OpenMall(Diamond); break;
        case 44: OpenMall(PremiumDiamond); break;
        case 45: OpenMall(Topaz); break;
        case 50: OpenScreen<UIFriend>(refreshCb); break;
        case 60: WithScreen<UIGacha>([=](UIGacha& summons) { summons.Setup(refreshCb, 0); }); break;
        case 70: OpenScreen<UIPatrol>(refreshCb); break;
        case 80: OpenWorldWar(); break;
        case 90:
            // Without a quest id there is no stage to go to, so the press does nothing.
            if (mainStoryQuestId > 0) Game::GotoAreaMap(OpenStageTowards(mainStoryQuestId));
            break;
        case 100: ReopenCommand<UIClan>("open"); break;
        // "There is no collaboration now"
        case 110:
            if (Game::IsCollabOpened()) ReopenCommand<UICollab>("open");
            else Game::ShowMessageBox("3516", {});
            break;
        default:
            // Handlers 121 to 129 stand for mini games 101 to 109. Their locks are not in
            // FeatureBehind, so OpenMiniGame has to deal with them.
            if (handler >= 121 && handler <= 129) Game::OpenMiniGame(handler - 20);
    }
}

}  // namespace game
