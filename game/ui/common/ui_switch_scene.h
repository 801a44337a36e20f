// Covers the way from one main scene to the next with a picture and a bar. The bar is a show: it knows nothing of the scene's
// real progress.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace rt {
class Image;
class Sprite;
}  // namespace rt

namespace Norvane {
class NorvaneBar;
class NorvaneText;
}  // namespace Norvane

namespace game {

class UISwitchScene : public UICanvasBase {
    COMPONENT(UISwitchScene, UICanvasBase)
    FIELDS(img, progressSlider, progressText)

public:
    // It takes all input at once, and shows as soon as its picture is there.
    void SetActive(bool value);
    // Below 0 the picture stays as it is; 1 may be any one of those that the server has announced.
    Routine LoadImg(int bgIndex);
    // Fetches the announced pictures that are to be seen now.
    void UpdateLoadingImg();

private:
    Routine Show();
    Routine Download(std::vector<std::string> urls);
    void Take(const Shared<Sprite>& picture);

    Ref<Image> img;
    Ref<NorvaneBar> progressSlider;
    Ref<NorvaneText> progressText;

    bool isImgReady = false;
    std::vector<Shared<Sprite>> dynamicLoadingImgs;
};

}  // namespace game
