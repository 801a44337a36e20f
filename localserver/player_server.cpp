#include "localserver/player_server.h"

#include <algorithm>
#include <chrono>

#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

// The entry of a list in which that key has that value, or none.
Json* Find(Json::List& list, std::string_view key, const std::string& value) {
    auto found = std::ranges::find_if(list, [&](const Json& entry) { return entry[key].String() == value; });
    return found == list.end() ? nullptr : &*found;
}

void Note(std::vector<std::string>& uids, std::string_view uid) {
    if (std::ranges::find(uids, uid) == uids.end()) uids.emplace_back(uid);
}

constexpr int energy = 108, experience = 109;
bool IsWeapon(const Json& row) { return row["type"].Int() >= 22 && row["type"].Int() <= 24; }

}  // namespace

std::int64_t Turn::Now() { return ServerSeconds(); }

const Json::Map& Turn::Rows(const std::string& table) {
    static std::map<std::string, Json> tables;
    auto [place, isNew] = tables.try_emplace(table);
    if (isNew) {
        auto rows = Json::Read(rt::ReadFile("content/tables/" + table + ".json").value());
        for (auto& row : rows.All()) place->second[row["id"].String()] = row;
    }
    return std::as_const(place->second).Entries();
}

const Json& Turn::Row(const std::string& table, const Json& id) {
    static const Json none;
    auto* row = Rows(table).Find(id.String());
    return row ? *row : none;
}

Json& Turn::Item(std::string_view uid) {
    auto* item = Find(player["items"]["itemList"].All(), "uid", std::string(uid));
    if (!item) throw Refusal{ItemNotFound};
    if (uid == std::to_string(energy)) Grow();
    Note(items, uid);
    return *item;
}

Json& Turn::Card(std::string_view uid) {
    auto* card = Find(player["cards"]["cardList"].All(), "uid", std::string(uid));
    if (!card) throw Refusal{CardNotFound};
    Note(cards, uid);
    return *card;
}

Json& Turn::Deck(std::string_view id) {
    auto& decks = player["cards"]["deckMap"];
    if (!decks.Has(id)) throw Refusal{NotFound};
    return decks[id];
}

std::int64_t Turn::Amount(int itemId) const {
    std::int64_t amount = 0;
    for (auto& item : player["items"]["itemList"].All())
        if (item["itemId"].Int() == itemId) amount += item["amount"].Int();
    return amount;
}

void Turn::Gain(int itemId, std::int64_t amount) {
    if (itemId == 0 || amount == 0) return;
    auto& row = Row("Item", itemId);
    auto& list = player["items"]["itemList"].All();
    gained[std::to_string(itemId)] = gained[std::to_string(itemId)].Int() + amount;
    if (IsWeapon(row)) {
        for (; amount > 0; --amount) {
            auto uid = "w" + std::to_string(list.size() + 100);
            while (Find(list, "uid", uid)) uid += "0";
            list.push_back({{"uid", uid}, {"itemId", itemId}, {"amount", 1}, {"obtainTime", Now()}});
            list.back()["talentList"].Add({{"groupId", row["talent"]}, {"groupLv", 1}});
            Note(items, uid);
        }
        return;
    }
    auto stack = std::ranges::find_if(list, [&](const Json& item) { return item["itemId"].Int() == itemId; });
    bool isCurrency = itemId < 1000;
    auto uid = stack != list.end() ? (*stack)["uid"].String() : (isCurrency ? "" : "s") + std::to_string(itemId);
    if (stack == list.end()) list.push_back({{"uid", uid}, {"itemId", itemId}, {"amount", 0}, {"obtainTime", Now()}});
    auto& item = Item(uid);
    item["amount"] = item["amount"].Int() + amount;
    if (itemId == energy) Grow();
    if (itemId != experience) return;
    auto& stats = player["stats"];
    stats["exp"] = item["amount"];
    std::int64_t level = 0, needed = 0;
    for (auto& [id, character] : Rows("Character")) {
        if (needed > item["amount"].Int()) break;
        level = character["id"].Int();
        needed += character["exp"].Int();
    }
    stats["level"] = level;
}

void Turn::GainAll(const Json& amounts) {
    for (auto& [id, amount] : amounts.Entries()) Gain(std::stoi(id), amount.Int());
}

