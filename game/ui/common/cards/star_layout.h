// A row of five quality-colored stars, and the bond rules that decide a card's colors.
#pragma once
#include "game/ui/screen.h"

namespace game {

// The five bond flags of a hero card; absent if the card has no bond record.
using LinkData = Maybe<std::array<bool, 5>>;

LinkData LinkDataOf(const PlayerCardData& card);
int BondCount(const LinkData& linkData);
// The unit's quality, or Red for a golden five-star unit with at least one bond.
EQualityColor ShownQuality(const BattleUnitData& unit, const LinkData& linkData);
// Markup that shows `count` stars inside a text.
std::string StarMarkup(EQualityColor color, int count);

class StarLayout : public Component {
    COMPONENT(StarLayout, Component)
    INNER_ENUM(Size, Small, Big)  // a big row also shows the empty stars
    FIELDS(size, stars)

public:
    static constexpr int MAX_STAR = 5;

    Image& Item(int index) const { return *stars.at(std::size_t(index)); }
    void Set(const BattleUnitData& unit, const LinkData& linkData = {});
    void Set(const ItemData& item);
    void Set(std::span<const EQualityColor> starColors);
    void Clear();

private:
    void SetRow(int count, EQualityColor color, EQualityColor rest);

    Size size = Size::Small;
    std::vector<Ref<Image>> stars;
};

}  // namespace game
