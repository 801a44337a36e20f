#include "game/ui/shop/gacha/gacha_widgets.h"

namespace game {

REGISTER(GachaBannerScroll)
REGISTER(UIGachaBannerItem)
REGISTER(UIGachaBonusItem)
REGISTER(UIGachaResult)
REGISTER(GachaResultCard)
REGISTER(UICardGacha)
REGISTER(UICardItemGacha)
REGISTER(UIBadgeGacha)

namespace {

void OpenOwnedLevelTip(const Shared<const BattleUnitData>& unit) {
    auto& player = Game::PlayerData();
    UITip::OpenCard(unit, player ? player->stats->level : 1);
}

}  // namespace

void GachaBannerScroll::OnEndDrag(const PointerEvent& e) {
    ScrollView::OnEndDrag(e);
    StopMovement();
    onDragEnded();
}

void UIGachaBannerItem::Setup(GachaPool pool, NorvaneToggle& pageToggle) {
    gachaData = std::move(pool);
    toggle = &pageToggle;
    nameText->SetText(gachaData->name);
    LoadBannerInto(*this, thisImage, gachaData->imgUrl, IfRunning::Replace);
    GetObject().SetActive(true);
}

void UIGachaBonusItem::Set(const BonusData& data, bool select) {
    timesCountText->SetText(Game::GetMessage("287", data.count));  // "{0} summons"
    itemReward->Init(data.rewardId, data.qty);
    GetObject().SetActive(true);
    bonusPointerEffectRect->SetActive(select);
}

void GachaResultCard::OnEnable() {
    MoveLocalY(&GetTransform(), 30, 2).SetEase(Ease::InOutSine).SetLoops(-1, Loops::PingPong).GoTo(Random::visuals.Fraction());
}

void GachaResultCard::SetParticleSortingOrder(int baseOrder) {
    for (auto* group : GetObject().GetAllInChildren<SortingGroup>()) group->SetSortingOrder(group->SortingOrder() + baseOrder);
}

void UICardGacha::Set(const Shared<const BattleUnitData>& data, int plus) {
    baseCard->Set(data, {}, plus, true);
    SetHeroFrame(data->IsHero());
    for (auto* light : e81024->GetAllInChildren<Image>())
        light->SetColor(Game::GetQualityColor(std::min(data->Quality, EQualityColor::Golden)).Faded(light->GetColor().a));
    SetClickHandler(cardButton, {this, [data] { OpenOwnedLevelTip(data); }});
}

void UICardItemGacha::Set(const GachaRewardUIData& data) {
    IsHeroFragment = data.type == RewardType::HeroFragment;
    IsSoldierFragment = data.type == RewardType::SoldierFragment;
    auto item = GameTable::ItemData(data.item_id);
    uiCardItem->Set(item, data.quantity);

    bool isFragment = IsHeroFragment || IsSoldierFragment, showsUnit = isFragment && data.card_id > 0;
    if (isFragment && !showsUnit) LogError("[UICardItemGacha] 未提供卡片ID，無法顯示卡牌");  // no card id
    SetShown(uiCardItem, !showsUnit);
    SetShown(uiCard, showsUnit);
    fragment->SetActive(showsUnit);
    amountText->SetText(std::to_string(showsUnit ? 1 : data.quantity));
    if (showsUnit) {
        uiCard->Set(data.card_id);
        fragmentItemIcon->Set(data.item_id);
        fragmentText->SetText(Format("x<size=45>{0}</size>", data.quantity));
    }
    SetClickHandler(itemButton, {this, [item] { OpenTipOf(item); }});
}

void UIBadgeGacha::Awake() {
    toggle->OnValueChanged += {this, &UIBadgeGacha::OnValueChangedToggle};
    toggle->OnPress += {this, &UIBadgeGacha::OnPress};
}

void UIBadgeGacha::Set(const ChooseData& data, Action<bool, const ChooseData&> callback) {
    chooseData = data;
    onValueChanged = std::move(callback);
    auto item = data.rewardType == itemRewardType ? GameTable::Item->Find(data.rewardId) : nullptr;
    auto unit = data.rewardType == unitRewardType ? GameTable::BattleUnit->Find(data.rewardId) : nullptr;
    if (item) SetItem(*item);
    else if (unit) SetCard(*unit);
    else LogError(Format("chooseData UnkownType: {0} id: {1}", data.rewardType, data.rewardId));
    GetObject().SetActive(item || unit);
}

void UIBadgeGacha::SetCard(const BattleUnitData& unitData) {
    badge->Set(Game::GetCardIcon(unitData.CardIcon), 0.8f);
    badge->SetFrame(unitData.Quality);
    SetSpriteOrDisable(*starQualityImage, Game::GetIcStarSprite(unitData.Quality));
    starQualityText->SetText(std::to_string(unitData.Star));
    nameText->SetText(unitData.NameMsg());
    itemQualityImage->SetEnabled(false);
    itemQualityText->SetText("");
}

void UIBadgeGacha::SetItem(const ItemData& itemData) {
    badge->Set(Game::GetWeaponIcon(itemData.Icon), 0.8f);
    badge->SetFrame(EQualityColor::White);
    SetSpriteOrDisable(*itemQualityImage, Game::GetIcLevelBSprite(itemData.Rarity()));
    itemQualityText->SetText(itemData.RarityMsg());
    nameText->SetText(itemData.NameMsg());
    starQualityImage->SetEnabled(false);
    starQualityText->SetText("");
}

void UIBadgeGacha::OnPress() {
    if (chooseData.rewardType == itemRewardType) UITip::OpenEquipment(GameTable::ItemData(chooseData.rewardId), true);
    else if (chooseData.rewardType == unitRewardType) OpenOwnedLevelTip(GameTable::BattleUnitData(chooseData.rewardId));
}

}  // namespace game
