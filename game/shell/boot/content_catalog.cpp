/*
 * Waits for the catalog check to finish, lists the outdated catalogs in one warning and calls for
 * their update, or ends early when there are none to update.
 */
#include "game/shell/boot/content_catalog.h"

#include "game/common.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/content/bundles.h"

namespace game {

Routine InitAddressableSystem() {
    auto check = Bundles::Check();
    co_await Until([&] { return check->done; });
    LogInfo("<color=#40e0d0>Addressable Init Completed</color>");
    if (check->catalogs.empty()) co_return;
    auto news = Format("<color=#40e0d0>Need Update Catalog Amount: {0}</color>", check->catalogs.size());
    for (auto& catalog : check->catalogs) news += "\n - " + catalog;
    LogWarning(news);
    Bundles::Update();
}

}  // namespace game
