// Replays the dialogues of the story chapters that the player has reached.
#pragma once
#include "framework/core/placeable_pool.h"
#include "game/ui/screen.h"

namespace game {

// The tabs are made from these values in order. A new type therefore needs a toggle in
// submenuToggles and a model in epModels at the same index.
ATTRIBUTES(EStoryType, StringAttribute, {MainStory, "2576"}, {SpecialEvent, "2577"}, {Memoir, "3615"})

class StoryChapter : public Component {
    COMPONENT(StoryChapter, Component)
    FIELDS(toggle, indexText, titleText, bg, lockIcon)

public:
    // Sets IndexString too, so it has to run before anyone reads that.
    void SetData(const StoryData& row);
    void SetBg(SpritePtr sprite);
    void SetToggle(Action<NorvaneToggle&> callback);

    // The chapter's label, which UIStory also uses as the heading above the episodes.
    std::string IndexString;

protected:
    void OnDisable() override;

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> indexText, titleText;
    Ref<Image> bg;
    Ref<Object> lockIcon;
};

// The inherited handlerId carries the episode's index, so one click handler serves all episodes.
class StoryEpisodeButton : public NorvaneButton {
    COMPONENT(StoryEpisodeButton, NorvaneButton)
    FIELDS(titleText)

public:
    void Set(int epId);  // from 0

private:
    Ref<NorvaneText> titleText;
};

// The chapter items are pooled and reused between tabs, while the episode buttons are cleared and
// created anew for each chapter.
class UIStory : public UICanvasBase {
    COMPONENT(UIStory, UICanvasBase)
    FIELDS(closeBtn, bgEfx, submenuToggleGroup, submenuToggles, chapterScroll, chapterModel, chapterContent, contentTitle,
           epScroll, epModels)

public:
    static constexpr const char* AssetName = "ui_story";

    void Open(Action<> closed = {}) override;
    void Close() override;

protected:
    void Awake() override;
    void AfterOpen() override;

private:
    using ChapterImages = std::vector<std::pair<std::string, Ref<StoryChapter>>>;  // with their addresses

    void InitTabs();
    // Forgets the chosen chapter and empties the list, but keeps typeId.
    void ResetChapters();
    void OnTabChanged(NorvaneToggle& tab);
    // Appends to chapterShowList and expects it to be empty.
    void ListChapters();
    void ShowChapters();
    Routine LoadChapterSprites(ChapterImages images);
    void SelectChapter(int storyId, const std::string& title);
    void PlayEpisode(NorvaneButton& episode);

    Ref<NorvaneButton> closeBtn;
    Ref<Object> bgEfx, chapterContent;
    Ref<NorvaneToggleGroup> submenuToggleGroup;
    std::vector<Ref<NorvaneToggle>> submenuToggles;  // one for each entry of typeList, like epModels
    Ref<ScrollView> chapterScroll, epScroll;
    Ref<StoryChapter> chapterModel;
    Ref<NorvaneText> contentTitle;
    std::vector<Ref<StoryEpisodeButton>> epModels;

    std::vector<EStoryType> typeList;
    // Reloaded from the story table by ResetChapters, and the source for tabs, list and playback.
    OrderedMap<int, Shared<const StoryData>> chapterDic;
    // chapterShowList has the ids of the chosen type's stories; dialogIdList has the first line of
    // each episode in the chosen chapter.
    std::vector<int> chapterShowList, dialogIdList;
    // typeId is an index into typeList, not the enum value. -1 means that nothing is chosen.
    int typeId = -1, chapterId = -1, dialogIndex = 0;
    PlaceablePool<StoryChapter> chapterPool;
    // Kept so that a new list or Close can stop the loading.
    RoutineHandle loadChapterSpriteHandle;
};

}  // namespace game
