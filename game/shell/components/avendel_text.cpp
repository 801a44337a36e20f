#include "game/shell/components/avendel_text.h"

#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/shell/text/glyphcraft_utils.h"
#include "game/tables/game_table.h"
#include "game/tables/texts/message_table.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(AvendelText)

void AvendelText::SetColor(DefaultTextColor NewColor) {
    m_DefaultTextColor = NewColor;
    GlyphcraftUtils::SetColor(*this, NewColor);
}

void AvendelText::Start() {
    if (m_DefaultTextColor != DefaultTextColor::none) SetColor(m_DefaultTextColor);
    if (!MessageId.empty()) SetText(GameTable::MessageData(MessageId)->GetValue(Game::Settings().GameLanguage()));
}

}  // namespace game
