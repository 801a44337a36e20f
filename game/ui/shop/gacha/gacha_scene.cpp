#include "game/ui/shop/gacha/gacha_scene.h"

#include "runtime/motion/particles.h"

namespace game {

REGISTER(GachaScene)

Object* ShowQualityMarker(Object& anchor, EGachaItemQuality quality) {
    anchor.SetActive(true);
    auto* shown = anchor.Child(std::size_t(quality));
    for (auto& marker : anchor.Children()) marker->SetActive(marker.get() == shown);
    return shown;
}

void GachaScene::Setup(int count, int effectLevel, EPartical ePartical) {
    LogInfo(Format("GachaScene setup gachaCount:{0} effectLevel:{1} ePartical:{2}", count, effectLevel, ePartical));
    for (auto* list : {&oneColorParticleEffects, &tenColorParticleEffects, &levelEffects, &qualityTenAnchor})
        for (auto& object : *list) object->SetActive(false);
    qualityOneAnchor->SetActive(false);

    bool isTen = count == 10, isRare = effectLevel != 0;
    currentEffects.clear();
    auto choose = [this](const std::vector<Ref<Object>>& effects, int index) {
        if (index >= 0 && index < std::ssize(effects)) currentEffects.push_back(effects[std::size_t(index)]);
        else LogError(Format("GachaScene has no effect {0}", index));
    };
    choose(levelEffects, effectLevel);
    choose(isTen ? tenColorParticleEffects : oneColorParticleEffects, int(ePartical) - 1);

    GetObject().SetActive(true);
    SetSpeed(1);
    animGachaScene->Play(std::string(isTen ? "gachaten" : "gachaonce") + (isRare ? "02" : "01"));
    Game::PlaySFX(isRare ? "sou_025" : "sou_024", 1);
    for (auto& effect : currentEffects) effect->SetActive(true);
}

void GachaScene::SetSpeed(float speed) {
    animGachaScene->SetFloat("speed", speed);
    animGachaCamera->SetFloat("speed", speed);
    for (auto& effect : currentEffects)
        for (auto* system : effect->GetAllInChildren<ParticleSystem>()) system->speed = speed;
}

void GachaScene::PlayItemEffect(const std::vector<EGachaItemQuality>& qualityColors) {
    if (qualityColors.size() == 1) {
        ShowQualityMarker(*qualityOneAnchor, qualityColors[0]);
        return;
    }
    for (std::size_t i = 0; i < qualityColors.size(); ++i) {
        if (i >= qualityTenAnchor.size()) {
            LogError("qualityColors length over qualitySizeAnchor length");
            return;
        }
        LogInfo(Format("PlayItemEffect number:{0} qualityColors:{1}", i, qualityColors[i]));
        ShowQualityMarker(*qualityTenAnchor[i], qualityColors[i]);
    }
}

}  // namespace game
