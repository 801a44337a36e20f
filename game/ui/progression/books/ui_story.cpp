#include "game/ui/progression/books/ui_story.h"

#include "game/battle/ui/dialogue/ui_dialog_bubble.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(StoryChapter)
REGISTER_SCREEN(UIStory, UIStory::AssetName)

namespace {

void PlayEpisode(const StoryData& story, int number, int dialogId) {
    auto line = GameTable::Dialog->Find(dialogId);
    if (!line) {
        LogError(Format("未填入起始對話索引，無法開啟回顧劇情UI: {0} , Chapter {1} , Episode {2} ", story.StoryType,
                        story.ChapterId, number));
        return;
    }
    WithScreen<UIDialogBubble>([=](UIDialogBubble& dialogue) {
        dialogue.Set(line, false, true, false);
        dialogue.Open();
    });
    LogInfo(Format("開啟回顧劇情UI: {0} , Chapter {1} , Episode {2} ", story.StoryType, story.ChapterId, number));
}

}  // namespace

void StoryChapter::SetData(const StoryData& row, Action<> onSelected) {
    bool hasEpisodes = !row.DialogIdList().empty(), isEvent = row.StoryType == EStoryType::SpecialEvent;
    indexText->SetText(isEvent ? MessageOf(row.Name) : Game::GetMessage("2573", row.ChapterId));
    titleText->SetText(isEvent ? "" : hasEpisodes ? MessageOf(row.Name) : "???");
    toggle->SetInteractable(hasEpisodes);
    lockIcon->SetActive(!hasEpisodes);
    toggle->OnValueChanged += {this, [=, this] {
                                   if (toggle->IsOn()) onSelected();
                               }};
    SetSpriteOrDisable(*bg, nullptr);
    if (!row.ChapterPic.empty())
        Game::LoadUIImage(row.ChapterPic, {this, [this](SpritePtr sprite) { SetSpriteOrDisable(*bg, sprite); }});
}

void UIStory::Awake() {
    UICanvasBase::Awake();
    submenuToggleGroup->OnToggleValueChanged +=
        {this, [this](int index, bool) { ShowChapters(EStoryType((*submenuToggleGroup)[index].handlerId)); }};
}

void UIStory::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    for (auto& tab : submenuToggleGroup->Toggles())
        SetShown(tab, bool(GameTable::Story->First([&](auto& row) { return int(row.StoryType) == tab->handlerId; })));
    submenuToggleGroup->NotifyToggles(0);
}

void UIStory::ShowChapters(EStoryType type) {
    chapterContent->SetActive(false);
    ClearEntries(*chapterScroll->content);
    ScrollToTop(*chapterScroll);
    for (auto& story : GameTable::Story->Where([=](auto& row) { return row.StoryType == type; })) {
        auto& item = AddEntry(chapterModel, *chapterScroll->content);
        item.SetData(*story, {&item, [=, this, &item] { ShowEpisodes(story, item.IndexString()); }});
    }
}

void UIStory::ShowEpisodes(const Shared<const StoryData>& story, const std::string& title) {
    chapterContent->SetActive(true);
    contentTitle->SetText(title);
    ClearEntries(*epScroll->content);
    ScrollToTop(*epScroll);
    for (int number = 0; int dialogId : story->DialogIdList()) {
        auto& episode = AddEntry(epModel, *epScroll->content);
        episode.labelText->SetText(Game::GetMessage("2574", ++number));
        episode.OnClick += {this, [=] { PlayEpisode(*story, number, dialogId); }};
    }
}

}  // namespace game
