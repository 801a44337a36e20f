// Shown instead of the lobby to a player without a camp. The player asks to join, and the server assigns the camp.
#pragma once
#include "game/ui/screen.h"

namespace game {

class UIChooseCity : public UICanvasBase {
    COMPONENT(UIChooseCity, UICanvasBase)
    FIELDS(bannerLancelot, bannerLionheart, grayMaterial, btnEnterWorldwar)
    METHODS(OnButtonClickBack)

public:
    static constexpr const char* AssetName = "ui_choose_city";

    void Open(Action<> closed = {}) override;
    void OnButtonClickEnterWorldWar();
    void PerformEnterCamp(EWorldWar_Camp camp);  // highlights its banner
    void OnButtonClickBack();
    void GetBackButtonClick() override;

    Event<> OnAfterOpen;

protected:
    void AfterOpen() override;

private:
    void OnPicked(DPickData& response);
    void OnNoticeClosed();

    Ref<Image> bannerLancelot, bannerLionheart;
    MaterialPtr grayMaterial;
    Ref<NorvaneButton> btnEnterWorldwar;
    bool clicked = false;  // one request for each visit to the scene
};

}  // namespace game
