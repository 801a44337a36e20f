/*
 * Registers the deck screens by asset name; the deck editor has two such names.
 */
#include "game/ui/heroes/deck_screens.h"

#include "framework/ui/screen_names.h"

namespace game {

REGISTER_SCREEN(UICardDeckEditor, UICardDeckEditor::AssetName, UICardDeckEditor::BossAssetName)
REGISTER_SCREEN(UIHeroWingman, UIHeroWingman::AssetName)
REGISTER_SCREEN(HeroBag, HeroBag::AssetName)

}  // namespace game
