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
        player->Derive();
        Game::UpdatePlayerData(player);
    }

private:
    LogWatch quiet;
};

}  // namespace game
