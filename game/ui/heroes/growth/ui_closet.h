// A hero's skins: previews them, puts one on, and obtains one in exchange for items.
#pragma once

#include "game/ui/common/popups/ui_popup_base.h"
#include "game/ui/heroes/common/unit_display.h"
#include "runtime/motion/particles.h"

namespace game {

class ClosetItem : public Component {
    COMPONENT(ClosetItem, Component)
    FIELDS(card, toggle, numberText, usingIcon, frame, usingFrameSprite, selectEfx, prompt, topSignImage, botSignImage)

public:
    // Without an icon the skin is listed, but cannot be chosen.
    void Set(int number, int costumeId, const std::string& cardIcon, bool isUsing, Action<NorvaneToggle&> onClick);
    void SetGray(bool gray) { card->SetEffect(gray ? CardEffectType::Gray : CardEffectType::None); }
    void SetUsing(bool value);
    NorvaneToggle& Toggle() const { return *toggle; }

protected:
    void Awake() override;

private:
    Ref<UICard> card;
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> numberText;
    Ref<Object> usingIcon, selectEfx;
    Ref<Image> frame;
    SpritePtr usingFrameSprite;
    Ref<NorvanePrompt> prompt;
    Ref<RectTransform> topSignImage, botSignImage;
};

class UICloset : public UIPopupBase {
    COMPONENT(UICloset, UIPopupBase)
    FIELDS(closeBtn, tipBtn, heroCg, nameText, infoText, countText, heroNameText, dialogText, dialog, changeBtn, exchangeBtn,
           exchangeItem, headBg, headFrame, badge, costumeScroll, costumeGroup, itemSample, switchToggle, modelCtrler,
           scrollParticleMask, exchangeEfx)

public:
    static constexpr const char* AssetName = "ui_closet";
    static constexpr EQualityColor MIN_EXCHANGE_QUALITY = EQualityColor::Purple;

    static bool CheckAvailableCostume(PromptNode& node);
    static bool HasCostume(int skinId);

    void Init(heroes::HeroPtr hero);
    void Close() override;
    void UpdateOrderInLayer(int order) override;

protected:
    void Awake() override;

private:
    void ShowCount();
    void AddCostume(int skinId, const std::string& cardIcon, bool owned);
    void SetHero(int skinId);
    void ShowModel(int skinId);
    void OnSwitchModel(NorvaneToggle& toggle);
    void OnChangeCostume();
    Routine Speak(int skinId);
    void OnExchangeCostume();
    void SendExchange();
    void OnExchanged();

    Ref<NorvaneButton> closeBtn, tipBtn, changeBtn, exchangeBtn;
    Ref<HeroCg> heroCg;
    Ref<NorvaneText> nameText, infoText, countText, heroNameText, dialogText;
    Ref<Object> dialog;
    Ref<ItemRequireLayout> exchangeItem;
    Ref<Image> headBg, headFrame;
    Ref<UIBadge> badge;
    Ref<ScrollView> costumeScroll;
    Ref<NorvaneToggleGroup> costumeGroup;
    Ref<ClosetItem> itemSample;
    Ref<NorvaneToggle> switchToggle;
    Ref<ModelDragArea> modelCtrler;
    Ref<SpriteMask> scrollParticleMask;  // optional
    Ref<ParticleSystem> exchangeEfx;

    heroes::HeroPtr heroData;
    int costumeId = 0, selectingCostumeId = 0;  // worn and previewed; 0 is the default costume
    Ref<UIBattleUnitModel> unitModel;           // borrowed from the hero screen
    Ref<Object> modelHome;
    OrderedMap<int, Ref<ClosetItem>> costumeDic;
};

}  // namespace game
