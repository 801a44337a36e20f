// The summon screen. ui_gacha.cpp has its pools and showcase, ui_gacha_summon.cpp the payment and the performance.
#pragma once
#include "game/battle/ui/dialogue/dialogue_views.h"
#include "game/ui/common/forward.h"
#include "game/ui/shop/gacha/gacha_scene.h"
#include "game/ui/shop/gacha/gacha_widgets.h"
#include "game/ui/shop/gacha/layout_gahca_exchange.h"
#include "game/ui/shop/gacha/ui_get_hero.h"
#include "runtime/media/video_player.h"
#include "runtime/ui/camera_view.h"

namespace game {

class UIGacha : public UICanvasBase {
    COMPONENT(UIGacha, UICanvasBase)
    FIELDS(gachaSceneRef, performView, dialogueGacha, qualityOneAnchor, qualityTenAnchor, qualityTenEffect, MaxPerformTime,
           showDialoguaTime, showCircleDelayTime, remainPerformTime, videoShowCharater, showcaseStill, showcaseCg, showcaseIcon,
           bgGachaPerform, btnBack, layoutContent, layoutProb, layoutPlayerdata, itemIconSummonCount, sliderSummonCount,
           textSummonCount, togglegroup, scrollRectBanner, uiGachaBannerItem, btnBannerLeft, btnBannerRight, textGuarantee,
           imageGuarantee, btnExchange, exchangeItem, exchangeItemAmount, exchangePrompt, textContentName, textContentDes,
           imageContentTime, textContentTime, btnSummonDiscount, textSummonPriceDiscount, itemIconDiscount, textSummonNameOne,
           itemIconOne, textSummonPriceOne, textSummonFreeOne, freeGachaEffect, textSummonNameTen, itemIconTen,
           textSummonPriceTen, itemLayout_item_0, itemLayout_item_1, togglegroupProb, starLayoutProb, textProbName, btnInfoText,
           btnProbLeft, btnProbRight, layoutEventBanner, eventSloganText, imageBlur, layoutGetHero, layoutSkipBtn, btnSkipPerform,
           btnSkipAllPerform, uiGachaResult, layoutResult, card_gacha, card_item_gacha, e80314, btnSummonTenAgain,
           itemIconTenAgain, textSummonPriceTenAgain, btnSummonOneAgain, itemIconOneAgain, textSummonPriceOneAgain,
           layoutBonusReward, bonusTimesCountText, bonusOfftimeText, bonusRewardContent, bonusItem, layoutGahcaExchange)
    METHODS(OnClickBtnBannerLeftRight, OnClickBtnProbLeftRight, OnClickBtnInfo, OnClickBtnProbility, OnClickItemlayoutSummonCount,
            OnClickBtnBonusReward, OnClickBtnBonusRewardClose, OnClickBtnExchange, OnClickBtnBack, OnClickBtnSummon,
            OnClickBuyGachaDiscount, OnClickBtnSkipPerform, OnClickBtnSkipAllPerform, OnClickBtnResultOk)

public:
    static constexpr const char* AssetName = "ui_gacha";
    static constexpr const char* GACHA_BGM = "bgm_027_gacha";

    // Opens the screen. An initId below the number of banners is a position, any other a pool id.
    void Setup(Action<> closed, int initId);
    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;  // ignored during a purchase and its performance

    static bool CheckGachaPrompt(PromptNode& node);
    static bool CheckExchangePrompt(PromptNode& node);
    static void SaveGachaViewedHint(int id);

    void OnClickBtnBannerLeftRight(int addIndex);
    void OnScrollrectBannerEndDrag();
    void OnClickBtnProbLeftRight(int addIndex);
    virtual void OnClickBtnInfo();
    virtual void OnClickBtnProbility();  // i.e. probability
    void OnClickItemlayoutSummonCount();
    void OnClickBtnBonusReward() { layoutBonusReward->SetActive(true); }
    void OnClickBtnBonusRewardClose() { layoutBonusReward->SetActive(false); }
    void OnClickBtnExchange();
    void OnClickBtnBack() { Close(); }
    virtual void OnClickBtnSummon(int count);
    void OnClickBuyGachaDiscount();
    void OnClickBtnSkipPerform() { isSkipPerform = true; }
    void OnClickBtnSkipAllPerform();
    virtual void OnClickBtnResultOk() { CloseSubUI(); }

protected:
    using Summon = Shared<DBuyGacha>;

    void Awake() override;
    void OnDisable() override;
    void OnDestroy() override;

    void SetGuide();
    void SetShowcase(std::vector<ShowData> entries);
    const ShowData* CurrentShowcase() const;  // may be null
    void BeginSummon(Summon summon, EPartical color);
    bool IsPerforming() const { return isPerforming; }
    bool IsResultShown() { return TopSubUI(); }  // a performance ends when the result view closes, whatever closes it

    // The steps in which the first summon differs.
    virtual bool IsNewCard(int cardId) const { return !oldAddCardMap.Contains(cardId); }
    virtual EGachaItemQuality QualityOf(const GachaRewardUIData& result) const;
    virtual Routine ShowResultHints(Summon summon);
    virtual void AfterSummon();

