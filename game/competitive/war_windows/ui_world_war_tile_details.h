// One tile of the world war map in full: its holder, level and investors, and the buttons to invade it or invest in it.
#pragma once
#include "game/competitive/forward.h"
#include "game/competitive/war_windows/focused_tile.h"
#include "game/competitive/war_windows/ui_resource_point_tip.h"
#include "game/competitive/widgets/rank_widgets.h"

namespace game {

// One investor of a tile.
class InvesterModule : public Component {
    COMPONENT(InvesterModule, Component)
    FIELDS(sort, playerName, outputSum, campSprite)

public:
    // The text made by ToText(num) is a temporary that lives until Show returns, so Show may read
    // the view it gets but must not keep it.
    void Refresh(const TileMemberData& data, int num) { Show(ToText(num), data.userName, data.userStar, data.campId); }

private:
    // Takes the rank as text rather than as a number, which leaves a caller free to show something
    // other than a position.
    void Show(std::string_view rank, const std::string& name, std::int64_t stars, int campId);

    Ref<NorvaneText> sort, playerName, outputSum;
    Ref<Image> campSprite;

public:
    // Unused interface (docs/architecture.md)
    void RefreshMe(const PlayerTileData& data);
    // Passes a record with nothing filled in, so RefreshMe has to accept default values.
    void RefreshMeNone() { RefreshMe({}); }
};

// The strength of one camp, or of the monsters, on a tile.
class TileCampBlockModule : public Component {
    COMPONENT(TileCampBlockModule, Component)
    FIELDS(ocupyPos, noneOcupyPos, blockRect, ocupySymbol, garyCover, blockValueText)

public:
    // The two overloads differ in their number of arguments, so a lone number is never taken for
    // the isOcupy flag.
    void Set(std::int64_t value);
    void Set(bool isOcupy, std::int64_t value);

private:
    Vector2 ocupyPos, noneOcupyPos;  // i.e. occupy
    Ref<RectTransform> blockRect;
    Ref<Object> ocupySymbol, garyCover;  // i.e. grey, occupy
    Ref<NorvaneText> blockValueText;
};

// Init brings the data of one tile and fills the labels at once: the tests read them without
// calling Open. The tile in question is held in focus, through which the guardian's deck is
// opened.
class UIWorldWarTileDetails : public UICanvasBase {
    COMPONENT(UIWorldWarTileDetails, UICanvasBase)
    FIELDS(tileNameText, tileLvText, protecterName, protecterTitle, tileCampSprite, campHead, historyScrollView, noHistoryView,
           rowSample, starInvestPanel, investdetailPanel, backButton, monsterBlock, lancelotBlock, lionheartBlock,
           investDetailContentRect, investDetailBuffContent, investLv1Image, investLv2Image, investLv3Image, investLv4Image,
           investLv1Text, investLv2Text, investLv3Text, investLv4Text, investLv1BuffText, investLv2BuffText, investLv3BuffText,
           investLv4BuffText, resourcePointTip, btnViewPVPData, btnViewTileLvInfo, btnTileInvest, btnTileInvest_already,
           btnTileInvade, btnTileInvade_guaridanCase, btnTileInvade_enemyCase, btnTileInvest_enemyCase,
           btnTileInvest_already_enemyCase, btnContainNormalCase, btnContainEnemyCase, guaridanBonusObj, guaridanBonusRatio,
           outputEffect)
    METHODS(OnButtonClickStarInvestClose, ShowInvestDetail)

public:
    static constexpr const char* AssetName = "ui_worldwar_tile_details";

    // A null baseTileData means that monsters hold the tile.
    void Init(const BaseTileData* baseTileData, WorldWarTile& worldWarTile, const DGetTile& dGetTile, bool isInvadeable,
              EWorldWar_TagType flagNum);
    // The reference points into this window, so it follows later changes of the focus and must not
    // outlive the window.
    const FocusedTile& Focus() const { return focus; }

    // Default arguments follow the static type of the call, so this one applies only to callers
    // that hold a UIWorldWarTileDetails, not to a call through the base.
    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;  // hides an open panel first

    void OnViewPvpDataClick() { focus.ViewGuardianDeck(); }
    void OnInvestButtonClick();
    void OnInvadeButtonClick();
    void OnInvadeGuaridanButtonClick();                      // i.e. guardian
    // Shows a message and does nothing else, so neither the tile nor the window changes.
    void HaveOutput() { Game::ShowMessageBox("2588", {}); }  // already invested
    // Changes visibility only. The panel appears with whatever it was last filled with.
    void OnButtonClickStarInvestOpen() { starInvestPanel->SetActive(true); }
    void OnButtonClickStarInvestClose() { starInvestPanel->SetActive(false); }
    void ShowInvestDetail(bool shown) { investdetailPanel->SetActive(shown); }

protected:
    void Awake() override;

private:
    void ShowLevels();
    void CheckBtnStatus();
    void ShowHolder();
    void ShowInvestors();
    void ShowMonsters();
    std::string Caption() const;
    bool IsResource() const;
    // The pointers do not own the objects and are good only as long as those exist.
    std::array<Object*, 3> Panels() const;

    // The level in tileLvText counts the stars of the camp that holds the tile and leaves out
    // those of its rivals.
    Ref<NorvaneText> tileNameText, tileLvText, protecterName, protecterTitle;  // i.e. protector
    Ref<Image> tileCampSprite;
    Ref<CampHeadModule> campHead;
    Ref<ScrollView> historyScrollView;
    Ref<InvesterModule> rowSample;
    Ref<Object> noHistoryView, starInvestPanel, investdetailPanel, outputEffect;
    // There are blocks for the monsters and for two camps, although a campId can name four.
    Ref<TileCampBlockModule> monsterBlock, lancelotBlock, lionheartBlock;
    Ref<UIResourcePointTip> resourcePointTip;

    Ref<RectTransform> investDetailContentRect;
    Ref<Object> investDetailBuffContent;
    // Each level has its own image, text and buff text instead of an array entry, so a fifth level
    // would need a field in all three groups and in FIELDS.
    Ref<Image> investLv1Image, investLv2Image, investLv3Image, investLv4Image;
    Ref<NorvaneText> investLv1Text, investLv2Text, investLv3Text, investLv4Text;
    Ref<NorvaneText> investLv1BuffText, investLv2BuffText, investLv3BuffText, investLv4BuffText;

    Ref<NorvaneButton> backButton, btnViewPVPData, btnViewTileLvInfo;
    Ref<Object> btnContainNormalCase, btnContainEnemyCase, guaridanBonusObj;  // i.e. guardian
    // btnTileInvade must not be interactable while the tile offers no battle, which the tests
    // check with a tile that no camp holds.
    Ref<NorvaneButton> btnTileInvest, btnTileInvest_already, btnTileInvade;
    // Of the two invade buttons here, a tile of another camp shows one: btnTileInvade_enemyCase
    // for a Resource tile, btnTileInvade_guaridanCase for a Normal one.
    Ref<NorvaneButton> btnTileInvade_guaridanCase, btnTileInvade_enemyCase, btnTileInvest_enemyCase,  // i.e. guardian
        btnTileInvest_already_enemyCase;
    Ref<NorvaneText> guaridanBonusRatio;  // i.e. guardian

    // Held by value, so it lives exactly as long as the window.
    FocusedTile focus;
    std::vector<Ref<InvesterModule>> investerList;  // i.e. investor
};

}  // namespace game
