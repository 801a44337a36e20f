/*
 * Lets the player pick a story type, then a chapter, then an episode, and plays that episode in
 * the dialogue screen. Open prepares the data and notifies the first tab; a tab change lists the
 * matching chapters in pooled items, and a chapter toggle builds its episode buttons. typeId,
 * chapterId and dialogIdList carry the choice from one step to the next. Chapter pictures load in
 * a routine of their own, which is stopped before the items are given new pictures or when the
 * window closes.
 */
#include "game/ui/progression/books/ui_story.h"

#include "game/battle/ui/dialogue/ui_dialog_bubble.h"
#include "game/ui/common/row_lists.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(StoryChapter)
REGISTER(StoryEpisodeButton)
REGISTER_SCREEN(UIStory, UIStory::AssetName)

void StoryChapter::SetData(const StoryData& row) {
    bool hasEpisodes = !row.DialogIdList().empty(), isEvent = row.StoryType == EStoryType::SpecialEvent;
    IndexString = isEvent ? MessageOf(row.Name) : Game::GetMessage("2573", row.ChapterId);  // "Chapter {0}"
    indexText->SetText(IndexString);
    titleText->SetText(isEvent ? "" : hasEpisodes ? MessageOf(row.Name) : "???");
    toggle->SetInteractable(hasEpisodes);
    lockIcon->SetActive(!hasEpisodes);
}

void StoryChapter::SetBg(SpritePtr sprite) { SetSpriteOrDisable(*bg, std::move(sprite)); }

void StoryChapter::SetToggle(Action<NorvaneToggle&> callback) { SetToggleHandler(*toggle, std::move(callback)); }

// The parts are already gone when the item is disabled by its destruction.
void StoryChapter::OnDisable() {
    // Silent, so that putting an item back into the pool does not select a chapter. The next user
    // of the item finds it switched off and without the old picture.
    if (toggle) toggle->SetIsOnSilently(false);
    if (bg) SetBg(nullptr);
}

void StoryEpisodeButton::Set(int epId) {
    // The id is the index into dialogIdList, which PlayEpisode reads back. Only the label counts
    // from 1.
    handlerId = epId;
    titleText->SetText(Game::GetMessage("2574", epId + 1));  // "Episode {0}"
}

void UIStory::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIStory::Close};
    chapterPool = {chapterScroll->content->GetObject(), chapterModel->GetObject()};
}

void UIStory::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    // InitTabs needs both typeList and the chapterDic that ResetChapters fills, so it comes last.
    typeList = EnumUtils::AllValues<EStoryType>();
    ClearEntries(*epScroll->content);
    ResetChapters();
    InitTabs();
}

void UIStory::AfterOpen() {
    UICanvasBase::AfterOpen();
    bgEfx->SetActive(true);
}

void UIStory::Close() {
    UICanvasBase::Close();
    bgEfx->SetActive(false);
    // Without this the routine would go on loading pictures for a closed window.
    loadChapterSpriteHandle.Stop();
}

void UIStory::InitTabs() {
    typeId = -1;
    for (std::size_t i = 0; i < submenuToggles.size(); ++i) {
        auto& tab = submenuToggles[i];
        tab->handlerId = int(i);
        SetToggleHandler(*tab, {this, &UIStory::OnTabChanged});
        tab->labelText->SetText(Game::GetEnumMessage(typeList.at(i)));
        // A tab is shown only if at least one story has its type.
        SetShown(tab, std::ranges::any_of(chapterDic, [&](auto& entry) { return entry.second->StoryType == typeList.at(i); }));
    }
    submenuToggleGroup->ResetAllToggle();
    // Leads to OnTabChanged, which sets typeId and fills the list for the first time.
    submenuToggleGroup->NotifyToggles(0);
}

void UIStory::ResetChapters() {
    chapterId = -1;
    chapterDic = GameTable::Story->DataMap;
    chapterShowList.clear();
    chapterContent->SetActive(false);
    ScrollToTop(*chapterScroll);
    chapterPool.ReturnAll();
}

