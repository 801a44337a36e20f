// A fixture for command tests: sends a command, scripts the server's response, and returns what the caller receives.
#pragma once
#include "game/server/command.h"
#include "game/test_game.h"

namespace game {

class CommandsTest : public GameTest {
protected:
    CommandsTest() { Login(); }

    // Returns null if the caller is not called back. Message boxes are confirmed.
    template <class U, class D>
    Shared<D> Ask(const Command<U, D>& command, const U& request, const localserver::CommandResponse& reply) {
        server.OnCommand(request.Mode(), [=](const std::string&) { return reply; });
        bool done = false;
        Shared<D> response;
        StartRoutine(this, "ask", Again::SideBySide, Tie::Life, Listen(&command, request, &response, &done));
        box.clear();
        for (int i = 0; i < 600; ++i) {
            auto shown = TopBox();
            if (shown.empty() && done) return response;
            if (shown.empty()) continue;
            box = shown;
            Confirm();
            if (Game::IsLoadingScene()) return nullptr;  // the game is restarting and shows its own message boxes
        }
        ADD_FAILURE() << "the command does not end";
        return nullptr;
    }

    std::string box;  // the text of the last message box

private:
    template <class U, class D> static Routine Listen(const Command<U, D>* command, U request, Shared<D>* response, bool* done) {
        *response = co_await command->Ask(request);
        *done = true;
    }
};

}  // namespace game
