// The enter flows: deck checks, the start command, and the switch to the battle scene.
#include "game/battle/flow/battle_scene_arguments.h"
#include "game/competitive/boss/ui_world_boss.h"
#include "game/competitive/war_map/world_war_camera.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/maps/home/ui_world_map_main.h"
#include "game/maps/world/ui_world.h"
#include "game/social/clan/boss/ui_clan_boss.h"
#include "game/social/friends/ui_friend.h"
#include "game/ui/progression/books/ui_memoir.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/quest/challenge/ui_tower.h"
#include "game/ui/quest/entry/quest_info_vm.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

namespace {

// Returned by reference, so commands that Reopen adds go into the scene manager's own argument
// object. The same object is later passed on to BattleSceneArguments.
const SceneArguments& CurrentScene() { return Game::SceneManager().SceneArgument(); }

// Queues a screen command that runs when the battle returns to this scene.
template <class Screen> void Reopen(const char* command, const char* assetName = Screen::AssetName) {
    // Commands are appended in call order. A screen that belongs on top of another therefore has
    // to be queued after it, as UITower is after UIWorld.
    CurrentScene()->UiCommands.push_back(MakeShared<UICanvasCommand<Screen>>(assetName, std::vector<std::string>{command}));
}

// Quest types without a case queue nothing, so no screen command is added for them. Tower and
// Memoir need two entries, with the world screen first.
void ReopenAfterQuest(EQuestType type) {
    switch (type) {
        case EQuestType::Money: Reopen<UIChallengeLobby>("open_quest_money"); break;
        case EQuestType::EXP: Reopen<UIChallengeLobby>("open_quest_exp"); break;
        case EQuestType::Material: Reopen<UIChallengeLobby>("open_quest_material"); break;
        case EQuestType::Tower:
            Reopen<UIWorld>("open");
            Reopen<UITower>("open");
            break;
        case EQuestType::Memoir:
            Reopen<UIWorld>("open");
            Reopen<UIMemoir>("open");
            break;
        default: break;
    }
}

// Sends the event only for a level 1 player whose stored flag is still 0. The flag is then set to
// 1, so later quests at level 1 skip it.
void ReportFirstQuest() {
    constexpr auto key = "FirstQuest";
    if (Game::PlayerData()->stats->level != 1 || Preferences::GetInt(key) != 0) return;
    Game::EventLogProcessor().SendEvent(EventLogPoint::FirstQuest);
    Preferences::SetInt(key, 1);
}

// The current scene, with the camera's pose if it is the war map.
SceneArguments WarMapView() {
    // The cast gives null when the main camera is of another type, and the plain scene arguments
    // are then used without a pose.
    auto* camera = dynamic_cast<WorldWarCamera*>(SceneMainCamera::Instance());
    if (!camera) return CurrentScene();
    auto& pose = camera->GetTransform();
    // A new argument object is built around the current one, because the pose and the IsFar flag
    // have to travel with it.
    return MakeShared<WorldWarSceneArgument>(*CurrentScene(), pose.LocalPosition(), pose.LocalRotation().Degrees(),
                                             pose.LocalScale(), camera->IsFar);
}

}  // namespace

