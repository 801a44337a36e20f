// The script steps "player", "deck" and "send", which show what commands do to the logged-in player without a screen.
#include "app/driver.h"
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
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

// std::printf needs a null-terminated string, so the parameter is a std::string and not a view.
void PrintLine(const std::string& line) { std::printf("%s\n", line.c_str()); }

// Waits until the string is no longer empty.
void Await(Driver& driver, const std::string& response) {
    // The answer arrives through a callback that fills the referenced string while the driver
    // steps, so the loop has to keep stepping. Waited time is the sum of the steps and not a clock
    // reading: with a timeout of 1 it gives up after about twenty steps of 0.05.
    for (double waited = 0; response.empty(); waited += 0.05) {
        if (waited > driver.timeout) throw DriverError("the server did not respond");
        driver.Step(0.05);
    }
}

// Counts the UI and player data events that are raised during its lifetime.
class EventWatch : public Entity {
public:
    EventWatch() {
        Listen<EUIEvent>();
        Listen<EPlayerDataEvent>();
    }
    // The handlers capture this, and they were added as permanent. Removing the same pairs that
    // Listen stored keeps a later event from calling into a destroyed watch.
    ~EventWatch() override {
        for (auto& [event, handler] : handlers) Game::EventManager().RemoveHandler(event, handler);
    }
    // Holds only events that were raised at least once, since an entry first appears when its
    // handler increments it.
    OrderedMap<std::string, int> raised;

private:
    template <class E> void Listen() {
        for (E event : EnumUtils::AllValues<E>()) {
            // The name is captured by value because the handler outlives this pass of the loop.
            // One handler per enum value lets the count be kept by name without the event being
            // passed in.
            EventHandler handler(this, [this, name = std::string(NameOf(event))] { ++raised[name]; });
            Game::EventManager().AddEventHandler(event, handler, CacheMethod::Permanent);
            handlers.emplace_back(event, handler);
        }
    }
    std::vector<std::pair<EventKey, EventHandler>> handlers;
};

// Keys the records of a list by their first field, the id.
Json ById(const Json& list) {
    Json named = Json::Map();
    // Counts only the entries without fields. They get "0", "1" and so on as keys, while an entry
    // such as {"id": "7", "level": 3} is stored under "7". If two entries share a first field, the
    // later one replaces the earlier one.
    int position = 0;
    for (auto& entry : list.All()) {
        auto& fields = entry.Entries();
        named[fields.empty() ? std::to_string(position++) : fields.begin()->second.String()] = entry;
    }
    return named;
}

// Walks both trees together and prints a line for each difference. Lists are first turned into
// maps by id, so a record that moves within its list is still compared with itself. With a card
// "7" that goes from level 3 to 4, the recursion extends the path step by step and ends in a line
// such as "/cards/7/level: 3 -> 4".
void PrintChanges(const Json& before, const Json& after, const std::string& path) {
    if (!before.All().empty() || !after.All().empty()) {
        PrintChanges(ById(before), ById(after), path);
        return;
    }
    // Neither side has entries or fields here, so the two are compared as plain text. This is
    // where the recursion ends.
    if (before.Entries().empty() && after.Entries().empty()) {
        if (before.Text() != after.Text()) PrintLine("  " + path + ": " + before.Text() + " -> " + after.Text());
        return;
    }
    // The first pass covers the keys that existed before, including those that have since gone.
    // The second covers the keys that are new; a new record is printed whole, since there is
    // nothing to compare its fields with.
    for (auto& [key, value] : before.Entries()) PrintChanges(value, after[key], path + "/" + key);
    for (auto& [key, value] : after.Entries())
        if (value && !before.Has(key)) PrintLine("  " + path + "/" + key + ": " + value.Text());
}

// Writing the records to text and reading them back gives a snapshot that later changes to the
// live player data can't reach.
Json PlayerAsJson() { return Game::PlayerData() ? Json::Read(ToJson(*Game::PlayerData())) : Json(); }

