/*
 * Loads a texture by address and puts it on a particle renderer, which is disabled during the load
 * and enabled again only on success.
 */
#include "game/shell/rendering/particle_texture_loader.h"

#include "framework/core/asset_request.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/texture.h"

namespace game {

REGISTER(ParticleTextureLoader)

void ParticleTextureLoader::Awake() {
    // A renderer that was already assigned takes precedence over the one on this object.
    if (!psRenderer) psRenderer = Get<ParticleRenderer>();
}

Routine ParticleTextureLoader::StartSet(std::string addressKey) {
    Ref<ParticleRenderer> renderer = psRenderer;
    if (!renderer || addressKey.empty()) {
        LogError("psRenderer=" + (renderer ? renderer->Name() : "") + ", addressKey=" + addressKey);
        co_return;
    }
    renderer->SetEnabled(false);
    auto request = Norvane::AssetLoader::AssetRequest<Texture>(addressKey, Norvane::CacheMethod::CacheUntilSceneExit);
    co_await request->LoadUntilDone();
    // The renderer may have been destroyed during the wait, so it is tested again.
    if (!renderer) co_return;
    if (!request->Result()) {
        LogError("找不到addressKey=" + addressKey);  // no such address
        co_return;
    }
    // The renderer gets its own copy of the material, so the new texture does not appear on others
    // that share the original.
    renderer->material = renderer->material ? MakeShared<Material>(*renderer->material) : MakeShared<Material>();
    renderer->material->SetTexture("_MainTex", request->Result());
    renderer->SetEnabled(true);
}

}  // namespace game
