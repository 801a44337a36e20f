#include "game/maps/world/ui_world.h"

#include "game/battle/ui/clear/area_all_clear.h"
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/map_utils.h"
#include "game/maps/world/world_area_selection.h"
#include "game/maps/world/world_map_camera.h"
#include "game/maps/world/world_map_stage.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/shell/text/message_index.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/books/ui_memoir.h"
#include "game/ui/progression/books/ui_story.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/mall_pop_up_manager.h"

namespace game {

REGISTER(WorldMapDragArea)
REGISTER_SCREEN(UIWorld, UIWorld::AssetName)

namespace {

constexpr EMainStoryDifficulty difficulties[] = {EMainStoryDifficulty::Level1, EMainStoryDifficulty::Level2,
                                                 EMainStoryDifficulty::Level3};

// Null if no chapter is finished.
Shared<const MainStoryData> LastFinishedChapter(const Game::Stories& unlocked) {
    if (!unlocked.empty() && Game::HasQuestClear(unlocked.back()->EndQuest)) return unlocked.back();
    return unlocked.size() < 2 ? nullptr : unlocked[unlocked.size() - 2];
}

}  // namespace

void WorldMapDragArea::OnDrag(const PointerEvent& e) {
    if (WorldMapCamera::Instance) WorldMapCamera::Instance->AddForce({-e.delta.x, 0, -e.delta.y});
}

void UIWorld::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIWorld::OnClose};
    memoirBtn->OnClick += {this, &UIWorld::OnClickMemoirBtn};
    storyBtn->OnClick += {this, &UIWorld::OnClickStoryBtn};
    m_StoryUnlock = GameTable::Parameter->StoryUnlock();
    SetShown(storyBtn, m_StoryUnlock != -1);
    SetShown(memoirBtn, RoundHalfEven(GameTable::Parameter->TryGetValue("HIS_LAST", -1)) > 0);
    for (auto difficulty : difficulties) {
        auto onToggled = [=, this](NorvaneToggle& toggle) {
            if (toggle.IsOn()) SelectDifficulty(difficulty);
        };
        ToggleOf(difficulty).OnValueChanged += {this, onToggled};
    }
}

NorvaneToggle& UIWorld::ToggleOf(EMainStoryDifficulty difficulty) const {
    return *std::array{level1Toggle, level2Toggle, level3Toggle}.at(std::size_t(difficulty));
}

void UIWorld::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    PlayOpening();

    oldDifficulty = Game::MainStoryDifficulty();
    levelToggleGroup->ResetAllToggle();
    ToggleOf(oldDifficulty).SetIsOn(true, /*useCallback=*/true);

    if (auto arrival = DynamicCast<WorldMapSceneArgument>(Game::SceneManager().SceneArgument()))
        ShowWorld(std::exchange(arrival->PlayUnlock, false));
    ScrollForTutorial();
}

void UIWorld::SelectDifficulty(EMainStoryDifficulty difficulty) {
    if (Game::MainStoryDifficulty() != difficulty) Game::SetMainStoryDifficulty(difficulty);
    BuildList();
    if (difficulty == EMainStoryDifficulty::Level2) {
        Game::PromptCache()->NewMainStoryHard = false;
        Game::PromptManager().CheckNode("newMainstoryHard");
    } else if (difficulty == EMainStoryDifficulty::Level3) {
        Game::PromptCache()->NewMainStoryExpert = false;
        Game::PromptManager().CheckNode("newMainstoryExpert");
    }
}

void UIWorld::BuildList() {
    ClearEntries(*selectionScroll->content);
    selections.clear();
    ScrollToTop(*selectionScroll);

    auto difficulty = Game::MainStoryDifficulty();
    auto unlocked = Game::GetAccessibleMainStoryData(difficulty);
    for (auto& chapter : Game::GetOpenedMainStoryData(difficulty)) {
        auto& entry = AddEntry(selectionSample, *selectionScroll->content);
        if (std::ranges::count(unlocked, chapter)) entry.Unlock();
        entry.Set(chapter);
        if (selections.empty() && TutorialManager::IsRunning())
            TutorialUiTag::Attach(entry.GetObject(), "world_first_stage", &entry.Button());
        selections.emplace_back(&entry);
    }
}

