// Announces the camp that the player has joined. Closing it lets the world war scene continue to the lobby.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

class UINoticeChooseCity : public UICanvasBase {
    COMPONENT(UINoticeChooseCity, UICanvasBase)
    FIELDS(cityImage, playerNameText, noticeText, e80554, e84204)

public:
    static constexpr const char* AssetName = "ui_notice_choose_city";

    void Init(EWorldWar_Camp type);
    void Close() override;

protected:
    void AfterOpen() override;

private:
    Routine Celebrate();

    Ref<Image> cityImage;
    std::vector<Ref<NorvaneText>> playerNameText, noticeText;  // by camp id - 1
    Ref<ParticleSystem> e80554, e84204;                        // the second is for Lion
    EWorldWar_Camp myCamp{};
};

}  // namespace game
