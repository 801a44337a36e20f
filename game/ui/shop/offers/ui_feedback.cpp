#include "game/ui/shop/offers/ui_feedback.h"

#include "game/ui/common/request_utils.h"
#include "runtime/device/services.h"

namespace game {

REGISTER_SCREEN(UIFeedback, UIFeedback::AssetName)

namespace {

// Returns whether the step succeeded.
bool LogReviewStep(const char* step, const std::string& errorCode) {
    if (errorCode.empty()) LogInfo(Format("In-app review {0} succeeded", step));
    else LogError(Format("In-app review {0} failed: {1}", step, errorCode));
    return errorCode.empty();
}

}  // namespace

void UIFeedback::SetupUp() {
    int unlock = ToInt(Game::GetParameterTableValue("GOOGLE_REVIEW_UNLOCK"));
    LogInfo(Format("UIFeedback SetupUp {0} , GOOGLE_REVIEW_UNLOCK value : {1}", unlock == 1 ? "Success" : "Fail", unlock));
    if (unlock == 0) return;
    auto onResponse = [this](DModifyUser& response) {
        if (response.Succeeded()) Init();
    };
    ModifyUser("editCommentCount", "", {this, onResponse});
}

void UIFeedback::Init() {
    askObj->SetActive(true);
    feedBackObj->SetActive(false);
    feedBackInputField->SetText("");
    for (auto& head : {askHeadIcon, feedBackHeadIcon}) head->SetSprite(Game::GetDialogHeadIcon("ic_dialogue_003"));
    // "Are you enjoying your adventure?", "I love it!", "Not really"
    Ask("308", "309", "310", {this, &UIFeedback::LikeGame}, {this, &UIFeedback::UnLikeGame});
    Open();
}

void UIFeedback::Ask(const char* question, const char* yes, const char* no, Action<NorvaneButton&> onYes,
                     Action<NorvaneButton&> onNo) {
    askText->SetText(Game::GetMessage(question));
    askConfirmText->SetText(Game::GetMessage(yes));
    askCancelText->SetText(Game::GetMessage(no));
    SetClickHandler(askConfirmBtn, std::move(onYes));
    SetClickHandler(askCancelBtn, std::move(onNo));
}

// "Would you leave us a rating in the store?", "Go", "Later"
void UIFeedback::LikeGame() { Ask("314", "1305", "2571", {this, &UIFeedback::GoWebSiteFeedBack}, {this, &UIFeedback::Cancel}); }

void UIFeedback::UnLikeGame() {
    askObj->SetActive(false);
    feedBackObj->SetActive(true);
    feedBackText->SetText(Game::GetMessage("311"));  // "I am sorry to hear that. What could we do better?"
    SetClickHandler(feedBackConfirmBtn, {this, &UIFeedback::GoGamePrivateFeedBack});
    SetClickHandler(feedBackCancelBtn, {this, &UIFeedback::Cancel});
}

void UIFeedback::GoWebSiteFeedBack() {
    if (ThisDevice().platform == "Android") ReviewSync();
    Close();
}

void UIFeedback::ReviewSync() {
    PlatformServices().review->RequestFlow([](const std::string& requestError) {
        if (!LogReviewStep("request", requestError)) return;
        PlatformServices().review->LaunchFlow([](const std::string& launchError) { LogReviewStep("launch", launchError); });
    });
}

void UIFeedback::GoGamePrivateFeedBack() {
    if (feedBackInputField->Text().empty()) {
        Game::ShowMessageBox(MessageBoxDirectly(Game::GetMessage("312"), Action<>()));  // "Please write a few words first"
        return;
    }
    auto onResponse = [this](DModifyUser& response) {
        if (response.Succeeded()) Close();
        else LogError("editComment Failed  - ServerAPI 910303");
    };
    ModifyUser("editComment", feedBackInputField->Text(), {this, onResponse});
}

}  // namespace game
