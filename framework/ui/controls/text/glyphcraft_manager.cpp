#include "framework/ui/controls/text/glyphcraft_manager.h"

#include "runtime/ui/label.h"

namespace Norvane {

void GlyphcraftManager::UpdateFontSize(EnumKey key, Label& label) { label.SetSize(float(fontSizes.Get(key).Value)); }
void GlyphcraftManager::UpdateTextColor(EnumKey key, Label& label) { textColors.Get(key).SetColor(label); }

}  // namespace Norvane
