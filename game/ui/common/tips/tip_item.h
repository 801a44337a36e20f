// The item tip, with the list of places where the item can be obtained.
#pragma once
#include "game/ui/common/tips/tip_content.h"

namespace game {

class TipItemGuideEntry : public Component {
    COMPONENT(TipItemGuideEntry, Component)
    FIELDS(nameText, gotoBtn)

public:
    void Set(std::string_view nameIdx, Action<NorvaneButton&> onClick);
    void SetGuideButton(bool value) { gotoBtn->GetObject().SetActive(value); }

private:
    Ref<NorvaneText> nameText;
    Ref<NorvaneButton> gotoBtn;
};

// Lists the sources in an item's Guide column: commands separated by ";", such as "pvp;mart_0_3".
class TipItemGuide : public TipContent {
    COMPONENT(TipItemGuide, TipContent)
    FIELDS(scroll, content, entrySample)

public:
    static constexpr std::string_view KEY_MART = "mart", KEY_PVP = "pvp", KEY_TEMPLE = "temple", KEY_MONEY = "money",
                                      KEY_EXP = "exp", KEY_MATERIAL = "material", KEY_GACHA = "gacha", KEY_WORLDWAR = "worldwar";

    // Returns whether there is at least one entry.
    bool Set(const ItemData& itemData, bool showButtons, Action<> guided);
    static bool IsAvailable(std::string_view command);
    void SetGuide(std::string_view command);
    void Close();  // closes the tip, then runs the caller's action

private:
    void AddMartSource(std::string_view command);
    void AddSource(std::string_view nameIdx, std::string gateKey, Action<> go);
    // An action that fetches the screen, lets `open` open it, and closes the tip.
    template <class Screen, class F> Action<> GoTo(const char* assetName, F open);

    Ref<ScrollView> scroll;
    Ref<VerticalLayoutGroup> content;
    Ref<TipItemGuideEntry> entrySample;
    Action<> onGuide;
    bool showGuideBtn = true;
};

class TipItem : public TipContent {
    COMPONENT(TipItem, TipContent)
    FIELDS(itemIcon, quality, itemName, itemContent, infoLayout, guide, itemNotEnoughTip)

public:
    TipItem() : TipContent(400, 760) {}
    void Set(Shared<const ItemData> data, bool showGuideBtn, bool showNotEnoughTip, Action<> onGuide);
    const Shared<const ItemData>& Data() const { return itemData; }

private:
    Ref<Image> itemIcon, quality;
    Ref<NorvaneText> itemName, itemContent, itemNotEnoughTip;
    Ref<RectTransform> infoLayout;
    Ref<TipItemGuide> guide;
    Shared<const ItemData> itemData;
};

}  // namespace game
