#include "app/newcomer_days.h"

#include <cstdio>
#include <map>
#include <set>
#include "app/options.h"
#include "game/battle/simulation/battle_runner.h"
#include "game/player/decks/auto_deck.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game_settings.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "localserver/calendar.h"
#include "localserver/player_server.h"
#include "localserver/protocol.h"
#include "localserver/tables.h"

namespace app {
namespace {

using namespace game;
using localserver::Cmd;
using localserver::Code;
using localserver::Json;
using localserver::QuestType;
namespace items = localserver::items;

constexpr std::int64_t firstEvening = 1'799'233'200;     // a Wednesday, 20:00 server time
constexpr int timeBetweenBattles = 35, timeOfSkip = 10;  // seconds
constexpr int framesPerSecond = 30;
constexpr auto storyDeck = "101", energyInShop = "1, 5, 1";

// What a player does, and how much of it.
struct Habits {
    const char* name;
    int minutes = 60;  // a day; the last battle may exceed them
    enum { Always, AfterDefeat, Never } upgrades = Always;
    bool summons = true, doesDuties = true;
    bool buysAll = false, buysEnergy = false, skips = false;
};
constexpr Habits players[] = {
    {.name = "ordinary"},
    {.name = "hurried", .minutes = 10, .doesDuties = false},
    {.name = "buyer", .buysEnergy = true},
    {.name = "spendthrift", .buysAll = true},
    {.name = "skipping", .skips = true},
    {.name = "frugal", .summons = false},
    {.name = "late", .upgrades = Habits::AfterDefeat},
    {.name = "careless", .upgrades = Habits::Never, .summons = false},
};

class Newcomer {
public:
    explicit Newcomer(const Habits& playerHabits) : habits(playerHabits) {
        for (auto& [id, quest] : localserver::Rows("Quest"))
            if (IsOfType(quest, QuestType::Story) && localserver::Row("Mainstory", quest["quest_group"])) story.push_back(&quest);
        std::ranges::stable_sort(story, {}, [](auto* quest) { return (*quest)["level"].Int(); });
    }

    void PlayDay(int day) {
        now = firstEvening + (day - 1) * localserver::day;
        today = {};
        Send(Cmd::GetUserData);
        CollectGifts();
        GrowStronger();
        if (habits.buysEnergy) BuyEnergy();
        if (habits.doesDuties) {
            DoDuties();
            PlayDungeons();
        }
        PlayStory();
        SweepBosses();
        GrowStronger();
        ClaimRewards();
        Report(day);
    }

    // The player's row of progression.md, and what it can't show.
    void ReportTotal() {
        std::printf(
            "\n| player | level | story | lost, then won | never won | longest battle | could be skipped | days without news |\n"
            "|---|---|---|---|---|---|---|---|\n| %s | %d | %s | %d | %d | %d s | %d | %d |\n",
            habits.name, Level(), StoryReached().c_str(), int(lost.size()) - NeverWon(), NeverWon(), longest, skippable,
            daysWithoutNews);

        constexpr int levelPass = 1, firstBadge = 6;
        std::printf("\nMissions that were never finished:\n");
        for (auto& [id, mission] : localserver::Rows("CareerQuest"))
            if (auto type = mission["type"].Int();
                type != levelPass && type != firstBadge && type != firstBadge + 1 && !claimed.contains(id))
                std::printf("  %s (type %d): %s\n", id.c_str(), int(type), MessageOf(mission["content"].String()).c_str());
        std::printf("Left over:\n");
        for (auto& item : Save()["items"]["itemList"].All()) {
            auto& row = localserver::Row("Item", item["itemId"]);
            if (localserver::IsWeapon(row) || item["itemId"].Int() == items::playerExp || item["amount"].Int() < 1) continue;
            std::printf("  %s %s%s\n", item["amount"].String().c_str(), MessageOf(row["name"].String()).c_str(),
                        spent.contains(item["itemId"].String()) ? "" : " (never spent)");
        }
    }

private:
    struct Day {
        int seconds = 0, fights = 0, lost = 0, starUps = 0;
    };

