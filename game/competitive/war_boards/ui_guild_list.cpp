#include "game/competitive/war_boards/ui_guild_list.h"

#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(GuildModule)
REGISTER_SCREEN(UIGuildList, UIGuildList::AssetName)

namespace {

constexpr int ownGuildId = 1;

std::string NameOfGuild(int guildId) { return Game::GetMessage(ToText(2138 + guildId)); }
int GuildRankLimit() { return ToInt(Game::GetParameterTableValue("WAR_CHANGE_GUILD_RANK_LIMIT")); }
int GuildMemberLimit() { return ToInt(Game::GetParameterTableValue("WAR_CHANGE_GUILD_MEMBER_LIMIT")); }

int TileTotal(const CampGuildData& guild) {
    int total = 0;
    for (auto& [area, tiles] : guild.areaTile) total += tiles;
    return total;
}

// The day after the change window opens.
std::string TransferDayName() {
    constexpr int sunday = 2042, saturday = 2048;
    int id = sunday + 1 + ToInt(Game::GetParameterTableValue("WAR_CHANGE_GUILD_WEEKDAY"));
    return Game::GetMessage(ToText(id > saturday ? sunday : id));
}

}  // namespace

void GuildModule::Refresh(const CampGuildData& data, int campId, bool canTransferTime, bool canTransferLimit, int apply,
                          UIGuildList& uI) {
    constexpr auto noLeader = "2498", cancel = "2455", join = "2456", ownGuild = "1606";
    uIGuildList = &uI;
    guildData = data;
    applyId = apply;
    guildCanTransferTime = canTransferTime;
    guildCanTransferLimit = canTransferLimit;

    auto& leader = data.rank.userName;
    bg->SetSprite(WarUtils::Sprite("bg_campguild_label_0{0}", campId));
    guildName->SetText(Game::GetMessage("2473", NameOfGuild(data.guildId)));
    leaderName->SetText(leader.empty() ? Game::GetMessage(noLeader) : EscapeMarkup(leader));
    leaderName->SetTextColor(leader.empty() ? ETextColor::Red : ETextColor::White);
    memberSum->SetText(ToText(data.members));
    tileSum->SetText(ToText(TileTotal(data)));
    guildRankType->RefreshByCamp(campId, data.rank.rank, true);

    bool isOwnCamp = campId == WarUtils::OwnCamp(), isOwnGuild = isOwnCamp && data.guildId == ownGuildId;
    bool hasButton = isOwnCamp && !isOwnGuild, canJoin = canTransferTime && canTransferLimit;
    buttonText->SetText(Game::GetMessage(isOwnGuild ? ownGuild : applyId == data.guildId ? cancel : join));
    buttonText->SetTextColor(isOwnGuild ? ETextColor::White : ETextColor::Black);
    SetShown(buttonText, isOwnCamp);
    SetShown(joinButton, hasButton && canJoin);
    SetShown(joinButtonDis, hasButton && !canJoin);
}

void GuildModule::JoinGuild(bool canTransfer) {
    constexpr auto windowClosed = "2421", guildFull = "307", replaceApplication = "2440";
    if (!canTransfer) {
        if (!guildCanTransferTime) Game::ShowMessageBox(windowClosed, {});
        else if (!guildCanTransferLimit) Game::ShowMessageBox(guildFull, {}, GuildRankLimit(), GuildMemberLimit());
        return;
    }
    if (!guildData) return;
    if (applyId == guildData->guildId) CancelApplication();
    else if (applyId == 0) Apply();
    else
        Game::ShowMessageBox(replaceApplication, Action<>(this, &GuildModule::Apply), Action<>([] {}), NameOfGuild(applyId),
                             NameOfGuild(guildData->guildId));
}

// The list owns both callbacks, because rebuilding it destroys this row.
void GuildModule::Apply() {
    auto onResponse = [list = uIGuildList, id = guildData->guildId](DChangeGuild& response) {
        if (!response.Succeeded()) {
            LogError(Format("RequestChangeGuild Join Failed GuildID : {0}", id));
            return;
        }
        ShowNews("2483", {}, TransferDayName());  // the move takes effect on that day
        list->RefreshByJoinCallBack();
    };
    UChangeGuild request;
    request.Type("apply");
    request.Guild(guildData->guildId);
    ServerAPI::RequestChangeGuild(request, {uIGuildList.get(), onResponse});
}

void GuildModule::CancelApplication() {
    auto onResponse = [list = uIGuildList, id = guildData->guildId](DChangeGuild& response) {
        if (response.Succeeded()) list->RefreshByJoinCallBack();
        else LogError(Format("RequestChangeGuild Cancel Failed GuildID : {0}", id));
    };
    UChangeGuild request;
    request.Type("cancel");
    ServerAPI::RequestChangeGuild(request, {uIGuildList.get(), onResponse});
}

void UIGuildList::Init(EWorldWar_Camp campType) {
    curCampType = campType;
    bool isWindowOpen = Game::CheckChangeGuildTimeZone();
    MoveDecorations(guildScrollView->content->GetObject(), false);
    DestroyEntries(guildList);

    auto& guilds = campGuilds[campType];
    auto leading = guilds;
    std::ranges::stable_sort(leading, std::greater(), &TileTotal);
    leading.resize(std::min(leading.size(), std::size_t(std::max(GuildRankLimit(), 0))));
    for (auto& guild : guilds) {
        bool isFull = guild.members > GuildMemberLimit() && std::ranges::count(leading, guild.guildId, &CampGuildData::guildId);
        auto& row = guildList.emplace_back(&AddEntry(rowSample, *guildScrollView->content));
        row->Refresh(guild, int(campType), isWindowOpen, !isFull, 0, *this);
        if (int(campType) == WarUtils::OwnCamp() && guild.guildId == ownGuildId) MoveDecorations(row->GetObject(), true);
    }
}

void UIGuildList::MoveDecorations(Object& parent, bool shown) {
    for (auto& [decoration, x] : {std::pair(myGuildDecoL, -620.f), {myGuildDecoR, 620.f}, {myGuildDecoGlow, 0.f}}) {
        decoration->SetParent(&parent, false);
        decoration->GetTransform().SetLocalPosition({x, 0, 0});
        decoration->SetActive(shown);
    }
}

}  // namespace game
