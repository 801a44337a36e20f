/*
 * Turns a battle's arguments into a quest, a scene index and a fill function, then passes the
 * three to Open. Open finds the scene's row, blocks input and loads the field; Show then asks for
 * the screen, builds its view models, lets the fill function write the battle's details and opens
 * it. Failures on this path end in one message box, except after a restart, when nothing is shown.
 * The deck of another player takes a separate path: it fetches the user first and needs no field.
 */
#include "game/shell/facade/game_quest_info.h"

#include "framework/core/asset_request.h"
#include "framework/core/utils/plinth_utils.h"
#include "game/battle/records/battle_field_data.h"
#include "game/competitive/boards/ui_pvp_deck_info.h"
#include "game/player/decks/deck_model.h"
#include "game/player/decks/deck_view_model.h"
#include "game/player/records/contests/monster_data.h"
#include "game/player/records/people/user_info.h"
#include "game/shell/facade/friendly_battle.h"
#include "game/shell/game.h"
#include "game/shell/scoped_switches.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/battle/scene_table.h"
#include "game/tables/game_table.h"
#include "game/ui/open_screen.h"
#include "game/ui/quest/entry/ui_quest_info.h"
#include "runtime/content/record.h"

namespace game {
namespace {

using Quest = GameQuestInfo::Quest;
using Field = Record<BattleFieldData>;

// Blocks input and the tutorial until the screen is ready, or its request has been dropped.
struct OpeningHold {
    ScopedInputOff inputOff;
    ScopedTutorialWait tutorialWait;

