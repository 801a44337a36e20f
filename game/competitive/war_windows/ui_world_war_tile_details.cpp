/*
 * Presents a tile in one of two states, held by a camp or by monsters, and offers investing and
 * fighting on it. Init stores the tile in the focus, draws the level table and the buttons, and
 * then lets ShowHolder or ShowMonsters fill in the rest. The holder data comes from the server,
 * while the tile's type, quest and map camp come from the map component. Side panels lie over the
 * window, and the back button closes them before the window itself.
 */
#include "game/competitive/war_windows/ui_world_war_tile_details.h"

#include "game/competitive/war_map/world_war_tile.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(InvesterModule)
REGISTER(TileCampBlockModule)
REGISTER_SCREEN(UIWorldWarTileDetails, UIWorldWarTileDetails::AssetName)

namespace {

// ShowLevels indexes its arrays of four widgets by this count, and the parameter table needs a
// threshold and a bonus for each level, numbered from 1.
constexpr int tileLevels = 4;

int TileThreshold(int level) { return ToInt(Game::GetParameterTableValue(Format("WAR_TILE_LEVEL_{0}", level))); }

std::int64_t StarsOf(const BaseTileData& tile, int campId) {
    // A camp without an entry has no stars on the tile, so it counts as 0.
    auto* stars = tile.campMapStar.Find(campId);
    return stars ? *stars : 0;
}

// Counts the thresholds that the holding camp's stars reach, stopping at the first one missed, so
// the thresholds must rise. With 100, 200, 300 and 400, a camp with 250 stars has level 2. The
// bound is tested first, so no threshold beyond the last level is read.
int TileLevel(const BaseTileData& tile) {
    int level = 0;
    while (level < tileLevels && StarsOf(tile, tile.campId) >= TileThreshold(level + 1)) ++level;
    return level;
}

}  // namespace

void InvesterModule::RefreshMe(const PlayerTileData& data) {
    // The player's own row has no rank to show, and its camp is the player's own.
    Show("--", Game::PlayerData()->stats->name, data.starValue, WarUtils::OwnCamp());
}

void InvesterModule::Show(std::string_view rank, const std::string& name, std::int64_t stars, int campId) {
    sort->SetText(rank);
    // Player names are free text, so markup in them must not be taken as formatting.
    playerName->SetText(EscapeMarkup(name));
    outputSum->SetText(ToText(stars));
    campSprite->SetSprite(WarUtils::CampHead(campId));
}

void TileCampBlockModule::Set(std::int64_t value) { blockValueText->SetText(GeneralUtilities::ToAmountString(value)); }

void TileCampBlockModule::Set(bool isOcupy, std::int64_t value) {
    // The side that does not occupy is drawn slightly smaller, under a gray cover and at its own
    // position.
    float scale = isOcupy ? 1 : 0.92f;
    ocupySymbol->SetActive(isOcupy);
    garyCover->SetActive(!isOcupy);
    blockRect->SetLocalScale({scale, scale, scale});
    blockRect->SetAnchoredPosition(isOcupy ? ocupyPos : noneOcupyPos);
    Set(value);
}

void UIWorldWarTileDetails::Awake() {
    using Self = UIWorldWarTileDetails;
    UICanvasBase::Awake();
    btnViewPVPData->OnClick += {this, &Self::OnViewPvpDataClick};
    btnTileInvade_guaridanCase->OnClick += {this, &Self::OnInvadeGuaridanButtonClick};
    for (auto& button : {btnTileInvest, btnTileInvest_enemyCase}) button->OnClick += {this, &Self::OnInvestButtonClick};
    for (auto& button : {btnTileInvade, btnTileInvade_enemyCase}) button->OnClick += {this, &Self::OnInvadeButtonClick};
    for (auto& button : {btnTileInvest_already, btnTileInvest_already_enemyCase}) button->OnClick += {this, &Self::HaveOutput};
}