    Ref<NorvaneText> textSummonNameTen;
    std::vector<ShowData> listShowRewardData;
    int summonCount = 0;  // purchases since the player last left the result view
    int gachaCount = 0;   // of the last summon button
    Ref<UIGachaBannerItem> uiGachaBannerItem;

private:
    // Pools
    void ResetBanners();
    void SetupLayoutContentBanner(int initId);
    Routine ShowNewDay();
    void SetupContent(int bannerIndex);
    void SetupGachaBonusCount();
    void SetupExchange();
    void SetupSalePeriod();
    void SetupPrices();
    int SummonsToGuarantee() const;
    bool CheckPoolSelected() const;

    // Showcase
    void MoveShowcase(int steps);
    void SetupLayoutProb();
    void StartPlayVideo() { LoadShowcaseVideo(false); }
    void StartPlayVideoLoop() { LoadShowcaseVideo(true); }
    void StopVideo();
    void LoadShowcaseVideo(bool loops);
    void PlayNextVideo();
    Routine StartLoadVideoBg(std::string pathName);
    void OnVideoError(const std::string& message);
    Routine ShowStill();
    void PlayVideo();

    // Payment
    bool PrepareSummon(int count, bool offersAgain);
    void Pay(SummonPayment payment, int flag);
    void OfferMakeUp(SummonPayment payment);
    void BuyGachaWithDiamondPaid(int count, int flag);
    void RequestBuyGacha(int count, int flag);
    void OnBuyGacha(int count, DBuyGacha& response);

    // Performance
    Ended Step(Routine step);
    Routine StartSummon(Summon summon, EPartical color);
    Routine StartPreloadAsset(Summon summon);
    void ReleasePreload();
    Routine StartGachaScenePerform(Summon summon, EPartical color);
    Routine PlayItemEffect(std::vector<EGachaItemQuality> qualities);
    Routine StartGetHeroPerform();
    Routine StartGachaResultUI(Summon summon);
    void AddResultCard(const GachaRewardUIData& result);
    bool IsNewItem(int itemId) const;
    void SetAllLayout(bool enable);

    Shared<Template> gachaSceneRef;
    float MaxPerformTime = 4.2f, showDialoguaTime = 2.8f, showCircleDelayTime = 0.35f, remainPerformTime = 0.3f;  // i.e. dialogue
    Ref<CameraView> performView;
    Ref<UIDialogueCharacter> dialogueGacha;
    std::vector<Ref<Object>> qualityTenAnchor;
    Ref<VideoPlayer> videoShowCharater;  // i.e. character
    Ref<HeroCg> showcaseCg;
    Ref<Image> showcaseIcon;
    Ref<Object> showcaseStill;  // covers the video surface while no video plays
    Ref<Object> qualityOneAnchor, qualityTenEffect, bgGachaPerform, btnBack, layoutContent, layoutProb, layoutPlayerdata,
        itemIconSummonCount, imageGuarantee, btnExchange, imageContentTime, btnSummonDiscount, textSummonFreeOne, freeGachaEffect,
        btnProbLeft, btnProbRight, layoutEventBanner, imageBlur, layoutSkipBtn, btnSkipPerform, btnSkipAllPerform, e80314,
        btnSummonTenAgain, btnSummonOneAgain, layoutBonusReward;
    Ref<NorvaneText> textSummonCount, textGuarantee, exchangeItemAmount, textContentName, textContentDes, textContentTime,
        textSummonPriceDiscount, textSummonNameOne, textSummonPriceOne, textSummonPriceTen, textProbName, btnInfoText,
        eventSloganText, textSummonPriceTenAgain, textSummonPriceOneAgain, bonusTimesCountText, bonusOfftimeText;
    Ref<ItemIcon> exchangeItem, itemIconDiscount, itemIconOne, itemIconTen, itemIconTenAgain, itemIconOneAgain;
    Ref<RectTransform> btnBannerLeft, btnBannerRight, layoutResult, bonusRewardContent;
    Ref<NorvaneBar> sliderSummonCount;
    Ref<NorvaneToggleGroup> togglegroup, togglegroupProb;
    Ref<GachaBannerScroll> scrollRectBanner;
    Ref<NorvanePrompt> exchangePrompt;
    Ref<ItemLayout> itemLayout_item_0, itemLayout_item_1;
    Ref<StarLayout> starLayoutProb;
    Ref<LayoutGetHero> layoutGetHero;
    Ref<UIGachaResult> uiGachaResult;
    Ref<UICardGacha> card_gacha;
    Ref<UICardItemGacha> card_item_gacha;
    Ref<UIGachaBonusItem> bonusItem;
    Ref<LayoutGahcaExchange> layoutGahcaExchange;  // i.e. gacha

    Ref<GachaScene> goGachaScene;
    Ref<RawImage> videoBg;
    std::string gachaVoice, vedioUrl;  // i.e. video
    std::vector<Ref<UIGachaBannerItem>> listUIGachaBannerItem;
    GachaPool currentGachaData;
    int currentListBannerIndex = 0, currentListProbDataIndex = 0;

    OrderedMap<int, std::int64_t> oldAddCardMap, oldAddItemMap;  // what the player had obtained before the purchase
    std::vector<GachaRewardUIData> listHeroRewardData;
    std::vector<Ref<Object>> listUICard;
    Shared<IAssetRequest> preloadAssetResult;
    Ref<UICombatPowerUp> uiCombatPowerUp;
    int lastSummon = 0;  // identifies the newest sequence
    bool isPurchasePending = false, isPerforming = false;
    bool isSkipPerform = false, isSkipPerformAll = false;
};

}  // namespace game