    static bool IsOfType(const Json& quest, QuestType type) { return quest["type"].Int() == int(type); }

    // Parameters are JSON values separated by commas. Returns false if the server refuses, which changes nothing: a player
    // finds the button disabled.
    bool Send(Cmd command, const std::string& parameters = "") {
        Json byPosition = Json::Map();
        const Json values = Json::Read("[" + parameters + "]"), before = Save()["items"]["itemList"];
        for (int position = 0; auto& value : values.All()) byPosition[std::to_string(position++)] = value;
        auto code = server.Handle(account, int(command), byPosition.Text(), now).returnCode;
        for (auto& item : before.All())
            if (Amount(item["itemId"]) < item["amount"].Int()) spent.insert(item["itemId"].String());
        return code == int(Code::Success) || code == int(Code::HeroUpgradeFail);
    }

    const Json& Save() { return server.Player(account, now); }
    bool HasCleared(const Json& quest) { return quest.Int() == 0 || Save()["record"]["questMap"].Has(quest.String()); }
    bool IsOpen(const char* parameter) { return HasCleared(localserver::IntParameter(parameter)); }
    std::int64_t Amount(const Json& item) {
        auto* stock = Save()["items"]["itemList"].Find("itemId", item);
        return stock ? (*stock)["amount"].Int() : 0;
    }

    // The client's view of the save, which deck building and equipment use.
    Shared<PlayerData> ReadPlayer() {
        auto player = MakeShared<PlayerData>();
        FromJson(Save().Text(), *player);
        Game::AssignPlayerData(player);
        player->OnParsed();
        return player;
    }

    void CollectGifts() {
        constexpr auto allMails = "3", dailyGift = "1, 1", allCrumbs = R"("", 18, true)";
        Send(Cmd::GetDailyReward);
        Send(Cmd::UpdateMail, allMails);
        Send(Cmd::BuyProductWithCoins, dailyGift);
        Send(Cmd::GetCrumbReward, allCrumbs);
        for (auto* patrol : {"[1]", "[2]", "[3]"}) Send(Cmd::PatrolDone, patrol);
        while (DigOnIsland()) {}
    }

    bool DigOnIsland() {
        const Json map = Save()["island"]["map"];
        for (auto& [floor, blocks] : map.Entries())
            for (auto& [block, node] : blocks.Entries())
                if (node.Int() < 1 && Send(Cmd::GetIslandReward, floor + ", " + block.substr(block.find('_') + 1))) return true;
        return false;
    }

    void GrowStronger() {
        if (habits.summons && IsOpen("GACHA_UNLOCK")) Summon();
        if (habits.upgrades == Habits::Always || (habits.upgrades == Habits::AfterDefeat && wasDefeated)) Upgrade();
        if (IsOpen("PATROL_UNLOCK")) StartPatrols();
    }

    void Upgrade() {
        auto player = ReadPlayer();
        for (auto& card : player->cards->cardList)
            if (card->UnitData()->IsHero()) RaiseStars(card->uid);
        Equip();
        if (IsOpen("TALENT_UNLOCK"))
            for (const Json books = Save()["skillTreeMap"]; auto& [book, level] : books.Entries())
                while (Send(Cmd::UpdateSkillTree, book)) {}
    }

    // With letters and weapon dust, and with diamonds ten at a time.
    void Summon() {
        Send(Cmd::BuyGacha, "1, 1");  // the day's free one
        for (auto& pool : localserver::Lookup("mall")["gachaList"].All()) {
            auto once = pool["id"].String() + ", 1", tenTimes = pool["id"].String() + ", 10";
            bool costsDiamonds = pool["itemId"].Int() == items::diamond && !habits.buysAll;
            while ((!costsDiamonds || Amount(pool["itemIdSec"]) > 0) && Send(Cmd::BuyGacha, once)) {}
            while (costsDiamonds && Send(Cmd::BuyGacha, tenTimes)) {}
        }
        for (const Json owned = Save()["items"]["itemList"]; auto& item : owned.All())
            Send(Cmd::SummonHero, item["uid"].Text());  // from fragments
    }

