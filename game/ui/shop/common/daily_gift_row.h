// One day of a reward calendar: the base of the rows of the first-purchase package and of subscriptions.
#pragma once
#include "game/ui/shop/common/purchases.h"
#include "runtime/motion/particles.h"

namespace game {

using DailyRewardRows = std::vector<Shared<const DailyRewardData>>;

DailyRewardRows DaysOfRewardGroup(int group);  // by day; empty for an unknown group
// Fills the first slots and hides the others. Items that the player holds up to their limit are marked.
void FillGiftSlots(const std::vector<Ref<ItemReward>>& slots, std::span<const ItemCount> gifts, bool isReceived);

class DailyGiftRow : public Component {
    COMPONENT(DailyGiftRow, Component)
    FIELDS(day, rewards, receiveEfxRef)

public:
    virtual void SetCheck();       // marks the day as received
    virtual void SetReceiveEfx();  // marks the day as ready to receive

protected:
    void Fill(std::string_view dayFormat, const DailyRewardData& data, bool isGet);

private:
    void DestroyEffects();

    Ref<NorvaneText> day;
    std::vector<Ref<ItemReward>> rewards;
    Ref<ParticleSystem> receiveEfxRef;
    std::vector<Ref<ParticleSystem>> receiveEfxs;
};

}  // namespace game
