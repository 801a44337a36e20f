/*
 * Fills the row of owned cards under the formation board and keeps its in-deck and cooldown marks
 * current. A settings change lists the accepted cards, sorts them and spreads them over reused
 * views. Taps and drags on those views are passed to the board, whose working copy then decides
 * which cards are marked as in the deck. For world boss decks one shared timer drives the
 * countdowns on resting cards, and a view has to leave that timer before it is pooled or given
 * another card.
 */
#include "game/ui/heroes/formation/ui_formation_drag_card_scroller.h"

#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widgets.h"
#include "game/ui/heroes/formation/ui_formation_viewer.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(UICardFormation)
REGISTER(UIFormationDragCardScroller)

namespace {

using StockSortKey = std::array<float, 6>;  // compared in descending order

// The chosen method supplies the first value and the rest break ties in turn. Under Star the first
// two are equal, so stats.Combat decides between cards of the same grade.
StockSortKey StockSortKeyOf(const PlayerCardData& card, ESortMethod method) {
    auto stats = card.GetFinalStats();
    // Quality outweighs the star count as long as stars stay below 100: quality 3 with 5 stars
    // gives 305, quality 4 with 1 star gives 401.
    auto grade = float(int(card.UnitData()->Quality) * 100 + card.UnitData()->Star);
    auto first = [&] {
        switch (method) {
            case ESortMethod::CombatPower: return float(card.CombatPower);
            case ESortMethod::Attack: return stats.Combat;
            case ESortMethod::Hp: return stats.Hp;
            case ESortMethod::AttackSpeed: return stats.SkillMotionDuration;
            case ESortMethod::MoveSpeed: return stats.MoveSpeedDuration;
            default: return grade;
        }
    };
    return {first(), grade, stats.Combat, stats.Hp, stats.MoveSpeedDuration, stats.SkillMotionMultiplier};
}

bool AllowsPhantomBeasts(EDeckType type) {
    using enum EDeckType;
    return type != WorldWar_Defense && type != PVP_DEFENSE && type != PVP_Friend && type != PVP_OFFENSE;
}

}  // namespace

void UICardFormation::Set(const Shared<PlayerCardData>& playerData, ESortMethod sort) {
    baseCard->Set(*playerData, sort);
    baseCard->SetLevel(0);
    baseCard->SetTypeInfo(playerData, false);
}

void UICardFormation::SetBannedType(EWeapon weapon) {
    // Kept so that OnTick can put the ban marking back after the gray of a cooldown.
    bannedType = weapon;
    baseCard->SetBannedType(weapon);
}

void UICardFormation::SetCardCoolDown(EDeckType type, Shared<AppTimer> appTimer) {
    // The view may still be counting down for the card it showed before. Set must already have
    // run, because the cooldown is looked up by the new card's uid.
    ClearTimer();
    isCardCd = QuestUtils::IsCardCooldown(type, *Game::LastWorldBossGroupId, baseCard->Uid());
    if (!isCardCd) return;
    baseCard->SetEffect(CardEffectType::Gray);
    // Other deck types still show the card as cooling down, but without a countdown.
    if (!appTimer || !EDeckTypeExtension::IsWorldBoss(type)) return;
    Game::PlayerData()->worldboss->TryGetCardCooldown(*Game::LastWorldBossGroupId, baseCard->Uid(), cdStamp);
    CardCdTimer = std::move(appTimer);
    CardCdTimer->AddUpdateEvent({this, &UICardFormation::OnTick});
    // Shows the time at once instead of leaving the counter blank or stale until the next tick.
    OnTick();
}

void UICardFormation::ClearTimer() {
    // The member is emptied before the handler is removed, so a repeated call does nothing.
    if (auto timer = std::exchange(CardCdTimer, nullptr)) timer->RemoveUpdateEvent({this, &UICardFormation::OnTick});
}

void UICardFormation::OnTick() {
    // 3725 seconds left are shown as 01:02:05. With less than one second left the cooldown is
    // over, and the code below makes the card usable again.
    if (auto counterDown = cdStamp - DateTimeUtils::UtcNowTimestampSync(); counterDown >= 1) {
        coolDownCounter->SetText(
            Format("{0:D2}:{1:D2}:{2:D2}", counterDown / 3600 % 24, counterDown / 60 % 60, counterDown % 60));
        return;
    }
    ClearTimer();
    isCardCd = false;
    baseCard->SetBannedType(bannedType);
    ShowState();
}

void UICardFormation::UpdateUpperMsg(const PlayerDeckData& curDeckData) {
    isInDeck = curDeckData.HasCard(baseCard->Uid());
    ShowState();
}

void UICardFormation::ShowState() {
    // A cooldown takes precedence: a card that is both in the deck and resting shows only the
    // cooldown text and keeps full alpha over its gray effect.
    bool marksInDeck = isInDeck && !isCardCd;
    baseCard->SetInteractable(!isCardCd);
    baseCard->SetAlpha(marksInDeck ? 0.4f : 1);
    upperBar->SetActive(isInDeck || isCardCd);
    SetShown(inDeckText, marksInDeck);
    SetShown(coolDownText, isCardCd);
    SetShown(coolDownCounter, bool(CardCdTimer));
}

