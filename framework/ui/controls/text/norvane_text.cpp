/*
 * Forwards text, material and presets to the label in targetText, which must be set before these
 * methods are used. Message ids are resolved through GlyphcraftManager.
 */
#include "framework/ui/controls/text/norvane_text.h"

#include "framework/ui/controls/missing_part.h"
#include "framework/ui/controls/text/glyphcraft_manager.h"
#include "runtime/ui/label.h"

namespace Norvane {

REGISTER(NorvaneText)

void NorvaneText::SetUp() { FindMissingPart(*this, targetText, "targetText"); }

const std::string& NorvaneText::Text() const { return targetText->Text(); }
void NorvaneText::SetText(std::string_view text) { targetText->SetText(text); }

void NorvaneText::SetMessageIndex(std::string id) {
    messageId = std::move(id);
    // Until a text function is installed the lookup gives an empty string, so a non-empty id
    // blanks the label.
    if (!messageId.empty()) SetText(GlyphcraftManager::GetMessageText(messageId));
}

void NorvaneText::Start() { SetMessageIndex(messageId); }

void NorvaneText::SetMaterial(const MaterialPtr& material) {
    if (material) targetText->SetMaterial(material);
}
void NorvaneText::SetTextSize(EnumKey key) { GlyphcraftManager::UpdateFontSize(key, *targetText); }
void NorvaneText::SetTextColor(EnumKey key) { GlyphcraftManager::UpdateTextColor(key, *targetText); }

}  // namespace Norvane
