// The two screens that show one package and sell it. Open them with Game::OpenMartPackageUI, which chooses between them.
#pragma once
#include "game/ui/shop/common/purchases.h"

namespace game {

// The compact card, for packages without a banner.
class UIMartPackage : public UIPopupBase {
    COMPONENT(UIMartPackage, UIPopupBase)
    FIELDS(name1, name2, content, discount, limit, buyText, banner, icon, buyTextBg, iconBg, discountBg, buyButton, buyFreeButton,
           buyIcon, rewards)

public:
    static constexpr const char* AssetName = "ui_mart_package";

    void Set(MallProductPtr data);
    void OnBuy();

protected:
    void Awake() override;

private:
    void ShowImage();

    Ref<NorvaneText> name1, name2, content, discount, limit, buyText;
    Ref<Image> banner, icon, buyTextBg;
    Ref<Object> iconBg, discountBg;
    Ref<NorvaneButton> buyButton, buyFreeButton;
    Ref<ItemIcon> buyIcon;
    std::vector<Ref<ItemReward>> rewards;
    MallProductPtr mallData;
};

// The panel of the wide screen.
class PackageBigInfo : public Component {
    COMPONENT(PackageBigInfo, Component)
    FIELDS(banner, scroll, name1, name2, content, limit, reset, packageValueTitle, packageValue, rewardRef, packageValueBg,
           loadingEfx, buyButton, buyIcon, buyTextBg)

public:
    void Set(MallProductPtr data, bool isLock);
    void OnBuy();

protected:
    void Awake() override { buyButton->OnClick += {this, &PackageBigInfo::OnBuy}; }

private:
    void SetPrice(const MallData& data, bool isLock);

    Ref<Image> banner, buyTextBg;
    Ref<ScrollView> scroll;
    Ref<NorvaneText> name1, name2, content, limit, reset, packageValueTitle, packageValue;
    Ref<ItemReward> rewardRef;
    Ref<Object> packageValueBg, loadingEfx;
    Ref<NorvaneButton> buyButton;
    Ref<ItemIcon> buyIcon;
    MallProductPtr mallData;
};

// The wide screen with a banner. For a chain of packages it has one toggle per link.
class UIMartPackageBig : public UIPopupBase {
    COMPONENT(UIMartPackageBig, UIPopupBase)
    FIELDS(panel, togglePanel, closeButton, info, toggleGroup, toggleRef)

public:
    static constexpr const char* AssetName = "ui_mart_package_big";

    void Set(MallProductPtr data);
    static std::vector<MallProductPtr> ChainFrom(MallProductPtr first);

protected:
    void Awake() override;

private:
    void ShowLink(const MallProductPtr& link);

    Ref<RectTransform> panel;
    Ref<Object> togglePanel;
    Ref<NorvaneButton> closeButton;
    Ref<PackageBigInfo> info;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<NorvaneToggle> toggleRef;
    MallProductPtr mallData;
};

}  // namespace game
