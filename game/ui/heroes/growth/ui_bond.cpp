#include "game/ui/heroes/growth/ui_bond.h"

#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/heroes/growth/hero_upgrade.h"

namespace game {

using namespace heroes;

REGISTER(BondEntry)
REGISTER(BondUnlock)
REGISTER(BondPanel)
REGISTER_SCREEN(UIBond, UIBond::AssetName)

std::string BondEntry::EffectOf(const HeroLinkItem& step) {
    return step.buffId ? Game::GetParsedBuffTip(*GameTable::BuffData(step.buffId), false)
                       : Game::GetMessage("457");  // the bond skill
}

void BondEntry::Set(const HeroLinkItem& data, bool isUnlock, int starCount) {
    bool exists = data.star > 0, reached = exists && starCount >= data.star;
    SetUnlock(exists && isUnlock);
    if (!exists) toggle->SetInteractable(false);
    star->SetOverrideSprite(reached ? nullptr : grayStarSprite);
    starCountText->SetText(exists ? Format("x {0}", data.star) : "");
    starCountText->SetTextColor(reached ? ETextColor::GradientGold : ETextColor::White);
    contentText->SetText(exists ? EffectOf(data) : Game::GetMessage("2055"));  // not open yet
}

void BondEntry::SetUnlock(bool value) {
    bg->SetSprite(value ? unlockBgSprite : lockBgSprite);
    SetShown(star, !value);
    SetShown(starCountText, !value);
    toggle->SetInteractable(!value);
}

void BondEntry::SetToggle(Action<NorvaneToggle&> callback) { SetToggleHandler(*toggle, std::move(callback)); }

void BondUnlock::Awake() {
    confirmBtn->OnClick += {this, &BondUnlock::OnConfirm};
    closeBtn->OnClick += {this, &BondUnlock::Close};
}

void BondUnlock::Set(const HeroData& cardData, const HeroLinkItem& data, int starCount) {
    cardUid = cardData.Uid;
    linkItem = data;
    bool canUse = cardData.Data->CanUseBond();
    content->SetText(
        Game::GetMessage("456", cardData.Data->NameMsg(), BattleUnitData::MaxStarCount, data.star));  // the conditions
    content->SetTextColor(canUse ? ETextColor::Black : ETextColor::Red);
    materialLayout->Set(data.itemId, data.itemAmount);
    confirmBtn->SetInteractable(canUse && starCount >= data.star && OwnedItems().GetItemAmount(data.itemId) >= data.itemAmount);
    GetObject().SetActive(true);
}

void BondUnlock::OnConfirm() {
    ULinkEnable command;
    command.CardUid(cardUid);
    command.LinkNode(Format("link_{0}", linkItem.index + 1));
    auto onResponse = [this](DLinkEnable& response) {
        if (!response.Succeeded()) return;
        OnUnlock(linkItem.index);
        Close();
        if (auto node = Game::Prompt::GetHeroBondNode(cardUid)) node->Check();
        OpenScreen<UICombatPowerUp>();
    };
    ServerAPI::RequestLinkEnable(command, {this, onResponse});
}

void BondPanel::Awake() {
    for (int i = 0; auto& entry : entries) {
        auto onToggled = [this, index = i++](NorvaneToggle& toggle) {
            if (toggle.IsOn()) Select(index);
        };
        entry->SetToggle({this, onToggled});
    }
    upgradeBtn->OnClick += {this, &BondPanel::OpenConfirmation};
    bondUnlock->OnUnlock +=
        {this, [this](int index) { StartRoutine(this, "", IfRunning::Parallel, StopWhen::Inactive, PlayUnlock(index)); }};
}

void BondPanel::OnEnable() {
    auto onCardUpdated = [this](const EventArguments& arguments) {
        if (auto card = heroData ? FindChanged<PlayerCardData>(arguments, heroData->Uid) : nullptr)
            heroData = MakeShared<HeroData>(*card);
    };
    events.Add(EPlayerDataEvent::UpdateCard, {this, onCardUpdated});
    Select(selectIndex);
}

void BondPanel::OnDisable() {
    events.Clear();
    if (!bondUnlock) return;  // the screen is being destroyed
    bondUnlock->Close();
    upgradeSuccessEfx->SetActive(false);
    for (std::size_t i = 0; i < entries.size(); ++i) ShowUnlockEffects(i, false);
}

void BondPanel::Set(HeroPtr hero) {
    heroData = std::move(hero);
    badge->Set(*OwnedCards().Find(heroData->Uid));
    Fill(*heroData->Data);
}

void BondPanel::Set(const UnitRow& unitData) {
    heroData = nullptr;
    badge->Set(unitData);
    Fill(*unitData);
}

void BondPanel::Fill(const BattleUnitData& unit) {
    linkData = GameTable::HeroLinkData(unit.GroupIndex);
    if (!unit.IsHero() || !linkData) return;
    titleText->SetMessageIndex(linkData->Title);
    SetHero();
    SetContent(linkData->Content);
    int firstOffered = -1;
    for (auto& step : linkData->Items) {
        auto& entry = *entries.at(std::size_t(step.index));
        entry.Set(step, IsUnlocked(step.index), starCount);
        entry.SetLockCover(!heroData || !unit.CanUseBond());
        UIUtils::SetAlpha(*stars.at(std::size_t(step.index)), IsUnlocked(step.index) ? 1 : 0);
        if (firstOffered < 0 && IsOffered(step.index)) firstOffered = step.index;
    }
    starCountText->SetText(Format("{0}/{1}", starCount, linkData->HeroGroup.size() * BattleUnitData::MaxStarCount));
    Select(firstOffered);
}

void BondPanel::SetHero() {
    starCount = 0;
    std::array<bool, 3> golden{};
    for (std::size_t i = 0; i < golden.size(); ++i) {
        int group = linkData->HeroGroup[i];
        auto card = group >= 1 ? OwnedCards().GetCardDataByGroup(group) : nullptr;
        auto& icon = *heroIcons.at(i);
        if (card) icon.Set(*card);
        else if (group >= 1) icon.Set(GameTable::BattleUnit->GetGroup(group).at(0));
        else icon.SetEmpty();
        golden[i] = card && card->UnitData()->Quality >= EQualityColor::Golden;
        icon.SetGrayScale(!golden[i]);
        heroIconEfxs.at(i)->SetActive(golden[i]);
        starCount += PlayerCardExtension::GetGoldStarCount(card.get());
    }
    heroIconLinkEfxs.at(0)->SetActive(golden[0] && golden[1]);
    heroIconLinkEfxs.at(1)->SetActive(golden[0] && golden[2]);
    heroIconLinkEfxs.at(2)->SetActive(golden[1] && golden[2]);
}

void BondPanel::SetContent(const std::string& messageId) {
    ClearEntries(*contentScroll->content);
    FlowText(contentTextSample, *contentScroll->content, MessageOf(messageId), "content_text_{0}");
}

bool BondPanel::IsOffered(int index) const {
    return heroData && linkData && index >= 0 && linkData->Items.at(std::size_t(index)).star > 0 && !IsUnlocked(index);
}

void BondPanel::Select(int index) {
    selectIndex = index;
    for (int i = 0; auto& toggle : entryGroup->Toggles()) toggle->SetIsOnSilently(i++ == index);
    upgradeBtn->SetInteractable(IsOffered(index));
}

void BondPanel::OpenConfirmation() {
    heroBefore = heroData;
    bondUnlock->Set(*heroData, linkData->Items.at(std::size_t(selectIndex)), starCount);
}

Routine BondPanel::PlayUnlock(int index) {
    ClearSelect();
    ScopedInputOff inputOff;
    auto result = co_await FetchScreen<HeroUpgrade>();
    Game::PlayOneShotSFX("sou_048");
    upgradeSuccessEfx->SetActive(true);
    co_await Seconds(2);
    upgradeSuccessEfx->SetActive(false);
    inputOff.Release();
    if (result) {
        Completion closed;
        result->Init(*heroBefore);
        result->Open(closed.Callback());
        result->Play(heroData);
        co_await closed.Wait();
    }
    co_await Seconds(0.3);

    auto step = std::size_t(index);
    Game::PlayOneShotSFX("sou_033");
    badge->Set(*OwnedCards().Find(heroData->Uid));
    SetHero();
    UIUtils::SetAlpha(*stars.at(step), 1);
    entries.at(step)->SetUnlock(true);
    ShowUnlockEffects(step, true);
    co_await Seconds(3);
    ShowUnlockEffects(step, false);
}

void BondPanel::ShowUnlockEffects(std::size_t index, bool show) {
    starEfxs.at(index)->SetActive(show);
    entries.at(index)->SetUnlockEfx(show);
}

int UIBond::GetTalentMaxCount(const PlayerCardData& card) {
    auto& unit = *card.UnitData();
    if (!unit.IsHero())
        return std::max(0, GameTable::CharacterData(TalentData::Grade(unit.Star, unit.Quality))->SoldierTalentLimit);
    HeroData hero(card);
    return std::max(0, GameTable::CharacterData(TalentData::Grade(hero.Star(), hero.Quality()))->HeroTalentLimit);
}

void UIBond::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIBond::Close};
    bondTipBtn->OnClick += [] { UITip::OpenMessage("450", "458"); };  // explains bonds
}

void UIBond::Set(const HeroPtr& heroData) {
    if (ShowPanelFor(*heroData->Data)) bondPanel->Set(heroData);
}

void UIBond::Set(const UnitRow& unitData) {
    if (ShowPanelFor(*unitData)) bondPanel->Set(unitData);
}

bool UIBond::ShowPanelFor(const BattleUnitData& unit) {
    bool hasBond = unit.IsHero() && GameTable::HeroLinkData(unit.GroupIndex);
    SetShown(bondPanel, hasBond);
    noBondHint->SetActive(!hasBond);
    return hasBond;
}

}  // namespace game
