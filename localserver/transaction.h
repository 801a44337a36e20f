// One command being applied to one player. A rule edits `player` and fills `response`. If it throws, nothing is saved.
//
// A Json& into a list or map is invalidated by the next insertion there: look an item or card up again after Grant or GrantCard.
#pragma once
#include <random>

#include "localserver/json.h"
#include "localserver/protocol.h"

namespace localserver {

// Thrown to end a command with an error code and no changes.
struct CommandError {
    Code code;
    Json response = Json::Map();
};

inline void Require(bool condition, Code code) {
    if (!condition) throw CommandError{code};
}
const Json& RequireRow(const std::string& table, const Json& id);  // refuses with DataNotFound

// The items of a reward by id. Kind 1 is a drop, any other an item.
Json RewardAmounts(const Json& kind, const Json& id, const Json& amount);
Json DailyRewardAmounts(const Json& row);  // the same of a row of the DailyReward table
void AddAmounts(Json& sum, const Json& amountsById);

class Transaction {
public:
    Transaction(Json& player, Json params, std::int64_t now, std::mt19937_64& random)
        : player(player), now(now), params(std::move(params)), random(random) {}

    Json& player;  // in the format of the GetUserData response
    const std::int64_t now;
    Json response = Json::Map();
    Code code = Code::Success;             // set it for a failure that keeps its changes, such as a failed star-up
    std::vector<std::string> campReports;  // posted to the chat of the player's camp once the changes are saved
    std::vector<Json> guildReports;        // the same for the player's guild

    const Json& Param(int position) const { return params[std::to_string(position)]; }
    Json& State(std::string_view feature) { return player["server"][feature]; }  // saved, but never sent
    std::int64_t Level() const { return std::as_const(player)["stats"]["level"].Int(); }
    bool HasCleared(const Json& questId) const;  // true for an absent id or 0

    // These refuse an unknown id. Items and cards that are fetched count as changed.
    Json& Item(const Json& uid);
    Json& Card(const Json& uid);
    Json& Deck(const Json& id);
    const Json* FindFamily(const Json& unitId) const;  // the owned card of that unit's group, or null

    std::int64_t Amount(const Json& itemId) const;
    void Pay(const Json& itemId, const Json& amount);  // refuses with NotEnoughItems; an absent id or amount costs nothing
    void PayCharge(const std::string& chargeId, std::int64_t times = 1);  // a row of the Charge table
    void RemoveItem(const Json& uid);

    // Weapons become separate items. Player experience raises the level, which refills energy.
    void Grant(const Json& itemId, const Json& amount);
    void GrantAll(const Json& amountsById);
    void GrantDrop(const Json& dropId, std::int64_t times = 1);
    void GrantReward(const Json& kind, const Json& id, const Json& amount);  // see RewardAmounts
    // Returns the reward record to show. A hero who is already owned becomes fragments; owned soldiers are upgraded.
    Json GrantCard(const Json& unitId);
    // The mail has no time limit: its rewards were earned or bought. Returns {id: mail}.
    Json SendMail(const std::string& subject, const std::string& body, const Json& amountsById);

    // Advances missions, and adds their progress to the response. `about` is the quest or item concerned, or 0.
    void Count(MissionEvent event, std::int64_t amount = 1, std::int64_t about = 0);

    // Values for the response; each command has its own keys for them.
    Json ChangedItems() const;  // complete records with their new totals
    Json ChangedCards() const;
    Json TakeGranted();         // {item id: amount} granted since the last call, for display
    void ReportGrants();        // sets the most common pair of keys: "items" and "diffItems"
    std::int64_t CorpsScore();  // recomputes and stores the power of each deck, and returns that of all heroes

    std::int64_t Random(std::int64_t count);  // 0 to count - 1
    bool Chance(double probability);
    const Json& PickWeighted(const Json& list, std::string_view weightKey);

    void Refill(std::int64_t itemId);  // adds the energy or War Banners that have grown; other items do not grow
    // Refills a record with "amount", "diffTime" and "fullTime" by one unit per period.
    void Regenerate(Json& stock, std::int64_t period, std::int64_t limit) const;

    void Finish();  // removes used-up items and null entries; called by the server

private:
    void GrantWeapon(const Json& row);
    void UpdateLevel();
    double RandomFraction();  // in [0, 1)

    const Json params;
    std::mt19937_64& random;
    std::vector<std::string> changedItems, changedCards;
    Json granted = Json::Map();
};

}  // namespace localserver
