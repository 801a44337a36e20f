// The driver's words about the logged-in player, to look at what commands do without a screen:
//
//  login                    as the player of the local server
//  player                   prints the player: cards with their power, items, decks, open features
//  deck ID                  prints the power of a saved deck, and the stats of its heroes
//  send NUMBER FIELDS       any command, its fields in JSON with commas between; prints what has changed, and the events
//
// For example  send 910401 "101", {"heroes": ["h12"], "soldiers": []}, {"heroes": [false], "soldiers": []}
// The tables must be there: ./play --headless --scene tables --script app/player.txt
#include "app/driver.h"
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/net/auth_user.h"
#include "framework/net/network_manager.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/player/stats/card_view_data.h"
#include "game/server/command.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "localserver/json.h"

#include <cstdio>

namespace game {
namespace {

using localserver::Json;

void Say(const std::string& line) { std::printf("%s\n", line.c_str()); }

// Until it is no longer empty.
void Await(Driver& driver, const std::string& response) {
    // The response is filled by a callback while the driver steps, so an empty answer can't be
    // told from none. Waiting is counted in steps of 0.05, not by a clock; a response that is
    // already there returns without a step.
    for (double waited = 0; response.empty(); waited += 0.05) {
        if (waited > driver.timeout) throw DriverError("nobody has answered");
        driver.Step(0.05);
    }
}

// All events of the interface and of the player's data that are raised while it lives.
class EventWatch : public Entity {
public:
    EventWatch() {
        Listen<EUIEvent>();
        Listen<EPlayerDataEvent>();
    }
    // The handlers hold a pointer to this watch, so they have to be taken out before it goes. That
    // is why each pair of event and handler is kept when it is added.
    ~EventWatch() override {
        for (auto& [event, handler] : handlers) Game::EventManager().RemoveHandler(event, handler);
    }
    // Counted by name, so events of the two enums that share a name would share a count.
    OrderedMap<std::string, int> heard;

private:
    template <class E> void Listen() {
        for (E event : EnumUtils::AllValues<E>()) {
            // The name is copied into the handler, because the loop variable is gone by the time
            // the event is raised.
            EventHandler handler(this, [this, name = std::string(NameOf(event))] { ++heard[name]; });
            Game::EventManager().AddEventHandler(event, handler, CacheMethod::Permanent);
            handlers.emplace_back(event, handler);
        }
    }
    std::vector<std::pair<EventKey, EventHandler>> handlers;
};

// Records in lists are told apart by what stands first in them: their id.
Json ByName(const Json& list) {
    // Makes lists comparable by id, so that a record that has only moved is not reported as
    // changed. Entries without fields get a running number of their own: a record whose first
    // field is "h12", followed by 7 and 8, gives the keys "h12", "0" and "1".
    Json named = Json::Map();
    int place = 0;
    for (auto& entry : list.All()) {
        auto& fields = entry.Entries();
        named[fields.empty() ? std::to_string(place++) : fields.begin()->second.String()] = entry;
    }
    return named;
}

void SayChanges(const Json& before, const Json& after, const std::string& path) {
    // One list with entries is enough to turn both sides into maps, so a list that was or becomes
    // empty is compared too. The recursion ends because the maps from ByName have entries by key
    // and none in All().
    if (!before.All().empty() || !after.All().empty()) return SayChanges(ByName(before), ByName(after), path);
    // Neither side has anything below it, so these are plain values and their text decides. A
    // change two levels down prints as "/a/b: 4 -> 5".
    if (before.Entries().empty() && after.Entries().empty()) {
        if (before.Text() != after.Text()) Say("  " + path + ": " + before.Text() + " -> " + after.Text());
        return;
    }
    // The first loop covers the keys that were there before, including those that have gone; the
    // second prints new ones whole, without going down into them.
    for (auto& [key, value] : before.Entries()) SayChanges(value, after[key], path + "/" + key);
    for (auto& [key, value] : after.Entries())
        if (value && !before.Has(key)) Say("  " + path + "/" + key + ": " + value.Text());
}

// Going through text gives a snapshot that later changes to the live player data can't touch,
// which SendAny needs for its comparison.
Json Present() { return Game::PlayerData() ? Json::Read(ToJson(*Game::PlayerData())) : Json(); }

void Send(Driver& driver, int number, const CommandParams& fields) {
    auto* command = AnyCommand::Find(number);
    if (!command) throw DriverError("there is no command " + std::to_string(number));
    Entity owner;
    std::string code;
    // The callback writes to code by reference, so this function stays in Await while the reply is
    // due. The return code's text doubles as the sign that the reply has come.
    command->Send(fields, {&owner, [&](DBase& reply) { code = reply.ReturnCode().Text(); }});
    Await(driver, code);
    if (code != "RETURN_SUCCESS") throw DriverError("the answer is " + code);
}

void Login(Driver& driver, std::string_view) {
    // A script may log in before anything has started the engine; the test keeps a running one
    // from being prepared twice. The same goes for the server data below.
    if (!Engine::GetService<IEventManager>()) {
        Engine::PrepareEngine();
        driver.Step(0.1);
    }
    if (!Game::ServerGeneralData()) Game::InitServerData();
    Entity owner;
    std::string account;
    Engine::NetworkManager()->Authorize({"device", ""}, {&owner, [&](const AuthUserInfo& info) { account = info.accountId; }}, 0);
    // The account id serves only as the sign that authorization is done; the player's data is
    // requested after that.
    Await(driver, account);
    Send(driver, int(MessageMode::U_GET_USER_DATA), {});
}

void ShowPlayer(Driver&, std::string_view) {
    auto player = Game::PlayerData();
    if (!player) throw DriverError("nobody has logged in");
    Say(Format("{0}, Lv. {1}, {2}", player->stats->name, player->stats->level, player->ClanName()));
    for (auto& card : player->cards->cardList)
        Say(Format("  {0}: {1}, Lv. {2}, x{3}, power {4}", card->uid, MessageOf(card->UnitData()->Name), card->level,
                   card->amount, card->CombatPower));
    for (auto& item : player->items->itemList)
        Say(Format("  {0}: {1} x{2}", item->uid, MessageOf(GameTable::ItemData(item->itemId)->Name), item->amount));
    for (auto& [id, deck] : player->cards->deckMap) {
        std::string cards;
        // Empty places print as "-", so that the position of each card stays visible: "h12", ""
        // and "h3" give " h12 - h3".
        for (auto& uid : deck->cardArray) cards += uid.empty() ? " -" : " " + uid;
        Say(Format("  deck {0} {1}:{2}", id, deck->name, cards));
    }
    if (!Game::PlayerUnlock()) return;
    std::string open;
    for (auto& [feature, gate] : Game::PlayerUnlock()->dic)
        if (gate->IsUnlock()) open += " " + feature;
    Say("  open:" + open);
}

void ShowDeck(Driver&, std::string_view id) {
    // No player and an unknown id both end as a null deck, and so in the same error.
    auto* deck = Game::PlayerData() ? Game::PlayerData()->cards->deckMap.Find(id) : nullptr;
    if (!deck) throw DriverError("there is no deck " + std::string(id));
    Say(Format("deck {0}, power {1}", id, (*deck)->GetDeckScore(-1)));
    for (auto& card : (*deck)->GetCardData()) {
        auto stats = HeroData(*card).Stats;
        Say(Format("  {0}: attack {1:0}, health {2:0}", card->uid, stats.Combat, stats.Hp));
    }
}

void SendAny(Driver& driver, std::string_view line) {
    // Everything after the first blank is put in brackets and read as one JSON list, and its items
    // become the fields "0", "1" and so on. With no blank, the minimum is the line's length, the
    // list is "[]" and the command goes out without fields.
    auto blank = std::min(line.find(' '), line.size());
    CommandParams fields;
    int place = 0;
    auto given = Json::Read("[" + std::string(line.substr(blank)) + "]");
    for (auto& field : given.All()) fields[std::to_string(place++)].text = field.Text();
    if (!Game::PlayerData()) throw DriverError("nobody has logged in");
    auto before = Present();
    // Starts listening after the snapshot and right before sending, so that the counts belong to
    // this command.
    EventWatch events;
    Send(driver, std::atoi(std::string(line.substr(0, blank)).c_str()), fields);
    Say(std::string(line));
    SayChanges(before, Present(), "");
    std::string heard;
    for (auto& [event, count] : events.heard) heard += " " + event + (count > 1 ? " x" + std::to_string(count) : "");
    Say("  events:" + heard);
}

// Registers the words during static initialization. The chain goes on only while AddStep returns
// true.
[[maybe_unused]] const bool added = Driver::AddStep("login", &Login) && Driver::AddStep("player", &ShowPlayer) &&
                                    Driver::AddStep("deck", &ShowDeck) && Driver::AddStep("send", &SendAny);

}  // namespace
}  // namespace game