void Send(Driver& driver, int number, const CommandParams& fields) {
    auto* command = AnyCommand::Find(number);
    if (!command) throw DriverError("there is no command " + std::to_string(number));
    Entity owner;
    std::string code;
    // The callback writes into the local string by reference. An empty string means that no answer
    // has come yet, so Await must follow before the function may return.
    command->Send(fields, {&owner, [&](DBase& response) { code = response.ReturnCode().Text(); }});
    Await(driver, code);
    if (code != "RETURN_SUCCESS") throw DriverError("the return code is " + code);
}

void ShowPlayer(Driver&, std::string_view) {
    auto player = Game::PlayerData();
    if (!player) throw DriverError("no player is logged in");
    PrintLine(Format("{0}, Lv. {1}, {2}", player->stats->name, player->stats->level, player->ClanName()));
    for (auto& card : player->cards->cardList)
        PrintLine(Format("  {0}: {1}, Lv. {2}, x{3}, power {4}", card->uid, MessageOf(card->UnitData()->Name), card->level,
                         card->amount, card->CombatPower));
    for (auto& item : player->items->itemList)
        PrintLine(Format("  {0}: {1} x{2}", item->uid, MessageOf(GameTable::ItemData(item->itemId)->Name), item->amount));
    for (auto& [id, deck] : player->cards->deckMap) {
        std::string cards;
        // An empty slot prints as a dash, so the other cards keep their visible positions: a card,
        // a gap and a card give " a - b".
        for (auto& uid : deck->cardArray) cards += uid.empty() ? " -" : " " + uid;
        PrintLine(Format("  deck {0} {1}:{2}", id, deck->name, cards));
    }
    // Without unlock data the "open" line is left out entirely, which differs from an "open" line
    // with nothing after it.
    if (!Game::PlayerUnlock()) return;
    std::string open;
    for (auto& [feature, gate] : Game::PlayerUnlock()->dic)
        if (gate->IsUnlock()) open += " " + feature;
    PrintLine("  open:" + open);
}

void ShowDeck(Driver&, std::string_view id) {
    // Find gives a pointer to the map's value, which is itself a reference to the deck, hence the
    // double dereference below. Without a player the pointer is null too, so both cases end in the
    // same error.
    auto* deck = Game::PlayerData() ? Game::PlayerData()->cards->deckMap.Find(id) : nullptr;
    if (!deck) throw DriverError("there is no deck " + std::string(id));
    PrintLine(Format("deck {0}, power {1}", id, (*deck)->GetDeckScore(-1)));
    for (auto& card : (*deck)->GetCardData()) {
        auto stats = HeroData(*card).Stats;
        PrintLine(Format("  {0}: attack {1:0}, health {2:0}", card->uid, stats.Combat, stats.Hp));
    }
}

void SendAny(Driver& driver, std::string_view line) {
    // Parsing eats the front of this copy, so the full line is still there to be printed after the
    // command.
    auto values = line;
    int number = TakeNumber<int>(values);
    CommandParams fields;
    int position = 0;
    // The brackets turn the rest of the line into a JSON list. For "12 5, 8" the number 12 is the
    // command, and the list [5, 8] becomes field "0" with text 5 and field "1" with text 8.
    auto given = Json::Read("[" + std::string(values) + "]");
    for (auto& field : given.All()) fields[std::to_string(position++)].text = field.Text();
    if (!Game::PlayerData()) throw DriverError("no player is logged in");
    // The snapshot has to be taken before the command goes out. The watch starts after it, so
    // events are counted from the sending onwards.
    auto before = PlayerAsJson();
    EventWatch events;
    Send(driver, number, fields);
    PrintLine(std::string(line));
    PrintChanges(before, PlayerAsJson(), "");
    std::string raised;
    // A count is added only to events raised more than once, as in " A x2 B".
    for (auto& [event, count] : events.raised) raised += " " + event + (count > 1 ? " x" + std::to_string(count) : "");
    PrintLine("  events:" + raised);
}

// The initializer is there for its side effect of registering the steps. The chain stops at the
// first AddStep that returns false, and later steps would then not be added.
[[maybe_unused]] const bool playerStepsAdded =
    Driver::AddStep("player", &ShowPlayer) && Driver::AddStep("deck", &ShowDeck) && Driver::AddStep("send", &SendAny);

}  // namespace
}  // namespace game