    // On a failure this runs before the message box, which the player can confirm only with input
    // enabled.
    void Release() {
        tutorialWait.Release();
        inputOff.Release();
    }
};

void ShowFailure() {
    Game::ShowMessageBox("252", {});  // "The request could not be completed"
}

template <class Fill>
void Show(const Quest& quest, const Shared<const BattleFieldData>& field, const Shared<OpeningHold>& hold, Fill fill) {
    // The captures are copies, so they stay valid if the screen arrives after Show has returned.
    bool requested = WithScreen<UIQuestInfo>([=](UIQuestInfo& screen) {
        hold->Release();
        auto deck = MakeShared<DeckViewModel>(MakeShared<DeckModel>(quest, field));
        auto info = MakeShared<QuestInfoVM>(deck);
        screen.SetBindingViewModel(info);
        fill(*info);
        screen.Open();
    });
    if (requested) return;
    hold->Release();
    ShowFailure();
}

// The scene of a defense battle depends on server data, so it may not exist.
template <class Fill> void Open(const Quest& quest, int scene, Fill fill) {
    auto row = GameTable::Scene->Find(scene);
    if (!row || row->BattleFieldDataIndex.empty()) {
        LogError(Format("quest {0} has no battle field: scene {1}", quest->Index, scene));
        ShowFailure();
        return;
    }
    // Created after the scene check, so the early return above has nothing to release. It is
    // shared because the copies of the callback must all act on one hold.
    auto hold = MakeShared<OpeningHold>();
    auto show = [=](AssetRequest<Field>& request) {
        if (!Game::PlayerData()) return;  // the game is restarting
        if (auto field = request.Result()) {
            // Points at the value inside the record but shares ownership of the record, which
            // therefore stays alive while the deck model holds the pointer.
            Show(quest, {field, &field->value}, hold, fill);
            return;
        }
        hold->Release();
        ShowFailure();
    };
    AssetLoader::AssetRequest<Field>(row->BattleFieldDataIndex, CacheMethod::CacheUntilSceneExit)
        ->OnCompleted({Game::Instance(), show})
        ->Load();
}

// Defense field keys end in a number: "pvp_defense_7".
constexpr std::string_view arena = "pvp_defense_", temple = "temple_defense_";
// Gives 0 for a key with another prefix: after arena, "pvp_defense_7" is 7 and "temple_defense_7"
// is 0.
int NumberAfter(std::string_view start, std::string_view key) {
    return key.starts_with(start) ? PlinthUtils::TryParse<int>(key.substr(start.size())) : 0;
}

}  // namespace

void GameQuestInfo::OpenQuestInfoUI(Quest quest, bool isReview, int floor) {
    Open(quest, quest->SceneDataIndex, [=](QuestInfoVM& info) { info.Init(quest, isReview, floor); });
}

void GameQuestInfo::OpenPVPQuestInfoUI(int questId, EPVPType type, Match match) {
    // The number is an offset from 500: the key "pvp_defense_2" opens scene 502.
    int field = NumberAfter(arena, match->defenseData->battleFieldKey);
    Open(GameTable::QuestData(questId), 500 + field, [=](QuestInfoVM& info) { info.Init(questId, type, match); });
}

// False means that nothing was opened and no message was shown. One valid deck of any type is
// enough, but the field comes from the PVP_Friend deck and must be 1 to 99 with a scene of its
// own. True promises only that Open was called, which can still end in the message box.
bool OpenFriendlyQuestInfoUI(const PVPRankData& opponent, const PlayerRecordCache::DefenseMap& decks) {
    auto* deck = decks.Find(EDeckTypeExtension::ToId(EDeckType::PVP_Friend));
    bool anyValid = std::ranges::any_of(decks, [](auto& entry) { return entry.second && entry.second->IsDefenseValid(); });
    int field = deck && *deck ? NumberAfter(arena, (*deck)->battleFieldKey) : 0;
    if (!anyValid || field < 1 || field > 99 || !GameTable::Scene->Find(500 + field)) return false;
    auto quest = GameTable::QuestData(ToInt(Game::GetParameterTableValue("PVP_QUEST_ID")));
    Open(quest, 500 + field, [=](QuestInfoVM& info) { info.Init(opponent, decks); });
    return true;
}

// The key is rewritten in the match itself, because the battle reads it there.
void GameQuestInfo::OpenTempleQuestInfoUI(Quest quest, Match match) {
    auto& key = match->defenseData->battleFieldKey;
    // Only the prefix changes, so "pvp_defense_2" becomes "temple_defense_2" and opens scene 402.
    // A key that already has the temple prefix is left alone, so the same match can be opened
    // again.
    if (key.starts_with(arena)) key.replace(0, arena.size(), temple);
    Open(quest, 400 + NumberAfter(temple, key), [=](QuestInfoVM& info) { info.Init(quest, match); });
}

void GameQuestInfo::OpenBossQuestInfoUI(Quest quest, float totalDamage, std::vector<MonsterData> bossHpList) {
    Open(quest, quest->SceneDataIndex, [=](QuestInfoVM& info) { info.InitBoss(quest, ToInt(totalDamage), bossHpList); });
}
void GameQuestInfo::OpenBossQuestInfoUI(Quest quest) {
    Open(quest, quest->SceneDataIndex, [=](QuestInfoVM& info) { info.InitBoss(quest); });
}

void GameQuestInfo::OpenWorldWarQuestInfoUI(int warId, int warTileId, int campId, Match match, Quest quest) {
    Open(quest, quest->SceneDataIndex, [=](QuestInfoVM& info) { info.Init(warId, warTileId, campId, match, quest); });
}
void GameQuestInfo::OpenWorldWarQuestInfoUI(int warId, int warTileId, Quest quest) {
    Open(quest, quest->SceneDataIndex, [=](QuestInfoVM& info) { info.Init(warId, warTileId, quest); });
}

void GameQuestInfo::OpenUI::UIPVPDeckInfo(const std::string& userId, EQuestType questType, int groupId) {
    if (userId.empty()) return;
    auto show = [=](const UserInfo& user) {
        // The game:: qualifier is needed, because inside this function the plain name finds the
        // function itself and not the screen class.
        WithScreen<game::UIPVPDeckInfo>([=](game::UIPVPDeckInfo& screen) {
            screen.SetUserInfoCommonVer(user, questType, groupId);
            screen.Open();
        });
    };
    StartRoutine(Game::Instance(), "deck of another player", IfRunning::Replace, StopWhen::Destroyed,
                 Game::GetUserInfo(userId, {Game::Instance(), show}));
}

}  // namespace game
