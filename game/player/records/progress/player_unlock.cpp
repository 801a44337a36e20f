#include "game/player/records/progress/player_unlock.h"

#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/games/class_list.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/talent_table.h"
#include "game/tables/story/main_story_table.h"
#include "runtime/base/log.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

PlayerUnlockStatus StatusOf(int quest) {
    if (quest < 0) return PlayerUnlockStatus::Maintain;
    return quest == 0 || Game::HasQuestClear(quest) ? PlayerUnlockStatus::Unlock : PlayerUnlockStatus::Lock;
}

// The first ring of the hero's talents can be learned.
bool HasOpenTalent(const BattleUnitData& unit) {
    auto& rings = GameTable::Talent->GroupMap(unit.GroupIndex);
    auto first = std::ranges::min_element(rings, {}, [](auto& ring) { return ring->RingId; });
    return first != rings.end() && TalentData::Grade(unit.Star, unit.Quality) >= (*first)->UnlockGrade();
}

void MarkNewTalents() {
    auto& cards = Game::PlayerData()->cards;
    auto& seen = Game::PromptCache();
    if (cards && seen)
        for (auto& card : cards->cardList)
            if (HasOpenTalent(*card->UnitData())) seen->NewTalent[card->uid] = true;
    Game::Prompt::UpdateAllHeroNode(Game::Prompt::PromptType::heroCardUpgrade);
}

// Flags a challenge as new until the player opens it.
Action<> Announce(const char* mark, const char* node) {
    static Entity owner;
    auto markSeen = [=] {
        Preferences::SetInt(mark, 1);
        Game::PromptManager().CheckNode(node, true);
    };
    return {&owner, markSeen};
}

Action<> RefreshRedDot(EMiniGame game) {
    static Entity owner;
    return {&owner, [=] { CheckMiniGame(game); }};
}

}  // namespace

PlayerUnlock::UnlockQuest::UnlockQuest(int questId, Action<> onUnlock)
    : QuestId(questId), Status(StatusOf(questId)), OnUnlock(std::move(onUnlock)) {}

PlayerUnlockStatus PlayerUnlock::UnlockQuest::Check() {
    auto before = std::exchange(Status, StatusOf(QuestId));
    if (before == PlayerUnlockStatus::Lock && IsUnlock()) OnUnlock();
    return Status;
}

bool PlayerUnlock::UnlockQuest::UnlockCheck() const {
    if (Status == PlayerUnlockStatus::Maintain) ShowMaintainMsg();
    if (Status == PlayerUnlockStatus::Lock) ShowUnlockMsg();
    return IsUnlock();
}

void PlayerUnlock::UnlockQuest::ShowUnlockMsg() const {
    Game::ShowMessageBox("2210", {}, GameTable::MainStoryData(QuestId / 100)->NameMsg(),  // "Clear {1} in {0} to unlock this"
                         GameTable::QuestData(QuestId)->NameMsg());
}

void PlayerUnlock::UnlockQuest::ShowMaintainMsg() { Game::ShowMessageBox("3709", {}); }  // "This is under maintenance"

PlayerUnlock::PlayerUnlock() {
    auto add = [&](const std::string& key, auto quest, Action<> onUnlock = {}) {
        int id = -1;
        try {
            id = quest();
        } catch (const MissingRow& e) { LogError(Format("{0} stays under maintenance: {1}", key, e.what())); }
        dic[key] = MakeShared<UnlockQuest>(id, std::move(onUnlock));
    };
    auto byParameter = [&](const char* key, const char* parameter, Action<> onUnlock = {}) {
        add(key, [=] { return GameTable::ParameterDataInt(parameter); }, std::move(onUnlock));
    };
    byParameter("CARD", "CARD_UNLOCK");
    byParameter("GACHA", "GACHA_UNLOCK");
    byParameter("PATROL", "PATROL_UNLOCK");
    byParameter("TALENT", "TALENT_UNLOCK", &MarkNewTalents);
    byParameter("FRIEND", "FRIEND_UNLOCK");
    byParameter("COLLAB", "COLLAB_UNLOCK");
    add(
        "PVP", [] { return GameTable::QuestData(500)->RequiredQuest; },
        Announce(PlayerPrefsKey::CHALLENGE_PVP_UNLOCK, "challenge_pvp"));
    add(
        "TEMPLE", [] { return GameTable::Quest->GetByType(EQuestType::Temple).at(0)->RequiredQuest; },
        Announce(PlayerPrefsKey::CHALLENGE_TEMPLE_UNLOCK, "challenge_temple"));
    byParameter("CLAN", "CLAN_UNLOCK_QUEST");
    byParameter("WORLD_WAR", "WAR_REQUIRE_QUEST_ID");
    byParameter("SHOP", "SHOP_UNLOCK");
    auto byQuests = [&](EQuestType type, const char* key, const char* mark, const char* node) {
        int place = 0;
        for (auto& quest : GameTable::Quest->Where([&](auto& quest) { return quest.QuestType == type; }))
            add(Format("{0}_{1}", key, place++), [&] { return quest->RequiredQuest; }, Announce(mark, node));
    };
    byQuests(EQuestType::Money, "CHA_MONEY", PlayerPrefsKey::CHALLENGE_MONEY_UNLOCK, "challenge_money");
    byQuests(EQuestType::EXP, "CHA_EXP", PlayerPrefsKey::CHALLENGE_EXP_UNLOCK, "challenge_exp");
    byQuests(EQuestType::Material, "CHA_MATERIAL", PlayerPrefsKey::CHALLENGE_MATERIAL_UNLOCK, "challenge_material");
    for (auto& game : EnumerationOf<EMiniGame>().Entries())
        add(
            Format("MINI_GAME_{0}", game.value), [&] { return GameTable::MainStoryData(int(game.value))->MiniGameRequiredQuest; },
            RefreshRedDot(EMiniGame(game.value)));
}

PlayerUnlock::UnlockQuest* PlayerUnlock::Item(std::string_view key) const {
    auto* gate = dic.Find(key);
    return gate ? gate->get() : nullptr;
}

void PlayerUnlock::CheckUnlock() {
    std::vector<std::string> opened;
    for (auto& [key, gate] : dic)
        if (gate->Status == PlayerUnlockStatus::Lock && gate->Check() == PlayerUnlockStatus::Unlock) opened.push_back(key);
    Game::EventManager().SendEvent(EUIEvent::UpdatePlayerUnlock, opened);
}

bool PlayerUnlock::CheckAvailablesDays(const QuestData& quest) {
    return quest.AvailableDays.empty() || quest.AvailableDays.contains(DateTimeUtils::NowSync().Weekday());
}

}  // namespace game