void UIWorldWarTileDetails::Init(const BaseTileData* baseTileData, WorldWarTile& worldWarTile, const DGetTile& dGetTile,
                                 bool isInvadeable, EWorldWar_TagType) {
    // Comes first, because the methods below read the tile from the focus and not from the
    // parameters.
    focus.Set(baseTileData, worldWarTile, dGetTile, isInvadeable);
    outputEffect->SetActive(false);
    ShowLevels();
    // Runs before ShowHolder and ShowMonsters, since ShowMonsters overrides some of the buttons
    // set here.
    CheckBtnStatus();

    // Camp id 0 stands for no holder.
    bool isHeld = focus.curCampId != 0;
    campHead->Set(focus.curCampId);
    SetShown(btnViewTileLvInfo, false);
    SetShown(btnViewPVPData, isHeld && !IsResource() && focus.HasGuardian());
    // A held resource point has no level, and ShowHolder sets no level text for it, so the text is
    // hidden.
    SetShown(tileLvText, !isHeld || !IsResource());
    SetShown(protecterName, isHeld);
    SetShown(monsterBlock, !isHeld);
    SetShown(lancelotBlock, isHeld);
    SetShown(lionheartBlock, isHeld);
    SetShown(historyScrollView, isHeld);
    noHistoryView->SetActive(!isHeld);
    if (isHeld) ShowHolder();
    else ShowMonsters();
    tileNameText->SetText(Caption());
}

void UIWorldWarTileDetails::ShowLevels() {
    const std::array icons{investLv1Image, investLv2Image, investLv3Image, investLv4Image};
    const std::array thresholds{investLv1Text, investLv2Text, investLv3Text, investLv4Text};
    const std::array bonuses{investLv1BuffText, investLv2BuffText, investLv3BuffText, investLv4BuffText};
    // A tile that belongs to no camp on the map shows the icons of the player's own camp.
    int tileCamp = int(focus.curTileModelData->CampType()), camp = tileCamp != 0 ? tileCamp : WarUtils::OwnCamp();
    // Becomes 0 as soon as one level has no bonus. Bonuses of 5, 10, 0 and 20 thus hide the whole
    // bonus part and choose the lower panel.
    float product = 1;
    for (std::size_t i = 0; i < tileLevels; ++i) {
        int level = int(i) + 1, threshold = TileThreshold(level);
        // The table holds a fraction: 0.05 becomes 5 for the percentage text.
        float bonus = Game::GetParameterTableValue(Format("WAR_TILE_RESOURCE_{0}", level)) * 100;
        // The letter follows the level: for camp 2, level 1 gives "ic_camplevel_02_a" and level 4
        // ends in "d".
        icons[i]->SetSprite(Game::GetWorldWarSprite(Format("ic_camplevel_0{0}_", camp) + char('a' + i)));
        // Numbers below 10000 are written out. Above that the division drops the remainder, so
        // 12500 reads 12K.
        thresholds[i]->SetText(threshold < 10000 ? ToText(threshold) : Format("{0}K", threshold / 1000));
        bonuses[i]->SetText(bonus > 0 ? Game::GetMessage("368", bonus) : "--");  // a percentage
        product *= bonus;
    }
    investDetailBuffContent->SetActive(product > 0);
    investDetailContentRect->SetSize({1315, product > 0 ? 868.f : 660.f});
}

void UIWorldWarTileDetails::CheckBtnStatus() {
    // Buttons without a quest behind them are disabled, as the focus would open nothing.
    for (auto& button : {btnTileInvade, btnTileInvade_enemyCase})
        button->SetInteractable(bool(focus.curTileModelData->GetQuestData()));
    btnTileInvade_guaridanCase->SetInteractable(bool(focus.GuardianQuest()));
    btnContainNormalCase->SetActive(!focus.isEnemyCaseBtn);
    btnContainEnemyCase->SetActive(focus.isEnemyCaseBtn);
    // In another camp's colors, a resource point leads to the monster battle and other tiles lead
    // to the guardian. The method returns early because the buttons further down sit in the
    // container that was just hidden.
    if (focus.isEnemyCaseBtn) {
        float ratio = Game::GetParameterTableValue("WAR_BATTLE_REWARD_7");
        SetShown(btnTileInvade_guaridanCase, !IsResource());
        SetShown(btnTileInvade_enemyCase, IsResource());
        SetShown(btnTileInvest_enemyCase, true);
        guaridanBonusRatio->SetText("x" + ToText(ratio, "F1"));
        // The ratio is worth showing only when it raises the reward: 1.5 reads x1.5, while 1 hides
        // the mark.
        guaridanBonusObj->SetActive(ratio > 1);
        return;
    }
    // Compares the server's holder, not the map's camp. Investing is offered only on a tile that
    // the player's own camp holds.
    bool isOwn = focus.curCampId == WarUtils::OwnCamp();
    SetShown(btnTileInvade, true);
    SetShown(btnTileInvest, isOwn);
    if (!isOwn) SetShown(btnTileInvest_already, false);
}

