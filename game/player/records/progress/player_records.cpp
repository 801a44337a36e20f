#include "game/player/records/progress/player_records.h"

#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/core/utils/string_extension.h"
#include "game/player/records/progress/player_record_cache.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/tables/rewards/story_reward_table.h"
#include "game/tables/social/legion_symbol_table.h"
#include "game/tables/story/main_story_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

#include <map>

namespace game {

REGISTER(PlayerMainStoryData)
REGISTER(QuestCountData)
REGISTER(VipBossData)
REGISTER(PlayerRecords)

namespace {

// Lexicographic comparison: the first differing flag decides, not the star count.
bool IsBetter(const QuestStars& after, const QuestStars& before) {
    auto flag = [](const QuestStars& stars, std::size_t i) { return i < stars.size() && stars.begin()[i]; };
    for (std::size_t i = 0; i < std::max(before.size(), after.size()); ++i)
        if (flag(before, i) != flag(after, i)) return flag(after, i);
    return false;
}

void Announce(bool& isNew, const char* node) {
    isNew = true;
    Game::PromptManager().CheckNode(node);
}

// Whether the quest unlocks a chapter of the given difficulty.
bool OpensChapter(int quest, EMainStoryType type) {
    return GameTable::MainStory->First([&](auto& story) { return story.Type == type && story.RequiredQuest == quest; }) !=
           nullptr;
}

bool OpensSymbolBoard(int quest) {
    auto opens = [&](auto& symbol) { return symbol.Type == 1 && symbol.UnLockCond == 1 && symbol.UnlockParam == quest; };
    return GameTable::LegionSymbol->First(opens) != nullptr;
}

bool IsChapterBoss(const QuestData& quest) {
    return quest.QuestType == EQuestType::AreaMapStage && quest.QuestGroup > 0 &&
           quest.Index % (quest.QuestGroup * 100) % 10 == 4;
}

void NotifyUnlocks(int quest, bool isBetter, bool perfect) {
    auto& seen = Game::PromptCache();
    if (seen && perfect && isBetter) {
        if (!seen->NewMainStoryHard && OpensChapter(quest, EMainStoryType::Hard))
            Announce(seen->NewMainStoryHard, "newMainstoryHard");
        if (!seen->NewMainStoryExpert && OpensChapter(quest, EMainStoryType::Expert))
            Announce(seen->NewMainStoryExpert, "newMainstoryExpert");
    }
    if (isBetter && Game::GetParameterTableValue("LORD_MAINSTORY_ENABLE") > 0)
        if (auto row = GameTable::Quest->Find(quest); row && IsChapterBoss(*row))
            Game::AddOrUpdateLordNode(EBadgeType::mainstory, quest % 100000);
    if (seen && perfect && !seen->NewSymbolBg && OpensSymbolBoard(quest)) Announce(seen->NewSymbolBg, "lordSymbolBg");
}

void AddNew(const std::vector<int>& taken, std::vector<int>& to) {
    for (int id : taken)
        if (!std::ranges::count(to, id)) to.push_back(id);
}

}  // namespace

void PlayerRecords::OnParsed() {
    int story = 0, tower = 0;
    for (auto& [id, stars] : questMap) {
        auto* quest = GameTable::Quest->DataMap.Find(id);
        if (!quest) continue;  // keep the entry: feature gates may still refer to it
        if ((*quest)->QuestType == EQuestType::AreaMapStage) story += stars.Count();
        if ((*quest)->QuestType == EQuestType::Tower) tower += stars.Count();
    }
    starCount = {{EStarReward::Story, story}, {EStarReward::Tower, tower}};
}

void PlayerRecords::UpdateQuestData(const OrderedMap<int, QuestStars>& source) {
    if (auto& cache = Game::PlayerRecordCache()) cache->UpdateQuestMap(questMap);
    for (auto& [quest, after] : source) {
        auto* before = questMap.Find(quest);
        bool isBetter = before ? IsBetter(after, *before) : after.Count() > 0;
        if (isBetter) questMap[quest] = after;
        NotifyUnlocks(quest, isBetter, after.Count() > 0 && Game::HasQuestPerfect(after));
    }
    OnParsed();
    if (auto& gates = Game::PlayerUnlock()) gates->CheckUnlock();
    Game::PromptMainstoryHasQuest.UpdateAllNodes();
    Game::PromptMainstoryVipBoss.UpdateAllNodes();
}

void PlayerRecords::AddQuestRecord(int questIndex, const QuestStars& stars) {
    std::map<int, QuestStars> sorted{{questIndex, stars}};
    for (auto& [quest, stored] : questMap) sorted.try_emplace(quest, stored);
    questMap.clear();
    for (auto& [quest, stored] : sorted) questMap[quest] = stored;
    OnParsed();
}

void PlayerRecords::UpdateReviewQuestData(const OrderedMap<int, QuestStars>& source) {
    for (auto& [quest, after] : source) {
        auto [stored, isNew] = reviewQuestMap.Add(quest);
        if (isNew || IsBetter(after, *stored)) *stored = after;
    }
}

void PlayerRecords::UpdateMainStoryData(const OrderedMap<int, PlayerMainStoryData>& source) {
    for (auto& [area, state] : source) mainstoryMap[area] = state;
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateMainStory, source);
}

