/*
 * Shows one quest before battle and redraws whenever the bound view model changes. Binding a model
 * attaches handlers to its properties; the handler for the quest data stores the quest, clears
 * leftovers of the previous one, picks a layout, fills the modules and then sets their visibility.
 * The other handlers pass deck, battlefield and power changes on to the mini map and the power
 * displays. Open and Close share a flag that keeps closing from running twice, and the model is
 * disposed only when the screen is destroyed.
 */
#include "game/ui/quest/entry/ui_quest_info.h"

#include "game/battle/buffs/scene_buff_hint.h"
#include "game/competitive/boss/ui_world_boss_reward.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/ban_hint.h"
#include "game/ui/quest/entry/quest_info_mini_map.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER_SCREEN(UIQuestInfo, UIQuestInfo::AssetName)

namespace {

// Named quest types are matched first, and IsBossQuest is asked only for the rest. A PVP quest
// thus gets a match layout whatever IsBossQuest would say.
EQuestInfoType LayoutOf(const QuestUnionData& data) {
    switch (data.Info.QuestData->QuestType) {
        case EQuestType::Temple: return EQuestInfoType::Temple;
        case EQuestType::PVP: return data.Property.PVPType == EPVPType::Friend ? EQuestInfoType::FriendPVP : EQuestInfoType::PVP;
        case EQuestType::WorldWar:
        case EQuestType::WorldWarPVP: return EQuestInfoType::Worldwar;
        default: return data.Info.QuestData->IsBossQuest() ? EQuestInfoType::WorldBoss : EQuestInfoType::Normal;
    }
}

}  // namespace

void UIQuestInfo::SetBindingViewModel(Shared<QuestInfoVM> to) {
    // Binding the same model again leaves its subscriptions untouched.
    if (to == viewModel) return;
    // The local pointer keeps the old model alive until its handlers have been detached.
    auto old = std::exchange(viewModel, std::move(to));
    OnBindingVMChanged(old.get(), viewModel.get());
}

void UIQuestInfo::OnBindingVMChanged(QuestInfoVM* oldVM, QuestInfoVM* newVM) {
    // One list serves both attaching and detaching, so a property added here is also released when
    // the model changes. Either model may be null, on the first binding or on unbinding.
    auto eachBinding = [this](QuestInfoVM& model, auto apply) {
        apply(model.UnionData, this, &UIQuestInfo::OnQuestUnionDataChanged);
        apply(model.QuotaData, quotaModule.get(), &QuestQuataModule::RefreshQuestCount);
        apply(model.DeckEventData(), this, &UIQuestInfo::OnDeckEventChanged);
        apply(model.BattleFieldTableData(), this, &UIQuestInfo::OnBattleFieldDataChanged);
        apply(model.CurrentDeckData(), this, &UIQuestInfo::OnPlayerDeckChanged);
        apply(model.DeckPower(), this, &UIQuestInfo::OnPlayerDeckPowerChanged);
        apply(model.AvailableUnits(), this, &UIQuestInfo::OnAvailableUnitsChanged);
    };
    if (oldVM) eachBinding(*oldVM, [](auto& property, auto* view, auto handler) { property.OnValueChanged -= {view, handler}; });
    if (newVM) eachBinding(*newVM, [](auto& property, auto* view, auto handler) { property.OnValueChanged += {view, handler}; });
}

void UIQuestInfo::Open(Action<> closed) {
    isOpen = true;
    UICanvasBaseBlur::Open(std::move(closed));
    StartRoutine(this, "blur", IfRunning::Replace, StopWhen::Inactive, StartGetBlurTexture({}));
    // A tutorial unlocks the screen when it ends.
    if (questData && TutorialManager::IsRunning()) Lock();
    else if (!questData || !StartEnterTutorial()) Unlock();
}

