// Battle service that preloads everything a battle can show or play, and then hands out rows, model copies and pooled effects
// without loading anything. The world war map uses one for its boss models.
#pragma once
#include "game/battle/battle_service.h"
#include "game/battle/effects/visual_effects.h"

namespace game {

class BattleResourceLibrary : public BattleService<BattleResourceLibrary> {
    COMPONENT(BattleResourceLibrary, BattleService<BattleResourceLibrary>)
    FIELDS()

public:
    static constexpr std::string_view Name = "IBattleResourceLibrary";
    using UnitRow = Shared<const BattleUnitData>;
    using Skins = OrderedMap<int, std::vector<int>>;  // the skin ids in play, by hero group; an unknown id is the plain model

    // The scene row may be null. Throws, and leaves the library incomplete, if a skill's effect name fits no pattern.
    Routine PreloadAllBattleAssets(std::vector<int> allBattleUnitIds, Skins allSkinData, Shared<const SceneData> sceneData,
                                   Action<> onCompleted);
    void PreloadBattleUnitDatas(const std::vector<UnitRow>& allBattleUnits, Action<> onCompleted);  // models only
    void LoadExtraAsset(EQuestType questType);

    // These throw, naming the key, for anything that was not preloaded.
    Shared<SkillData> GetSkillData(int skillKey) const;
    Ref<Object> InstantiateBattleUnitPrefab(const BattleUnitData& battleUnitData, Transform& parent,
                                            const HeroSkinData* skinData);
    Ref<Object> GetCutSceneSkillCamera(const std::string& cutSceneKey);                          // a new copy
    Ref<OneShotVisualEffect> GetSuperSkillCutSceneVisualEffect(const std::string& cutSceneKey);  // the one shared instance
    Ref<OneShotVisualEffect> GetOneShotVisualEffect(const std::string& effectKey);               // inactive, as are the next two
    Ref<LoopedVisualEffect> GetLoopedVisualEffect(const std::string& effectKey);
    Ref<ChainVisualEffect> GetChainSkillVisualEffect(const std::string& effectKey);
    SpritePtr GetBattleUnitCGSprite(const std::string& key) const;

    bool HasOneShotVisualEffect(std::string_view effectKey) const { return oneShotVfxPoolMap.Contains(effectKey); }
    bool HasLoopedVisualEffect(std::string_view effectKey) const { return loopedVfxPoolMap.Contains(effectKey); }
    Ref<Object> GetExtraAsset(std::string_view key) const;  // may be null
    int CountEffectsInUse() const;                          // taken from their pools, and neither recycled nor destroyed

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    template <class T> using Pools = OrderedMap<std::string, Shared<PlaceablePool<T>>>;
    using TemplatePtr = Shared<Template>;

    void SortModelAsset(const TemplatePtr& asset);
    void SortSkillEffect(const TemplatePtr& effect);
    void PrepareCutSceneEffect(const Template& effect);
    template <class T> void GenerateVisualEffectPool(Pools<T>& pools, const TemplatePtr& effect);

    OrderedMap<int, UnitRow> battleUnitDataMap;
    OrderedMap<int, Shared<SkillData>> skillDataMap;
    OrderedMap<std::string, TemplatePtr> battleUnitPrefabMap, cutSceneSkillCameraMap;
    OrderedMap<std::string, SpritePtr> cutSceneSkillCGMap;
    OrderedMap<std::string, Ref<OneShotVisualEffect>> cutSceneSkillVfxMap;
    Pools<OneShotVisualEffect> oneShotVfxPoolMap;
    Pools<LoopedVisualEffect> loopedVfxPoolMap;
    Pools<ChainVisualEffect> chainVfxPoolMap;
    OrderedMap<std::string, Ref<Object>> extraAssetMap;
    std::vector<TemplatePtr> effectTemplates;  // the pools copy from these
    Ref<Object> vfxRoot;

public:
    // Unused interface (docs/architecture.md)
    UnitRow GetBattleUnitData(int battleUnitKey);  // looked up on demand
};

}  // namespace game
