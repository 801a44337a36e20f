// One card of the card bar. It follows the squad summoned from it, and a tap on a charged hero's card fires the ultimate.
//
// ui_card_battle.cpp covers the squad and the ultimate, ui_card_battle_buffs.cpp the buff icons, words and countdown.
#pragma once
#include <queue>
#include "game/battle/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

ENUM(EBattleCardHint, Lock, LackMana, LackCharge, LackAmount, PhantomBeastLimit)
ATTRIBUTES(EBattleCardHint, StringAttribute, {Lock, "244"}, {LackMana, "2619"}, {LackCharge, "2620"}, {LackAmount, "2621"},
           {PhantomBeastLimit, "3559"})

class UICardBattle : public Component {
    COMPONENT(UICardBattle, Component)
    INNER_ENUM(EBattleCardFlag, Unsummoned, Summoned, Dead)
    FIELDS(basicCard, launchUltButton, ultChargeFrameImage, aliveInfoImage, conditionLockImage, lockCountdownText, hintObj,
           hintText, warningEffect, warningText, requiredManaCanvasGroup, ultChargeBarEffectRoot, ultChargeBarEffectRectTransform,
           ultLaunchableEffectRoot, manaCanSummonEffect, manaCanReviveEffect, selectedEffect, deadIconShowUpEffect, buffIconArr,
           buffText)
    METHODS(OnLockButtonClick)

public:
    void Init(Shared<PlayerCardData> cardData);
    const Shared<const BattleUnitData>& UnitData() const { return battleUnitData; }
    const UICard& BasicCard() const;

    void OnBattleUnitSummoned();
    void OnBattleUnitDead(const BattleSquad& squad);
    void OnBattleUnitAllDead(const BattleSquad& squad);
    void SetPVPSpecial();

    void SetupHeroUltSkill(HeroBattleUnit& hero);
    void ClearHeroUltSkill();
    void OnSkillProgressUpdated(float amount);
    void RefreshUltSkillProgressPerform(bool useTween);
    void OnLaunchUltButtonClicked();
    void OnSkillCompleted();

    void UpdateBuffInfo(const BattleUnitBase& unit);
    void ShowHintMessage(EBattleCardHint hint);
    void OnLockButtonClick() { ShowHintMessage(EBattleCardHint::Lock); }

private:
    using Buffs = std::vector<Shared<BuffBase>>;

    void AddTutorialTag();
    void ChargeForTutorial();
    void ShowPips(int total, int alive);
    void RefreshWarningInfo(int amount);
    void SetReadyEffect(bool isReady);
    void CheckLock(const BattleUnitBase& hero);
    Routine SetRemainLockTime(float remaining);
    void UpdateBuffHintPerform(const Buffs& shown);
    Routine BuffHintPerform();
    void ShowBuffWord(const BuffData& buff);

    Ref<UICard> basicCard;
    Ref<NorvaneButton> launchUltButton;
    Ref<Image> ultChargeFrameImage, conditionLockImage;
    std::vector<Ref<NorvaneMultiStateImage>> aliveInfoImage;  // state 0 is alive, 1 dead
    Ref<NorvaneText> lockCountdownText, hintText, warningText;
    Ref<CanvasGroup> hintObj, requiredManaCanvasGroup;
    Ref<Object> ultChargeBarEffectRoot;
    Ref<RectTransform> ultChargeBarEffectRectTransform;
    Ref<ParticleSystem> warningEffect, ultLaunchableEffectRoot, manaCanSummonEffect, manaCanReviveEffect, selectedEffect,
        deadIconShowUpEffect;
    std::vector<Ref<Image>> buffIconArr;
    std::vector<Ref<NorvaneText>> buffText;  // for positive words, and for negative ones

    EBattleCardFlag curFlag = EBattleCardFlag::Unsummoned;
    Shared<const BattleUnitData> battleUnitData;
    Shared<PlayerCardData> playerCardData;
    int battleUnitAmount = 0;       // soldiers left for further squads
    float heroUltChargeAmount = 0;  // 1 is ready
    Ref<HeroBattleUnit> heroUnit;
    Rect iconRect;
    Sequence chargeTween;
    std::set<int> showedBuffDic;  // the uids whose words have been queued
    std::queue<Shared<BuffBase>> showBuffQueue;
    RoutineHandle lockCountdownHandle;

public:
    // Unused interface (docs/architecture.md)
    EBattleCardFlag CurrentStatus() const { return curFlag; }
    const Shared<PlayerCardData>& CardData() const { return playerCardData; }
};

// A card that shows nothing. No layout uses it.
// Unused interface (docs/architecture.md)
class UIBattleUnitCard : public Component {
    COMPONENT(UIBattleUnitCard, Component)
    FIELDS()

public:
    void Init(const BattleUnitData&) {}
    void OnAliveAmountChanged(int) {}
};

}  // namespace game
