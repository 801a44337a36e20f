// Downloads the pictures of announcements, each address once.
#pragma once
#include "game/ui/screen.h"

namespace game {

class PictureCache : public Entity {
public:
    // Disables the image until its picture has arrived, and for good if there is none.
    void Show(const std::string& url, const Ref<Image>& image);

private:
    OrderedMap<std::string, SpritePtr> spritesCache;  // null for a failed download
};

}  // namespace game
