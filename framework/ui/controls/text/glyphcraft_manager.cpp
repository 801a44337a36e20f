/*
 * Applies presets to labels and registers a reset that uninstalls the text function. An unknown
 * key throws before the label is touched.
 */
#include "framework/ui/controls/text/glyphcraft_manager.h"

#include "runtime/base/static_reset.h"
#include "runtime/ui/label.h"

namespace Norvane {

static const StaticReset resetTextHandler(Lifetime::Run, [] { GlyphcraftManager::InitTextInitializeFunc(nullptr); });

void GlyphcraftManager::UpdateFontSize(EnumKey key, Label& label) { label.SetSize(float(fontSizeMap.Get(key).Value)); }
void GlyphcraftManager::UpdateTextColor(EnumKey key, Label& label) { textColorMap.Get(key).SetColor(label); }

}  // namespace Norvane
