/*
 * Small functions that look up the player's cards, decorate entries and spread a long text over
 * several boxes. They keep no state of their own; what they need comes from the arguments or from
 * the player data.
 */
#include "game/ui/heroes/common/hero_utils.h"

#include "game/tables/tokens.h"
#include "runtime/ui/text_overflow.h"

namespace game::heroes {

// OwnedCards and OwnedItems dereference the player data without a check, so ask this first
// wherever the player may not be loaded.
bool HasInventory() {
    auto& player = Game::PlayerData();
    return player && player->cards && player->items;
}

int NumericSubId(const PromptNode& node) { return TryParseInteger(PromptNodeExtension::GetSubID(node)).value_or(0); }

// Needs the player's cards to be loaded; the fallback covers only a uid that is not among them.
std::string CardName(std::string_view uid, std::string_view fallback) {
    auto card = OwnedCards().Find(uid);
    return card ? card->UnitData()->NameMsg() : std::string(fallback);
}

void FillStars(const std::vector<Ref<Image>>& stars, int count, const SpritePtr& filled) {
    // With a count of 3 and five stars, the first three get the filled sprite and the last two a
    // null override. A count of 0 or less fills none.
    for (int i = 0; auto& star : stars) star->SetOverrideSprite(i++ < count ? filled : nullptr);
}

void PlaceMarker(Object& marker, const Component& entry) {
    TransformUtils::SetParentAndResetLocalStats(marker.GetTransform(), entry.GetTransform());
    marker.SetActive(true);
}

void FlowText(const Ref<NorvaneText>& sample, const Component& list, std::string text, std::string_view namePattern) {
    // Bounds the loop, so it ends even if a box takes none of the text.
    constexpr int maxBoxes = 200;
    for (int number = 1; number <= maxBoxes && !text.empty(); ++number) {
        auto& box = AddEntry(sample, list);
        box.GetObject().name = Format(namePattern, number);
        auto& rect = RectTransform::Of(box);
        for (Axis axis : {Axis::Horizontal, Axis::Vertical}) rect.SetSize(axis, MeasureLayout(rect, axis).preferred);
        // Measured only after the box has its size. A line break forces wrapping even when the
        // width would do.
        bool fits = box.Label().Measure(text).x <= rect.Size().x && text.find('\n') == text.npos;
        box.Label().SetWrap(!fits);
        // Emptying the text ends the loop; otherwise the rest that didn't fit goes into the next
        // box.
        if (fits) box.SetText(std::exchange(text, {}));
        else text = FillWithText(box.Label(), text);
    }
}

void SelectFirstTab(NorvaneToggleGroup& tabs) {
    tabs.ResetAllToggle();
    tabs[0].SetIsOn(true, /*useCallback=*/true);
}

}  // namespace game::heroes
