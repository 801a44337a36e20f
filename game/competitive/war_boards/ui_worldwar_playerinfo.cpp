#include "game/competitive/war_boards/ui_worldwar_playerinfo.h"

#include "game/competitive/war_boards/ui_rank_list.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TileKeeperModule)
REGISTER_SCREEN(UIWorldwarPlayerinfo, UIWorldwarPlayerinfo::AssetName)

void TileKeeperModule::Refresh(std::int64_t diffTime, int key, int campId, std::int64_t outPut, const std::string& name,
                               bool isMe, bool isTrack) {
    int camp = campId < 1 ? WarUtils::OwnCamp() : campId;
    recordDiffTime = diffTime;
    curFocusKey = key;
    IsTop = isTrack;
    tileKey->SetText(ToText(key));
    keeperOutput->SetText(ToText(outPut));
    keepreCampIcon->SetSprite(WarUtils::Sprite("ic_campplate_0{0}", camp));
    if (name.empty()) WarUtils::ShowCampName(*keeperName, camp);
    else keeperName->SetText(EscapeMarkup(name));
    keeperIsMe->SetActive(isMe);
    keeperIsMeBg->SetInteractable(isMe);
    keeperTrack->SetIsOnSilently(isTrack);
    SetToggleHandler(*keeperTrack, {this, &TileKeeperModule::TrackTile});
    SetClickHandler(keeperGoToButton, {this, &TileKeeperModule::GoToTile});
}

void TileKeeperModule::GoToTile() {
    constexpr int fromPlayerInfo = 2;
    Game::GoToTile(curFocusKey, fromPlayerInfo, EWorldWar_TagType::None);
}

void TileKeeperModule::TrackTile() {
    auto onResponse = [this](DTileTrack& response) {
        if (!response.Succeeded()) keeperTrack->SetIsOnSilently(false);
    };
    UTileTrack request;
    request.TileId(curFocusKey);
    request.Track(keeperTrack->IsOn());
    keeperTrack->SetInteractable(false);
    ServerAPI::RequestWarTileTrack(request, {this, onResponse});
    keeperTrack->SetInteractable(true);
}

void UIWorldwarPlayerinfo::Init(const OrderedMap<int, PlayerTileData>& keptTiles) {
    auto& name = Game::PlayerData()->stats->name;
    int camp = WarUtils::OwnCamp();
    myName->SetText(EscapeMarkup(name));
    campHead->Set(camp);
    myCampBg->SetSprite(WarUtils::Sprite("bg_campplayer_banner_0{0}", camp));
    myCampName->SetText(Game::GetCampName(WarUtils::OwnSide()));

    DestroyEntries(keeperList);
    for (auto& [key, tile] : keptTiles) {
        auto& row = keeperList.emplace_back(&AddEntry(rowSample, *keeperScrollView->content));
        row->Refresh(tile.diffTime, key, camp, tile.starValue, name, true, tile.top);
        if (row->IsTop) row->GetObject().SetAsFirst();
    }
}

void UIWorldwarPlayerinfo::OpenWorldWarRank() {
    WithScreen<UIRankList>([](UIRankList& board) {
        board.Init(EWorldWar_Camp(WarUtils::OwnCamp()));
        board.Open();
    });
}

void UIWorldwarPlayerinfo::Close() {
    UICanvasBase::Close();
    std::exchange(CloseAction, {})();
}

}  // namespace game
