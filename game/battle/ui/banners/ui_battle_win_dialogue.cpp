/*
 * Show picks a random hero from the given units, fills in the portrait, name, line and model, and
 * then slides the panel in. Init deactivates the object, and an empty list leaves it that way.
 */
#include "game/battle/ui/banners/ui_battle_win_dialogue.h"

#include "game/battle/units/battle_unit_base.h"
#include "game/ui/common/controls/scale_to_fit.h"
#include "game/ui/common/models/hero_cg.h"

namespace game {

REGISTER(UIBattleWinDialogue)

void UIBattleWinDialogue::Show(const UnitList& battleUnits) {
    if (battleUnits.empty()) return;
    auto& hero = *battleUnits[std::size_t(Random::visuals.Range(0, int(battleUnits.size())))];
    auto& unit = *hero.TrueUnitData();
    auto costume = hero.SkinIndex() >= 1 ? GameTable::HeroSkin->Find(hero.SkinIndex()) : nullptr;

    // A prefix "a01" with the costume postfix "b" gives "head_pic_a01_b"; without a postfix it is
    // "head_pic_a01".
    std::string head = HEAD_PREFIX + unit.UnitResPrefix;
    if (costume && !costume->ModulePostfix.empty()) head += "_" + costume->ModulePostfix;
    headBg->SetSprite(Game::GetHeadIcon(HEAD_BG));
    headFrame->SetSprite(Game::GetHeadIcon(HEAD_FRAME));
    UIUtils::SetNativeSizeWith(*headIcon, Game::GetHeadIcon(head));
    ScaleToFit::FitAround(*headIcon);

    // One id selects both the written line and the voice, which keeps them matched.
    auto voiceId = unit.GetWinVoiceId();
    nameText->SetText(unit.NameMsg());
    contentText->SetText(MessageOf(voiceId));
    auto& spineName = costume && !costume->SpineName.empty() ? costume->SpineName : unit.SpineName;
    spineModel->SetByBattleUnit(spineName, {spineModel.get(), &UISpineModel::SetDefault});
    Game::PlayOneShotVoice(voiceId, -1);

    // The panel is moved to its start before it is activated, so it doesn't flash at an earlier
    // position. Only x is animated, from -400 to 650.
    rect->SetAnchoredPosition({-400, 200});
    GetObject().SetActive(true);
    MoveAnchoredX(rect, 650, 0.5).SetEase(Ease::OutCubic);
}

}  // namespace game
