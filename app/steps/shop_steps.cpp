// "shop KIND [ID]" opens the shop screens that need an argument.
#include "app/driver.h"
#include "game/ui/shop/gacha/ui_first_gacha.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/ui_feedback.h"

namespace game {

namespace {

// The flag is set before OpenShop, so the shop already sees it while opening.
void OpenFromWorldWar(UIMart& mart) {
    mart.InWorldWar = true;
    mart.OpenShop(0);
}

void ShopStep(Driver&, std::string_view arguments) {
    // Without a space, find returns npos and substr then yields the whole text as the kind.
    auto space = arguments.find(' ');
    auto kind = arguments.substr(0, space);
    // The substring still begins with the space, which std::stoi skips: "trade 12" gives " 12" and
    // then 12. Without an argument the id is 0, and text that is no number makes std::stoi throw.
    int id = space == arguments.npos ? 0 : std::stoi(std::string(arguments.substr(space)));
    if (kind == "trade") WithScreen<UIMart>([id](UIMart& mart) { mart.OpenShop(id); });
    else if (kind == "war") WithScreen<UIMart>([](UIMart& mart) { OpenFromWorldWar(mart); });
    else if (kind == "package") Game::OpenMartPackageUI(FindMallProduct(id));
    else if (kind == "summon") WithScreen<UIGacha>([id](UIGacha& summons) { summons.Setup({}, id); });
    else if (kind == "feedback") WithScreen<UIFeedback>([](UIFeedback& prompt) { prompt.SetupUp(); });
    else throw DriverError("unknown shop screen " + std::string(kind));
}

[[maybe_unused]] const bool shopStepAdded = Driver::AddStep("shop", ShopStep);

}  // namespace

}  // namespace game
