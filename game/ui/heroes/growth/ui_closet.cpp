#include "game/ui/heroes/growth/ui_closet.h"

#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/models/ui_battle_unit_model.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/tips/tip_content.h"

namespace game {

using namespace heroes;

REGISTER(ClosetItem)
REGISTER_SCREEN(UICloset, UICloset::AssetName)
PROMPT_CHECKS(UICloset, CheckAvailableCostume)

void ClosetItem::Awake() {
    for (auto& [sign, by] : {std::pair(topSignImage, 20.f), std::pair(botSignImage, -20.f)})
        MoveAnchored(sign, {by, by}, 0.5).SetRelative().SetEase(Ease::InOutCubic).SetLoops(-1, Loops::PingPong);
}

void ClosetItem::Set(int number, int costumeId, const std::string& cardIcon, bool isUsing, Action<NorvaneToggle&> onClick) {
    bool available = !cardIcon.empty();
    isUsing = isUsing && available;
    numberText->SetText(ToText(number));
    SetUsing(isUsing);
    selectEfx->SetActive(isUsing);
    toggle->SetIsOnSilently(isUsing);
    toggle->SetInteractable(available);
    if (!available) return;
    card->SetIcon(cardIcon);
    toggle->OnValueChanged += std::move(onClick);
    toggle->OnValueChanged += {this, [this] { selectEfx->SetActive(toggle->IsOn()); }};
    if (costumeId > 0) prompt->Set(Game::Prompt::GetHeroCostumeNode(costumeId));
}

void ClosetItem::SetUsing(bool value) {
    frame->SetOverrideSprite(value ? usingFrameSprite : nullptr);
    usingIcon->SetActive(value);
}

bool UICloset::CheckAvailableCostume(PromptNode& node) {
    auto skin = HasInventory() ? GameTable::HeroSkin->Find(NumericSubId(node)) : nullptr;
    auto card = skin ? OwnedCards().GetCardDataByGroup(skin->UnitGroupIndex) : nullptr;
    return card && !HasCostume(skin->Index) && card->UnitData()->Quality >= MIN_EXCHANGE_QUALITY &&
           OwnedItems().GetItemAmount(skin->UnlockItemId) >= skin->UnlockItemQuantity;
}

bool UICloset::HasCostume(int skinId) { return skinId >= 1 && std::ranges::count(Game::PlayerData()->records->skinList, skinId); }

void UICloset::Awake() {
    UIPopupBase::Awake();
    closeBtn->OnClick += {this, &UICloset::Close};
    tipBtn->OnClick += [] { UITip::OpenMessage("3703", "3739"); };  // explains skins
    switchToggle->OnValueChanged += {this, &UICloset::OnSwitchModel};
    changeBtn->OnClick += {this, &UICloset::OnChangeCostume};
    exchangeBtn->OnClick += {this, &UICloset::OnExchangeCostume};
    headBg->SetSprite(Game::GetHeadIcon("head_sdw_01"));
    headFrame->SetSprite(Game::GetHeadIcon("head_frame_00"));
}

void UICloset::UpdateOrderInLayer(int order) {
    UIPopupBase::UpdateOrderInLayer(order);
    if (scrollParticleMask) scrollParticleMask->SetSortingRange(order + 1, order + 99);
}

void UICloset::Init(HeroPtr hero) {
    heroData = std::move(hero);
    costumeId = selectingCostumeId = heroData->Costume;
    costumeDic.clear();
    dialog->SetActive(false);
    ClearEntries(*costumeScroll->content);
    AddCostume(0, heroData->Data->CardIcon, heroData->IsOwn);
    for (auto& skin : GameTable::HeroSkin->GetByGroup(heroData->Data->GroupIndex))
        AddCostume(skin->Index, skin->CardIcon, HasCostume(skin->Index));
    ShowCount();
    heroNameText->SetText(heroData->Data->NameMsg());
    SetHero(costumeId);
}

void UICloset::ShowCount() {
    auto isOwned = [](auto& costume) { return costume.first == 0 || HasCostume(costume.first); };
    countText->SetText(Format("{0}/{1}", std::ranges::count_if(costumeDic, isOwned), costumeDic.size()));
}

void UICloset::AddCostume(int skinId, const std::string& cardIcon, bool owned) {
    auto& entry = AddEntry(itemSample, *costumeScroll->content);
    auto onToggled = [=, this](NorvaneToggle& toggle) {
        if (toggle.IsOn()) SetHero(skinId);
    };
    entry.Set(int(costumeDic.size()) + 1, skinId, cardIcon, skinId == costumeId, {this, onToggled});
    entry.SetGray(!owned && !cardIcon.empty());
    entry.Toggle().BindToggleGroup(*costumeGroup);
    costumeDic[skinId] = &entry;
}

void UICloset::SetHero(int skinId) {
    selectingCostumeId = skinId;
    auto& unit = *heroData->Data;
    auto skin = skinId >= 1 ? GameTable::HeroSkinData(skinId) : nullptr;
    badge->Set(Game::GetCardIcon(CardIconOf(unit, skinId)), 0.8f);
    ShowModel(skinId);
    changeBtn->SetInteractable(heroData->IsOwn && skinId != costumeId && (!skin || HasCostume(skinId)));
    SetShown(exchangeBtn, bool(skin));
    if (!skin) {
        heroCg->Set(unit, true);
        nameText->SetText(Game::GetMessage("474"));  // the default costume
        infoText->SetText(Game::GetMessage("475"));  // "The hero's usual outfit"
        return;
    }
    heroCg->Set(*skin, true);
    nameText->SetText(MessageOf(skin->Name));
    auto bonus = skin->BuffId > 0 ? Game::GetParsedBuffTip(*GameTable::BuffData(skin->BuffId), false) : "";
    infoText->SetText(MessageOf(skin->Tip) + "\n" + Colored(bonus, ETextColor::Green));
    exchangeItem->Set(skin->UnlockItemId, skin->UnlockItemQuantity);
    exchangeBtn->SetInteractable(exchangeItem->IsEnough);
}

void UICloset::ShowModel(int skinId) {
    if (!unitModel) {
        unitModel = Game::UIManager().RootTransform().GetObject().GetInChildren<UIBattleUnitModel>(false);
        if (!unitModel) {
            LogError("[UICloset]  找不到UIBattleUnitModel");  // has no unit model
            return;
        }
        modelHome = unitModel->GetObject().Parent();
        unitModel->GetObject().SetParent(&modelCtrler->Stage(), false);
    }
    unitModel->Set(*heroData->Data, skinId, true, {});
    unitModel->PlayAnimatorMotion(true, EAnimatorMotion::Battle);
}

void UICloset::Close() {
    if (!IsOpen()) return;
    UIPopupBase::Close();
    auto model = std::exchange(unitModel, nullptr);
    if (!model || !modelHome) return;
    model->GetObject().SetParent(modelHome.get(), false);
    model->Set(heroData->Data->Index, costumeId, {});
    model->PlayAnimatorMotion(heroData->IsOwn, EAnimatorMotion::Battle);
}

void UICloset::OnSwitchModel(NorvaneToggle& toggle) {
    SetShown(heroCg, !toggle.IsOn());
    SetShown(modelCtrler, toggle.IsOn());
    if (toggle.IsOn() && unitModel) unitModel->PlayAnimatorMotion(true, EAnimatorMotion::Battle);
}

void UICloset::OnChangeCostume() {
    UUseSkin command;
    command.CardUid(heroData->Uid);
    command.SkinId(selectingCostumeId);
    auto onResponse = [this, skinId = selectingCostumeId](DUseSkin& response) {
        if (!response.Succeeded() || !IsOpen()) return;
        costumeId = skinId;
        for (auto& [id, entry] : costumeDic) entry->SetUsing(id == costumeId);
        SetHero(costumeId);
        StartRoutine(this, "speech", IfRunning::Parallel, StopWhen::Inactive, Speak(costumeId));
    };
    ServerAPI::RequestUseSkin(command, {this, onResponse});
}

Routine UICloset::Speak(int skinId) {
    if (skinId <= 0) co_return;
    auto lines = GameTable::HeroSkinData(skinId)->SkinDialogList;
    if (lines.empty()) co_return;
    dialog->SetActive(true);
    dialogText->SetMessageIndex(lines[std::size_t(Random::visuals.Range(0, int(lines.size())))]);
    co_await Seconds(2);
    dialog->SetActive(false);
}

void UICloset::OnExchangeCostume() {
    if (heroData->Data->Quality < MIN_EXCHANGE_QUALITY) {
        Game::ShowMessageBox("473", Action<>([] {}));  // the hero's quality is too low
        return;
    }
    auto replaceItemName = GameTable::ItemData(GameTable::ParameterDataInt("SKIN_REPLACE_ITEMID"))->NameMsg();
    int replaceItemAmount = GameTable::ParameterDataInt("SKIN_REPLACE_COUNT");
    Game::ShowMessageBox("472", Action<>(this, &UICloset::SendExchange), Action<>([] {}),  // "Exchange for {0}?"
                         MessageOf(GameTable::HeroSkinData(selectingCostumeId)->Name), replaceItemName, replaceItemAmount);
}

void UICloset::SendExchange() {
    UExchangeSkin command;
    command.SkinId(selectingCostumeId);
    auto onResponse = [this](DExchangeSkin& response) {
        if (!response.Succeeded()) return;
        Game::Prompt::UpdateAllHeroNode(PromptType::heroCardCloset);
        PlayerBuffCaculator::Instance().StartCalculate();
        Game::EventManager().SendEvent(EPlayerDataEvent::UpdateCard, OwnedCards().cardList);        // shows the skin's bonus
        if (response.CollectList.empty()) ShowNews("480", Action<>(this, &UICloset::OnExchanged));  // "Skin obtained"
        else OpenRewardPopup("1812", "", response.CollectList, true);                               // a duplicate becomes items
    };
    ServerAPI::RequestExchangeSkin(command, {this, onResponse});
}

void UICloset::OnExchanged() {
    if (!IsOpen()) return;
    SetHero(selectingCostumeId);
    costumeDic.At(selectingCostumeId)->SetGray(false);
    ShowCount();
    exchangeEfx->Play();
}

}  // namespace game