    // Only who buys all pays diamonds for missing materials.
    void RaiseStars(const std::string& uid) {
        auto unitId = [&] { return (*Save()["cards"]["cardList"].Find("uid", uid))["cardId"].Int(); };
        for (bool goesOn = true; goesOn;) {
            const auto before = unitId();
            auto& unit = localserver::Row("BattleUnit", before);
            auto isPaid = [&](const char* item, const char* amount) {
                return habits.buysAll || !unit.Has(item) || Amount(unit[item]) >= unit[amount].Int();
            };
            goesOn = isPaid("item_id", "qty") && isPaid("item_id_2", "qty_2") && Send(Cmd::UpgradeHero, Json(uid).Text());
            today.starUps += unitId() != before;
        }
    }

    // As the one-tap buttons do it.
    void Equip() {
        auto player = ReadPlayer();
        for (auto& card : player->cards->cardList) {
            if (!card->UnitData()->IsHero()) continue;
            card->slaves.clear();  // better soldiers may have joined
            auto command = AutoEquipment(*card);
            if (!command) continue;
            Send(Cmd::ChgEquipment,
                 ToJson(command->CardUid()) + ", " + ToJson(command->Equipments()) + ", " + ToJson(command->Arm()));
            ReadPlayer();  // the next hero must not take the same weapon
        }
    }

    void StartPatrols() {
        Json heroes = Json::List(), teams = Json::Map();
        for (auto& card : Save()["cards"]["cardList"].All())
            if (localserver::IsHero(localserver::Row("BattleUnit", card["cardId"]))) heroes.Add(card["uid"]);
        std::size_t next = 0;
        for (auto& patrol : Save()["patrols"]["patrolList"].All()) {
            Json team = Json::List();
            while (std::ssize(team.All()) < patrol["maxNumber"].Int() && next < heroes.All().size())
                team.Add(heroes.All()[next++]);
            if (patrol["patrolHero"].All().size() < team.All().size()) teams[patrol["index"].String()] = team;
        }
        if (!teams.Entries().empty()) Send(Cmd::StartPatrol, teams.Text());
    }

    // What the daily missions ask for.
    void DoDuties() {
        constexpr auto festivalLetter = "21, 1, 1", clanWithRoom = R"(true, "")", goldForClan = R"("CLAN_DONATE_1")";
        Send(Cmd::BuyItem, energyInShop);
        SpendCoins();
        if (habits.upgrades == Habits::Always) UpgradeWeapons();
        if (IsOpen("FRIEND_UNLOCK")) MeetFriends();
        if (IsOpen("COLLAB_UNLOCK")) {
            while (Send(Cmd::BuyItem, festivalLetter)) {}
            FightFirstOpen(QuestType::Collab);
        }
        if (IsOpen("CLAN_UNLOCK_QUEST")) {
            Send(Cmd::JoinClan, clanWithRoom);
            Send(Cmd::ClanDonate, goldForClan);
            FightFirstOpen(QuestType::ClanBoss);
        }
        if (IsOpen("WAR_REQUIRE_QUEST_ID")) {
            Send(Cmd::PickData, "1");
            for (int fight = 0; fight < 3; ++fight) FightFirstOpen(QuestType::WorldWar);
        }
    }

    void BuyEnergy() {
        constexpr auto energyInMall = "21, 1";
        while (Send(Cmd::BuyItem, energyInShop) || Send(Cmd::BuyProductWithCoins, energyInMall)) {}
    }

