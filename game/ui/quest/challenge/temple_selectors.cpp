/*
 * Fills the temple's panels from the player data and the game tables, and sends the player's
 * choices to the server. A reward card reports its toggle's id to TempleRewardSelector, which asks
 * for the reward and turns the cards over from the response. TempleBuffSelector uses the same
 * request with a buff id, or a charge request for a better offer, after which it opens again to
 * read the new state. Each selector must be started through its Open, which clears or replaces
 * what the last use left behind.
 */
#include "game/ui/quest/challenge/temple_selectors.h"

#include "game/ui/common/request_utils.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(TempleBuffElement)
REGISTER(TempleBuffList)
REGISTER(TempleRewardCard)
REGISTER(TempleRewardSelector)
REGISTER(TempleBuffSelector)

void TempleBuffElement::Set(int num, const TempleBuffData& data) {
    // The temple row and the general buff row share one index. Color and type come from the first,
    // name and description from the second, so both tables need the entry.
    auto& buff = *GameTable::BuffData(data.Index);
    numberText->SetText(ToText(num));
    bgImage->SetSprite(Game::GetTempleBuffBg(data.Color));
    iconImage->SetSprite(Game::GetTempleBuffIcon(data.Type, data.Color));
    nameText->SetText(buff.NameMsg());
    contentText->SetText(Game::GetParsedBuffTip(buff, false));
}

void TempleBuffList::Open() {
    GetObject().SetActive(true);
    scroll->SetNormalizedPosition(Axis::Horizontal, 0);
    // Rows from an earlier opening would otherwise stay above the new ones.
    ClearEntries(*scroll->content);
    auto& ids = Game::PlayerData()->temple->buffList;
    emptyHint->SetActive(ids.empty());
    // The shown number is the position in the list, not the id: ids 12 and 7 become rows 1 and 2.
    for (int number = 1; int id : ids) AddEntry(elementRef, *scroll->content).Set(number++, *GameTable::TempleBuffData(id));
}

void TempleRewardCard::Awake() {
    // Only a change to on counts as a pick. A card that is switched off must not report itself, or
    // it could replace the new choice.
    auto onToggled = [this] {
        if (toggle->IsOn()) OnSelect(toggle->handlerId);
    };
    toggle->OnValueChanged += {this, onToggled};
    // Join runs the second move alongside the first, so the two signs drift apart by 20 each and
    // come back, without end.
    NewSequence()
        .Append(MoveLocalY(topSignImage, 20, 0.5))
        .Join(MoveLocalY(botSignImage, -20, 0.5))
        .SetEase(Ease::InOutCubic)
        .SetLoops(-1, Loops::PingPong)
        .SetOwner(this);
}

// Undoes everything that Show and SetReceive changed, because the same card objects serve each
// opening.
void TempleRewardCard::Hide() {
    toggle->SetInteractable(true);
    toggle->SetIsOnSilently(false);
    SetShown(cardItem, false);
    countRoot->SetActive(false);
    SetReceive(false);
}

void TempleRewardCard::Show(const PlayerItemData& itemData) {
    toggle->SetInteractable(false);
    SetShown(cardItem, true);
    cardItem->Set(itemData.Data(), 0);
    countRoot->SetActive(true);
    countText->SetText(ToText(itemData.amount));
    showEffect->speed = 1;
    showEffect->Restart();
}

void TempleRewardCard::SetFrame(int level) {
    // The sprite numbers run one ahead of the level: level 1 loads bg_card_frame_02 and level 5
    // loads bg_card_frame_06.
    frameImage->SetSprite(Game::GetClassIcon(Format("bg_card_frame_{0:00}", level + 1)));
}

void TempleRewardSelector::Awake() {
    for (auto& [deco, x] : {std::pair{leftDeco, 20.f}, {rightDeco, -20.f}})
        MoveAnchoredX(deco, x, 0.35).SetEase(Ease::OutSine).SetLoops(-1, Loops::PingPong).SetUnscaled();
    confirmBtn->OnClick += {this, &TempleRewardSelector::OnConfirm};
    closeBtn->OnClick += {this, &TempleRewardSelector::Close};
    for (auto& card : cards) card->OnSelect += {this, &TempleRewardSelector::OnSelect};
}

void TempleRewardSelector::Open(int stageIdx) {
    GetObject().SetActive(true);
    // No card is chosen yet, and the confirm button stays disabled until OnSelect has stored an
    // index.
    selectIndex = -1;
    for (auto& card : cards) {
        card->Hide();
        // Two stages share a frame: 2 and 3 give level 2, 4 and 5 give level 3, up to 8 and 9 with
        // level 5. Any other index falls back to level 1.
        card->SetFrame(stageIdx >= 2 && stageIdx <= 9 ? stageIdx / 2 + 1 : 1);
    }
    SetShown(confirmBtn, true);
    // The close button appears only after a successful response, so the panel offers no way out
    // before the reward is taken.
    SetShown(closeBtn, false);
    confirmBtn->SetInteractable(false);
    SetShown(leftDeco, false);
    SetShown(rightDeco, false);
    titleText->SetMessageIndex("3672");  // "Pick a card"
}

