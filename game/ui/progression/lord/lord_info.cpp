/*
 * Fills a page with the player's own stats, medal and items, and sends edits of the name and
 * introduction to the server. Init draws everything from OwnStats and the game tables, so both
 * must be loaded before it runs. An edit passes from its window through the forbidden-word check
 * to ModifyUser, and the local stats change only once the server accepts it. The reply handler
 * then calls ShowTroop, which redraws the texts and hides both edit windows.
 */
#include "game/ui/progression/lord/lord_info.h"

#include "game/ui/common/request_utils.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/lord/lord_utils.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER(LordInfoItemGroup)
REGISTER(LordInfo)

namespace {

constexpr auto forbiddenWordMessage = "1428";

// Looks the stats up on each call. Reply handlers call it again rather than keep a reference from
// before the request.
PlayerStats& OwnStats() { return *Game::PlayerData()->stats; }

// Shows a message box and returns true if the text holds a forbidden word.
bool RefuseForbiddenText(const std::string& text) {
    bool isForbidden = Game::IsForbiddenWord(text, 0);
    if (isForbidden) Game::ShowMessageBox(forbiddenWordMessage, {});
    return isForbidden;
}

}  // namespace

LevelProgress::LevelProgress(const PlayerStats& stats) : isMax(stats.level >= stats.maxLevel) {
    // At the highest level no table is read, and both amounts keep their initial 0.
    if (isMax) return;
    // UsedExp is the part of the total spent on reaching this level. With exp 1250, UsedExp 1000
    // and Exp 500, gathered is 250 of 500 and the bar is half full.
    gathered = stats.exp - GameTable::Character->UsedExp.At(stats.level);
    needed = GameTable::CharacterData(stats.level)->Exp;
}

void LordInfoItemGroup::Set(ELordItemGroup lordGroup) {
    title->SetText(Game::GetEnumMessage(lordGroup));
    // Entries of an earlier call go first, or a second Set would add to them.
    ClearEntries(*contentRt);
    for (auto& item : GameTable::Item->GetByLordGroup(lordGroup)) AddEntry(itemLayout, *contentRt).Set(item->Index);
}

LayoutSize LordInfoItemGroup::GetLayoutSize(Axis axis) {
    constexpr float titleHeight = 95;
    if (axis == Axis::Horizontal) return {.min = 0};
    if (!contentRt) return {.min = titleHeight, .preferred = 0};
    // The grid is laid out before it is measured, so that the height counts the current items. A
    // grid that wants 200 gives a preferred height of 295.
    RebuildLayoutNow(*contentRt);
    return {.min = titleHeight, .preferred = titleHeight + contentRt->Get<LayoutGroup>()->Wanted(axis).preferred};
}

void LordInfo::Init() {
    troopIntroScrollContent->SetAnchoredPosition({});
    ShowTroop();
    LevelProgress progress(OwnStats());
    levelText->SetText(Format("Lv.{0}", OwnStats().level));
    // "Highest level", "{0}/{1}"
    expText->SetText(progress.isMax ? Game::GetMessage("1295") : Game::GetMessage("1605", progress.gathered, progress.needed));
    expBarImage->SetFillAmount(progress.Fraction());
    ShowMedal();
    ClearEntries(*itemLayoutGroup);
    for (auto group : {ELordItemGroup::Coin, ELordItemGroup::HeroFragment, ELordItemGroup::Resource})
        AddEntry(itemGroup, *itemLayoutGroup).Set(group);
}

void LordInfo::ShowTroop() {
    CancelEditTroopName();
    CancelEditTroopIntro();
    auto& stats = OwnStats();
    // The name and the introduction are typed by players, so markup in them is escaped and shows
    // as plain text.
    troopNameText->SetText(EscapeMarkup(stats.name));
    serverText->SetText(ServerAPI::serverData ? "[" + ServerAPI::serverData->name + "]" : "");
    // "Tell other lords about yourself"
    troopIntroText->SetText(stats.intro.empty() ? Game::GetMessage("1673") : EscapeMarkup(stats.intro));
    UIUtils::SetAlpha(troopIntroText->Label(), stats.intro.empty() ? 150 / 255.f : 1);
}

void LordInfo::ShowMedal() {
    auto& owned = OwnStats().badgeList;
    // Takes the first badge in list order that has a positive id and a row in PvpData. With badges
    // 0, 7 and 9 and a row for 9 alone, 9 is shown.
    auto medal = std::ranges::find_if(owned, [](int id) {
        return id > 0 &&
               std::ranges::any_of(GameTable::LeaderboardReward->PvpData, [=](auto& row) { return row->badgeId == id; });
    });
    pvpMedal->SetActive(medal != owned.end());
    SetShown(noMedalText, medal == owned.end());
    if (medal != owned.end()) pvpMedalIcon->Set(*medal);
    campMedal->SetActive(false);
    guildLeaderMedal->SetActive(false);
}

bool LordInfo::TryCloseOpenedPanel() { return TryClosePopup(editNameWindow) || TryClosePopup(editIntroWindow); }

void LordInfo::ShowEditTroopNameWindow() {
    auto cost = GameTable::ChargeData("RENAME_COUPON");
    // One owned item of the coupon's type is enough to show the coupon's price. This choice is
    // display only: the request carries just the name.
    if (Game::PlayerData()->items->GetItemAmount(cost->Type) < 1) cost = GameTable::ChargeData("EDIT_USER_NAME_CHARGE");
    editNameWindow->SetActive(true);
    editNameInputField->SetText(OwnStats().name);
    editNameCostItemIcon->Set(cost->Type);
    editNameCostText->SetText(Format("x{0}", cost->value));
}

void LordInfo::ConfirmEditTroopName() {
    auto name = editNameInputField->Text();
    if (RefuseForbiddenText(name)) return;
    auto onResponse = [=, this](DModifyUser& response) {
        if (response.Succeeded()) {
            OwnStats().UpdatePlayerName(name);
            ShowTroop();
        } else if (response.ReturnCode() == EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR) {
            Game::ShowMessageBoxMart({});
        } else {
            // On other failures the window stays open, with the stored name back in the field.
            editNameInputField->SetText(OwnStats().name);
        }
    };
    ModifyUser("editName", name, {this, onResponse});
}

void LordInfo::ShowEditTroopIntroWindow() {
    editIntroWindow->SetActive(true);
    editIntroInputField->SetText(OwnStats().intro);
}

void LordInfo::ConfirmEditTroopIntro() {
    auto intro = editIntroInputField->Text();
    if (RefuseForbiddenText(intro)) return;
    auto onResponse = [=, this](DModifyUser& response) {
        if (!response.Succeeded()) return;
        OwnStats().UpdatePlayerIntro(intro);
        // Sent after the stats are updated, so that listeners read the new introduction.
        Game::EventManager().SendEvent(EPlayerDataEvent::UpdateStats);
        ShowTroop();
    };
    ModifyUser("editIntro", intro, {this, onResponse});
}

}  // namespace game
