// The temple's panels: the reward cards after a won stage, the buff choice, and the list of gathered buffs.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

class TempleBuffElement : public Component {
    COMPONENT(TempleBuffElement, Component)
    FIELDS(numberText, bgImage, iconImage, nameText, contentText)

public:
    void Set(int num, const TempleBuffData& data);

private:
    Ref<NorvaneText> numberText, nameText, contentText;
    Ref<Image> bgImage, iconImage;
};

class TempleBuffList : public Component {
    COMPONENT(TempleBuffList, Component)
    FIELDS(closeBtn, scroll, elementRef, emptyHint)

public:
    void Open();
    void Close() { GetObject().SetActive(false); }

protected:
    void Awake() override { closeBtn->OnClick += {this, &TempleBuffList::Close}; }

private:
    Ref<NorvaneButton> closeBtn;
    Ref<ScrollView> scroll;
    Ref<TempleBuffElement> elementRef;
    Ref<Object> emptyHint;
};

class TempleRewardCard : public Component {
    COMPONENT(TempleRewardCard, Component)
    FIELDS(toggle, frameImage, receivedFrame, cardItem, countRoot, countText, showEffect, topSignImage, botSignImage)

public:
    void Hide();  // turns it face down
    void Show(const PlayerItemData& itemData);
    void SetFrame(int level);
    void SetReceive(bool isReceive) { receivedFrame->SetActive(isReceive); }

    Event<int> OnSelect;  // the toggle's handler id

protected:
    void Awake() override;

private:
    Ref<NorvaneToggle> toggle;
    Ref<Image> frameImage;
    Ref<Object> receivedFrame, countRoot;
    Ref<UICardItem> cardItem;
    Ref<NorvaneText> countText;
    Ref<ParticleSystem> showEffect;
    Ref<RectTransform> topSignImage, botSignImage;
};

// The pick is only for show: the response's first item goes to the picked card.
class TempleRewardSelector : public Component {
    COMPONENT(TempleRewardSelector, Component)
    FIELDS(cards, titleText, confirmBtn, closeBtn, leftDeco, rightDeco)

public:
    void Open(int stageIdx);
    void Close();

    Event<const DOptBuff&> OnFinish;
    Event<> OnClose;

protected:
    void Awake() override;

private:
    void OnSelect(int index);
    void OnConfirm();
    void OnResponse(DOptBuff& response);

    std::vector<Ref<TempleRewardCard>> cards;
    Ref<NorvaneText> titleText;
    Ref<NorvaneButton> confirmBtn, closeBtn;
    Ref<RectTransform> leftDeco, rightDeco;
    int selectIndex = -1;
};

// The player picks one offered buff, or pays for an offer of the next color.
class TempleBuffSelector : public Component {
    COMPONENT(TempleBuffSelector, Component)
    FIELDS(buffs, buffBtns, upgradeBtn, costIcon, costText, maxMarker)

public:
    void Open();

    Event<const DOptBuff&> OnFinish;

protected:
    void Awake() override { upgradeBtn->OnClick += {this, &TempleBuffSelector::OnUpgrade}; }
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetBuff(const std::vector<int>& ids);
    void SetChangeBuff(ETempleBuffColor color);
    void RefreshCost();
    void OnUpgrade();
    void RequestUpgrade();
    void Pick(int buffId);

    std::vector<Ref<TempleBuffElement>> buffs;
    std::vector<Ref<NorvaneButton>> buffBtns;
    Ref<NorvaneButton> upgradeBtn;
    Ref<ItemIcon> costIcon;
    Ref<NorvaneText> costText;
    Ref<Object> maxMarker;
    Shared<const ChargeData> chargeData;  // null at the top color
    Subscriptions subscriptions;
};

}  // namespace game