void PlayerRecords::UpdateQuestCount(const QuestCountData& newItem) {
    auto& all = dailyQuestCountList;
    auto old = std::ranges::find_if(all, [&](auto& one) { return one.type == newItem.type && one.group == newItem.group; });
    if (old != all.end()) all.erase(old);
    all.push_back(newItem);
    if (newItem.type == EQuestType::Tower) Game::PromptMiniGame.AddOrUpdateNode(int(EMiniGame::Tower));
    if (newItem.type == EQuestType::PVP) Game::PromptManager().CheckNode("pvp_count");
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateDailyQuest);
}

void PlayerRecords::UpdateQuestScoreData(const OrderedMap<int, int>& source) {
    for (auto& [type, score] : source) {
        auto [entry, isNew] = questScoreMap.Add(EQuestType(type));
        (*entry)["score"] = score;
        if (isNew) (*entry)["rank"] = 0;
    }
}

void PlayerRecords::UpdateStarRewardList(const std::vector<int>& taken) {
    AddNew(taken, starRewardList);
    if (auto& cache = Game::PlayerRecordCache()) cache->UpdateStarCount(EStarReward::Story, starCount[EStarReward::Story]);
}

void PlayerRecords::UpdateTowerRewardList(const std::vector<int>& taken) {
    AddNew(taken, towerRewardList);
    if (auto& cache = Game::PlayerRecordCache()) cache->UpdateStarCount(EStarReward::Tower, starCount[EStarReward::Tower]);
}

void PlayerRecords::UpdateInitList(const Maybe<std::vector<int>>& done) {
    if (done) initList = *done;
}

bool PlayerRecords::IsTutorialDone(int tutorialId) const { return std::ranges::count(initList, tutorialId) > 0; }

int PlayerRecords::GetQuestStar(int questIndex) const {
    auto* stars = questMap.Find(questIndex);
    return stars ? stars->Count() : 0;
}

bool PlayerRecords::CanGetStarReward(EStarReward kind) const {
    if (kind != EStarReward::Story && kind != EStarReward::Tower) return false;
    auto& taken = kind == EStarReward::Tower ? towerRewardList : starRewardList;
    auto* total = starCount.Find(kind);
    auto canTake = [&](auto& reward) {
        return reward.Difficulty == kind && reward.Milestone <= (total ? *total : 0) && !std::ranges::count(taken, reward.Id);
    };
    return GameTable::StoryReward->First(canTake) != nullptr;
}

const VipBossData* PlayerRecords::GetVipBoss(int mainstoryId) const {
    if (GameTable::MainStoryData(mainstoryId)->Type == EMainStoryType::Collab) {
        LogInfo(Format("指定ID[{0}]為活動ID,沒有VIP BOSS資料", mainstoryId));  // an event has no VIP boss
        return nullptr;
    }
    auto* boss = vipbossMap.Find(mainstoryId);
    if (!boss) LogInfo(Format("找不到指定主線ID[{0}]的VIP BOSS資料", mainstoryId));  // this chapter has no VIP boss
    return boss;
}

NoviceQuestData& PlayerRecords::GetNoviceQuest(ECareerQuestType kind) {
    switch (kind) {
        case ECareerQuestType::HardQuest: return hardQuestMap;
        case ECareerQuestType::PeakQuest: return peakQuestMap;
        default: return noviceQuestMap;
    }
}

int PlayerRecords::mainstoryProgress() const {
    auto chapters = Game::GetMainStoryData(EMainStoryDifficulty::Level1);
    for (auto& chapter : chapters)
        if ((chapter->RequiredQuest == 0 || GetQuestStar(chapter->RequiredQuest) > 0) && GetQuestStar(chapter->EndQuest) == 0)
            return chapter->Index;
    return chapters.empty() ? 0 : chapters.back()->Index;
}

std::string VipBossData::timeSpan() const { return ToText(DateTimeUtils::UnixToDataTimeLocal(time), "HH:mm"); }

float PlayerMainStoryData::securityPercentage() const { return std::clamp(security / 100, 0.f, 1.f); }

float PlayerMainStoryData::bustlingPercentage() const {
    return std::clamp(bustling / float(GameTable::ParameterDataInt("BUSTLING_MAX")), 0.f, 1.f);
}

int PlayerMainStoryData::securityLevel() const {
    int more = std::clamp(int(buildings.size()) - 1, 0, 5);
    return security > Game::GetParameterTableValue("MAINSTORY_SECURITY_ADD") * float(more);
}

int PlayerMainStoryData::bustlingLevel() const {
    float fraction = bustlingPercentage();
    if (fraction >= 1) return 4;
    if (double(fraction) >= 0.7) return 3;  // compared as double: 0.7f is below 0.7
    if (fraction >= 0.5f) return 2;
    return double(fraction) >= 0.15;
}

std::string PlayerMainStoryData::ToString() const {
    auto all = "{" + StringExtension::ConcatToString(buildings, ", ") + "}";
    // "Security, prosperity, buildings"
    return Format("治安度: {0:P}, 繁榮度: {1:P}, 建築: {2}", securityPercentage(), bustlingPercentage(), all);
}

}  // namespace game
