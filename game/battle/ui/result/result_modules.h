// The frame of the result screen: background, title banner, stars, heading strip and report line. Each has color variants,
// and most have an entrance that the screen waits for.
#pragma once
#include "game/ui/screen.h"

namespace game {

class BattleResultBgModule : public Component {
    COMPONENT(BattleResultBgModule, Component)
    INNER_ENUM(EModuleMode, Yellow, Blue, Purple)
    FIELDS(backgroundBase, backgroundMain, bgEffects)

public:
    void SetModule(EModuleMode mode);

private:
    Ref<NorvaneMultiStateImage> backgroundBase, backgroundMain;
    // Indexed by mode, so the entries follow the enum's order.
    std::vector<Ref<Object>> bgEffects;
};

// The mode selects a row of bannerLayouts in the .cpp file, so the enum and that table must change
// together.
class BattleResultLeftBannerModule : public Component {
    COMPONENT(BattleResultLeftBannerModule, Component)
    INNER_ENUM(EModuleMode, Yellow, Blue, Purple, PurpleNoDeco)
    FIELDS(mainRT, backgroundImage, backgroundRT, bgDecoImage, bgDecoRT, titleText, titleRT, titleEffects, titleMaterials)

public:
    static constexpr const char *VICTORY = "VICTORY", *DEFEAT = "DEFEAT", *RESULT = "RESULT";

    void SetModule(EModuleMode mode);
    // Changes the words alone and leaves color, material and position as SetModule set them. The
    // screen relies on this to retitle the banner after a chase.
    void SetTitle(std::string_view message) { titleText->SetText(message); }
    Routine ShowPerform();

private:
    // The title starts squeezed together and widens to nearly normal spacing after the banner has
    // arrived.
    static constexpr float initTitleCharacterSpace = -35, finalTitleCharacterSpace = -1.5f;

    Ref<RectTransform> mainRT, backgroundRT, bgDecoRT, titleRT;
    Ref<NorvaneMultiStateImage> backgroundImage, bgDecoImage;
    Ref<NorvaneText> titleText;
    std::vector<Ref<Object>> titleEffects;
    // Indexed by layout variant rather than by mode: both purple modes share entry 2, so three
    // entries serve four modes.
    std::vector<MaterialPtr> titleMaterials;
};

class BattleResultStarModule : public Component {
    COMPONENT(BattleResultStarModule, Component)
    INNER_ENUM(EModuleMode, Yellow, Purple, Mix)
    FIELDS(mainRT, starIcon, starBgImgs, starDescriptionText, starEffects)

public:
    void SetModule(EModuleMode mode, bool isEarned, std::string_view description);
    // starFinalPos is the x position where the star stops; the caller passes a different one for
    // each star.
    virtual Routine ShowPerform(float starFinalPos);

private:
    // Runs when the slide completes and does nothing for a star that was not earned.
    void PopStar();

    Ref<RectTransform> mainRT;
    Ref<NorvaneMultiStateImage> starIcon, starBgImgs;
    Ref<NorvaneText> starDescriptionText;
    std::vector<Ref<Object>> starEffects;
    // Stored by SetModule, because PopStar runs later from a callback without arguments.
    bool isStarGet = false;
};

// The heading above the rewards.
class BattleResultDecoModule : public Component {
    COMPONENT(BattleResultDecoModule, Component)
    INNER_ENUM(EModuleMode, Yellow, Blue, Purple)
    INNER_ENUM(EModulePosition, Top, Bottom)
    FIELDS(mainRT, decoBg, decoText)

public:
    void SetModule(EModuleMode mode, EModulePosition pos);
    void SetDecoText(std::string_view message);
    Routine ShowPerform();

private:
    // The strip enters from x = 2000 and moves left. At the top it stays at height 170 and stops
    // at -200; at the bottom it stays at -130 and stops at -285.
    static constexpr float initPosX = 2000, initPosYTop = 170, initPosTBottom = -130, finalPosXTop = -200, finalPosXBottom = -285;

    Ref<RectTransform> mainRT;
    Ref<NorvaneMultiStateImage> decoBg;
    std::vector<Ref<NorvaneText>> decoText;
    // Overwritten by SetModule according to the position.
    float targetPosX = finalPosXTop;
};

// Holds a separate label and effect for each color and shows one of each, instead of recoloring a
// single label.
class BattleReport : public Component {
    COMPONENT(BattleReport, Component)
    INNER_ENUM(EModuleMode, Yello, Blue, Purple)  // i.e. yellow
    FIELDS(reportTexts, effects)

public:
    void SetModule(EModuleMode mode);

private:
    std::vector<Ref<NorvaneText>> reportTexts;  // both by mode
    std::vector<Ref<Object>> effects;
};

}  // namespace game
