// The panel that floats over the stage at the center of the world map, and leads into its chapter or event.
#pragma once
#include "game/ui/screen.h"

namespace game {

class WorldMapStageEntry : public Component {
    COMPONENT(WorldMapStageEntry, Component)
    FIELDS(rectTransform, canvasGroup, btn, lockPanel, unlockPanel, numText, nameText, securityText, prosperityText,
           islandDeadlineText, collabDeadlineText, starCrumbEfx, btnBg, mainstoryCanvasGroup, islandCanvasGroup,
           collabCanvasGroup, miniGameBtn, miniGameText, miniGameClearIcon, farthestRight)

public:
    void OnMainStoryDifficultyChanged();
    Routine StartShow(std::string id);
    Routine StartHide();

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDestroy() override;

private:
    void StartCountdowns();
    void RemoveCountdowns();
    Shared<RealTimer> StartCountdown(std::string key, std::optional<std::int64_t> deadline, const Ref<NorvaneText>& text);
    void ShowChapter(int index);
    void SetEntrance(Action<NorvaneButton&> enter);

    Ref<RectTransform> rectTransform;
    Ref<CanvasGroup> canvasGroup, lockPanel, unlockPanel, mainstoryCanvasGroup, islandCanvasGroup, collabCanvasGroup;
    Ref<NorvaneButton> btn;
    Ref<NorvaneText> numText, nameText, securityText, prosperityText, islandDeadlineText, collabDeadlineText, miniGameText;
    Ref<ParticleSystem> starCrumbEfx;
    Ref<NorvaneMultiStateImage> btnBg;
    Ref<GameProgressButton> miniGameBtn;
    Ref<Image> miniGameClearIcon;
    float farthestRight = 0;  // from the right edge, so that it stays beside the chapter list

    Shared<const MainStoryData> stageData;
    std::string stageId;
    bool isHiding = false;
    std::set<std::string> accessibleStageIds;
    Shared<RealTimer> islandTimer, collabTimer;
};

}  // namespace game
