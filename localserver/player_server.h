// The game server's memory of one player. Commands change it, and their answers tell the new amounts; what has no rules of its
// own is answered from content/served/answers.json, or else with an empty success. A test's OnCommand comes first.
//
// A command is an entry in player_commands.cpp, a few lines long:
//
//   {910604, [](Turn& turn) {  // an item's lock
//        auto& item = turn.Item(turn.Asked(0).String());
//        item["protectStatus"] = turn.Asked(1);
//        turn.answer["Item"] = item;
//    }},
#pragma once
#include <map>
#include "localserver/game_server.h"
#include "localserver/json.h"

namespace localserver {

// One command that is being carried out.
class Turn {
public:
    // Ends the command: the answer brings the code alone, and nothing has changed.
    struct Refusal {
        int code;
    };
    enum Code { NotFound = 1003, CardNotFound = 1205, NotEnough = 1401, ItemNotFound = 1402, CountLimit = 1901 };

    Turn(Json& player, const Json& asked) : player(player), asked(asked) {}
    const Json& Asked(int position) const { return asked[std::to_string(position)]; }

    Json& player;
    Json answer = Json::Map();

    // Parts of the player; they refuse what is not there.
    Json& Item(std::string_view uid);
    Json& Card(std::string_view uid);
    Json& Deck(std::string_view id);
    std::int64_t Amount(int itemId) const;

    void Gain(int itemId, std::int64_t amount);
    void GainAll(const Json& amounts);  // by item
    void Pay(int itemId, std::int64_t amount);
    Json& GainCard(int unit);
    // A mission's count of what the player did, in all lines that have such missions; "about" is the quest, or 0.
    void Count(int condition, int about = 0);

    // Everything that Item, Card, Gain and Pay have touched, with its new amount.
    Json Items() const { return Changed("items", "itemList", items); }
    Json Cards() const { return Changed("cards", "cardList", cards); }
    Json Gained() const { return gained; }  // amounts by item

    static const Json& Row(const std::string& table, const Json& id);  // none if there is no such row
    static const Json::Map& Rows(const std::string& table);
    static std::int64_t Now();

private:
    Json Changed(std::string_view part, std::string_view list, const std::vector<std::string>& uids) const;
    void Grow();  // energy, as it is now

    const Json& asked;
    std::vector<std::string> items, cards;
    Json gained = Json::Map();
};

class PlayerServer {
public:
    // What the player does is kept in that file, if one is named. Without the file it begins with the sample.
    explicit PlayerServer(std::string file = "");
    CommandResponse Answer(int mode, const std::string& params);

private:
    std::string file;
    Json player, answers;
};

// From then on that player answers whatever has no answer of its own.
void ServePlayer(GameServer& server, const std::string& file = "");

using PlayerCommand = void (*)(Turn&);
const std::map<int, PlayerCommand>& PlayerCommands();

}  // namespace localserver
