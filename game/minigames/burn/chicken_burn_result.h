// The result panel of the chicken burn game: the chicks hatched, the score and its rank, a comment, and the items received.
#pragma once
#include "game/ui/common/items/item_reward.h"

namespace game {

class ChickenBurnResult : public Component {
    COMPONENT(ChickenBurnResult, Component)
    FIELDS(btn, btnConfirm, tweenPlayer, chickenIcon, characterIcon, chickenNumText, chickenFailNumText, timeScoreText,
           featherScoreText, scoreText, bubbleContentText, scoreInfoContain, itemRewardTemplate, opinionEffectContain, scrollRect,
           rewardGridContain, rewardHorizontialContain)

public:
    // Open it first: it reads its parameters when it is first shown.
    void Set(const ChickenBurnData& chickenBurnData, int chickenAmount, int featherAmount, int remainTime, int diedScore,
             std::string_view rank, const DialogData& dialogData, const Amounts& allRewards);
    void Open(Action<> closed);
    void Close();  // calls back at once, while the panel still fades

protected:
    void Awake() override;

private:
    void ShowRewards(const Amounts& allRewards);
    Routine RevealRank();

    Ref<NorvaneEmptyButton> btn;
    Ref<NorvaneButton> btnConfirm;
    Ref<TweenPlayer> tweenPlayer;
    Ref<Image> chickenIcon, characterIcon;
    Ref<NorvaneText> chickenNumText, chickenFailNumText, timeScoreText, featherScoreText, scoreText, bubbleContentText;
    Ref<Object> scoreInfoContain;
    Ref<ItemReward> itemRewardTemplate;
    std::vector<Ref<Object>> opinionEffectContain;  // named "Rank_" and a letter
    Ref<ScrollView> scrollRect;
    Ref<RectTransform> rewardGridContain, rewardHorizontialContain;  // i.e. horizontal

    int initAmount = 15, scoreRate = 10;
    std::vector<Ref<ItemReward>> itemRewardGrid, itemRewardHorizontial;  // i.e. horizontal
    Ref<Object> currentEffect;
    Action<> onClosed;
    bool isOpen = false;
};

}  // namespace game
