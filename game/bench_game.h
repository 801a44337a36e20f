// For benchmarks of screens: the framework's root and the sample tables, for as long as it lives.
#pragma once
#include <filesystem>
#include "game/ui/screen.h"
#include "localserver/served.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace game {

class BenchGame {
public:
    BenchGame() {
        Clock::SetStepped(true);
        for (auto& name : ListFiles("content/tables"))
            GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
        Engine::PrepareEngine();
        StepFrames(0.1);
        Game::InitServerData();
    }
    ~BenchGame() { ClearAll(); }

    static void LogInSamplePlayer() {
        auto player = MakeShared<PlayerData>();
        FromJson(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()), *player);
        player->OnParsed();
        Game::UpdatePlayerData(player);
    }

    // Copies the player's cards and weapons until there are 2,000 cards and 1,000 items.
    static void FillCollection() {
        auto player = Game::PlayerData();
        Multiply(player->cards->cardList, 2000, [](PlayerCardData& card) {
            card.equipments.clear();
            card.slaves.clear();
            return true;
        });
        Multiply(player->items->itemList, 1000, [](PlayerItemData& item) { return item.Data()->IsWeapon() && item.use.empty(); });
        player->OnParsed();
        Game::UpdatePlayerData(player);
    }

private:
    // `prepare` adjusts a copy, and returns false to discard it.
    template <class Record, class Prepare>
    static void Multiply(std::vector<Shared<Record>>& list, std::size_t size, Prepare prepare) {
        for (std::size_t i = 0; list.size() < size; ++i) {
            auto copy = MakeShared<Record>(*list.at(i));
            copy->uid = Format("copy{0}", i);
            if (prepare(*copy)) list.push_back(copy);
        }
    }

    LogWatch quiet;
};

}  // namespace game