void TempleRewardSelector::Close() {
    GetObject().SetActive(false);
    OnClose();
}

// The index is the toggle's handler id. It has to match the card's position in cards, because
// OnResponse compares it with the loop counter.
void TempleRewardSelector::OnSelect(int index) {
    selectIndex = index;
    confirmBtn->SetInteractable(true);
    SetShown(leftDeco, true);
    SetShown(rightDeco, true);
}

// The button is disabled while the request runs, so a second click cannot send it twice. The
// command is empty: the picked index stays on the client.
void TempleRewardSelector::OnConfirm() {
    confirmBtn->SetInteractable(false);
    ServerAPI::RequestTempleOptBuff({}, {this, &TempleRewardSelector::OnResponse});
}

void TempleRewardSelector::OnResponse(DOptBuff& response) {
    if (!LogOutcome(response, "select temple reward")) {
        confirmBtn->SetInteractable(true);
        return;
    }
    titleText->SetMessageIndex("3673");  // "Your reward"
    SetShown(confirmBtn, false);
    SetShown(closeBtn, true);
    auto& items = response.showList;
    for (int i = 0; auto& card : cards) {
        // The picked card takes entry 0, the cards before it move up by one, and the cards after
        // it keep their own index. With four cards and index 2 picked, the cards take entries 1,
        // 2, 0 and 3, so no item appears twice.
        auto entry = std::size_t(i == selectIndex ? 0 : i < selectIndex ? i + 1 : i);
        // A card without an entry, or with an item that is not known, stays face down.
        if (entry < items.size() && items[entry] && ItemReward::IsKnown(items[entry]->itemId)) card->Show(*items[entry]);
        // The counter advances here, after its last use in the pass. The received frame depends
        // only on the pick, even if the card stayed face down.
        card->SetReceive(i++ == selectIndex);
    }
    OnFinish(response);
}

// The player's items decide the color of the cost, so it is refreshed on item updates while the
// panel is enabled. OnDisable must clear the subscription, or each enabling would add another one.
void TempleBuffSelector::OnEnable() { subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &TempleBuffSelector::RefreshCost}); }

void TempleBuffSelector::OnDisable() { subscriptions.Clear(); }

void TempleBuffSelector::Open() {
    GetObject().SetActive(true);
    SetBuff(Game::PlayerData()->temple->bufferList);
    SetChangeBuff(Game::PlayerData()->temple->buffColor);
}

// The number of buff widgets limits the offer, and ids beyond it are not shown. Each widget needs
// a button at the same index, since at() throws otherwise.
void TempleBuffSelector::SetBuff(const std::vector<int>& ids) {
    for (std::size_t i = 0; i < buffs.size(); ++i) {
        SetShown(buffs[i], i < ids.size());
        SetShown(buffBtns.at(i), i < ids.size());
        if (i >= ids.size()) continue;
        buffs[i]->Set(int(i) + 1, *GameTable::TempleBuffData(ids[i]));
        // The id is copied into the handler, because the click comes long after this loop has
        // ended.
        SetClickHandler(buffBtns[i], {this, [this, id = ids[i]] { Pick(id); }});
    }
}

// A null chargeData is the sign that no upgrade is on offer, and RefreshCost and OnUpgrade both
// stop on it. The color's number is part of the table key, so a color with value 2 looks up
// TempleBuff_CHARGE_2.
void TempleBuffSelector::SetChangeBuff(ETempleBuffColor color) {
    bool canUpgrade = color >= ETempleBuffColor::White && color < ETempleBuffColor::Purple;
    chargeData = canUpgrade ? GameTable::ChargeData(Format("TempleBuff_CHARGE_{0}", int(color))) : nullptr;
    SetShown(upgradeBtn, canUpgrade);
    maxMarker->SetActive(!canUpgrade);
    RefreshCost();
}

void TempleBuffSelector::RefreshCost() {
    if (!chargeData) return;
    costIcon->Set(chargeData->Type);
    costText->SetText(ToText(chargeData->value));
    costText->SetTextColor(Game::IsCurrencyEnough(chargeData->Type, chargeData->value) ? ETextColor::White : ETextColor::Red);
}

void TempleBuffSelector::OnUpgrade() {
    if (chargeData) Game::CheckCurrency(chargeData->Type, chargeData->value, {this, &TempleBuffSelector::RequestUpgrade});
}

void TempleBuffSelector::RequestUpgrade() {
    UTempleCharge command;
    command.Type(0);
    auto onResponse = [this](DTempleCharge& response) {
        // Opening again reads the new offer and color from the player data. OnFinish is not
        // raised, since the player still has to pick a buff.
        if (LogOutcome(response, "change temple buff")) Open();
    };
    ServerAPI::RequestTempleCharge(command, {this, onResponse});
}

void TempleBuffSelector::Pick(int buffId) {
    UOptBuff command;
    command.BuffId(buffId);
    auto onResponse = [this](DOptBuff& response) {
        if (!LogOutcome(response, "select temple buff")) return;
        // The panel is hidden before OnFinish, so a listener that opens it again is not undone.
        GetObject().SetActive(false);
        OnFinish(response);
    };
    ServerAPI::RequestTempleOptBuff(command, {this, onResponse});
}

}  // namespace game
