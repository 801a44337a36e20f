// Shows today's remaining story or collaboration entries, with a button to buy more. It fills itself: place the part
// "quest_count" in a layout.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

class QuestCountLayout : public Component {
    COMPONENT(QuestCountLayout, Component)
    FIELDS(questType, count, ticketAddBtn)

public:
    NorvaneText& Count() const { return *count; }
    void Refresh();
    void OnBuyTicket();

protected:
    void Awake() override;
    void Start() override;

private:
    void RefreshCount();
    void RefreshTicketAddBtn();
    int PurchasesMade() const;
    const ChargeData* GetTicketCharge() const;  // null if the quest type has no price

    EQuestType questType = EQuestType::AreaMapStage;
    Ref<NorvaneText> count;
    Ref<NorvaneButton> ticketAddBtn;  // optional
    int maxQuestCount = 0, buyLimit = 0, buyUnit = 0;
    Subscriptions subscriptions;
};

}  // namespace game
