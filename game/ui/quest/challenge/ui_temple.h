// The temple: a daily path of battles against other players' decks, each with one banned weapon.
#pragma once
#include "game/ui/quest/challenge/temple_selectors.h"

namespace game {

class TempleStage : public Component {
    COMPONENT(TempleStage, Component)
    FIELDS(stageBtn, btnImage, lockImage, clearEffect, perfectEffect, numberText, lockSprite, openSprite, clearSprite, pathImage,
           starImages, bannedTypeImage)

public:
    INNER_ENUM(StageStatus, Lock, Open, Clear)

    void Set(int num, Shared<const QuestData> questData, StageStatus status);

    StageStatus Status = StageStatus::Lock;

private:
    void ShowStars(int starCount);

    Ref<NorvaneButton> stageBtn;
    Ref<Image> btnImage, lockImage, bannedTypeImage;
    Ref<Object> clearEffect, perfectEffect;
    Ref<NorvaneText> numberText;
    SpritePtr lockSprite, openSprite, clearSprite;
    Ref<NorvaneMultiStateImage> pathImage;  // optional
    std::vector<Ref<RectTransform>> starImages;
};

class UITemple : public UICanvasBase {
    COMPONENT(UITemple, UICanvasBase)
    FIELDS(closeBtn, buffListBtn, tipBtn, shopBtn, shopImage, resetTimeText, stages, stageMarker, buffList, buffSelector,
           rewardSelector)

public:
    static constexpr const char* AssetName = "ui_temple";

    void Open(Action<> closed = {}) override;  // stays closed if the player has no daily count for the temple

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void AfterOpen() override;

private:
    void FindStage();
    void SetStage();
    void Refresh();
    void ShowOffer();
    void ShowResetTime(RealTimer& timer);

    Ref<NorvaneButton> closeBtn, buffListBtn, tipBtn, shopBtn;
    Ref<Image> shopImage;
    Ref<NorvaneText> resetTimeText;
    std::vector<Ref<TempleStage>> stages;
    Ref<RectTransform> stageMarker;
    Ref<TempleBuffList> buffList;
    Ref<TempleBuffSelector> buffSelector;
    Ref<TempleRewardSelector> rewardSelector;

    std::vector<Shared<const QuestData>> questList;
    int stageIdx = 0;  // the first stage that is not won, or the last one
    Shared<RealTimer> resetTimer;
};

}  // namespace game