// Follows the pattern of the other enter methods: check the deck, send the start command, then
// load the battle or handle the refusal. `done` runs when no battle starts, or is handed to the
// purchase flow; the success path here doesn't call it.
void QuestInfoVM::EnterNormalQuest(Action<> done) {
    auto cards = TakeCards(done);
    // TakeCards has already run `done` for a rejected deck, so a plain return avoids running it
    // twice. An accepted deck can't be empty, because FindDeckError rejects that case first.
    if (cards.empty()) return;
    // Captures the cards by value because the response arrives after this method has returned. The
    // return screens are queued before LoadScene, while CurrentScene() still refers to the scene
    // being left.
    auto started = [=, this] {
        ReportFirstQuest();
        ReopenAfterQuest(questType());
        Game::LoadScene(BattleSceneArguments::ForQuest(CurrentScene(), Info().QuestData, cards, isReview()));
    };
    // An energy shortage shows the shop offer and then still reaches `done` below, since its code
    // is not QUEST_COUNT_LIMIT.
    auto refused = [=, this](ReturnCode code) {
        if (code == EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR) QuestUtils::OfferEnergy();
        auto type = questType();
        bool sellsEntries =
            type == EQuestType::AreaMapStage || type == EQuestType::Collab || EQuestTypeExtension::IsResourceDungeon(type);
        // Only types that sell further entries pass `done` on to the purchase flow. A Tower quest
        // at its limit, for example, just ends with `done`, unless IsResourceDungeon counts it in.
        if (code == EReturnCodeCustom::QUEST_COUNT_LIMIT && sellsEntries) ProcessQuestCountLimit(done);
        else done();
    };
    SendQuestStart(BattleStartData::ForQuest(questId(), UidsOf(cards), startTimeStamp, isReview()), {this, started},
                   {this, refused});
}

void QuestInfoVM::EnterPVPQuest(Action<> done) {
    auto cards = TakeCards(done);
    if (cards.empty()) return;
    auto started = [=, this] {
        // A fight-back returns to the report on the world map and other matches return to the
        // challenge lobby. A friend match queues nothing here.
        if (pvpType() == EPVPType::FightBack) Reopen<UIWorldMapMain>("open_pvp_report");
        else if (pvpType() != EPVPType::Friend) Reopen<UIChallengeLobby>("open_pvp");
        // The match id is read when the response arrives, not when the command is sent.
        LoadOpponentBattle(cards, pvpMatchId());
    };
    auto refused = [=, this](ReturnCode code) {
        if (code == EReturnCodeCustom::QUEST_COUNT_LIMIT) ProcessPVPQuestCountLimit(done);
        else done();
    };
    SendQuestStart(BattleStartData::ForArena(questId(), UidsOf(cards), pvpType()), {this, started}, {this, refused});
}

// Unlike the other flows, this one sends no start command and loads the battle directly. That also
// means no QuestStart event is logged, since SendQuestStart does the logging.
void QuestInfoVM::EnterFriendPVP(Action<> done) {
    auto cards = TakeCards(done);
    if (cards.empty()) return;
    if (!Info().SceneData) {
        LogError("The friend has no defence deck to fight.");
        done();
        return;
    }
    // Queued only after the SceneData check, so a failed attempt leaves no command behind in the
    // current scene.
    Reopen<UIFriend>("open_friend");
    LoadOpponentBattle(cards, "");
}

// The weapon ban of this quest type is enforced in TakeCards, through FindDeckError, before
// anything is sent.
void QuestInfoVM::EnterTempleQuest(Action<> done) {
    auto cards = TakeCards(done);
    if (cards.empty()) return;
    auto started = [=, this] {
        Reopen<UIChallengeLobby>("open_temple");
        LoadOpponentBattle(cards, pvpMatchId());
    };
    // Every refusal ends in `done`; an energy shortage shows the shop offer first.
    auto refused = [=](ReturnCode code) {
        if (code == EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR) QuestUtils::OfferEnergy();
        done();
    };
    SendQuestStart(BattleStartData::ForCards(questId(), UidsOf(cards)), {this, started}, {this, refused});
}

