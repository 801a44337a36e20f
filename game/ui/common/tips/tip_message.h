// Tips that consist of a title and a text, optionally with rewards.
#pragma once
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/tips/tip_content.h"

namespace game {

class TipMessage : public TipContent {
    COMPONENT(TipMessage, TipContent)
    FIELDS(title, content, titleRt, icon, scroll, scrollRaycastTarget, contentRt)

public:
    using Type = ETipMessage;
    static constexpr float TITLE_POS_X_NO_ICON = 121.5f, TITLE_POS_X_ICON = 161.5f;

    TipMessage() : TipContent(400, 760) {}
    void Set(ETipMessage type);
    // Hides the icon, and leaves the title where the last fixed tip put it.
    void Set(std::string_view titleMessage, std::string_view contentMessage);

private:
    void MoveTitle(float x);

    Ref<NorvaneText> title, content;
    Ref<RectTransform> titleRt, contentRt;
    Ref<Image> icon, scrollRaycastTarget;
    Ref<ScrollView> scroll;
};

class TipMessageReward : public TipContent {
    COMPONENT(TipMessageReward, TipContent)
    FIELDS(title, content, contentRt, rewardRoot, itemRewardModule)

public:
    TipMessageReward() : TipContent(550, 1230) {}
    void Set(std::string_view titleMessage, std::string_view contentMessage, const OrderedMap<int, int>& rewards);

private:
    Ref<NorvaneText> title, content;
    Ref<RectTransform> contentRt, rewardRoot;
    Ref<ItemReward> itemRewardModule;
};

}  // namespace game
