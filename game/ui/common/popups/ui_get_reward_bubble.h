// Bonus diamonds that arrive with other responses. They are queued by key until a screen opens this bubble, which shows the
// amount with a burst of diamonds and closes itself.
#pragma once
#include "game/ui/common/popups/ui_popup_base.h"
#include "runtime/motion/particles.h"

namespace game {

class UIGetRewardBubble : public UIPopupBase {
    COMPONENT(UIGetRewardBubble, UIPopupBase)
    FIELDS(rewardGoalAnchor, rewardIconRoot, rewardPrototype, rewardValueText, e80691)

public:
    static constexpr const char* AssetName = "ui_get_reward_bubble";

    static void AddReward(const OrderedMap<std::string, int>& rewards);  // adds to the queued amounts
    static bool HasReward(std::string_view key);

    void Open(Action<> closed = {}) override { Open("", std::move(closed)); }
    void Open(std::string key, Action<> closed) { Open(std::move(key), 0, 0, std::move(closed)); }
    // The diamonds fly to this world position, or to the bubble's own anchor if it is (0, 0).
    void Open(std::string key, float targetX, float targetY, Action<> closed);
    void Close() override;

private:
    void ShowAmount(const std::string& key, Vector2 target);
    Routine PlayDiamonds(Vector2 target);
    void Launch(RectTransform& icon, Vector2 target);
    void FinishClose();

    Ref<RectTransform> rewardGoalAnchor, rewardIconRoot;
    Ref<Image> rewardPrototype;
    Ref<NorvaneText> rewardValueText;
    Ref<ParticleSystem> e80691;
    std::vector<Ref<Image>> rewardIconPool;
};

}  // namespace game
