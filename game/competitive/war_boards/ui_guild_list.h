// The guilds of one camp. During the weekly change window, the player can apply to move to another one.
#pragma once
#include "game/competitive/forward.h"
#include "game/competitive/widgets/rank_type.h"

namespace game {

class GuildModule : public Component {
    COMPONENT(GuildModule, Component)
    FIELDS(bg, guildName, leaderName, memberSum, tileSum, buttonText, joinButton, joinButtonDis, guildRankType)
    METHODS(JoinGuild)

public:
    // `apply` is the guild that the player has applied to, or 0.
    void Refresh(const CampGuildData& data, int campId, bool canTransferTime, bool canTransferLimit, int apply, UIGuildList& uI);
    void JoinGuild(bool canTransfer);  // false for the disabled button, which explains the reason

private:
    void Apply();
    void CancelApplication();

    Ref<Image> bg;
    Ref<NorvaneText> guildName, leaderName, memberSum, tileSum, buttonText;
    Ref<NorvaneButton> joinButton, joinButtonDis;
    Ref<RankType> guildRankType;

    Ref<UIGuildList> uIGuildList;
    std::optional<CampGuildData> guildData;
    int applyId = 0;
    bool guildCanTransferTime = false, guildCanTransferLimit = false;
};

class UIGuildList : public UICanvasBase {
    COMPONENT(UIGuildList, UICanvasBase)
    FIELDS(myGuildDecoL, myGuildDecoR, myGuildDecoGlow, rowSample, guildScrollView)

public:
    static constexpr const char* AssetName = "ui_guild_list";

    void Init(EWorldWar_Camp campType);
    void RefreshByJoinCallBack() { Init(curCampType); }

    // No command delivers these: the opener sets them before Init.
    OrderedMap<EWorldWar_Camp, std::vector<CampGuildData>> campGuilds;

private:
    void MoveDecorations(Object& parent, bool shown);

    Ref<Object> myGuildDecoL, myGuildDecoR, myGuildDecoGlow;
    Ref<GuildModule> rowSample;
    Ref<ScrollView> guildScrollView;
    std::vector<Ref<GuildModule>> guildList;
    EWorldWar_Camp curCampType{};
};

}  // namespace game