void UIStory::OnTabChanged(NorvaneToggle& tab) {
    if (!tab.IsOn()) return;
    typeId = tab.handlerId;
    // ListChapters appends to chapterShowList, so the old ids have to be cleared first or they
    // would be listed twice.
    ResetChapters();
    if (chapterDic.empty()) LogInfo("chapterDic is null.");
    ListChapters();
    ShowChapters();
}

void UIStory::ListChapters() {
    if (typeId < 0) {
        LogError("ERROR: 未賦值typeId");  // has no type id
        return;
    }
    for (auto& [id, story] : chapterDic)
        if (story->StoryType == typeList.at(std::size_t(typeId))) chapterShowList.push_back(id);
}

void UIStory::ShowChapters() {
    ChapterImages images;
    for (int id : chapterShowList) {
        auto& story = *chapterDic.At(id);
        auto& item = TakeRow(chapterPool);
        item.SetData(story);
        // The title is copied, because IndexString changes when the pool gives the item to another
        // chapter.
        auto onToggled = [this, id, title = item.IndexString](NorvaneToggle& toggle) {
            if (toggle.IsOn()) SelectChapter(id, title);
        };
        item.SetToggle({this, onToggled});
        if (!story.ChapterPic.empty()) images.emplace_back(story.ChapterPic, &item);
    }
    // The items are reused, so a routine from the previous tab could put its pictures on the wrong
    // chapters.
    loadChapterSpriteHandle.Stop();
    loadChapterSpriteHandle =
        StartRoutine(this, "images", IfRunning::Parallel, StopWhen::Destroyed, LoadChapterSprites(std::move(images)));
}

Routine UIStory::LoadChapterSprites(ChapterImages images) {
    for (auto& [address, item] : images) {
        // The optional tells "still loading" from "loaded without a sprite"; a null sprite also
        // ends the wait, so one missing picture does not hold up the rest. It is shared because
        // the callback may still come after the routine was stopped.
        auto loaded = MakeShared<std::optional<SpritePtr>>();
        Game::LoadUIImage(address, {this, [loaded](SpritePtr sprite) { *loaded = std::move(sprite); }});
        co_await Until([&] { return loaded->has_value(); });
        item->SetBg(**loaded);
    }
}

void UIStory::SelectChapter(int storyId, const std::string& title) {
    chapterId = storyId;
    // Each entry is the first dialogue line of one episode, so the length of the list is the
    // number of episode buttons.
    dialogIdList = chapterDic.At(storyId)->DialogIdList();
    chapterContent->SetActive(true);
    contentTitle->SetText(title);
    ScrollToTop(*epScroll);
    ClearEntries(*epScroll->content);
    for (int i = 0; i < std::ssize(dialogIdList); ++i) {
        // Each story type has its own button model, at the index of its tab.
        auto& episode = AddEntry(epModels.at(std::size_t(typeId)), *epScroll->content);
        episode.Set(i);
        episode.OnClick += {this, &UIStory::PlayEpisode};
    }
}

void UIStory::PlayEpisode(NorvaneButton& episode) {
    dialogIndex = dialogIdList.at(std::size_t(episode.handlerId));
    auto& story = *chapterDic.At(chapterId);
    auto describe = [&](std::string_view pattern) {
        return Format(pattern, story.StoryType, story.ChapterId, episode.handlerId + 1);
    };
    // An episode whose first line is not in the table is only logged, and the dialogue screen
    // stays closed.
    auto line = GameTable::Dialog->Find(dialogIndex);
    if (!line) {
        // "The story has no first line"
        LogError(describe("未填入起始對話索引，無法開啟回顧劇情UI: {0} , Chapter {1} , Episode {2} "));
        return;
    }
    WithScreen<UIDialogBubble>([=](UIDialogBubble& dialogue) {
        dialogue.Set(line, /*isTutorial=*/false, /*clearCache=*/true, /*forceHideSkip=*/false);
        dialogue.Open();
    });
    LogInfo(describe("開啟回顧劇情UI: {0} , Chapter {1} , Episode {2} "));  // replays the story
}

}  // namespace game
