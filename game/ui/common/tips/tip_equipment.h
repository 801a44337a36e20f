// The equipment tip: a weapon's talent, stats and buff.
#pragma once
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/heroes/equipment/equipment_buff.h"

namespace game {

class TipEquipment : public Component {
    COMPONENT(TipEquipment, Component)
    FIELDS(equipmentName, tip, card, quality, buffScroll, buffModel, maxToggle)

public:
    using ItemRow = Shared<const ItemData>;
    void Set(ItemRow item, bool canSwitchMax);
    void Set(Shared<PlayerItemData> item, bool canSwitchMax);
    void Set(const std::string& itemUid, bool canSwitchMax) { Set(Game::PlayerData()->items->Find(itemUid), canSwitchMax); }
    void SwitchMax(NorvaneToggle& source) { SetContent(source.IsOn() ? maxTableData : tableData, source.IsOn()); }
    void SetContent(const ItemRow& data, bool isMax);

protected:
    void Awake() override { maxToggle->OnValueChanged += {this, &TipEquipment::SwitchMax}; }

private:
    void Show(ItemRow item, bool canSwitchMax);
    std::string TalentLine(const ItemData& data, bool isMax) const;

    Ref<NorvaneText> equipmentName, tip;
    Ref<UICardItem> card;
    Ref<Image> quality;
    Ref<ScrollView> buffScroll;
    Ref<EquipmentBuff> buffModel;
    Ref<NorvaneToggle> maxToggle;

    Shared<PlayerItemData> playerItemData;  // null if the weapon is not owned
    ItemRow tableData, maxTableData;
};

}  // namespace game
