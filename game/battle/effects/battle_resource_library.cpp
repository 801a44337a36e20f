/*
 * Loads the assets of a battle up front and serves them by name or id. PreloadAllBattleAssets lets
 * BattleAssetList collect the names, then loads sounds, models, effects and portraits one group
 * after another. Models and effects are sorted by the pattern of their names into prefab maps,
 * effect pools and ready cut scene instances. The getters search only their own map, so an asset
 * sorted into the wrong one counts as missing. They should be used only after the completion
 * callback has run.
 */
#include "game/battle/effects/battle_resource_library.h"

#include "framework/core/utils/string_extension.h"
#include "game/battle/effects/battle_asset_list.h"

namespace game {

REGISTER(BattleResourceLibrary)

namespace {

// OnDestroy releases the sounds under these same names.
constexpr const char *battleSoundSet = "sfx_battle", *unitSoundSet = "sfx_unit";

template <class T> auto RequestAll(std::vector<std::string> addresses) {
    return AssetLoader::AssetListRequest<T>(std::move(addresses), EMergeMode::Union, CacheMethod::CacheUntilSceneExit);
}

// The error format receives the key as {0} and the reason as {1}. The result is a reference into
// the map, not a copy.
template <class Map, class Key> auto& Preloaded(Map& map, const Key& key, const char* errorFormat) {
    if (auto* value = map.Find(key)) return *value;
    throw std::runtime_error(Format(errorFormat, key, "It was not preloaded."));
}

// The parts of an effect name of the form e<number> or e<number>_<letter>. Any other name has an empty number.
struct EffectName {
    // "e70030_c" splits into the number 70030 and the letter c. "e_death_11" ends in a digit and
    // has an underscore after the e, so both parts stay empty. The number is a view into the given
    // name, which must outlive this object.
    explicit EffectName(std::string_view name) {
        if (name.size() > 2 && name[name.size() - 2] == '_' && name.back() >= 'a' && name.back() <= 'z') {
            letter = name.back();
            name.remove_suffix(2);
        }
        if (name.starts_with('e') && name.find_first_not_of("0123456789", 1) == name.npos) number = name.substr(1);
    }
    bool IsLettered() const { return !number.empty() && letter; }
    bool IsChain() const { return IsLettered() && letter == 'c'; }
    // A first digit of 6 marks a unit effect, as in e60012.
    bool IsUnitEffect() const { return !letter && number.size() >= 2 && number[0] == '6'; }
    // The last digit decides: e10025 is a one-shot effect, e10024 is not.
    bool IsSkillOneShot() const {
        return IsPlain() && number[0] != '7' && std::string_view("1235").find(number.back()) != number.npos;
    }
    // For numbers that start with 7 the second digit decides: e70030 loops, while e75030 is a
    // one-shot trigger.
    bool IsBuffLoop() const { return IsPlain() && number[0] == '7' && number[1] <= '4'; }
    bool IsBuffTrigger() const { return IsPlain() && number[0] == '7' && number[1] >= '5'; }

private:
    // Three digits at least, so the tests above can read number[1] and number.back() without a
    // check of their own.
    bool IsPlain() const { return !letter && number.size() >= 3; }

