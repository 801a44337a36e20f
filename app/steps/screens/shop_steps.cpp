// "shop KIND [ID]" opens the shop screens that need an argument.
#include "app/driver.h"
#include "game/shell/entry/ui_login.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/ui_feedback.h"
#include "game/ui/shop/subscriptions/subs_products.h"

namespace game {

namespace {

void OpenFromWorldWar(UIMart& mart) {
    mart.InWorldWar = true;
    mart.OpenShop(0);
}

// No screen lists these cards, so they are shown on a page of their own.
void ShowSubscriptionCard(int mallId, bool isPass) {
    auto show = [=](UICanvasBase& page) {
        page.Open();
        for (auto* card : page.GetObject().GetAllInChildren<SubsCard>()) {
            bool isShown = (dynamic_cast<SubsPassProduct*>(card) != nullptr) == isPass;
            card->GetObject().SetActive(isShown);
            if (isShown) card->Set(FindMallProduct(mallId));
        }
    };
    Game::UIManager().GetUICanvas<UICanvasBase>("subs_card_gallery", {Game::UIManager().AsEntity(), show});
}

// Reports the number of chosen units in a message box.
void StartFirstSummon(UILogin& login) {
    auto report = [](const std::vector<int>& unitIds) { Game::ShowMessageBoxWithMsg(Format("{0} chosen", unitIds.size()), {}); };
    StartRoutine(&login, "first summon", IfRunning::Refuse, StopWhen::Destroyed, login.StartFirstGacha({&login, report}));
}

void ShopStep(Driver&, std::string_view arguments) {
    auto kind = TakeWord(arguments);
    int id = TakeOptionalNumber(arguments);
    if (kind == "trade") WithScreen<UIMart>([id](UIMart& mart) { mart.OpenShop(id); });
    else if (kind == "war") WithScreen<UIMart>([](UIMart& mart) { OpenFromWorldWar(mart); });
    else if (kind == "package") Game::OpenMartPackageUI(FindMallProduct(id));
    else if (kind == "summon") WithScreen<UIGacha>([id](UIGacha& summons) { summons.Setup({}, id); });
    else if (kind == "feedback") WithScreen<UIFeedback>([](UIFeedback& prompt) { prompt.SetupUp(); });
    else if (kind == "subs_card" || kind == "pass_card") ShowSubscriptionCard(id, kind == "pass_card");
    else if (kind == "first_summon") WithScreen<UILogin>([](UILogin& login) { StartFirstSummon(login); });
    else throw DriverError("unknown shop screen " + std::string(kind));
}

[[maybe_unused]] const bool shopStepAdded = Driver::AddStep("shop", ShopStep);

}  // namespace

}  // namespace game
