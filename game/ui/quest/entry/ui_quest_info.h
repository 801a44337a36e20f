// The pre-battle screen of every kind of quest. All that it shows and does comes from the bound QuestInfoVM; open it through
// Game::OpenQuestInfoUI and its siblings.
#pragma once
#include "game/battle/forward.h"
#include "game/shell/components/ui_canvas_base_blur.h"
#include "game/ui/quest/entry/quest_info_modules.h"
#include "game/ui/quest/entry/quest_info_vm.h"
#include "game/ui/quest/forward.h"

namespace game {

// These are layouts, not quest types: WorldWar and WorldWarPVP share one, and a clan boss quest
// uses WorldBoss when IsBossQuest is true for it.
ENUM(EQuestInfoType, Normal, PVP, Temple, Worldwar, WorldBoss, FriendPVP)

class UIQuestInfo : public UICanvasBaseBlur {
    COMPONENT(UIQuestInfo, UICanvasBaseBlur)
    FIELDS(bgModule, titleModule, powerModule, descriptionModule, matchModule, pvpModule, templeModule, worldWarModule,
           rewardModule, spDescriptionModule, enterModule, quotaModule, questRewardMilestone, starRewards, miniMap, banHint,
           sceneBuffHint)
    METHODS(ShowQuestStarRewardTip, ShowBossRewardList)

public:
    static constexpr const char* AssetName = "ui_quest_info";

    const Shared<QuestInfoVM>& BindingViewModel() const { return viewModel; }
    // Accepts null, which detaches the current model without attaching another.
    void SetBindingViewModel(Shared<QuestInfoVM> to);

    void Open(Action<> closed = {}) override;
    void Close() override;
    void ShowQuestStarRewardTip();
    void ShowBossRewardList();

protected:
    void AfterOpen() override;
    void OnDestroy() override;

private:
    void OnBindingVMChanged(QuestInfoVM* oldVM, QuestInfoVM* newVM);
    // Change handlers receive the old value first and the new one second. This one runs the full
    // redraw; those below update single displays.
    void OnQuestUnionDataChanged(const QuestUnionData&, const QuestUnionData& data);
    void OnDeckEventChanged(const DeckEventData&, const DeckEventData& events);
    void OnBattleFieldDataChanged(const Shared<const BattleFieldData>&, const Shared<const BattleFieldData>& field);
    void OnPlayerDeckChanged(const Shared<PlayerDeckData>&, const Shared<PlayerDeckData>& deck);
    void OnPlayerDeckPowerChanged(int, int power);
    void OnAvailableUnitsChanged(int, int count);

    // Must run after questData and isReview have been stored.
    void FillModules(EQuestInfoType type, const QuestUnionData& data);
    void SetupEnterModule(const QuestUnionData& data, EQuestEnterMode mode);
    void SetStarReward(const QuestStars& stars);
    void SetupLayout(EQuestInfoType type);
    // Needs questData, which it reads without a check.
    std::array<std::string, 3> ConditionTexts() const;
    bool StartEnterTutorial();

    Ref<QuestInfoBgModule> bgModule;
    Ref<QuestInfoTitleModule> titleModule;
    Ref<QuestInfoPowerModule> powerModule;
    Ref<QuestInfoDescriptionModule> descriptionModule;
    Ref<QuestInfoMatchModule> matchModule;
    Ref<QuestInfoPVPModule> pvpModule;
    Ref<QuestInfoTempleMatchModule> templeModule;
    Ref<QuestInfoWorldWarModule> worldWarModule;
    Ref<QuestInfoRewardModule> rewardModule;
    Ref<QuestInfoSpDescriptionModule> spDescriptionModule;
    Ref<QuestEnterModule> enterModule;
    Ref<QuestQuataModule> quotaModule;
    // questRewardMilestone is shown for the WorldBoss layout only. starRewards appears in a
    // review, or when the quest has drops or rewards.
    Ref<NorvaneButton> questRewardMilestone, starRewards;
    Ref<QuestInfoMiniMap> miniMap;
    Ref<BanHint> banHint;
    Ref<SceneBuffHint> sceneBuffHint;

    // Held as a shared pointer; OnDestroy disposes the model that is bound at that time.
    Shared<QuestInfoVM> viewModel;
    // Null until the first quest data arrives, so methods that can run earlier, such as Open and
    // ShowQuestStarRewardTip, test it.
    Shared<const QuestData> questData;
    // isReview selects the kind of star tip; isOpen makes Close effective once per Open.
    bool isReview = false, isOpen = false;
    // Replaced only by WorldBoss quests, so it keeps the last boss list while other layouts are
    // shown.
    std::vector<BossReward> bossRewards;
};

}  // namespace game
