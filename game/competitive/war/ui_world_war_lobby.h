// The base screen of the world war scene. It passes drags and taps to the map below it, shows the player's camp and the time left
// in the cycle, and leads to the war's other screens.
#pragma once
#include "game/competitive/war/tile_viewer.h"

namespace game {

// Relays the pointer events on the map.
class WorldWarMapArea : public Component, public PointerClickHandler, public BeginDragHandler, public DragHandler {
    COMPONENT(WorldWarMapArea, Component)
    FIELDS()

public:
    void OnPointerClick(const PointerEvent& e) override { onClick(e); }
    void OnBeginDrag(const PointerEvent& e) override { onBeginDrag(e); }
    void OnDrag(const PointerEvent& e) override { onDrag(e); }

    Event<const PointerEvent&> onClick, onBeginDrag, onDrag;
};

struct CampViewButton {
    Ref<Object> button;  // has a child named "prompt"
    std::vector<int> campIds;
    FIELDS(button, campIds)
};

class UIWorldWarLobby : public UICanvasBase {
    COMPONENT(UIWorldWarLobby, UICanvasBase)
    FIELDS(eventTrigger, backButton, refreshHintText, tileView, zoomToggle, myWorldWarDataView, chatButton, oldCycleResultButton,
           cycleRewardButton, campViewButton, quickTileViewInputField, quickTileViewButton, myCampIcon, myCampText, myCampBg,
           worldwarSeasonBG, worldwarPeriod, worldwarTitle, worldwarUpdateCount, hotWarContain, notHotWarContain,
           hotWarUpdateCount, tileProjectorRoot, tileHintRef, labelSwitchButton, labelMainPanel, labelMyResourcePanel,
           labelMainPanelArrowSign, gachaButton, martButton)
    METHODS(SwitchUpperPanel, ShowHotWarTips, OpenWorldWarBanner)

public:
    static constexpr const char* AssetName = "ui_worldwar_lobby";
    static bool CheckWorldWarPrompt(PromptNode&) { return false; }

    // Both are called again for each new war detail.
    void Init();
    void InitWorldWarCounter(int counter);

    void Open(Action<> closed = {}) override;
    void GetBackButtonClick() override;
    void EnableCanvas();
    void DisableCanvas();

    void OnClickMap(const PointerEvent& e);
    void OnBeginDrag(const PointerEvent& e);
    void OnDragMap(const PointerEvent& e);
    void SetTileView(const PointerEvent& e);
    void ForceOpenTileView(WorldWarTile& worldWarTile, bool open);  // for boss tiles only
    void QuickViewValueChange();
    void QuickViewTile();

    void SwitchUpperPanel();
    void ShowHotWarTips();
    // Switches the display to "no hot war"; returns 0.
    int CheckIsHotWar();

    void OnButtonClickCampMainInfo();
    void OpenGachaUI();
    void OpenMartUI();
    void OpenChatUI(const EventArguments& args);  // the first argument, if any, is the channel
    void OpenWorldWarBanner();
    void OpenCycleRewardUI();

    Ref<TileViewer> tileView;

protected:
    void Awake() override;
    void Start() override;

private:
    template <class Window, class F> void OpenWindow(F open);
    void ShowSeason();
    Routine CountDown();
    bool SelectTile(WorldWarTile& tile, Vector3 anchor);  // returns whether the player's camp can invade it
    void OnZoomToggle(NorvaneToggle& toggle);
    Routine RestoreTileView();
    void Leave();

    Ref<WorldWarMapArea> eventTrigger;
    Ref<NorvaneButton> backButton, myWorldWarDataView, chatButton, oldCycleResultButton, cycleRewardButton, quickTileViewButton;
    Ref<NorvaneButton> labelSwitchButton, gachaButton, martButton;
    Ref<NorvaneToggle> zoomToggle;
    Ref<InputField> quickTileViewInputField;
    std::vector<CampViewButton> campViewButton;
    Ref<Image> myCampIcon, myCampBg, worldwarSeasonBG;
    Ref<NorvaneText> refreshHintText, myCampText, worldwarPeriod, worldwarTitle, worldwarUpdateCount, hotWarUpdateCount;
    Ref<Object> hotWarContain, notHotWarContain, labelMyResourcePanel;
    Ref<RectTransform> tileProjectorRoot, labelMainPanel, labelMainPanelArrowSign;
    Ref<WorldWarTileHint> tileHintRef;

    Ref<Camera> uiCamera;
    OrderedMap<int, Ref<WorldWarTileHint>> tileHintDic;  // by tile number
    Shared<WorldWarInfo> curWorldWarInfo;                // null if no war has started
    DateTime startTime, endTime;
    int curFocusKey = 0;
    int counterdown = -1, hotWarCounterdown = -1;  // seconds; i.e. countdown
    bool isHotWar = false;

public:
    // Unused interface (docs/architecture.md)
    void UpdateHintPos(const Camera& sceneCamera, const Camera& canvasCamera, const std::vector<WorldWarTile*>& tiles);
    static bool CheckTilesTimeZone(EWorldWar_BlockAreaType) { return true; }  // every area is always open
};

}  // namespace game
