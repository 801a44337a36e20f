// Replays the dialogues of the story chapters that the player has reached.
#pragma once
#include "game/ui/screen.h"

namespace game {

class StoryChapter : public Component {
    COMPONENT(StoryChapter, Component)
    FIELDS(toggle, indexText, titleText, bg, lockIcon)

public:
    void SetData(const StoryData& row, Action<> onSelected);
    const std::string& IndexString() const { return indexText->Text(); }

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> indexText, titleText;
    Ref<Image> bg;
    Ref<Object> lockIcon;
};

class UIStory : public UICanvasBase {
    COMPONENT(UIStory, UICanvasBase)
    FIELDS(submenuToggleGroup, chapterScroll, chapterModel, chapterContent, contentTitle, epScroll, epModel)

public:
    static constexpr const char* AssetName = "ui_story";

    void Open(Action<> closed = {}) override;

protected:
    void Awake() override;

private:
    void ShowChapters(EStoryType type);
    void ShowEpisodes(const Shared<const StoryData>& story, const std::string& title);

    Ref<NorvaneToggleGroup> submenuToggleGroup;  // the handler ids are the story types
    Ref<ScrollView> chapterScroll, epScroll;
    Ref<StoryChapter> chapterModel;
    Ref<Object> chapterContent;
    Ref<NorvaneText> contentTitle;
    Ref<NorvaneButton> epModel;
};

}  // namespace game
