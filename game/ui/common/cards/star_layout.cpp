/*
 * Decides the colors of a card's stars and shows them on the row's images. The unit and item
 * overloads of Set reduce their input to a count and two colors, SetRow expands these to five
 * entries, and the span overload assigns the sprites. Bonds matter only for golden units with five
 * stars, where they turn stars red.
 */
#include "game/ui/common/cards/star_layout.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(StarLayout)

namespace {

bool IsFullGolden(const BattleUnitData& unit) {
    return unit.Quality == EQualityColor::Golden && unit.Star == StarLayout::MAX_STAR;
}

}  // namespace

// A card without a bond record gives an absent value, which Set treats differently from a record
// with no bond set.
LinkData LinkDataOf(const PlayerCardData& card) { return card.link ? LinkData(card.link->linkData) : LinkData(); }

int BondCount(const LinkData& linkData) { return linkData ? int(std::ranges::count(*linkData, true)) : 0; }

EQualityColor ShownQuality(const BattleUnitData& unit, const LinkData& linkData) {
    return IsFullGolden(unit) && BondCount(linkData) > 0 ? EQualityColor::Red : unit.Quality;
}

std::string StarMarkup(EQualityColor color, int count) {
    std::string markup;
    for (int i = 0; i < count; ++i) markup += Format("<sprite={0}>", int(color));
    return markup;
}

void StarLayout::Set(const BattleUnitData& unit, const LinkData& linkData) {
    using enum EQualityColor;
    // A golden five-star hero shows its bonds instead of its stars: three bonds give three red
    // stars and two golden ones. A record without bonds gives five golden ones.
    if (unit.IsHero() && IsFullGolden(unit) && linkData) SetRow(BondCount(linkData), Red, Golden);
    else SetRow(unit.Star, unit.Quality, unit.Quality == Rainbow ? Red : None);
}

void StarLayout::Set(const ItemData& item) { SetRow(item.Star, EnumConvert::ToQualityColor(item.Color), EQualityColor::None); }

void StarLayout::SetRow(int count, EQualityColor color, EQualityColor rest) {
    std::array<EQualityColor, MAX_STAR> colors;
    // Count needs no clamping: above five, the whole row takes color, and at zero or below it
    // takes rest.
    for (int i = 0; auto& star : colors) star = i++ < count ? color : rest;
    Set(colors);
}

void StarLayout::Set(std::span<const EQualityColor> starColors) {
    if (stars.size() < MAX_STAR) {
        LogError("[" + Name() + "]的星星Img數量不足導致無法正常顯示，請補上REF。");  // too few star images
        return;
    }
    for (std::size_t i = 0; i < stars.size(); ++i) {
        // Images beyond the given colors count as empty, so a short span cannot leave old stars
        // visible.
        auto color = i < starColors.size() ? starColors[i] : EQualityColor::None;
        bool shown = size == Size::Big || color != EQualityColor::None;
        SetShown(stars[i], shown);
        if (shown) stars[i]->SetSprite(size == Size::Big ? Game::GetIcStarBigSprite(color) : Game::GetIcStarSprite(color));
    }
}

void StarLayout::Clear() {
    for (auto& star : stars) SetShown(star, false);
}

}  // namespace game