// Returns false when the quest has no tutorial, and Open then unlocks the screen. questData must
// be set; Open checks that first.
bool UIQuestInfo::StartEnterTutorial() {
    auto tutorial = GameTable::Tutorial->GetEnterQuestInfoData(questData->Index);
    return tutorial && TutorialExtension::PlayTutorial(tutorial, true);
}

void UIQuestInfo::AfterOpen() {
    if (viewModel) viewModel->OnViewOpened();
}

void UIQuestInfo::Close() {
    // The exchange turns a repeated Close into a no-op, so the mini map and the model are told
    // only once per opening.
    if (!std::exchange(isOpen, false)) return;
    miniMap->Dispose();
    if (viewModel) viewModel->OnViewCloesed();
    UICanvasBaseBlur::Close();
}

void UIQuestInfo::OnDestroy() {
    // Closing only notifies the model. It is disposed here, so it can serve the screen again after
    // a Close.
    if (viewModel) viewModel->Dispose();
}

void UIQuestInfo::OnQuestUnionDataChanged(const QuestUnionData&, const QuestUnionData& data) {
    auto& info = data.Info;
    questData = info.QuestData;
    isReview = data.Property.IsReview;
    // Clears what the previous quest left behind. The ban in particular is set only by the Temple
    // layout, so without this reset it would stay visible on the next quest.
    quotaModule->RefreshQuestCount({}, {});
    SetShown(banHint, false);
    miniMap->SetBannedType({});
    // SceneData may be null here, but the Normal and WorldBoss layouts dereference it in
    // FillModules and need it.
    if (info.SceneData) sceneBuffHint->Set(info.SceneData->SceneEffectBuffId);

    auto type = LayoutOf(data);
    SetupEnterModule(data, type == EQuestInfoType::WorldBoss ? EQuestEnterMode::Red : EQuestEnterMode::Blue);
    bgModule->SetModule(EQuestInfoBgModule::White);
    miniMap->Set(info.SceneData, questData);
    // FillModules reads questData and isReview, so both members have to be set by this point.
    FillModules(type, data);
    SetupLayout(type);
}

// Fills just the modules that the layout uses. FriendPVP and WorldBoss return early because
// SetupLayout hides their star rewards; the other layouts go on to the shared star section. Each
// case dereferences its own data, such as MatchData for PVP and Temple or RankData for FriendPVP,
// which must be present.
void UIQuestInfo::FillModules(EQuestInfoType type, const QuestUnionData& data) {
    constexpr auto worldBossRules = "2400", clanBossRules = "2401";
    auto& info = data.Info;
    descriptionModule->Set(questData->DescriptionMsg());
    switch (type) {
        case EQuestInfoType::Normal:
            titleModule->Set(*questData, *info.SceneData, data.Property.Floor);
            powerModule->Set(questData->PowerLowest, 0);
            break;
        case EQuestInfoType::PVP:
            matchModule->Set(*info.MatchData);
            pvpModule->Set(*info.MatchData);
            break;
        case EQuestInfoType::Temple:
            // EWeapon{} means no ban, and the hint then stays hidden from the reset in
            // OnQuestUnionDataChanged.
            if (info.BanType != EWeapon{}) banHint->Set(info.BanType);
            miniMap->SetBannedType(info.BanType);
            templeModule->Set(*info.MatchData);
            break;
        case EQuestInfoType::Worldwar: worldWarModule->Set(*questData); break;
        case EQuestInfoType::FriendPVP: matchModule->Set(*info.RankData); return;
        case EQuestInfoType::WorldBoss:
            titleModule->Set(*questData, *info.SceneData, data.Property.Floor);
            spDescriptionModule->Set(
                Game::GetMessage(questData->QuestType == EQuestType::ClanBoss ? clanBossRules : worldBossRules));
            // Kept as a member because the list is opened later, by ShowBossRewardList.
            bossRewards = info.BossRewards;
            return;
    }
    SetStarReward(info.QuestStar);
    SetShown(starRewards, isReview || questData->HasDrop() || !questData->questRewards.empty());
}