void QuestInfoVM::EnterWorldWarQuest(Action<> done) {
    constexpr auto notEnoughWarItems = "2789";
    auto cards = TakeCards(done);
    if (cards.empty()) return;
    auto& items = Game::PlayerData()->items->itemList;
    auto entryItem = std::ranges::find(items, PlayerItemInventory::WORLD_WAR_DEFENCE, [](auto& item) { return item->itemId; });
    // A missing inventory entry counts as 0. With a requirement of 2, owning 1 opens the shop
    // offer and owning 2 goes on to the start command.
    if ((entryItem == items.end() ? 0 : (*entryItem)->amount) < requiredEnergy()) {
        QuestUtils::OfferMart(notEnoughWarItems);
        done();
        return;
    }
    // Written before the request goes out, so the focused tile is remembered even if the server
    // refuses the start.
    Game::LastWorldWarFocusTileKey = warTileId();
    // WarMapView runs when the response arrives, so it records the camera pose of that moment.
    auto started = [=, this] {
        Game::LoadScene(BattleSceneArguments::ForWorldWar(WarMapView(), Info().QuestData, Info().SceneData, cards, warId(),
                                                          warTileId(), warEnemyType(), startTimeStamp));
    };
    // `done` runs before CloseView, and only the time error closes the view.
    auto refused = [=](ReturnCode code) {
        done();
        if (code == EReturnCodeCustom::WORLDWAR_TIME_ERROR) CloseView();
    };
    SendQuestStart(BattleStartData::ForWorldWar(questId(), UidsOf(cards), startTimeStamp, warTileId(), warEnemyType()),
                   {this, started}, {this, refused});
}

void QuestInfoVM::EnterWorldBossQuest(Action<> done) {
    auto cards = TakeCards(done);
    if (cards.empty()) return;
    // The world screen is queued before the boss screen, in the order in which they are to be
    // opened again.
    auto started = [=, this] {
        Reopen<UIWorld>("open");
        Reopen<UIWorldBoss>("open");
        LoadBossBattle(cards);
    };
    auto refused = [=](ReturnCode code) {
        done();
        if (code == EReturnCodeCustom::WORLDBOSS_TIME_ERROR) CloseView();
    };
    SendQuestStart(BattleStartData::ForCards(questId(), UidsOf(cards)), {this, started}, {this, refused});
}

void QuestInfoVM::EnterClanBossQuest(Action<> done) {
    auto cards = TakeCards(done);
    if (cards.empty()) return;
    auto started = [=, this] {
        Reopen<UIClanBoss>("open");
        LoadBossBattle(cards);
    };
    // The return code is dropped: every refusal is treated alike and just ends the attempt.
    SendQuestStart(BattleStartData::ForCards(questId(), UidsOf(cards)), {this, started}, {this, [=] { done(); }});
}

// Keeps the order and the number of the cards, so each uid matches the card at the same index.
std::vector<std::string> QuestInfoVM::UidsOf(const Cards& cards) {
    std::vector<std::string> uids;
    for (auto& card : cards) uids.push_back(card->uid);
    return uids;
}

// Returns the deck's cards, or an empty list after the warning has been shown and `done` has been
// called. Callers must not call `done` again for an empty result.
QuestInfoVM::Cards QuestInfoVM::TakeCards(const Action<>& done) const {
    if (IsQualifiedForCardDeckConstrain(playerDeck())) return playerDeck().GetCardData();
    done();
    return {};
}

// Logs the attempt, then sends it. The event goes out before the server answers, so refused starts
// are logged as well.
void QuestInfoVM::SendQuestStart(const BattleStartData& data, Action<> onStarted, Action<ReturnCode> onRefused) {
    // Counts heroes only. Two ranged heroes and a ranged card that is no hero give 2. Every uid
    // must belong to one of the player's cards, because the lookup result is used directly.
    auto heroesWith = [&](EWeapon weapon) {
        return int(std::ranges::count_if(data.CardList, [=](auto& uid) {
            auto& unit = *Game::PlayerData()->cards->Find(uid)->UnitData();
            return unit.IsHero() && unit.Weapon == weapon;
        }));
    };
    Game::EventLogProcessor().SendEvent(EventLogPoint::QuestStart, questType(), heroesWith(EWeapon::Melee),
                                        heroesWith(EWeapon::Ranged), heroesWith(EWeapon::Magic));
    // Holds copies of both callbacks, since it outlives this call. Each response runs exactly one
    // of them.
    auto receive = [=](DQuestStart& response) {
        if (response.Succeeded()) onStarted();
        else onRefused(response.ReturnCode());
    };
    ServerAPI::RequestQuestStart(UQuestStart(data), {this, receive});
}

