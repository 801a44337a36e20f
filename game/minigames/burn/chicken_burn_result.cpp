/*
 * Fills and animates the panel that closes a play. Open activates the panel and plays its tween,
 * Set fills in the numbers, the comment and the rewards, and the rank effect that Set picked
 * appears once the tween has ended. Close plays the tween backward and reports to the caller
 * without waiting for it.
 */
#include "game/minigames/burn/chicken_burn_result.h"

#include "game/ui/common/row_lists.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ChickenBurnResult)

void ChickenBurnResult::Awake() {
    btn->OnClick += {this, &ChickenBurnResult::Close};
    btnConfirm->OnClick += {this, &ChickenBurnResult::Close};
    initAmount = ToInt(Game::GetParameterTableValue("CHICKEN_BURN_INIT_AMOUNT"));
    scoreRate = ToInt(Game::GetParameterTableValue("CHICKEN_BURN_RATE"));
}

void ChickenBurnResult::Set(const ChickenBurnData& chickenBurnData, int chickenAmount, int featherAmount, int remainTime,
                            int diedScore, std::string_view rank, const DialogData& dialogData, const Amounts& allRewards) {
    ShowRewards(allRewards);
    chickenIcon->SetSprite(Game::GetChickenBurnSprite(EEggType(chickenBurnData.type)));
    // Both labels get the same text. Which of them is seen depends on isGoal below.
    for (auto& label : {chickenNumText, chickenFailNumText})
        label->SetText(Format("x {0}<size=40>/{1}", chickenAmount, initAmount));
    timeScoreText->SetText(Format("{0}x{1}", scoreRate, remainTime));
    // The amount for each burnt chick is shown without its sign.
    featherScoreText->SetText(Format("{0}x{1}", std::abs(diedScore), featherAmount));
    scoreText->SetText(ToText(chickenBurnData.score));

    bool isGoal = chickenAmount >= initAmount;
    SetShown(chickenNumText, isGoal);
    SetShown(chickenFailNumText, !isGoal);
    scoreInfoContain->SetActive(isGoal);

    // Hides the effect of an earlier result too. The chosen one stays hidden until RevealRank.
    for (auto& effect : opinionEffectContain) {
        effect->SetActive(false);
        if (effect->name == Format("Rank_{0}", rank)) currentEffect = effect;
    }
    characterIcon->SetSprite(Game::GetDialogHeadIcon(dialogData.DialogHeadIcon));
    bubbleContentText->SetText(Game::GetMessage(dialogData.Dialog_A));
    Game::PlayVoice(dialogData.DubId);
}

void ChickenBurnResult::ShowRewards(const Amounts& allRewards) {
    constexpr std::size_t maxInRow = 5;
    DestroyEntries(itemRewardGrid);
    DestroyEntries(itemRewardHorizontial);
    // Up to five kinds of item fit in the single row, and a sixth switches to the grid. The scroll
    // view must be given the container that is filled.
    bool useGrid = allRewards.size() > maxInRow;
    auto& slots = useGrid ? itemRewardGrid : itemRewardHorizontial;
    scrollRect->content = useGrid ? rewardGridContain : rewardHorizontialContain;
    // The map sorts the rewards by item id, so their order on screen is stable.
    for (auto [id, amount] : std::map<int, int>(allRewards.begin(), allRewards.end()))
        if (auto* slot = ItemReward::AddTo(*scrollRect->content, itemRewardTemplate, id, amount)) slots.push_back(slot);
}

void ChickenBurnResult::Open(Action<> closed) {
    onClosed = std::move(closed);
    tweenPlayer->Rewind();
    isOpen = true;
    GetObject().SetActive(true);
    auto onCompleted = [this] {
        // The panel may have been closed before the tween ended, and then no rank may appear.
        if (isOpen) StartRoutine(this, "rank", IfRunning::Replace, StopWhen::Inactive, RevealRank());
    };
    tweenPlayer->PlayForward({this, onCompleted});
}

Routine ChickenBurnResult::RevealRank() {
    Game::PlayOneShotSFX("sou_030");
    co_await Seconds(0.5);
    if (currentEffect) currentEffect->SetActive(true);
}

void ChickenBurnResult::Close() {
    // Both buttons lead here, and the panel can still be clicked while it fades. Only the first
    // call after Open reaches onClosed.
    if (!std::exchange(isOpen, false)) return;
    tweenPlayer->PlayBackward({this, [this] { GetObject().SetActive(false); }});
    onClosed();
}

}  // namespace game