void UIWorldWarTileDetails::ShowHolder() {
    auto& holder = focus.curTileServerData;
    // A resource point belongs to the camp as a whole, so it names the camp; other tiles name the
    // player who guards them and show a level.
    if (IsResource()) {
        WarUtils::ShowCampName(*protecterTitle, holder.campId);
        protecterName->SetText(Game::GetMessage("2461"));  // held by the whole camp
    } else {
        protecterTitle->SetText(Game::GetMessage("2526"));  // guardian
        protecterName->SetText(EscapeMarkup(holder.userName));
        tileLvText->SetText(Game::GetMessage("2155", TileLevel(holder)));
    }
    tileCampSprite->SetSprite(WarUtils::Sprite("bg_campplayer_banner_0{0}", holder.campId));
    lancelotBlock->Set(StarsOf(holder, int(EWorldWar_Camp::Lancelot)));
    lionheartBlock->Set(StarsOf(holder, int(EWorldWar_Camp::Lion)));
    ShowInvestors();
}

void UIWorldWarTileDetails::ShowInvestors() {
    constexpr int shownInvestors = 10;
    // The rows of the previous tile must go first, because a row's rank is the size of the list
    // once it is added, so the first row gets 1.
    DestroyEntries(investerList);
    // Fewer members than the limit are simply all shown, in the order received.
    for (auto& member : focus.curDTile.memberList | std::views::take(shownInvestors)) {
        auto& row = investerList.emplace_back(&AddEntry(rowSample, *historyScrollView->content));
        row->Refresh(member, int(investerList.size()));
    }
}

void UIWorldWarTileDetails::ShowMonsters() {
    auto quest = focus.curTileModelData->GetQuestData();
    protecterTitle->SetText(Game::GetMessage("2508"));  // held by monsters
    tileLvText->SetText(Game::GetMessage("2155", 1));
    tileCampSprite->SetSprite(Game::GetWorldWarSprite("bg_campplayer_banner_05"));
    // A tile without a quest shows a power of 0.
    monsterBlock->Set(quest ? quest->PowerLowest : 0);
    SetShown(btnTileInvade, true);
    // Nobody can invest in a tile that monsters hold, whatever CheckBtnStatus chose before.
    SetShown(btnTileInvest, false);
    SetShown(btnTileInvest_already, false);
}

std::string UIWorldWarTileDetails::Caption() const {
    constexpr auto remains = "2438", resourcePoint = "2538", plainTile = "2439";
    auto& tile = *focus.curTileModelData;
    // The resource test comes first, since its caption also needs the name of the resource.
    if (IsResource()) return Game::GetMessage(resourcePoint, focus.curKey, WarUtils::ResourceName(tile.SourceType()));
    return Game::GetMessage(tile.MainType() == EWorldWar_BlockMainType::Remains ? remains : plainTile, focus.curKey);
}

bool UIWorldWarTileDetails::IsResource() const { return focus.curTileModelData->MainType() == EWorldWar_BlockMainType::Resource; }

// The order matters to GetBackButtonClick, which closes the first active panel it finds.
std::array<Object*, 3> UIWorldWarTileDetails::Panels() const {
    return {&*starInvestPanel, &*investdetailPanel, &resourcePointTip->GetObject()};
}

void UIWorldWarTileDetails::Open(Action<> closed) {
    EnableBackButton(true);
    UICanvasBase::Open(std::move(closed));
}

void UIWorldWarTileDetails::Close() {
    UICanvasBase::Close();
    // Panels left open would otherwise still be active at the next opening.
    for (auto* panel : Panels()) panel->SetActive(false);
}

void UIWorldWarTileDetails::GetBackButtonClick() {
    // One press closes one panel; with two of them active, a second press is needed before the
    // next one reaches the window.
    auto panels = Panels();
    if (auto shown = std::ranges::find_if(panels, &Object::ActiveSelf); shown != panels.end()) (*shown)->SetActive(false);
    else UICanvasBase::GetBackButtonClick();
}

void UIWorldWarTileDetails::OnInvestButtonClick() {
    if (Game::CheckWorldWarCanPlay(true)) OnButtonClickStarInvestOpen();
}

void UIWorldWarTileDetails::OnInvadeButtonClick() {
    // Two conditions apply: the war must be open for play, and the tile must have a quest, which
    // the focus checks itself.
    if (Game::CheckWorldWarCanPlay(true)) focus.OpenMonsterBattle();
}

void UIWorldWarTileDetails::OnInvadeGuaridanButtonClick() {
    if (Game::CheckWorldWarCanPlay(true)) focus.OpenGuardianBattle();
}

}  // namespace game
