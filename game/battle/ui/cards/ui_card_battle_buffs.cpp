/*
 * Shows a unit's buffs on its card in three ways: icons, a lock countdown for a hero, and words
 * that pop up one after another. UpdateBuffInfo picks the buffs for the icons and hands the same
 * selection to the word queue, while CheckLock goes through the full buff list itself. The
 * countdown and the words run as routines beside the updates, and expiry times are read against
 * the battle's buff timer.
 */
#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_base.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/cards/ui_card_battle.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

namespace {
double BuffClock() {
    auto& timer = Game::BattleBuffManager->BuffTimer();
    return timer ? timer->ExecutionTime().TotalSeconds() : 0;
}
}  // namespace

void UICardBattle::UpdateBuffInfo(const BattleUnitBase& unit) {
    Buffs shown;
    for (auto& buff : unit.BuffControllerSystem->BuffList())
        if (buff->IsActiveSkill && !buff->IsInstant && !buff->AreAllCommandsDenied()) shown.push_back(buff);
    std::ranges::stable_sort(shown, {}, [](auto& buff) { return buff->BaseStartTime; });
    // The oldest buffs keep the icons. With 5 buffs and 3 slots the two latest are dropped, and
    // their words are queued only if a later update finds room for them.
    if (shown.size() > buffIconArr.size()) shown.resize(buffIconArr.size());

    for (std::size_t i = 0; i < buffIconArr.size(); ++i) {
        bool hasIcon = i < shown.size() && !shown[i]->BuffTableData().IconName.empty();
        if (hasIcon) buffIconArr[i]->SetOverrideSprite(Game::GetCommonBuffIcon(shown[i]->BuffTableData().IconName));
        SetShown(buffIconArr[i], hasIcon);
    }
    if (unit.TrueUnitData()->IsHero()) CheckLock(unit);
    UpdateBuffHintPerform(shown);
}

void UICardBattle::CheckLock(const BattleUnitBase& hero) {
    if (hero.HpInfo().Hp <= 0) {
        lockCountdownHandle.Stop();
        // Stopping the routine skips its last step, so the lock has to be hidden here.
        SetShown(conditionLockImage, false);
        return;
    }
    bool isPolymorphed = hero.PolymorphModel && hero.PolymorphModel->IsActive(), isLocked = false;
    float controlTime = 0, polymorphTime = 0;
    for (auto& buff : hero.BuffControllerSystem->BuffList()) {
        if (!buff->IsActiveSkill) continue;
        for (auto& command : buff->Commands()) {
            auto type = command->commandType;
            bool isControl = type == CommandContentType::Stun || type == CommandContentType::Silence;
            if (command->IsDenied || !(isControl || (type == CommandContentType::Polymorph && isPolymorphed))) continue;
            float& longest = isControl ? controlTime : polymorphTime;
            longest = std::max(longest, float(command->expireTime - BuffClock()));
            isLocked = true;
        }
    }
    if (!isLocked) return;
    // Stun and silence go before polymorph: with 2 seconds of silence and 5 of polymorph, the
    // countdown starts at 2. A running countdown is replaced, so a renewed lock shows its new
    // time.
    lockCountdownHandle = StartRoutine(this, "lock_countdown_", IfRunning::Replace, StopWhen::Destroyed,
                                       SetRemainLockTime(controlTime > 0 ? controlTime : polymorphTime));
}

Routine UICardBattle::SetRemainLockTime(float remaining) {
    constexpr float step = 0.1f;
    SetShown(conditionLockImage, true);
    for (; remaining > 0; remaining -= step) {
        lockCountdownText->SetText(ToText(remaining, remaining >= 10 ? "00" : "0.0"));
        co_await Seconds(step);
    }
    SetShown(conditionLockImage, false);
}

void UICardBattle::UpdateBuffHintPerform(const Buffs& shown) {
    // Updates bring the same buffs again. A uid enters the set once, so its word is queued once.
    for (auto& buff : shown)
        if (showedBuffDic.insert(buff->BuffUid).second) showBuffQueue.push(buff);
    // A running routine is left alone: it takes the new entries from the queue itself, and the
    // words stay one at a time.
    if (!showBuffQueue.empty()) StartRoutine(this, "buff_hint_", IfRunning::Refuse, StopWhen::Destroyed, BuffHintPerform());
}

Routine UICardBattle::BuffHintPerform() {
    while (!showBuffQueue.empty() && Game::BattleBuffManager) {  // the manager is gone once the battle has ended
        auto buff = std::move(showBuffQueue.front());
        showBuffQueue.pop();
        // A buff may have expired while it waited in the queue, and its word is then left out.
        if (buff->BaseExpireTime > BuffClock() && !buff->BuffTableData().Word.empty()) ShowBuffWord(buff->BuffTableData());
        co_await Seconds(1);
        for (auto& text : buffText) text->SetText("");
    }
}

void UICardBattle::ShowBuffWord(const BuffData& buff) {
    auto& text = *buffText.at(buff.IsPositive() ? 0 : 1);
    text.SetTextColor(buff.IsPositive() ? ETextColor::GradientPositiveBuff : ETextColor::GradientNegativeBuff);
    text.SetText(Game::GetMessage(buff.Word));
    UIUtils::SetAlpha(text.Label(), 0);
    NewSequence()
        .Append(FadeTo(text.targetText, 1, 0.1))
        .Join(ScaleTo(&text.GetTransform(), 1.8f, 0.1).SetEase(Ease::InCirc))
        .Append(ScaleTo(&text.GetTransform(), 1, 0.2).SetEase(Ease::OutQuad));
}

}  // namespace game