    // Those of the arena, the war and the festival have shops of their own.
    void SpendCoins() {
        for (auto& [id, shop] : localserver::Rows("Shop"))
            for (int slot = 1; shop[localserver::Numbered("type_", slot, 2)].Int() != 0; ++slot) {
                bool isCoin = shop[localserver::Numbered("type_", slot, 2)].Int() > items::heroExp;
                while ((isCoin || habits.buysAll) && Send(Cmd::BuyItem, id + ", " + std::to_string(slot) + ", 1")) {}
            }
    }

    // Each spare weapon improves one of the same kind that a hero wears.
    void UpgradeWeapons() {
        auto typeOf = [](const Json& item) { return localserver::Row("Item", item["itemId"])["type"]; };
        const Json owned = Save()["items"]["itemList"];
        for (auto& spare : owned.All()) {
            if (!localserver::IsWeapon(localserver::Row("Item", spare["itemId"])) || !spare["use"].String().empty()) continue;
            for (auto& worn : owned.All())
                if (!worn["use"].String().empty() && typeOf(worn) == typeOf(spare) &&
                    Send(Cmd::UpgradeWeapon, worn["uid"].Text() + ", [" + spare["uid"].Text() + "]"))
                    break;
        }
    }

    // Requests are accepted by the next day.
    void MeetFriends() {
        Send(Cmd::GetSocial, R"("get")");
        const Json social = Save()["social"];
        Json friends = Json::List();
        for (auto& user : social["friendList"].All()) friends.Add(user["userid"]);
        Send(Cmd::Gift, R"("allSendAndGet", )" + friends.Text());
        for (auto& user : social["suggestList"].All()) Send(Cmd::Relationship, R"("applyFriend", )" + user["userid"].Text());
    }

    // Returns whether the quest was won. The server counts entries and energy.
    bool Fight(std::int64_t questId) {
        auto player = ReadPlayer();
        auto quest = GameTable::QuestData(int(questId));
        auto deck = GeneralAutoDeck().GetAutoDeck(*quest, *player->cards->deckMap.At(storyDeck));
        int power = PowerOf(*player, deck);
        bool canSkip = quest->CanSkip() && power > quest->PowerLowest * (1 + localserver::Parameter("COMBAT_SUPPRESS_1"));
        bool isStory = quest->QuestType == EQuestType::AreaMapStage;
        skippable += canSkip && isStory && !lost.contains(questId);
        if (habits.skips && canSkip) return Skip(questId);
        if (!Send(Cmd::QuestStart, Json{{"QuestId", questId}}.Text())) return false;
        BattleScenario scenario{.quest = int(questId), .seed = ++battles, .framesPerSecond = framesPerSecond};
        scenario.owner = player;
        scenario.heroes = deck.At(PlayerDeckData::HERO_KEY);
        BattleRunner battle(scenario);
        auto& result = battle.RunToEnd();
        int duration = battle.Frames() / framesPerSecond;  // with the cut scenes
        std::fprintf(stderr, "quest %d: %s after %d s, %d s with cut scenes; power %d, recommended %d%s\n", int(questId),
                     result.PlayerWin ? "won" : "lost", int(result.SpendTime), duration, power, quest->PowerLowest,
                     canSkip ? ", could be skipped" : "");
        if (isStory) longest = std::max(longest, duration);
        if (isStory && !result.PlayerWin) lost.insert(questId);
        today.seconds += duration + timeBetweenBattles;
        ++today.fights;
        today.lost += !result.PlayerWin;
        Send(Cmd::QuestResult, ToJson(result));
        return result.PlayerWin;
    }

    static int PowerOf(const PlayerData& player, const PlayerDeckData::CardMap& cards) {
        PlayerDeckData deck = *player.cards->deckMap.At(storyDeck);
        deck.SetTableAll(cards, deck.lockMap);
        return deck.GetDeckPower(PlayerDeckData::MAX_CARD_COUNT, player.stats->level, true);
    }

