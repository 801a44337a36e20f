// A scrolling list of items or summon probabilities under a title. Fill it with a Set form, then open it.
#pragma once
#include "game/ui/common/popups/material_list_item.h"
#include "game/ui/shop/gacha/gacha_probility_list_item.h"

namespace game {

class UIMaterialList : public UICanvasBase {
    COMPONENT(UIMaterialList, UICanvasBase)
    FIELDS(panel, titleText, scroll, closeBtn, materialListItemRef, gachaProbilityListItemRef, tipTextRef, divideRef)

public:
    static constexpr const char* AssetName = "ui_material_list";
    using ItemRow = Shared<const ItemData>;
    using Amounts = std::vector<std::pair<ItemRow, int>>;

    // These take finished texts. The first lists the player's items of the given types.
    void Set(std::string_view title, std::string_view tip, const std::vector<EItemType>& itemTypes);
    void Set(std::string_view title, std::string_view tip, const Amounts& items);
    void Set(std::string_view title, std::string_view tip1, std::string_view tip2, const Amounts& items,
             const Amounts& randomItems);
    void Set(std::string_view title, std::string_view tip, const std::vector<ItemRow>& items);
    // These take message ids.
    void Set(std::string_view titleMessageId, std::string_view tipMessageId, const std::vector<ShowData>& listShowData);
    void Set(std::string_view titleMessageId, std::string_view tipMessageId, const std::vector<ProbData>& listProbData);

protected:
    void Awake() override;

private:
    void BeginFill(float width, std::string_view title, std::string_view tip);
    void AddRows(const Amounts& items);

    Ref<RectTransform> panel;
    Ref<NorvaneText> titleText, tipTextRef;
    Ref<ScrollView> scroll;
    Ref<NorvaneButton> closeBtn;
    Ref<MaterialListItem> materialListItemRef;
    Ref<GachaProbilityListItem> gachaProbilityListItemRef;  // i.e. probability
    Ref<RectTransform> divideRef;
};

}  // namespace game