// Shared by the arena, friend and temple flows, which differ in the match id they pass and in the
// return screen they queue beforehand.
void QuestInfoVM::LoadOpponentBattle(const Cards& cards, const std::string& matchId) const {
    Game::LoadScene(BattleSceneArguments::ForArena(CurrentScene(), Info().QuestData, Info().SceneData, cards, pvpType(), matchId,
                                                   Currency::Money));
}

void QuestInfoVM::LoadBossBattle(const Cards& cards) const {
    Game::LoadScene(BattleSceneArguments::ForBoss(CurrentScene(), Info().QuestData, Info().SceneData, cards,
                                                  Info().WorldBossTotalDamage, Info().BossDamgeBonus));
}

// Not a silent query: a failed check also opens the matching warning window.
bool QuestInfoVM::IsQualifiedForCardDeckConstrain(const PlayerDeckData& deck) const {
    auto error = FindDeckError(deck.GetCardData());
    if (error) ShowWarningWindow(*error);
    return !error;
}

// Returns the first problem found, so the order of the tests decides which warning a deck with
// several problems gets.
std::optional<QuestInfoVM::ECardDeckErrorType> QuestInfoVM::FindDeckError(const Cards& cards) const {
    auto anyCard = [&](auto test) { return std::ranges::any_of(cards, test); };
    // Must stay a test of its own, because any_of is false for an empty range and the later tests
    // would let an empty deck pass.
    if (cards.empty()) return ECardDeckErrorType::Empty;
    // A card must cover at least one summon: with a SummonAmount of 4, an amount of 3 is rejected
    // and 4 passes.
    if (anyCard([](auto& card) { return card->amount < card->UnitData()->SummonAmount; }))
        return ECardDeckErrorType::NotEnoughToSummon;
    // EWeapon{} stands for no ban. The test below excludes it, so that cards holding that same
    // value aren't rejected.
    auto banned = questType() == EQuestType::Temple ? GetBannedWeapon(*Info().QuestData) : EWeapon{};
    if (banned != EWeapon{} && anyCard([=](auto& card) { return card->UnitData()->Weapon == banned; }))
        return ECardDeckErrorType::BannedType;
    // Cooldowns count only in boss quests; the deck type selects which cooldown record is
    // searched.
    if (Info().QuestData->IsBossQuest() &&
        anyCard([this](auto& card) { return QuestUtils::IsCardCooldown(playerDeck().type(), questGroup(), card->uid); }))
        return ECardDeckErrorType::HasCooldownCard;
    return std::nullopt;
}

void QuestInfoVM::ShowWarningWindow(ECardDeckErrorType type) {
    constexpr auto emptyDeck = "2190", tooFewSoldiers = "2173", bannedWeapon = "301", coolingDown = "2784", unfitDeck = "2191";
    switch (type) {
        case ECardDeckErrorType::Empty: Game::ShowMessageBox(MessageBoxTable(emptyDeck)); break;
        // The braces are required: without them, later case labels would jump past the
        // initialisation of `box`, which doesn't compile.
        case ECardDeckErrorType::NotEnoughToSummon: {
            MessageBoxTable box(tooFewSoldiers, [] {}, [] {});
            box.ConfirmBtnMessage = Game::GetMessage("2673");  // "OK"
            Game::ShowMessageBox(box);
            break;
        }
        case ECardDeckErrorType::NotEnoughEnergy: QuestUtils::OfferEnergy(); break;
        case ECardDeckErrorType::BannedType: Game::ShowMessageBox(MessageBoxTable(bannedWeapon)); break;
        case ECardDeckErrorType::HasCooldownCard: Game::ShowMessageBox(MessageBoxTable(coolingDown)); break;
        default: Game::ShowMessageBox(MessageBoxTable(unfitDeck));
    }
}

}  // namespace game