    bool Skip(std::int64_t quest) {
        today.seconds += timeOfSkip;
        return Send(Cmd::QuestResult, Json{{"QuestId", quest}, {"Status", 1}, {"skip", true}}.Text());
    }

    void FightFirstOpen(QuestType type) {
        for (auto& [id, quest] : localserver::Rows("Quest"))
            if (IsOfType(quest, type) && !HasCleared(quest["id"])) {
                Fight(quest["id"].Int());
                return;
            }
    }

    // All difficulties, by level.
    void PlayStory() {
        constexpr int maxAttempts = 2;
        std::map<std::int64_t, int> attempts;
        while (today.seconds < habits.minutes * 60) {
            auto next = std::ranges::find_if(story, [&](auto* quest) {
                auto id = (*quest)["id"].Int();
                return !HasCleared(id) && HasCleared((*quest)["quest_id"]) && attempts[id] < maxAttempts;
            });
            if (next == story.end() || Amount(items::energy) < (**next)["ap"].Int()) return;
            auto id = (**next)["id"].Int();
            ++attempts[id];
            bool isStationsBoss = id % 10 == 4;
            wasDefeated = !Fight(id);
            if (wasDefeated || isStationsBoss || habits.buysAll) GrowStronger();
        }
    }

    // One entry of each: the highest level that can be won.
    void PlayDungeons() {
        for (auto first : {2001, 2011, 2021}) {
            auto level = first;
            while (level < first + 5 && HasCleared(level)) ++level;
            if (!HasCleared(localserver::Row("Quest", level)["quest_id"])) continue;
            constexpr int daring = 3, lordLevels = 10;  // for each level of a dungeon
            if (Level() + daring >= lordLevels * (level - first + 1) && Fight(level)) continue;
            if (level > first) Sweep(level - 1);
        }
    }

    bool Sweep(std::int64_t quest) {
        return Send(Cmd::QuestResult, Json{{"QuestId", quest}, {"Status", 1}, {"sweep", 1}}.Text());
    }

    // They drop fragments.
    void SweepBosses() {
        for (auto quest = story.rbegin(); quest != story.rend(); ++quest)
            if (auto id = (**quest)["id"].Int(); id % 10 == 4 && HasCleared(id))
                while (Sweep(id)) {}
    }

    void ClaimRewards() {
        Send(Cmd::CalStarReward, "1");
        for (auto& [id, mission] : localserver::Rows("CareerQuest"))
            if (Send(Cmd::ReceivePt, id) || Send(Cmd::ReceiveLordReward, "0, true, " + id)) claimed.insert(id);
        for (auto& [id, reward] : localserver::Rows("PointReward")) Send(Cmd::ReceiveLordReward, id);
    }

    int Level() { return int(Save()["stats"]["level"].Int()); }
    int NeverWon() {
        return int(std::ranges::count_if(lost, [this](auto quest) { return !HasCleared(quest); }));
    }

    // The last quest won of the normal chapters: "3-2-1" is the first quest of the third chapter's second station.
    std::string StoryReached() {
        std::int64_t reached = 0;
        for (auto* quest : story)
            if (localserver::Row("Mainstory", (*quest)["quest_group"])["type"].Int() == int(EMainStoryType::Normal) &&
                HasCleared((*quest)["id"]))
                reached = (*quest)["id"].Int();
        return Format("{0}-{1}-{2}", reached / 100 % 100, reached / 10 % 10, reached % 10);
    }

    void Report(int day) {
        std::fprintf(stderr, "day %d: power %d, %d gold, %d diamonds, %d energy, %d star-ups; %d min with %d fights, %d lost\n",
                     day, int(Save()["cards"]["corpsScore"].Int()), int(Amount(items::money)), int(Amount(items::diamond)),
                     int(Amount(items::energy)), today.starUps, today.seconds / 60, today.fights, today.lost);
        auto news = TakeNews(*ReadPlayer());
        daysWithoutNews += news.empty();
        std::printf("| %d | %d | %s |", day, Level(), StoryReached().c_str());
        for (auto* separator = " "; auto& name : news) std::printf("%s%s", std::exchange(separator, ", "), name.c_str());
        std::printf(" |\n");
        std::fflush(stdout);
    }