    std::string_view number;
    char letter = 0;
};

}  // namespace

void BattleResourceLibrary::Awake() {
    BattleService::Awake();
    // Pools and cut scene effects are created under this root, so it has to exist before any
    // preload.
    vfxRoot = &Object::Create("VisualEffectsRoot");
}

void BattleResourceLibrary::OnDestroy() {
    // The sound caches are touched only while there is an audio manager.
    if (Engine::AudioManager()) {
        Game::RemoveSFXCache(battleSoundSet);
        Game::RemoveSFXCache(unitSoundSet);
    }
    BattleService::OnDestroy();
}

// The parameters are taken by value because the routine goes on after the caller's statement has
// ended, when references could dangle. If sorting an effect throws, onCompleted is never called.
Routine BattleResourceLibrary::PreloadAllBattleAssets(std::vector<int> allBattleUnitIds, Skins allSkinData,
                                                      Shared<const SceneData> sceneData, Action<> onCompleted) {
    BattleAssetList assets(std::move(allSkinData));
    for (int id : allBattleUnitIds) assets.AddUnit(id);
    if (sceneData) assets.AddScene(*sceneData);
    // The rows are replaced, not merged, and are in place before the first wait, so they can be
    // read while the assets still load.
    battleUnitDataMap = assets.units;
    skillDataMap = assets.skills;

    co_await Game::AddSFXCache(battleSoundSet, {}, {});
    co_await Game::AddSFXCache(unitSoundSet, assets.sounds, {}, {});

    auto models = RequestAll<Template>(assets.models);
    co_await models->LoadUntilDone();
    for (auto& model : models->Result()) SortModelAsset(model);

    auto effects = RequestAll<Template>(assets.effects);
    co_await effects->LoadUntilDone();
    for (auto& effect : effects->Result()) SortSkillEffect(effect);

    // One request each, because a sprite does not carry its address.
    std::vector<Shared<AssetRequest<Sprite>>> portraits;
    // All requests are started before the first is awaited, so the portraits load side by side.
    for (auto& name : assets.portraits) {
        portraits.push_back(AssetLoader::AssetRequest<Sprite>(name, CacheMethod::CacheUntilSceneExit));
        portraits.back()->Load();
    }
    for (auto& portrait : portraits) {
        while (portrait->IsLoading()) co_await NextFrame();
        cutSceneSkillCGMap[portrait->AddressKey()] = portrait->Result();
    }
    onCompleted();
}

// Returns before the models are loaded; onCompleted tells when they are there. Skins, effects and
// rows are not covered, and the results go straight to the prefab map without being sorted by
// name.
void BattleResourceLibrary::PreloadBattleUnitDatas(const std::vector<UnitRow>& allBattleUnits, Action<> onCompleted) {
    std::vector<std::string> models;
    for (auto& unit : allBattleUnits)
        if (!std::ranges::count(models, unit->ModelIndex)) models.push_back(unit->ModelIndex);
    auto store = [this, onCompleted](AssetListRequest<Template>& request) {
        for (auto& model : request.Result()) battleUnitPrefabMap[model->object->name] = model;
        onCompleted();
    };
    RequestAll<Template>(std::move(models))->OnCompleted({this, store})->Load();
}

void BattleResourceLibrary::LoadExtraAsset(EQuestType questType) {
    using enum EQuestType;
    // These quest types load no extra assets, so GetExtraAsset returns null for them.
    if (questType == PVP || questType == EvEArena || questType == SoldierWar || questType == WorldWarPVP) return;
    auto store = [this](AssetListRequest<Template>& request) {
        // The map holds live copies, not templates: every caller of GetExtraAsset gets the same
        // object. The chest starts hidden.
        for (auto& asset : request.Result()) extraAssetMap[asset->object->name] = &Instantiate(*asset->object);
        if (auto chest = GetExtraAsset("drop_chest")) chest->SetActive(false);
    };
    RequestAll<Template>({"attack_mark", "drop_chest"})->OnCompleted({this, store})->Load();
}

// A name that matches no pattern is taken for a unit model. A misspelt effect name therefore
// raises no error here, but shows up later as a missing effect. All lettered effects go to the
// looped pools, whatever the letter.
void BattleResourceLibrary::SortModelAsset(const TemplatePtr& asset) {
    const std::string& name = asset->object->name;
    EffectName effect(name);
    if (name.ends_with("_camera")) cutSceneSkillCameraMap[name] = asset;
    else if (name.ends_with("_cutscene")) PrepareCutSceneEffect(*asset);
    else if (effect.IsLettered()) GenerateVisualEffectPool(loopedVfxPoolMap, asset);
    else if (name.ends_with("_summon") || effect.IsUnitEffect() || name.starts_with("e_death") || name == "e_summon_01")
        GenerateVisualEffectPool(oneShotVfxPoolMap, asset);
    else battleUnitPrefabMap[name] = asset;
}

// The chain test must come before the lettered one, because a chain name is lettered too: e10025_c
// is a chain, e10025_b a loop. A plain e10024 fits no pattern and throws.
void BattleResourceLibrary::SortSkillEffect(const TemplatePtr& effect) {
    EffectName name(effect->object->name);
    if (name.IsSkillOneShot() || name.IsBuffTrigger()) GenerateVisualEffectPool(oneShotVfxPoolMap, effect);
    else if (name.IsChain()) GenerateVisualEffectPool(chainVfxPoolMap, effect);
    else if (name.IsLettered() || name.IsBuffLoop()) GenerateVisualEffectPool(loopedVfxPoolMap, effect);
    else throw std::runtime_error("未定義的特效物件名稱: " + effect->object->name);  // unknown effect object
}

// Makes a single copy that is reused. When it finishes it is only hidden, as there is no pool to
// return it to.
void BattleResourceLibrary::PrepareCutSceneEffect(const Template& effect) {
    auto& copy = Instantiate(*effect.object, vfxRoot.get());
    // The copy is stored under its name, so it must carry the template's name for the lookup to
    // find it.
    copy.name = effect.object->name;
    copy.SetActive(false);
    Ref<OneShotVisualEffect> instance = copy.Get<OneShotVisualEffect>();
    // The effect runs on unscaled time, so a slowed or halted battle clock does not hold it up.
    instance->IgnoreTimeScale(true);
    instance->Init([](OneShotVisualEffect& finished) { finished.GetObject().SetActive(false); });
    instance->UpdateLayer(EGameLayer::SkillCutSceneHighlight);
    cutSceneSkillVfxMap[copy.name] = instance;
}

template <class T> void BattleResourceLibrary::GenerateVisualEffectPool(Pools<T>& pools, const TemplatePtr& effect) {
    const std::string& name = effect->object->name;
    // A name can come from both the model and the effect list; the first pool is kept, with any
    // copies already taken from it.
    if (pools.Contains(name)) return;
    auto pool = MakeShared<PlaceablePool<T>>(Object::Create("vfx_" + name, vfxRoot.get()), *effect->object);
    // The pool is captured as a raw pointer because the pool itself holds this handler. A shared
    // pointer would make it own itself and never be freed.
    auto recycle = [pool = pool.get()](T& finished) { pool->Return(Ref<T>(&finished)); };
    pool->OnInstantiated += {this, [this, recycle](T& copy) { copy.Init({this, recycle}); }};
    pools[name] = pool;
    effectTemplates.push_back(effect);
}

// Unlike the other getters, this one falls back to the table and keeps the row it finds, so it
// throws only if the table has no such unit.
BattleResourceLibrary::UnitRow BattleResourceLibrary::GetBattleUnitData(int battleUnitKey) {
    if (!battleUnitDataMap.Contains(battleUnitKey))
        if (UnitRow row = GameTable::BattleUnit->Find(battleUnitKey)) battleUnitDataMap[battleUnitKey] = row;
    return Preloaded(battleUnitDataMap, battleUnitKey, "取得戰鬥單位資料錯誤: {0}\n{1}");  // no such unit
}

Shared<SkillData> BattleResourceLibrary::GetSkillData(int skillKey) const {
    return Preloaded(skillDataMap, skillKey, "取得技能資料錯誤: {0}\n{1}");  // no such skill
}

Ref<Object> BattleResourceLibrary::InstantiateBattleUnitPrefab(const BattleUnitData& battleUnitData, Transform& parent,
                                                               const HeroSkinData* skinData) {
    // Without skin data the plain model is used. A skin that was not in play at preload has no
    // entry under its name and ends in the error below.
    auto name = skinData ? battleUnitData.ModelIndex + "_" + skinData->ModulePostfix : battleUnitData.ModelIndex;
    if (auto* model = battleUnitPrefabMap.Find(name)) return &Instantiate(*(*model)->object, &parent.GetObject());

    // The log lists the loaded names, which helps to tell a wrong name from a model that was never
    // requested.
    auto loaded = StringExtension::ConcatToString(battleUnitPrefabMap, [](auto& entry) { return entry.first; });
    LogError(Format("InstantiateBattleUnitPrefab Index:{0}, targetModelName:{1}, battleUnitPrefabMap.Keys:{2}",
                    battleUnitData.Index, name, loaded));
    throw std::runtime_error(
        // "The model could not be created"
        Format("{0} 戰鬥單位模型 Prefab 實例化錯誤: Model -> {1}\n{2}", battleUnitData.Index, name, "It was not preloaded."));
}

Ref<Object> BattleResourceLibrary::GetCutSceneSkillCamera(const std::string& cutSceneKey) {
    // "No such ultimate camera"
    return &Instantiate(*Preloaded(cutSceneSkillCameraMap, cutSceneKey, "取得英雄大招運鏡攝影機錯誤: {0}\n{1}")->object);
}

Ref<OneShotVisualEffect> BattleResourceLibrary::GetSuperSkillCutSceneVisualEffect(const std::string& cutSceneKey) {
    return Preloaded(cutSceneSkillVfxMap, cutSceneKey, "取得英雄大招運鏡特效錯誤: {0}\n{1}");  // no such ultimate effect
}

// The effect returns to its pool after LaunchEffect has run its time. One that is taken but never
// launched stays counted as in use.
Ref<OneShotVisualEffect> BattleResourceLibrary::GetOneShotVisualEffect(const std::string& effectKey) {
    return &Preloaded(oneShotVfxPoolMap, effectKey, "取得單發式技能錯誤: {0}\n{1}")->Get();  // no such one-shot effect
}

Ref<LoopedVisualEffect> BattleResourceLibrary::GetLoopedVisualEffect(const std::string& effectKey) {
    return &Preloaded(loopedVfxPoolMap, effectKey, "取得循環式技能錯誤: {0}\n{1}")->Get();  // no such looped effect
}

Ref<ChainVisualEffect> BattleResourceLibrary::GetChainSkillVisualEffect(const std::string& effectKey) {
    return &Preloaded(chainVfxPoolMap, effectKey, "取得鎖鏈式技能錯誤: {0}\n{1}")->Get();  // no such chain effect
}

SpritePtr BattleResourceLibrary::GetBattleUnitCGSprite(const std::string& key) const {
    return Preloaded(cutSceneSkillCGMap, key, "取得戰鬥單位 CG 錯誤: {0}\n{1}");  // no such unit illustration
}

// The result is also null while the request of LoadExtraAsset is still running.
Ref<Object> BattleResourceLibrary::GetExtraAsset(std::string_view key) const {
    auto* asset = extraAssetMap.Find(key);
    return asset ? *asset : Ref<Object>();
}

// Cut scene effects belong to no pool and are not counted.
int BattleResourceLibrary::CountEffectsInUse() const {
    auto count = [](auto& pools) {
        int sum = 0;
        for (auto& [name, pool] : pools) sum += pool->CountInUse();
        return sum;
    };
    return count(oneShotVfxPoolMap) + count(loopedVfxPoolMap) + count(chainVfxPoolMap);
}

}  // namespace game
