/*
 * Builds one scrolling column from items, amounts or probabilities. Each Set form starts with
 * BeginFill, directly or through another form, which sizes the panel, removes the old rows and
 * adds the tip as the first row. The form then appends its own rows in the order of its input, so
 * a new Set replaces whatever was shown before.
 */
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIMaterialList, UIMaterialList::AssetName)

namespace {

constexpr float itemsWidth = 770, probabilitiesWidth = 950;

}  // namespace

void UIMaterialList::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIMaterialList::Close};
}

void UIMaterialList::BeginFill(float width, std::string_view title, std::string_view tip) {
    panel->SetSize(Axis::Horizontal, width);
    titleText->SetText(title);
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    // The tip is an entry of the list and scrolls with it. It has to be added after ClearEntries,
    // which would otherwise remove it.
    AddEntry(tipTextRef, *scroll->content).SetText(tip);
}

void UIMaterialList::AddRows(const Amounts& items) {
    for (auto& [item, amount] : items) AddEntry(materialListItemRef, *scroll->content).Set(item, amount);
}

void UIMaterialList::Set(std::string_view title, std::string_view tip, const std::vector<EItemType>& itemTypes) {
    BeginFill(itemsWidth, title, tip);
    // Rows follow the order of the player's itemList, not of itemTypes. The count serves as a yes
    // or no, so a type given twice still yields one row per item.
    for (auto& item : Game::PlayerData()->items->itemList)
        if (std::ranges::count(itemTypes, item->Data()->Type)) AddEntry(materialListItemRef, *scroll->content).Set(*item);
}

void UIMaterialList::Set(std::string_view title, std::string_view tip, const Amounts& items) {
    BeginFill(itemsWidth, title, tip);
    AddRows(items);
}

void UIMaterialList::Set(std::string_view title, std::string_view tip1, std::string_view tip2, const Amounts& items,
                         const Amounts& randomItems) {
    // Clears the list and fills the first section; the calls below only append, so they must come
    // after it.
    Set(title, tip1, items);
    AddEntry(divideRef, *scroll->content);
    AddEntry(tipTextRef, *scroll->content).SetText(tip2);
    AddRows(randomItems);
}

void UIMaterialList::Set(std::string_view title, std::string_view tip, const std::vector<ItemRow>& items) {
    BeginFill(itemsWidth, title, tip);
    for (auto& item : items)
        if (item) AddEntry(materialListItemRef, *scroll->content).Set(item);
}

void UIMaterialList::Set(std::string_view titleMessageId, std::string_view tipMessageId,
                         const std::vector<ShowData>& listShowData) {
    BeginFill(probabilitiesWidth, Game::GetMessage(titleMessageId), Game::GetMessage(tipMessageId));
    // Every entry gets an equal share: four entries show 0.25 each. An empty list never reaches
    // the division.
    for (auto& entry : listShowData)
        AddEntry(gachaProbilityListItemRef, *scroll->content).Set(entry, 1 / float(listShowData.size()));
}

void UIMaterialList::Set(std::string_view titleMessageId, std::string_view tipMessageId,
                         const std::vector<ProbData>& listProbData) {
    BeginFill(probabilitiesWidth, Game::GetMessage(titleMessageId), Game::GetMessage(tipMessageId));
    for (auto& entry : listProbData) AddEntry(gachaProbilityListItemRef, *scroll->content).Set(entry);
}

}  // namespace game
