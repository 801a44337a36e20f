#include "game/ui/common/controls/game_progress_button.h"

namespace game {

REGISTER(GameProgressButton)

void GameProgressButton::Awake() {
    Game::EventManager().AddEventHandler(EUIEvent::UpdatePlayerUnlock, {this, &GameProgressButton::OnUpdatePlayerUnlock},
                                         CacheMethod::CacheUntilSceneExit);
}

void GameProgressButton::OnDestroy() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(EUIEvent::UpdatePlayerUnlock, {this, &GameProgressButton::OnUpdatePlayerUnlock});
}

void GameProgressButton::SetKey(std::string to) {
    key = std::move(to);
    UpdateSprite();
}

const PlayerUnlock::UnlockQuest* GameProgressButton::Gate() const {
    return Game::PlayerUnlock() ? Game::PlayerUnlock()->Item(key) : nullptr;
}

void GameProgressButton::OnUpdatePlayerUnlock(const EventArguments& arguments) {
    auto* keys = arguments.Get<std::vector<std::string>>(0);
    if (keys && std::ranges::count(*keys, key)) UpdateSprite();
}

void GameProgressButton::RaiseClick() {
    if (auto* gate = Gate(); !gate || gate->UnlockCheck()) NorvaneButton::RaiseClick();
}

void GameProgressButton::UpdateSprite() {
    auto* gate = Gate();
    bool locked = gate && !gate->IsUnlock(), disabled = locked || !Interactable();
    if (lockIcon && Interactable()) lockIcon->SetActive(locked);
    if (grayState) grayState->SetGray(disabled);
    if (!targetImage) return;
    targetImage->SetOverrideSprite(disabled ? onDisabledSprite : nullptr);
    if (!disabled) targetImage->SetMaterial(defaultMaterial);
    else if (!grayState && grayScaleMaterial) targetImage->SetMaterial(grayScaleMaterial);
}

}  // namespace game