void UIFormationDragCardScroller::Init(UIFormationViewer& board, EDeckType deckType, EWeapon banned) {
    constexpr float week = 604800;
    receiver = &board;
    curDeckType = deckType;
    bannedType = banned;
    // The timer of the previous deck goes first, or it would keep running beside a new one.
    RemoveTimer("已註銷 cardCDTimer");  // stopped
    if (EDeckTypeExtension::IsWorldBoss(deckType)) {
        // Must exist before the list is filled below, since the views receive it there.
        cardCDTimer = MakeShared<AppTimer>("CARDCOOLDOWN_REFRESH", EUpdateFrequency::PerSecond, true);
        cardCDTimer->SetLoop(-1);
        cardCDTimer->Run(week);
    }
    // The pool is created once and serves later decks as well.
    if (!dragCardPool) dragCardPool.emplace(*pool, cardRef->GetObject());
    // A drag that was cut off before EndDrag would have left scrolling disabled.
    scroller->SetEnabled(true);
    UpdateDragCardList(Game::SortSetting().Settings);
}

void UIFormationDragCardScroller::RemoveTimer(const char* logLine) {
    if (!cardCDTimer) return;
    std::exchange(cardCDTimer, nullptr)->Remove();
    LogInfo(logLine);
}

void UIFormationDragCardScroller::UpdateDragCardList(const FormationCardListSettings& settings) {
    // The settings event can arrive before Init has supplied a board.
    if (!receiver) return;
    auto cards = ListCards(settings);
    receiver->Clear();
    GenerateDragCards(cards, settings.SortingMethod());
}

UIFormationDragCardScroller::Cards UIFormationDragCardScroller::ListCards(const FormationCardListSettings& settings) const {
    std::vector<std::pair<StockSortKey, Shared<PlayerCardData>>> keyed;
    for (auto& card : Game::PlayerData()->cards->cardList) {
        auto& unit = *card->UnitData();
        if (settings.Accepts(unit) && (unit.Race != ERace::PhantomBeast || AllowsPhantomBeasts(curDeckType)))
            keyed.emplace_back(StockSortKeyOf(*card, settings.SortingMethod()), card);
    }
    // Keys are computed once per card, before sorting. Equal keys keep the order of cardList, so
    // the row does not shuffle between refreshes.
    std::ranges::stable_sort(keyed, std::greater(), [](auto& entry) { return entry.first; });
    Cards cards;
    for (auto& entry : keyed) cards.push_back(std::move(entry.second));
    return cards;
}

// Views stay in the row from one list to the next; only the surplus goes back to the pool.
void UIFormationDragCardScroller::GenerateDragCards(const Cards& cards, ESortMethod sort) {
    constexpr float scale = 0.8f;
    for (; currentDragCards.size() > cards.size(); currentDragCards.pop_back()) {
        // A pooled view must not go on receiving ticks. Going from 30 cards to 12 returns 18
        // views; a later list of 20 takes 8 back.
        currentDragCards.back()->ClearTimer();
        dragCardPool->Return(currentDragCards.back());
    }
    while (currentDragCards.size() < cards.size()) {
        auto& view = *currentDragCards.emplace_back(&dragCardPool->Get());
        TransformUtils::SetParentAndResetLocalStats(view.GetTransform(), *scroller->content);
        view.GetTransform().SetLocalScale({scale, scale, scale});
        view.GetObject().SetActive(true);
    }
    for (std::size_t i = 0; i < cards.size(); ++i) {
        auto& view = *currentDragCards[i];
        // The order matters: Set supplies the uid used by the later calls, the ban marking
        // precedes the cooldown's gray, and UpdateUpperMsg comes last because it draws the
        // combined state.
        view.Set(cards[i], sort);
        view.SetDraggable(this);
        view.SetBannedType(bannedType);
        view.SetCardCoolDown(curDeckType, cardCDTimer);
        view.UpdateUpperMsg(receiver->TempDeckData());
        view.GetObject().name = Format("card_{0}({1})", cards[i]->cardId, cards[i]->UnitData()->NameMsg());
        // The tag follows the position in the row, so deck_0 is whichever card is sorted first.
        if (TutorialManager::CheckExist()) view.Card().GetObject().GetOrAdd<TutorialUiTag>().SetTag(Format("deck_{0}", i), true);
    }
    scroller->SetNormalizedPosition(Axis::Horizontal, 0);
}

void UIFormationDragCardScroller::UpdateAllCardGrayStatus() {
    // Only the marks change; order and scroll position stay as they are.
    for (auto& view : currentDragCards) view->UpdateUpperMsg(receiver->TempDeckData());
}

void UIFormationDragCardScroller::Click(UICard& source) { receiver->OnClickPoolCard(source); }

void UIFormationDragCardScroller::Press(UICard& source) {
    // A view without card data has no tip to open.
    if (auto card = source.CardData()) UITip::OpenOwnedCard(*card);
}

void UIFormationDragCardScroller::BeginDrag(UICard& source) {
    // Stops the draggable from passing further moves to the row, which then holds still under the
    // lifted card.
    scroller->SetEnabled(false);
    receiver->BeginCardDrag(source);
}

void UIFormationDragCardScroller::EndDrag(UICard& source) {
    scroller->SetEnabled(true);
    receiver->EndCardDrag(source);
    // The drop may have added or replaced cards, so the marks are read again after the board has
    // handled it.
    UpdateAllCardGrayStatus();
}

}  // namespace game
