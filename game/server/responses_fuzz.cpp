// Takes damaged server data through the code that uses it: command responses through their merges, chat messages, and saved
// caches. Errors may be logged, but nothing may crash. The first byte selects the kind of input, the second the command.
#include "framework/core/time/date_time_utils.h"
#include "framework/net/auth_user.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/chat/chat_manager.h"
#include "game/server/command.h"
#include "game/shell/game.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/game_table.h"
#include "localserver/game_server.h"
#include "localserver/served.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

#include <filesystem>

namespace game {
namespace {

// The first byte is taken modulo Count, so with five kinds byte 7 selects Chat. A changed order or
// count makes stored inputs select other kinds.
enum class InputKind { Response, Player, Chat, ServerCache, PromptCache, Count };

class Session : public Entity {
public:
    Session() {
        // Comes before DeleteTree(), which removes whatever folder is current. The caches that an
        // earlier input wrote must go, or the result would depend on the order of inputs.
        SetDataFolder("build/fuzz/responses_data");
        DeleteTree(DataFolder());
        Clock::SetStepped(true);
        server.TakeOver();
        // The tables are static and one process runs many inputs, so they are loaded only if
        // Message is still null.
        if (!GameTable::Message)
            for (auto& name : ListFiles("content/tables"))
                GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
        Engine::PrepareEngine();
        StepFrames(0.1);
        bool isAuthorized = false;
        // The answer arrives while frames are stepped; the flag is captured by reference, so the
        // constructor must not return before it is set.
        Engine::NetworkManager()->Authorize({"device", ""}, {this, [&] { isAuthorized = true; }}, 0);
        while (!isAuthorized) StepFrame();
        samplePlayer = localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync());
    }
    ~Session() override { ClearAll(); }

    // The order of steps matters: the server cache is written before InitServerData(), and the
    // prompt cache before UpdatePlayerData() but after parsing, because its file name depends on
    // the player's userId. Kinds other than Player start from the intact sample player.
    void Run(InputKind kind, std::size_t selector, const std::string& text) {
        try {
            if (kind == InputKind::ServerCache) WriteFile(DataFolder() + "/" + ServerGeneralData::CACHE_FILE, text);
            Game::InitServerData();
            auto player = Parse<PlayerData>(kind == InputKind::Player ? text : samplePlayer);
            if (kind == InputKind::PromptCache) WriteFile(DataFolder() + "/" + PromptCache::FileOf(player->userId), text);
            player->OnParsed();
            Game::UpdatePlayerData(player);
            if (kind == InputKind::Response) Respond(selector, text);
            if (kind == InputKind::Chat) Chat(text);
        } catch (const std::exception& e) { LogError(e.what()); }
    }

private:
    template <class T> static Shared<T> Parse(const std::string& text) {
        auto record = MakeShared<T>();
        ReadJson(text, "fuzz", T::rtType, record.get(), nullptr, Nulls::Dropped);
        return record;
    }
    void Respond(std::size_t selector, const std::string& text) {
        server.OnAnyCommand([=](int, const std::string&) { return localserver::CommandResponse{text}; });
        CommandParams parameters;  // merges read the request too: the keys "0", "1", ... of the same text
        FromJson(text, parameters);
        auto commands = AnyCommand::All();
        // Wraps the byte around the number of commands; with 100 of them, byte 130 would select
        // index 30.
        commands[selector % commands.size()]->Send(parameters, {});
        StepFrames(0.1);
    }
    static void Chat(const std::string& text) {
        auto message = Parse<ChatData>(text);
        ChatManager::instance().Init();
        Game::EventManager().SendEvent(SocketEvent::OnNewChatMessage, *message);
        ChatManager::GetLocalMessage(*message);
        ChatManager::instance().OnEndChatSystem();
    }

    // Declared before the server, so it is constructed first and destroyed last.
    LogWatch log;
    localserver::GameServer server;
    std::string samplePlayer;
};

}  // namespace
}  // namespace game

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace game;
    // Both selector bytes are required; an input of exactly two bytes still runs, with an empty
    // text.
    if (size < 2) return 0;
    // The temporary session is destroyed at the end of this statement, so each input gets a
    // session of its own.
    Session().Run(InputKind(data[0] % int(InputKind::Count)), data[1], {data + 2, data + size});
    return 0;
}
