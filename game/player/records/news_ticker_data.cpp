/*
 * Builds ticker entries, either from a chat message or from a plain type and text; OriginData is
 * set in both cases.
 */
#include "game/player/records/news_ticker_data.h"

#include "game/player/records/player_data.h"
#include "game/server/chat/chat_data.h"
#include "game/shell/game.h"

namespace game {

NewsTickerData::NewsTickerData(const ChatData& data)
    : Type(ENewsTickerType(data.type)),
      Message(data.message),
      LocalizationText(data.ext),
      OriginData(MakeShared<ChatData>(data)) {
    // Without ext, or without an entry for the player's language, Message keeps data.message.
    if (auto* text = data.ext ? data.ext->Find(Game::PlayerData()->lang) : nullptr) Message = *text;
}

NewsTickerData::NewsTickerData(ENewsTickerType type, std::string message)
    : Type(type), Message(std::move(message)), OriginData(MakeShared<ChatData>()) {
    LocalizationText.Emplace();
}

}  // namespace game