void UIQuestInfo::SetupEnterModule(const QuestUnionData& data, EQuestEnterMode mode) {
    auto& info = data.Info;
    enterModule->Set({info.RequireId, mode, info.IsQuestCleared, info.CanSweep, info.IsSweepUnlock, info.CanSkip,
                      data.Event.EnterFunction, data.Event.SweepFunction, data.Event.SkipFunction});
}

// Gives three texts in star order. An entry stays empty when the quest has no condition set or the
// condition has no description.
std::array<std::string, 3> UIQuestInfo::ConditionTexts() const {
    std::array<std::string, 3> texts;
    if (questData->ThreeStarId < 1) return texts;
    auto& conditions = GameTable::QuestConditionData(questData->ThreeStarId)->QuestConditionList;
    // The table row needs at least three conditions, as the loop reads indices 0 to 2. The sign of
    // an argument is dropped for display, so -60 reads as 60.
    for (std::size_t i = 0; i < texts.size(); ++i)
        if (!conditions[i].Desciption.empty())
            texts[i] = Game::GetMessage(conditions[i].Desciption, std::abs(conditions[i].Argument));
    return texts;
}

void UIQuestInfo::SetStarReward(const QuestStars& stars) { rewardModule->Set(stars, ConditionTexts()); }

// Sets each listed module to shown or hidden, not just the ones needed, so nothing remains from
// the previous quest's layout. PVP, for example, ends up with the match, PVP and reward modules.
void UIQuestInfo::SetupLayout(EQuestInfoType type) {
    using enum EQuestInfoType;
    SetShown(titleModule, type == Normal || type == WorldBoss);
    SetShown(powerModule, type == Normal);
    SetShown(descriptionModule, type != PVP && type != FriendPVP);
    SetShown(matchModule, type == PVP || type == FriendPVP);
    SetShown(pvpModule, type == PVP);
    SetShown(templeModule, type == Temple);
    SetShown(worldWarModule, type == Worldwar);
    SetShown(rewardModule, type != WorldBoss && type != FriendPVP);
    SetShown(questRewardMilestone, type == WorldBoss);
    SetShown(spDescriptionModule, type == WorldBoss);
}

void UIQuestInfo::OnDeckEventChanged(const DeckEventData&, const DeckEventData& events) { miniMap->SetDeckEvents(events); }

void UIQuestInfo::OnBattleFieldDataChanged(const Shared<const BattleFieldData>&, const Shared<const BattleFieldData>& field) {
    miniMap->Set(field);
}

void UIQuestInfo::OnPlayerDeckChanged(const Shared<PlayerDeckData>&, const Shared<PlayerDeckData>& deck) {
    miniMap->SetPlayerDeckData(*deck);
}

// Both modules get the value whatever the layout, so the one on display is up to date.
void UIQuestInfo::OnPlayerDeckPowerChanged(int, int power) {
    powerModule->SetDeckPower(power);
    pvpModule->SetDeckPower(power);
}

void UIQuestInfo::OnAvailableUnitsChanged(int, int count) { miniMap->SetAvailableUnits(count); }

void UIQuestInfo::ShowQuestStarRewardTip() {
    constexpr auto starGoals = "1986", threeLines = "1996";
    Game::PlayOneShotSFX("sou_001");
    // The click sound plays even before quest data has arrived; the tip itself needs it.
    if (!questData) return;
    // A review lists the three star conditions as text, while a normal visit opens the tip built
    // from the quest itself.
    if (isReview) {
        auto texts = ConditionTexts();
        UITip::OpenMessage(starGoals, threeLines, texts[0], texts[1], texts[2]);
    } else {
        UITip::OpenThreeStarDrop(questData);
    }
}

void UIQuestInfo::ShowBossRewardList() {
    // The callback holds its own copy of the rewards, so it doesn't depend on this screen when it
    // runs.
    WithScreen<UIWorldBossReward>([rewards = bossRewards](UIWorldBossReward& list) {
        list.Init(rewards);
        list.Open();
    });
}

}  // namespace game
