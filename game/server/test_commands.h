// For tests of commands: sends one, lets the game server answer as the test says, and gives what the caller hears.
#pragma once
#include "game/server/command.h"
#include "game/test_game.h"

namespace game {

class CommandsTest : public GameTest {
protected:
    CommandsTest() { Login(); }

    // None if the caller is told nothing. Boxes are confirmed.
    template <class U, class D>
    Shared<D> Ask(const Command<U, D>& command, const U& request, const localserver::CommandReply& reply) {
        server.OnCommand(request.Mode(), [=](const std::string&) { return reply; });
        bool done = false;
        Shared<D> answer;
        StartRoutine(this, "ask", Again::SideBySide, Tie::Life, Listen(&command, request, &answer, &done));
        box.clear();
        for (int i = 0; i < 600; ++i) {
            auto shown = TopBox();
            if (shown.empty() && done) return answer;
            if (shown.empty()) continue;
            box = shown;
            Confirm();
            if (Game::IsLoadingScene()) return nullptr;  // the game starts anew, and has boxes of its own
        }
        ADD_FAILURE() << "the command does not end";
        return nullptr;
    }

    std::string box;  // what the last one that came said

private:
    template <class U, class D>
    static Routine Listen(const Command<U, D>* command, U request, Shared<D>* answer, bool* done) {
        *answer = co_await command->Ask(request);
        *done = true;
    }
};

}  // namespace game
