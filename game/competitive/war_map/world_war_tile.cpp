/*
 * Shows one tile of the war map: its building, its boss and the effects around it. Set stores the
 * authored layout, and later owners arrive through RefreshServerData or UpdateData. Both lead to
 * SwitchCamp for a tile that can change hands, which records the camp and picks a building name
 * for SetBuildingObj. Buildings and effects are copies of templates found by Grid::CheckModel and
 * placed under the tile. A change of owner may also leave a result in winLose, which
 * CheckPlayWinLoseEffect plays afterwards.
 */
#include "game/competitive/war_map/world_war_tile.h"

#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/competitive/world_war_boss_rank_data.h"
#include "runtime/draw/stage/mesh_renderer.h"

namespace game {

REGISTER(WorldWarObstacle)
REGISTER(WorldWarTile)

namespace {

// The content swaps the numbers of the first two camps. Anything that is not a camp is 0.
int ContentNumberOf(EWorldWar_Camp camp) {
    switch (camp) {
        case EWorldWar_Camp::Lancelot: return 2;
        case EWorldWar_Camp::Lion: return 1;
        case EWorldWar_Camp::Eden: return 3;
        case EWorldWar_Camp::Gil: return 4;
        default: return 0;
    }
}

const char* ResourcePrefixOf(EWorldWar_BlockResourceType resource) {
    switch (resource) {
        case EWorldWar_BlockResourceType::Gas: return "ww203_";
        case EWorldWar_BlockResourceType::Oil: return "ww202_";
        case EWorldWar_BlockResourceType::Mine: return "ww201_";
        default: return "";
    }
}

void ShowIfPresent(const Ref<Object>& effect, bool shown) {
    if (effect) effect->SetActive(shown);
}

// The effect must exist, and its template must contain the named part, because callers use the
// result directly.
template <class T> Ref<T> PartOf(const Ref<Object>& effect, std::string_view name) {
    return Ref<Object>(effect->FindAnywhere(name))->Get<T>();
}

// Calls fadeTo(alpha, seconds) for each step.
template <class F> void FadeInAndOut(F fadeTo) {
    auto sequence = NewSequence();
    // The middle step fades to the alpha already reached and so holds it for a second. The whole
    // sequence lasts 0.5 + 1 + 0.5 = 2 seconds.
    for (auto [alpha, seconds] : {std::pair(1.f, 0.5), {1.f, 1.0}, {0.f, 0.5}})
        sequence.Append(fadeTo(alpha, seconds).SetEase(Ease::InCirc));
}

}  // namespace

// Lion gives effect_land_ct1 and Lancelot effect_land_ct2.
std::string LandEffectOf(EWorldWar_Camp camp) {
    int number = ContentNumberOf(camp);
    return number ? Format("effect_land_ct{0}", number) : "";
}

void WorldWarTile::Set(int key, Vector3 coord, std::string groundName, std::string buildingName, EWorldWar_Camp camp,
                       EWorldWar_BlockMainType mainType, EWorldWar_BlockAreaType areaType, EWorldWar_BlockResourceType resource,
                       int quest, float yaw, game::Tile& hexagon, int pvpQuest) {
    serialKey = key;
    hexGridCoord = coord;
    goundPrefabName = std::move(groundName);
    buildingPrefabName = std::move(buildingName);
    eWorldWar_Camp = camp;
    eWorldWar_BlockMainType = mainType;
    eWorldWar_BlockAreaType = areaType;
    eWorldWar_BlockResource = resource;
    questId = quest;
    yRotate = yaw;
    tile = &hexagon;
    pvpQuestId = pvpQuest;
    // Init picks the building from the fields above, so they must be stored first. Passing false
    // keeps the first setup from counting as a win or loss.
    Init(camp, false);
    // These three are placed once and from then on just shown and hidden. One whose template is
    // missing stays null, which ShowIfPresent accepts.
    winEffect = Place("effect_trans_01");
    loseEffect = Place("effect_trans_02");
    searchEffect = Place("effect_occupied");
    for (auto& effect : {winEffect, loseEffect, searchEffect}) ShowIfPresent(effect, false);
}

// Adds the boss model. A tile without a boss unit, or a unit without a model, is left as it is.
void WorldWarTile::Init() {
    auto unit = GetBossUnit();
    auto model = unit ? unit->InstantiateBattleUnitPrefab(GetTransform()) : nullptr;
    if (!model) return;
    // A scale that is zero or negative is replaced by 0.1.
    model->GetTransform().SetLocalScale(Vector3(1, 1, 1) * (unit->ModelScale > 0 ? unit->ModelScale : 0.1f));
    // This sets the world rotation, so the boss faces the same way however the tile is turned.
    model->GetTransform().SetRotation(Quaternion::Euler({0, 180, 0}));
}

Shared<const QuestData> WorldWarTile::GetQuestData() const { return GameTable::Quest->Find(questId); }

// Follows the tile's quest to its scene, and from there to the first enemy listed. The result is
// null for a tile that is not a boss tile and wherever a link of that chain is missing.
Shared<const BattleUnitData> WorldWarTile::GetBossUnit() const {
    auto quest = EWorldWarExtension::IsBoss(MainType()) ? GetQuestData() : nullptr;
    auto scene = quest ? GameTable::Scene->Find(quest->SceneDataIndex) : nullptr;
    if (!scene || scene->EnemyGenerationData.empty()) return nullptr;
    return GameTable::BattleUnit->Find(scene->EnemyGenerationData.front()->BattleUnitIndex);
}

// Until a war detail is cached, callers get a default record instead of an error.
BossRankData WorldWarTile::GetBossRankData() const {
    auto& detail = Game::WorldWarData().CurGetWarDetailCache;
    return detail ? detail->GetBossRankData(questId) : BossRankData();
}

WorldWarBossRankData WorldWarTile::GetWorldWarBossRankData() const {
    auto& detail = Game::WorldWarData().CurGetWarDetailCache;
    return detail ? detail->GetWorldWarBossRankData(questId) : WorldWarBossRankData();
}

// The callback runs only on success. A failure is logged, so a caller must not wait for an answer
// in every case. The war overview has to be available, since the request carries its timeNum.
void WorldWarTile::RequestState(Action<const DGetTile&> onReceived) {
    auto onResponse = [=, this](DGetTile& state) {
        if (state.Succeeded()) onReceived(state);
        else LogError(Format("RequestGetTileData Fail,tileID :{0}", serialKey));
    };
    UGetTile request;
    request.TimeNum(Game::WorldWarOverview()->timeNum);
    request.TileId(serialKey);
    ServerAPI::RequestGetTileData(request, {this, onResponse});
}

void WorldWarTile::Init(EWorldWar_Camp camp, bool showEffect) {
    using enum EWorldWar_BlockMainType;
    // Start and wall tiles keep their authored look whatever camp is passed. A resource tile set
    // up without a camp gets number 0, such as ww203_00 for gas.
    if (MainType() == Start || MainType() == Wall) SetByOriginalData();
    else if (MainType() == Resource && camp == EWorldWar_Camp::None) CheckResource();
    else SwitchCamp(starBlockNum, camp, showEffect);
}

// Goes through Init, so the special cases for start, wall and resource tiles apply. UpdateData
// below calls SwitchCamp directly and bypasses them.
void WorldWarTile::RefreshServerData(EWorldWar_Camp camp, std::int64_t blockNum, bool showEffect) {
    starBlockNum = blockNum;
    Init(camp, showEffect);
}

void WorldWarTile::UpdateData(const BossRankData& bossData) {
    m_BossData = bossData;
    // Passing false means that an owner received this way plays no win or lose effect, and a camp
    // as owner also clears a result still pending.
    SwitchCamp(0, EWorldWar_Camp(bossData.OwnCampId), false);
}

void WorldWarTile::SwitchCamp(std::int64_t, EWorldWar_Camp campType, bool showEffect) {
    // Without an owner the authored building returns, but the stored camp and any pending result
    // stay as they were.
    if (campType == EWorldWar_Camp::None) {
        SetByOriginalData();
        return;
    }
    winLose = WinLose::Unchanged;
    // The comparison needs the previous camp, so it must come before the assignment below. A tile
    // that passes to the player's own camp is won; one that passes to any other camp is lost,
    // whoever held it before.
    if (showEffect && campType != CampType()) winLose = int(campType) == WarUtils::OwnCamp() ? WinLose::Won : WinLose::Lost;
    eWorldWar_Camp = campType;
    if (MainType() == EWorldWar_BlockMainType::Resource) CheckResource();
    else SetBuildingObj(Format("ct{0}01", ContentNumberOf(campType)));
}

void WorldWarTile::CheckResource() {
    // The name joins resource and owner: a mine held by Lancelot is ww201_ + 0 + 2 = ww201_02.
    if (MainType() == EWorldWar_BlockMainType::Resource)
        SetBuildingObj(Format("{0}0{1}", ResourcePrefixOf(SourceType()), ContentNumberOf(CampType())));
}

void WorldWarTile::SetByOriginalData() {
    // A tile without a building shows its ground model in the same place.
    auto& name = buildingPrefabName.empty() ? goundPrefabName : buildingPrefabName;
    if (name.empty()) return;
    SetBuildingObj(name);
    // The authored yaw belongs to the authored model. Buildings chosen by camp keep the rotation
    // that Place gives them.
    if (buildingObj) buildingObj->GetTransform().SetLocalRotation(Quaternion::Euler({0, yRotate, 0}));
}

void WorldWarTile::SetBuildingObj(const std::string& buildingName) {
    // The template is checked before anything is destroyed, so an unknown name leaves the current
    // building standing. A building that already has the name is kept, which makes repeated
    // updates cheap.
    if (!Grid::CheckModel(buildingName)) LogError("SetBuildingObj buildingName:" + buildingName + ", Not found!!");
    else if (!buildingObj || buildingObj->name != buildingName) Replace(buildingObj, buildingName);
}

// Of all the tiles of type Remains, just the one numbered remainCenter gets this model and the
// flag that ShowSelect passes on.
void WorldWarTile::CheckRemain(int remainCenter) {
    if (MainType() != EWorldWar_BlockMainType::Remains || serialKey != remainCenter) return;
    SetBuildingObj("remains");
    isRemainCenter = true;
}

Object* WorldWarTile::Place(const std::string& templateName) {
    auto* sample = Grid::CheckModel(templateName);
    if (!sample) return nullptr;
    auto& copy = Instantiate(*sample, &GetObject());
    // SetBuildingObj compares this name with the wanted one, so the copy must carry exactly the
    // template's name.
    copy.name = templateName;
    TransformUtils::SetParentAndResetLocalStats(copy.GetTransform(), GetTransform(), true);
    return &copy;
}

void WorldWarTile::Replace(Ref<Object>& effect, const std::string& templateName) {
    // The old copy goes even if the new template is missing; the reference is then null.
    if (effect) effect->Destroy();
    effect = Place(templateName);
}

void WorldWarTile::ShowSelect() { Ref<Grid>(Grid::Instance())->ShowGridSelect(GetTransform(), isRemainCenter); }

void WorldWarTile::EnableEffect(bool isShow) { ShowIfPresent(campEffect, isShow); }

void WorldWarTile::ShowCampEffect(EWorldWar_BlockAreaType curArea) {
    // Areas compare in enum order: with curArea B, a tile in area C hides its effect and a boss
    // tile in area A shows it. Other tiles in an open area are left unchanged.
    if (curArea < AreaType()) EnableEffect(false);
    else if (EWorldWarExtension::IsBoss(MainType())) PlaceCampEffect(CampType());
}

void WorldWarTile::SwitchCampEffect(EWorldWar_Camp effectCamp, EWorldWar_BlockAreaType curArea) {
    // Here the effect stands for a camp other than the owner, so a tile that effectCamp already
    // holds hides it. Unlike ShowCampEffect, this also marks the remains.
    if (effectCamp == CampType() || curArea < AreaType()) EnableEffect(false);
    else if (EWorldWarExtension::IsBoss(MainType()) || MainType() == EWorldWar_BlockMainType::Remains)
        PlaceCampEffect(effectCamp);
}

void WorldWarTile::PlaceCampEffect(EWorldWar_Camp camp) {
    Replace(campEffect, LandEffectOf(camp));
    if (!campEffect) return;
    // The effect is turned by -90 degrees about x and raised slightly above the tile's origin.
    campEffect->GetTransform().SetLocalPosition({0, 0.02f, 0});
    campEffect->GetTransform().SetLocalRotation(Quaternion::Euler({-90, 0, 0}));
    campEffect->SetActive(true);
}

void WorldWarTile::ShowSearchEffect(bool isUse, EWorldWar_BlockAreaType curArea) {
    ShowIfPresent(searchEffect, isUse && curArea >= AreaType());
}

void WorldWarTile::CheckRenderPropertys() {
    auto renderers = GetObject().GetAllInChildren<MeshRenderer>();
    tileRender.assign(renderers.begin(), renderers.end());
}

void WorldWarTile::SetAvailable(bool available) {
    // The list is collected anew on each call, because a change of building destroys the renderers
    // found earlier.
    CheckRenderPropertys();
    for (auto& renderer : tileRender) {
        if (renderer->shading == Shading::Unlit) continue;
        renderer->OwnMaterial().SetNumber("_GreyScale", available ? 0 : 0.75f);
        renderer->OwnMaterial().SetColor("_BaseColor", Color::Hex(available ? 0xCCCCCC : 0x8686B2));
    }
}

Routine WorldWarTile::PlayWinLoseEffect() {
    // With nothing to play, both effects are hidden and the routine ends a frame later.
    if (winLose == WinLose::Unchanged) {
        ShowIfPresent(winEffect, false);
        ShowIfPresent(loseEffect, false);
        co_await NextFrame();
        co_return;
    }
    // The effect is picked before the wait, so the one that was shown is also the one hidden, even
    // if winLose changes meanwhile.
    auto effect = winLose == WinLose::Won ? winEffect : loseEffect;
    ShowIfPresent(effect, true);
    co_await Seconds(1.5);
    ShowIfPresent(effect, false);
    winLose = WinLose::Unchanged;
}

int WorldWarTile::CheckPlayWinLoseEffect() {
    StartRoutine(this, "win or lose", IfRunning::Parallel, StopWhen::Destroyed, PlayWinLoseEffect());
    // The routine clears winLose only after its 1.5 seconds, so a result that has just started
    // still returns 1 here.
    return winLose == WinLose::Unchanged ? 0 : 1;
}

void WorldWarTile::ShowBlockEffectAfterBattle(std::int64_t blockNum) {
    // An effect still in flight is reused. Once it has destroyed itself, the reference is empty
    // and a new copy is placed.
    if (!blockEffectAfterBattle) blockEffectAfterBattle = Place("effect_bricks_get");
    auto label = PartOf<TileLabel>(blockEffectAfterBattle, "tileLvText");
    auto output = PartOf<MeshRenderer>(blockEffectAfterBattle, "outPut");
    // The fade changes the material's alpha, so it works on a copy and leaves the shared material
    // alone.
    auto material = MakeShared<Material>(output->SharedMaterial());
    output->materials = {material};
    material->SetColor("_Color", material->GetColor("_Color").Faded(0));
    label->SetText(Format("+{0}", blockNum));
    label->color = Color().Faded(0);

    auto& pose = blockEffectAfterBattle->GetTransform();
    // A reused effect may already have risen, so it goes back to the tile before the next climb.
    TransformUtils::SetParentAndResetLocalStats(pose, GetTransform(), true);
    // The climb takes 2 seconds, as long as the two fades below, so the object is destroyed when
    // they have finished.
    MoveLocalAlong(&pose, {{0, 0.5f, 0}}, 2).SetEase(Ease::Linear).OnComplete({blockEffectAfterBattle.get(), &Object::Destroy});
    // Icon and label have separate colours and need a fade each. FadeInAndOut calls the lambda
    // before it returns, so capturing locals by reference is valid here.
    FadeInAndOut([&](float alpha, double seconds) { return FadeTo(material, alpha, seconds); });
    FadeInAndOut(
        [&](float alpha, double seconds) { return TweenTo(label.get(), &SpriteRenderer::color, Color().Faded(alpha), seconds); });
}

void WorldWarTile::CheckSelfLandEffect(int, int attackTimes, int lv) {
    // While the object handed to CloseAllLandEffect is still a child of this tile, it takes
    // precedence and nothing changes.
    if (flagEffect && flagEffect->Parent() == &GetObject()) return;
    auto reaches = [&](int status) {
        return attackTimes >= GameTable::ParameterDataInt(Format("WAR_TILE_BATTLESTATUS_{0}", status));
    };
    if (reaches(1)) {
        // The highest threshold reached picks the effect. Attack times that reach status 2 but not
        // 3 give effect_world_war_fg02.
        Replace(battleEffect, Format("effect_world_war_fg0{0}", !reaches(2) ? 1 : !reaches(3) ? 2 : 3));
    } else {
        Replace(outPutLvEffect, "effect_bricks");
        PartOf<TileLabel>(outPutLvEffect, "tileLvText")->SetText(Game::GetMessage("2155", lv));  // "Lv.{0}"
        for (auto* part : {"tileLvBg", "tileLvText"}) ShowIfPresent(outPutLvEffect->FindAnywhere(part), false);
    }
    // Below the first threshold, a battle effect from an earlier call is hidden but not destroyed.
    ShowIfPresent(battleEffect, reaches(1));
    // The level effect is prepared above with its text, but stays hidden whichever branch ran.
    ShowIfPresent(outPutLvEffect, false);
}

void WorldWarTile::CloseAllLandEffect(Object* go) {
    // Remembering the object blocks CheckSelfLandEffect while it sits on this tile. Passing null
    // lifts the block.
    flagEffect = go;
    ShowIfPresent(outPutLvEffect, false);
    ShowIfPresent(battleEffect, false);
}

// Counts down one second and then starts itself again, so a single call runs until zero. Two
// chains at once would each subtract a second and halve the time.
Routine WorldWarTile::UpdateCount() {
    co_await Seconds(1);
    if (--TreasureNowCounter <= 0) {
        TreasureNowCounter = 0;
        treasureCounter->SetText("00:00:00");
        co_return;
    }
    auto left = TreasureNowCounter;
    // The counter is in seconds: 3724 becomes 01, 02 and 04, for 1 hour, 2 minutes and 4 seconds.
    treasureCounter->SetText(
        Game::GetMessage("1239", ToText(left / 3600, "D2"), ToText(left / 60 % 60, "D2"), ToText(left % 60, "D2")));
    // Parallel is needed because this routine is still running when it starts its successor under
    // the same name.
    StartRoutine(this, "treasure", IfRunning::Parallel, StopWhen::Destroyed, UpdateCount());
}

}  // namespace game
