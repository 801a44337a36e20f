/*
 * Fills the two dialogue views from a table row. Both pass the line to ShowLine, which writes the
 * text and shows the arrow if another line follows; the arrow's motion starts and stops with the
 * component.
 */
#include "game/battle/ui/dialogue/dialogue_views.h"

#include "game/ui/common/controls/scale_to_fit.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/base/strings.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER(UIDialogueView)
REGISTER(UIDialogueCharacter)
REGISTER(UIDialogueVoiceOver)

namespace {

std::string WithPlayerName(std::string text) {
    auto& player = Game::PlayerData();
    // The name is escaped so that characters in it are not read as markup. Without player data the
    // placeholder is replaced by nothing.
    ReplaceAll(text, "%n%", player && player->stats ? EscapeMarkup(player->stats->name) : "");
    return text;
}

}  // namespace

void UIDialogueView::OnEnable() {
    // Starts each time from the same place; otherwise the arrow would drift when disabled in
    // mid-move.
    dialogSign->SetAnchoredPosition(defaultSignAnchorPos);
    MoveAnchoredY(dialogSign, defaultSignAnchorPos.y + 20, 0.5).SetEase(Ease::InOutCubic).SetLoops(-1, Loops::PingPong);
}

void UIDialogueView::ShowLine(const DialogData& line) {
    textDialog->SetText(WithPlayerName(Game::GetMessage(line.Dialog_A)));
    SetShown(dialogSign, line.Next_A_Id != 0);
}

void UIDialogueCharacter::Set(const DialogData& line) {
    SetShown(charIcon, !line.DialogHeadIcon.empty());
    if (!line.DialogHeadIcon.empty()) {
        UIUtils::SetNativeSizeWith(*charIcon, Game::GetDialogHeadIcon(line.DialogHeadIcon));
        ScaleToFit::FitAround(*charIcon);
    }
    if (spineModel) {
        SetShown(spineModel, !line.Spine.empty());
        if (!line.Spine.empty()) spineModel->SetByBattleUnit(line.Spine, {spineModel.get(), &UISpineModel::SetDefault});
    }
    charName->SetText(MessageOf(line.Name));
    ShowLine(line);
}

void UIDialogueVoiceOver::Set(const DialogData& line) {
    ShowLine(line);
    // Must follow ShowLine, because the layout has to be measured with the new text.
    RebuildLayoutNow(bubble->GetRectTransform());
}

}  // namespace game
