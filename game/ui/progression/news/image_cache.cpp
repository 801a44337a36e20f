#include "game/ui/progression/news/image_cache.h"

#include "framework/net/web_request_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

void OpenWebLink(const std::string& url) {
    if (url.starts_with("https://") || url.starts_with("http://")) Application::OpenAddress(url);
    else LogWarning("Not a web address: " + url);
}

void ImageCache::Show(const std::string& url, const Ref<Image>& image) {
    auto* cached = spritesCache.Find(url);
    SetSpriteOrDisable(*image, cached ? *cached : nullptr);
    if (cached || url.empty()) return;
    Action<SpritePtr> onLoaded(this, [=, this](SpritePtr sprite) {
        spritesCache[url] = sprite;
        if (image) SetSpriteOrDisable(*image, sprite);
    });
    StartRoutine(this, "", IfRunning::Parallel, StopWhen::Destroyed, WebRequestUtils::GetSprite(url, {}, onLoaded));
}

}  // namespace game
