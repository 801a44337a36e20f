// Covers a main scene switch with a loading image and a bar. The bar is cosmetic and does not reflect the
// real progress.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UISwitchScene : public UICanvasBase {
    COMPONENT(UISwitchScene, UICanvasBase)
    FIELDS(img, progressSlider, progressText)

public:
    // Blocks input immediately, and becomes visible once its image is loaded.
    void SetActive(bool value);
    // A negative index keeps the current image; 1 picks a random one of the server's images, if there are any.
    Routine LoadImg(int bgIndex);
    // Downloads the server's loading images that are currently scheduled.
    void UpdateLoadingImg();

private:
    Routine Show();
    Routine DownloadLoadingImg(std::vector<std::string> urls);
    void OnImageLoaded(const Shared<Sprite>& sprite);

    Ref<Image> img;
    Ref<NorvaneBar> progressSlider;
    Ref<NorvaneText> progressText;

    bool isImgReady = false;
    std::vector<Shared<Sprite>> dynamicLoadingImgs;
};

}  // namespace game