void UIWorld::ShowWorld(bool playUnlock) {
    if (!controller) controller = World::Find<WorldMapStageController>();
    auto unlocked = Game::GetAccessibleMainStoryData(EMainStoryDifficulty::Level1);
    if (!controller || unlocked.empty()) return;

    auto finished = playUnlock ? LastFinishedChapter(unlocked) : nullptr;
    WorldMapCamera::Instance->FocusOnImmediately((finished ? finished : unlocked.back())->Index);
    controller->Init(bool(finished));
    if (!finished) return;

    inputOff = ScopedInputOff();
    stageClear->SetStageName(finished->NameMsg());
    stageClear->Play({this, [this] { controller->UnlockNewStage({this, &UIWorld::OnChapterUnlocked}); }});

    static constexpr auto rewardKey = "RECOVER_MAP_SUCCESS";
    if (UIGetRewardBubble::HasReward(rewardKey))
        WithScreen<UIGetRewardBubble>([](UIGetRewardBubble& bubble) { bubble.Open(rewardKey, {}); });
}

void UIWorld::OnChapterUnlocked() {
    inputOff.Release();
    Game::PlayOneShotSFX("sou_033");
    auto quest = Game::LastBattleQuest();
    if (quest && quest->QuestType == EQuestType::AreaMapStage && IsLastQuestOfChapter(quest->Index))
        MallPopUpManager::instance().SendEvent(EmallEventType::QuestClear, {quest->Index});
}

void UIWorld::ScrollForTutorial() {
    constexpr std::pair<int, std::size_t> entryByTutorial[] = {{100, 4}, {148, 8}, {149, 5}};
    if (!TutorialManager::IsRunning()) return;
    for (auto [tutorial, entry] : entryByTutorial)
        if (TutorialManager::instance().CurTutorialIndex() == tutorial) ScrollTo(entry);
}

void UIWorld::ScrollTo(std::size_t entry) {
    if (selections.empty()) return;
    auto& content = *selectionScroll->content;
    RebuildLayoutNow(content);
    auto heightOf = [this](std::size_t i) { return RectTransform::Of(*selections[i]).AnchoredPosition().y; };
    float target = heightOf(0) - heightOf(std::min(entry, selections.size() - 1));
    float scrollable = std::max(0.f, content.Size().y - selectionScroll->viewport->Size().y);
    content.SetAnchoredPosition({content.AnchoredPosition().x, std::min(target, scrollable)});
}

void UIWorld::OnClose() {
    auto area = DynamicCast<AreaMapSceneArgument>(Game::SceneManager().SceneArgument());
    if (area && Game::MainStoryDifficulty() != oldDifficulty) {
        for (auto& chapter : Game::GetAccessibleMainStoryData(Game::MainStoryDifficulty())) {
            if (chapter->IndexNormal() != area->MainStoryData->IndexNormal()) continue;
            Game::LoadScene(MakeShared<AreaMapSceneArgument>(chapter, true, 0));
            return;
        }
        Game::SetMainStoryDifficulty(oldDifficulty);
    }
    Close();
}

void UIWorld::Close() {
    UICanvasBase::Close();
    ClearEntries(*selectionScroll->content);
    selections.clear();
}

void UIWorld::Unlock() {
    UICanvasBase::Unlock();
    for (auto& entry : selections) entry->CheckMiniGameComplete();
    selectionScroll->SetEnabled(!TutorialManager::IsRunning());
}

void UIWorld::OnClickMemoirBtn() {
    constexpr int firstMemoirQuest = 610111;
    int required = GameTable::QuestData(firstMemoirQuest)->RequiredQuest;
    if (required > 0 && !Game::HasQuestClear(required)) {
        Game::ShowMessageBox("2216", {});  // the memoirs are still locked
        return;
    }
    WithScreen<UIMemoir>([](UIMemoir& memoir) { memoir.OpenWithNewModel(); });
}

void UIWorld::OnClickStoryBtn() {
    if (m_StoryUnlock == 0 || Game::HasQuestClear(m_StoryUnlock)) OpenScreen<UIStory>();
    else Game::ShowMessageBoxWithMsg(MessageIndex::GetStoryUnlockMsg(m_StoryUnlock), {});
}

void UIWorld::OnClickOpenMartUI() {
    Lock();
    if (!WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Diamond, {}); })) Unlock();
}

}  // namespace game
