#include "game/minigames/stadium/stadium_type.h"

namespace game {

REGISTER(StadiumType)

void SetGrayEffect(Image& image, CardEffectType effectType, const MaterialPtr& grayMaterial) {
    if (effectType == CardEffectType::Gray) image.SetMaterial(grayMaterial);
    else if (effectType == CardEffectType::None) image.SetMaterial(nullptr);
}

void StadiumType::SetData(int key, Shared<const SceneData> data) {
    sceneData = std::move(data);
    classKey = key;
    bool isFilled = key != noUnit;
    SetShown(classIcon, isFilled);
    SetShown(typeIcon, isFilled);
    SetShown(stars, isFilled);
    SetShown(className, isFilled);
    if (!isFilled) return;

    auto& unit = *GameTable::BattleUnitData(key);
    typeIcon->SetSprite(Game::GetBattleJob(unit.Job, unit.Weapon));
    className->SetText(Game::GetMessage(unit.Name));
    if (auto portrait = Game::GetCardIcon(unit.CardIcon)) classIcon->SetSprite(portrait);
    else LogError("找不到icon data.CardIcon=" + unit.CardIcon);  // no such icon
    stars->Set(unit);
}

void StadiumType::ShowTip() {
    if (classKey != noUnit) UITip::OpenCard(GameTable::BattleUnitData(classKey), sceneData->Level);
}

}  // namespace game
