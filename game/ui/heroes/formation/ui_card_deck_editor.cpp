/*
 * Runs the deck editor screen by joining a formation board, a scrolling card list and a settings
 * panel. Init loads a stored deck into the board and then fills the list, which reads the board's
 * working copy to mark cards already in use. Changes to the shared sort settings come back through
 * OnSettingsChanged and refresh the list, the caption and the board. Leaving by the close or back
 * button sends the working copy to be saved, and the response decides whether the screen closes,
 * except in a tutorial, where it closes at once.
 */
#include "game/ui/heroes/formation/ui_card_deck_editor.h"

#include "game/ui/common/display_names.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widgets.h"
#include "game/ui/heroes/formation/deck_utils.h"
#include "game/ui/heroes/formation/ui_deck_list_sub_page.h"
#include "game/ui/heroes/formation/ui_formation_drag_card_scroller.h"
#include "game/ui/heroes/formation/ui_formation_viewer.h"
#include "game/ui/quest/entry/ban_hint.h"

namespace game {

// Two assets share this class, so a field or handler added here has to work with both layouts.
REGISTER_SCREEN(UICardDeckEditor, UICardDeckEditor::AssetName, UICardDeckEditor::AssetNameWorldBoss)

namespace {

// What the deck is for; empty for the ordinary types.
std::string PurposeOf(const PlayerDeckData& deck) {
    switch (deck.type()) {
        case EDeckType::Temple: return Game::GetMessage("2218");  // "Heroes with the banned weapon cannot enter"
        case EDeckType::PVP_DEFENSE:
        case EDeckType::PVP_Friend: {
            // The tier is looked up by the number in the deck's key. With no match the text is
            // empty, and Init hides the hint.
            auto* tier = GameTable::PvpTier->PvpMapNameDic.Find(DeckUtils::KeyNumber(deck.id));
            return tier ? Game::GetMessage("2676", Game::GetMessage((*tier)->MapMsgIdx)) : "";  // "This deck defends {0}"
        }
        case EDeckType::WorldBoss_A:
        case EDeckType::WorldBoss_B:
        case EDeckType::WorldBoss_C: return Game::GetMessage("2363");  // "Heroes who fight the boss must rest afterwards"
        case EDeckType::PVP_OFFENSE: return Game::GetMessage("359");   // "Soldiers do not fight in the arena"
        case EDeckType::ClanBoss: return Game::GetMessage("2874");     // "Heroes who fight the clan boss must rest afterwards"
        default: return "";
    }
}

}  // namespace

// Runs at the first Init rather than in Awake, because the screen is filled before it is first shown.
void UICardDeckEditor::Connect() {
    // These settings are shared and can outlive the screen, so OnDestroy has to take this handler
    // back.
    auto& settings = Game::SortSetting().Settings;
    settings.OnSettingsChanged += {this, &UICardDeckEditor::OnSettingsChanged};
    uiFormationViewer->InitTween();
    cardListButton->OnClick += {this, &UICardDeckEditor::OpenDeckList};
    sortingButton->OnClick += {this, [this] { SetShown(uiFormationSettings, !uiFormationSettings->GetObject().ActiveSelf()); }};
    closeButton->OnClick += {this, &UICardDeckEditor::SaveAndClose};
    typeSwitcherToggle->OnValueChanged += {this, [this](NorvaneToggle& toggle) { SwitchType(toggle.IsOn()); }};
    // Resets the shared settings without an event. As Connect runs once per screen object, a later
    // Init for another deck keeps the player's sort order and filter.
    uiFormationSettings->Init(settings);
}

void UICardDeckEditor::OnDestroy() {
    Game::SortSetting().Settings.OnSettingsChanged -= {this, &UICardDeckEditor::OnSettingsChanged};
}

void UICardDeckEditor::Init(const std::string& deckKey, int fixedLevel, EWeapon bannedType) {
    if (!std::exchange(isConnected, true)) Connect();
    auto& deck = DeckUtils::StoredDeck(deckKey);
    // The board comes before the card list, because the list reads the board's working copy while
    // it is being filled.
    uiFormationViewer->SetUiByType(deck);
    // The first callback lets the board refresh the marks in the card list; the second lets it
    // flip the hero and soldier switch.
    uiFormationViewer->Init({this, &UICardDeckEditor::UpdateCardGreyStatus}, {this, &UICardDeckEditor::InvokeTypeSwitchBtn},
                            deckKey, fixedLevel, bannedType);
    UpdateSortText(Game::SortSetting().Settings);
    uiFormationDragCardScroller->Init(*uiFormationViewer, deck.type(), bannedType);
    uiFormationSettings->CloseFormation();
    for (auto& toggle : formationToggleGroup->Toggles()) SetShown(toggle, false);
    SetShown(cardListButton, false);

    auto purpose = PurposeOf(deck);
    hintObj->SetActive(!purpose.empty());
    hintText->SetText(purpose);
    SetShown(banHint, false);
    // A value-initialized weapon means that nothing is banned, so the hint stays hidden.
    if (bannedType != EWeapon{}) banHint->Set(bannedType);

    // When heroes may fill the whole deck, no slot is left for soldiers and the switch is hidden.
    bool hasSoldierSlots = deck.GetHeroMaxCount() != PlayerDeckData::MAX_CARD_COUNT;
    SetShown(typeSwitcherToggle, hasSoldierSlots);
    // An earlier deck may have left the switch on soldiers. Turning it off goes through SwitchType
    // and brings the list back to heroes.
    if (!hasSoldierSlots) typeSwitcherToggle->SetIsOn(false);
}

const std::string& UICardDeckEditor::CurDeckIndex() const { return uiFormationViewer->DeckKey(); }

void UICardDeckEditor::OnSettingsChanged(const FormationCardListSettings& settings) {
    // The list also clears the board's state through Clear while it is rebuilt, so the board's
    // UpdateStatus has to come after it.
    uiFormationDragCardScroller->UpdateDragCardList(settings);
    UpdateSortText(settings);
    uiFormationViewer->UpdateStatus(settings);
}

void UICardDeckEditor::UpdateSortText(const FormationCardListSettings& settings) {
    constexpr std::array filterNames{"1202", "1272", "1210", "1211", "1212", "1273"};  // by Filter
    std::string filter;
    // Stops at the first filter that is on. With Ranged on, index 3 gives message 1211, followed
    // by a slash and the sort name. A new Filter value needs its message id at the same position.
    for (std::size_t i = 0; i < filterNames.size() && filter.empty(); ++i)
        if (settings.IsOn(FormationCardListSettings::Filter(i))) filter = Game::GetMessage(filterNames[i]);
    sortingText->SetText(filter + "/" + SortMethodName(settings.SortingMethod()));
}

void UICardDeckEditor::SwitchType(bool showsSoldiers) {
    // SetIsHero raises the settings event, so the list, caption and board are refreshed from here
    // without further calls.
    Game::SortSetting().Settings.SetIsHero(!showsSoldiers);
    typeSwitcherImage->SetSpriteState(showsSoldiers);
}

void UICardDeckEditor::UpdateCardGreyStatus() { uiFormationDragCardScroller->UpdateAllCardGrayStatus(); }

void UICardDeckEditor::GetBackButtonClick() {
    if (Closeable()) SaveAndClose();
}

void UICardDeckEditor::SaveAndClose() {
    // A tutorial does not wait for the response.
    bool closesAtOnce = TutorialManager::IsRunning();
    // Closing comes before saving here, so the board and its working copy must survive Close: they
    // are read again below.
    if (closesAtOnce) Close();
    LogInfo("Close");
    // closesAtOnce is captured by value, since the tutorial may be over when the response arrives.
    // An UPDATE_CARD_ERROR response keeps the editor open outside a tutorial. A null response is
    // not outdated, so it closes the screen like a success.
    auto finish = [=, this](DChgDeckCard* response) {
        bool isOutdated = response && response->ReturnCode() == EReturnCodeCustom::UPDATE_CARD_ERROR;
        if (closesAtOnce) {
            if (response) onClosed();  // lets the opener show the deck that has now been saved
        } else if (!isOutdated) {
            Close();
        }
    };
    uiFormationViewer->SaveCardFormations(CurDeckIndex(), uiFormationViewer->TempDeckData(), {this, finish});
}

void UICardDeckEditor::Close() {
    // Makes a repeated Close harmless, so the tweens and the base class are not told twice.
    if (!GetObject().ActiveSelf()) return;
    uiFormationViewer->PauseAllTween();
    // The callback belongs to one opening; clearing it keeps the next opener from inheriting it.
    onSwitchDeck = {};
    UICanvasBase::Close();
}

void UICardDeckEditor::OpenDeckList() {
    // Locked before the request, so no further input arrives while the page is being opened. If it
    // cannot open, the lock is released below.
    Lock();
    bool opens = WithScreen<UIDeckListSubPage>([](UIDeckListSubPage& page) {
        page.Set();
        page.Open();
    });
    if (!opens) Unlock();
}

}  // namespace game