    // Features, chapters, soldiers, and the number of new heroes.
    std::vector<std::string> TakeNews(const PlayerData& player) {
        constexpr std::string_view miniGame = "MINI_GAME_";
        std::vector<std::string> news;
        auto isNew = [&](const std::string& name) { return known.insert(name).second; };
        auto note = [&](std::string name) {
            if (isNew(name)) news.push_back(std::move(name));
        };
        int heroes = 0;
        for (auto& card : player.cards->cardList) {
            auto& unit = *card->UnitData();
            if (unit.IsHero()) heroes += isNew(MessageOf(unit.Name));
            else note(MessageOf(unit.Name) + (unit.Star < 2 ? "" : Format(" {0}★", unit.Star)));
        }
        for (auto& [feature, gate] : PlayerUnlock().dic)
            if (gate->IsUnlock())
                note(feature.starts_with(miniGame) ? MessageOf("minigame" + feature.substr(miniGame.size())) : NameOf(feature));
        for (auto& [id, chapter] : localserver::Rows("Mainstory")) {
            if (!HasCleared(chapter["pre_quest"])) continue;
            auto name = MessageOf(chapter["map_name"].String());
            auto type = EMainStoryType(chapter["type"].Int());
            note(type == EMainStoryType::Normal ? name : Format("{0} ({1})", name, Game::GetEnumMessage(type)));
        }
        if (heroes > 0) news.push_back(heroes == 1 ? "a hero" : Format("{0} heroes", heroes));
        return news;
    }

    // "CHA_MONEY_1" is the second level of the Gold Vault.
    static std::string NameOf(const std::string& feature) {
        static const std::map<std::string, std::string> names{{"CARD", "heroes"},
                                                              {"GACHA", "summons"},
                                                              {"PATROL", "patrols"},
                                                              {"TALENT", "academy"},
                                                              {"FRIEND", "friends"},
                                                              {"COLLAB", "festival"},
                                                              {"PVP", "arena"},
                                                              {"TEMPLE", "temple"},
                                                              {"CLAN", "clans"},
                                                              {"WORLD_WAR", "world war"},
                                                              {"SHOP", "shop"},
                                                              {"CHA_MONEY", "Gold Vault"},
                                                              {"CHA_EXP", "Training Ground"},
                                                              {"CHA_MATERIAL", "Forsaken Workshop"}};
        if (!feature.starts_with("CHA_")) return names.at(feature);
        auto end = feature.rfind('_');
        return Format("{0} {1}", names.at(feature.substr(0, end)), std::stoi(feature.substr(end + 1)) + 1);
    }

    const Habits& habits;
    localserver::PlayerServer server;
    const std::string account = "newcomer";
    std::int64_t now = firstEvening;
    std::vector<const Json*> story;  // rows of the Quest table
    int battles = 0;
    bool wasDefeated = false;
    Day today;
    std::set<std::string> known, claimed, spent;
    std::set<std::int64_t> lost;  // story quests
    int longest = 0, skippable = 0, daysWithoutNews = 0;
};

}  // namespace

void PlayNewcomerDays(const std::string& tableDirectory, int days, const std::string& player) {
    auto habits = std::ranges::find(players, player, &Habits::name);
    if (habits == std::end(players)) throw UsageError("there is no newcomer called " + player);
    SetLogLevel(LogLevel::Error);
    BattleRunner::PrepareGame(tableDirectory);
    Game::Settings().SetGameLanguage(SystemLanguage::English);
    Newcomer newcomer(*habits);
    std::printf("| day | level | story | new |\n|---|---|---|---|\n");
    for (int day = 1; day <= days; ++day) newcomer.PlayDay(day);
    newcomer.ReportTotal();
}

}  // namespace app
