// Small widgets that leaderboards, the world war and clans share.
#pragma once
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/screen.h"

namespace game {

ENUM(LeaderBoardType, LordRank)

// The base of the boards that rank lords.
class LeaderBoard : public Component {
    COMPONENT(LeaderBoard, Component)
    FIELDS()

public:
    virtual game::LeaderBoardType LeaderBoardType() const { return game::LeaderBoardType::LordRank; }
};

struct RankIconSetup {
    int MaxRank = 0;
    SpritePtr IconSprite;
    Vector2 TextPosition;
    ETextColor TextColor{};  // not applied
    FIELDS(MaxRank, IconSprite, TextPosition, TextColor)
};

// A rank number on a badge that depends on the rank.
class RankIcon : public Component {
    COMPONENT(RankIcon, Component)
    FIELDS(img, text, textTrans, setups)

public:
    void Set(int rank);

private:
    Ref<Image> img;
    Ref<NorvaneText> text;
    Ref<RectTransform> textTrans;
    std::vector<RankIconSetup> setups;  // by increasing MaxRank
};

// The portrait of a world war camp.
class CampHeadModule : public Component {
    COMPONENT(CampHeadModule, Component)
    FIELDS(background, frame, icon)

public:
    void Set(int camp);

private:
    Ref<Image> background, frame, icon;
};

// The requirement and benefits of a world war rank.
class RankDescriptionModule : public Component {
    COMPONENT(RankDescriptionModule, Component)
    FIELDS(rankName, rankNeed, salary, buffText, rankType)

public:
    void Refresh(const WorldWarRankData& data, EWorldWar_Camp campType);

private:
    Ref<NorvaneText> rankName, rankNeed, salary, buffText;
    Ref<RankType> rankType;
};

}  // namespace game
