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
        StartRoutine(this, "ask", IfRunning::Parallel, StopWhen::Destroyed, Listen(&command, request, &response, &done));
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

    // Checks the text of the message box ("" if none may open), and whether the caller is called back.
    template <class U, class D> void ExpectEnd(const Command<U, D>& command, const U& request,
                                               const localserver::CommandResponse& reply, const std::string& message,
                                               bool callsBack) {
        EXPECT_EQ(Ask(command, request, reply) != nullptr, callsBack) << request.Mode() << " " << reply.returnCode;
        EXPECT_EQ(box, message) << request.Mode() << " " << reply.returnCode;
    }
    template <class U, class D>
    void ExpectRefusal(const Command<U, D>& command, int code, const char* messageId, bool callsBack) {
        ExpectEnd(command, {}, {.returnCode = code}, *messageId ? Game::GetMessage(messageId) : "", callsBack);
    }

    std::string box;  // the text of the last message box

private:
    template <class U, class D> static Routine Listen(const Command<U, D>* command, U request, Shared<D>* response, bool* done) {
        *response = co_await command->SendAsync(request);
        *done = true;
    }
};

}  // namespace game
