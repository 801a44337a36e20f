// The panel in which a pool's exchange items are traded for rewards of the player's choice.
#pragma once
#include "game/ui/shop/gacha/gacha_widgets.h"

namespace game {

class LayoutGahcaExchange : public Component {  // i.e. gacha
    COMPONENT(LayoutGahcaExchange, Component)
    FIELDS(exchangeDesText, itemExchange, exchangeCountText, exchangeRequireText, exchangeButton, badgeGachaRef, contentRoot)
    METHODS(OnButtonClickExchange, OnButtonClickClose)

public:
    void Set(GachaPool pool);
    void Show(Action<> closed);
    void Refresh();
    void OnValueChangeChoose(bool isSelect, const ChooseData& data);
    void OnButtonClickExchange();
    void OnButtonClickClose() { Close(); }
    void Close();

private:
    void ShowChoice(int chosen);
    void SendExchange();
    void OnResponse(DSummonHero& response);

    Ref<NorvaneText> exchangeDesText, exchangeCountText, exchangeRequireText;
    Ref<ItemIcon> itemExchange;
    Ref<NorvaneButton> exchangeButton;
    Ref<UIBadgeGacha> badgeGachaRef;
    Ref<RectTransform> contentRoot;
    Action<> onClosed;
    GachaPool gachaData;
    Shared<const ItemData> exchangeItem;
    std::set<int> exchangeCardIdHash, exchangeItemIdHash;
};

}  // namespace game
