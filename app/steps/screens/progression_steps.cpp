// The script step "progression KIND", which opens a progression screen or raises a notice that has no button.
#include "app/driver.h"
#include "app/steps/screens/fill_and_open.h"
#include "app/steps/server/server_steps.h"
#include "game/ui/progression/lord/player_panels.h"
#include "game/ui/progression/news/ui_announcement.h"
#include "localserver/game_server.h"

namespace game {

namespace {

void ProgressionStep(Driver&, std::string_view kind) {
    if (kind == "profile")
        FillAndOpen<UIPlayerInfo>(
            [](UIPlayerInfo& window) { window.Open(Game::PlayerData()->social->friendList.at(0)->userid); });
    else if (kind == "news") WithScreen<UIAnnouncement>([](UIAnnouncement& window) { window.SetPriority(); });
    else if (kind == "notices") {
        for (auto type : {ENewsTickerType::Emergent, ENewsTickerType::Normal})
            app::ScriptedServer().chat.Say(Game::GetMessage("login_caption"), int(type));
        Game::EventManager().SendEvent(EUIEvent::WorldBossMilestone, std::int64_t(250000));
    } else throw DriverError("there is no progression screen " + std::string(kind));
}

[[maybe_unused]] const bool progressionStep = Driver::AddStep("progression", &ProgressionStep);

}  // namespace

}  // namespace game
