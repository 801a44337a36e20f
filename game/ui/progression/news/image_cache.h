// The images and links of server texts.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Opens an http or https address in the browser. Anything else is logged and ignored.
void OpenWebLink(const std::string& url);

// Downloads each address once.
class ImageCache : public Entity {
public:
    // Disables the image until its sprite has loaded. After a failed download it stays disabled.
    void Show(const std::string& url, const Ref<Image>& image);

private:
    OrderedMap<std::string, SpritePtr> spritesCache;  // null for a failed download
};

}  // namespace game
