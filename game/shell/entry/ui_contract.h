// Shows a long text: terms to accept or decline, or a notice with a single button.
//
//   window.Init("1408", "1409", "1410", "1411");
//   window.SetCallBack({this, &UIExample::OnTermsDecided});
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UIContract : public UICanvasBase {
    COMPONENT(UIContract, UICanvasBase)
    FIELDS(contentTransform, confirmBtn, cancelBtn, okBtn, titleText, contentText, confirmBtnText, cancelBtnText, okBtnText)
    METHODS(OnClickBtnOk)

public:
    static constexpr const char* AssetName = "ui_contract";

    // All arguments are message ids.
    void Init(const std::string& titleMsgId, const std::string& contentMsgId, const std::string& confirmBtnMsgId);
    void Init(const std::string& titleMsgId, const std::string& contentMsgId, const std::string& confirmBtnMsgId,
              const std::string& cancelBtnMsgId);
    // Also opens the window. The callback is responsible for closing it.
    void SetCallBack(Action<bool> onClickAgreeBtn);
    void OnClickBtnOk(bool agree) { onClickAgreeBtn(agree); }

private:
    void Fill(const std::string& titleMsgId, const std::string& contentMsgId, bool offersChoice);

    Ref<RectTransform> contentTransform;
    Ref<NorvaneButton> confirmBtn, cancelBtn, okBtn;
    Ref<NorvaneText> titleText, contentText, confirmBtnText, cancelBtnText, okBtnText;

    Action<bool> onClickAgreeBtn;
};

}  // namespace game
