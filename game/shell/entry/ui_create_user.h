// The window in which a new player names the character.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UICreateUser : public UICanvasBase {
    COMPONENT(UICreateUser, UICanvasBase)
    FIELDS(layoutInput, content, btnRandomName, btnCreateUser, textError, inputFieldName, e80534, e80544)
    METHODS(OnClickBtnRandomName, OnClickBtnCreateUser)

public:
    static constexpr const char* AssetName = "ui_create_user";

    // Also opens it. The callback gets the new character's user id; the window then stays, and takes no more input.
    void Setup(std::vector<int> listBattleUnitId, Action<const std::string&> onClickBtnCreateUser);
    void Lock() override;
    void Unlock() override;

private:
    void OnClickBtnRandomName();
    void OnClickBtnCreateUser();
    Routine PlayEntrance();
    Routine StartCreateUser();
    void ShowRefusal(const DCreateUser* response);
    void TakeInput(bool on);

    Ref<CanvasGroup> layoutInput, content;
    Ref<NorvaneButton> btnRandomName, btnCreateUser;
    Ref<Label> textError;
    Ref<InputField> inputFieldName;
    Ref<ParticleSystem> e80534, e80544;

    std::vector<int> listBattleUnitId;
    Action<const std::string&> onClickBtnCreateUser;
};

}  // namespace game
