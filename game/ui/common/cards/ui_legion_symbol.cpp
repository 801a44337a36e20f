/*
 * Shows a three-layer emblem from a player's symbol data and lets single layers be changed. A
 * table row id packs layer and pattern together: ChangeSymbolPattern splits it and PatternRow
 * rebuilds it. The patterns array is the shared state from which sprites and default colors are
 * looked up.
 */
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/common/color_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UILegionSymbol)

namespace {

constexpr int layerCount = 3, idsPerLayer = 10000;

bool IsLayer(int layer) { return layer >= 0 && layer < layerCount; }

Color ParseOrWhite(std::string_view text) { return ParseHtmlColor(text).value_or(Color()); }

}  // namespace

void UILegionSymbol::Start() {
    // The flag is read only here, so changing it after Start has no effect.
    if (!InitAsPlayerOwnSymbol) return;
    Init();
    subscriptions.Add(EPlayerDataEvent::UpdateStats, {this, &UILegionSymbol::Init});
}

void UILegionSymbol::Init() { UpdateSymbolData(Game::PlayerData()->stats->symbol); }

// A new player's symbol has no entries.
void UILegionSymbol::UpdateSymbolData(const std::vector<PlayerSymbolData>& data) {
    for (int layer = 0; layer < layerCount; ++layer) {
        auto* entry = layer < std::ssize(data) ? &data[std::size_t(layer)] : nullptr;
        // The pattern goes first because GetDefaultColor reads it. A layer without an entry gets
        // pattern 0 and its default color.
        SetPattern(layer, entry ? entry->index : 0);
        Layer(layer).SetColor(!entry || entry->color == "default" ? GetDefaultColor(layer) : ParseOrWhite(entry->color));
    }
}

void UILegionSymbol::ChangeSymbolPattern(int index) {
    // 20005 gives layer 20005 / 10000 - 1 = 1 and pattern 5. 40000 gives layer 3 and is rejected.
    int layer = index / idsPerLayer - 1;
    if (IsLayer(layer)) SetPattern(layer, index % idsPerLayer);
    else LogError("領徽索引的代號錯誤");  // wrong emblem id
}

Shared<const LegionSymbolData> UILegionSymbol::PatternRow(int layer) const {
    int pattern = IsLayer(layer) ? patterns[std::size_t(layer)] : -1;
    // The range check keeps a pattern from spilling into the next layer: 10000 on layer 0 would
    // give 20000, an id of layer 1. Invalid input looks up row 0 instead.
    return GameTable::LegionSymbolData(pattern >= 0 && pattern < idsPerLayer ? (layer + 1) * idsPerLayer + pattern : 0);
}

void UILegionSymbol::SetPattern(int layer, int index) {
    patterns[std::size_t(layer)] = index;
    auto row = PatternRow(layer);
    SetSpriteOrDisable(Layer(layer), row ? Game::GetHeadIcon(row->Img) : nullptr);
}

Color UILegionSymbol::GetDefaultColor(int symbolIndex) const {
    auto row = PatternRow(symbolIndex);
    return row ? ParseOrWhite(row->Color) : Color();
}

bool UILegionSymbol::IsDefaultColor(int symbolIndex) const {
    // The layer is checked first because Layer() returns the frame for any number other than 0 and
    // 1.
    return IsLayer(symbolIndex) && IsSameColor(Layer(symbolIndex).GetColor(), GetDefaultColor(symbolIndex));
}

Color UILegionSymbol::ResetToDefaultColor(int symbolIndex) {
    if (!IsLayer(symbolIndex)) return {};
    Color color = GetDefaultColor(symbolIndex);
    Layer(symbolIndex).SetColor(color);
    return color;
}

void UILegionSymbol::ResetWholeSymbolToDefaultColor() {
    for (int layer = 0; layer < layerCount; ++layer) ResetToDefaultColor(layer);
}

}  // namespace game
