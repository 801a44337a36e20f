// The celebrations of a finished chapter. Their layout parts are "world_stage_clear" and "area_all_clear".
#pragma once
#include "game/ui/screen.h"

namespace game {

// A banner with the chapter's name that shows for about 2.4 seconds.
class WorldStageClear : public Component {
    COMPONENT(WorldStageClear, Component)
    FIELDS(tween, stageName)

public:
    void SetStageName(std::string_view name) { stageName->SetText(name); }
    void Play(Action<> completed);

private:
    Routine Perform();

    Ref<TweenPlayer> tween;
    Ref<NorvaneText> stageName;
    Action<> onComplete;
};

// The panel that the area map shows after a chapter's last boss. Closing it leads home, except in an event chapter.
class AreaAllClear : public Component {
    COMPONENT(AreaAllClear, Component)
    FIELDS(closeBtn, tweenPlayer, stageClear)

public:
    using Chapter = Shared<const MainStoryData>;

    // Only an event chapter calls back: onStayOnMap when the panel starts to close, so that the map can stop its fireworks and
    // show its interface again, and `closed` at the end.
    void Open(Chapter clearedChapter, Action<> stayOnMap, Action<> closed);
    void Close();
    void PlayStageClear(const MainStoryData& mainstoryData, Action<> onComplete);
    void OnCloseButtonClicked(NorvaneEmptyButton&);
    void OnReturnWorldMap();

protected:
    void Awake() override { closeBtn->OnClick += {this, &AreaAllClear::OnCloseButtonClicked}; }
    void OnEnable() override;

private:
    Routine EnableCloseButton();
    void CelebrateEventChapter();

    Ref<NorvaneEmptyButton> closeBtn;
    Ref<TweenPlayer> tweenPlayer;
    Ref<WorldStageClear> stageClear;
    Chapter chapter;
    Action<> onStayOnMap, onClosed;
};

}  // namespace game