void Turn::Pay(int itemId, std::int64_t amount) {
    if (itemId == energy) Grow();
    if (Amount(itemId) < amount) throw Refusal{NotEnough};
    for (auto& entry : Json::List(player["items"]["itemList"].All())) {
        if (entry["itemId"].Int() != itemId || amount <= 0) continue;
        auto& item = Item(entry["uid"].String());
        auto part = std::min(amount, item["amount"].Int());
        item["amount"] = item["amount"].Int() - part;
        amount -= part;
    }
    if (itemId == energy) Grow();
}

Json& Turn::GainCard(int unit) {
    auto uid = "c" + std::to_string(unit);
    auto& list = player["cards"]["cardList"].All();
    if (auto* owned = Find(list, "cardId", std::to_string(unit))) return Card((*owned)["uid"].String());
    list.push_back({{"uid", uid}, {"cardId", unit}, {"level", 1}, {"amount", 1}, {"obtainTime", Now()}});
    list.back()["equipments"] = Json::List();
    answer["diffCardCollection"][std::to_string(unit)] = 1;
    return Card(uid);
}

void Turn::Count(int condition, int about) {
    struct {
        int type;
        const char *record, *changes;
    } constexpr lines[] = {{2, "noviceQuestMap", "novice"},
                           {3, "dailyGiftMap", "daily"},
                           {4, "weeklyGiftMap", "weekly"},
                           {13, "hardQuestMap", "hard"},
                           {14, "peakQuestMap", "peak"}};
    for (auto& line : lines)
        for (auto& [id, mission] : Rows("CareerQuest")) {
            if (mission["type"].Int() != line.type || mission["condition"].Int() != condition) continue;
            if (mission.Has("param_1") && mission["param_1"].Int() != about) continue;
            auto& progress = player["record"][line.record]["recordMap"];
            progress[id] = std::min(progress[id].Int() + 1, mission["count"].Int());
            answer["careerRecordMap"][line.changes] = progress;  // lines go out whole
        }
}

Json Turn::Changed(std::string_view part, std::string_view list, const std::vector<std::string>& uids) const {
    Json changed = Json::List();
    for (auto& uid : uids) changed.Add(*Find(player[part][list].All(), "uid", uid));
    return changed;
}

// It comes back by itself up to what the level holds. "diffTime" is when the present step began, "fullTime" when all is there.
void Turn::Grow() {
    auto* item = Find(player["items"]["itemList"].All(), "uid", std::to_string(energy));
    if (!item) return;
    auto period = std::max<std::int64_t>(1, Row("Parameter", "AP_RECOVER_OFTEN")["value"].Int()) * 60;
    auto most = Row("Character", player["stats"]["level"])["ap_max"].Int(), now = Now();
    auto amount = (*item)["amount"].Int(), since = (*item)["diffTime"].Int();
    if (amount >= most || since == 0) since = now;
    auto steps = std::min((now - since) / period, most - amount);
    if (steps > 0) {
        amount += steps;
        since += steps * period;
    }
    (*item)["amount"] = amount;
    (*item)["diffTime"] = since;
    (*item)["fullTime"] = since + std::max<std::int64_t>(0, most - amount) * period;
}

PlayerServer::PlayerServer(std::string file)
    : file(std::move(file)), answers(Json::Read(ReadServed("answers.json", Turn::Now()))) {
    auto kept = this->file.empty() ? std::nullopt : rt::ReadFile(this->file);
    player = Json::Read(kept ? *kept : SamplePlayer(Turn::Now()));
}

CommandResponse PlayerServer::Answer(int mode, const std::string& params) {
    auto command = PlayerCommands().find(mode);
    if (command == PlayerCommands().end()) {
        auto& known = std::as_const(answers)[std::to_string(mode)];
        return {known ? known.Text() : "{}"};
    }
    auto before = player;
    auto asked = Json::Read(params);
    Turn turn(player, asked);
    try {
        command->second(turn);
    } catch (const Turn::Refusal& refusal) {
        player = before;
        return {.returnCode = refusal.code};
    }
    if (!file.empty()) rt::WriteFile(file, player.Text());
    return {turn.answer.Text()};
}

void ServePlayer(GameServer& server, const std::string& file) {
    auto player = rt::MakeShared<PlayerServer>(file);
    server.OnAnyCommand([=](int mode, const std::string& params) { return player->Answer(mode, params); });
}

}  // namespace localserver
