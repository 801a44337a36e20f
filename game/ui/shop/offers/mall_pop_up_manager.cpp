#include "game/ui/shop/offers/mall_pop_up_manager.h"

#include "framework/net/io_utils.h"
#include "game/shell/daily_marks.h"
#include "game/ui/shop/common/purchases.h"
#include "runtime/files/saved_file.h"

namespace game {

REGISTER(MallPopUpCache)
REGISTER(MallPopUpManager)

namespace {

Shared<const PopUpPackageData> FindPopUpRow(EMallPopUpType type, int param) {
    auto rows = GameTable::PopUpPackage->GetByType(type);
    auto found = std::ranges::find_if(rows, [=](auto& row) { return row->Param == param; });
    if (found == rows.end())
        found = std::ranges::find_if(rows, [=](auto& row) {
            if (type != EMallPopUpType::UpgradeStarTopLevel) return row->Param == 0;
            return row->Param >= param / 100 + 1 && row->Param < param / 100 + 100;
        });
    return found == rows.end() ? nullptr : *found;
}

bool IsFirstClear(int questIndex) {
    return questIndex >= 1 && Game::PlayerRecordCache()->GetQuestStar(questIndex) == 0 &&
           Game::PlayerData()->records->GetQuestStar(questIndex) > 0;
}

}  // namespace

MallPopUpCache MallPopUpCache::Load() {
    MallPopUpCache cache;
    LoadSavedJson(IOUtils::GetFullPath(MALL_POPUP_CACHE), cache, Damage::Ignored);
    return cache;
}

void MallPopUpCache::CheckValid(const std::string& uid) {
    if (std::exchange(playerUid, uid) != uid) popUpRecordMap.clear();
}

bool MallPopUpCache::TryGetPopUpRecord(int mallId, std::int64_t& record) const {
    auto* found = popUpRecordMap.Find(mallId);
    if (found) record = *found;
    return found;
}

void MallPopUpCache::Save() const { StoreSaved(IOUtils::GetFullPath(MALL_POPUP_CACHE), ToJson(*this)); }

void MallPopUpManager::Awake() {
    TSingleton::Awake();
    mallPopUpCache = MallPopUpCache::Load();
    mallPopUpCache.CheckValid(Game::PlayerData()->userId);
}

void MallPopUpManager::SendEvent(EmallEventType emallEventType, std::vector<int> args) {
    using enum EMallPopUpType;
    int argument = args.empty() ? 0 : args[0];
    switch (emallEventType) {
        case EmallEventType::UpgradeStar: ShowMallPopUp(args.empty() ? UpgradeStarSoul : UpgradeStarTopLevel, argument); break;
        case EmallEventType::Gacha:
            if (args.empty()) LogError("Gacha args is null");
            else if (argument == 10006) ShowMallPopUp(GachaCore10006, 0);
            else if (argument == 10019) ShowMallPopUp(GachaCore10019, 0);
            else if (argument == 10018) ShowMallPopUp(GachaCore10018, 0);
            break;
        case EmallEventType::QuestClear:
            if (args.empty() || IsFirstClear(argument)) ShowMallPopUp(MainQuestClear, argument);
            break;
    }
}

void MallPopUpManager::ShowMallPopUp(EMallPopUpType type, int param) {
    auto row = FindPopUpRow(type, param);
    if (!row) return;
    for (int mallId : row->MallIdList) {
        auto product = FindMallProduct(mallId);
        if (!product || !product->Enable()) continue;
        std::int64_t notBefore = 0;
        if (mallPopUpCache.TryGetPopUpRecord(mallId, notBefore) && !IsDailyDue(notBefore, DateTimeUtils::UtcNowTimestampSync()))
            return;
        Game::OpenMartPackageUI(product);
        auto tomorrowMorning = DateTimeUtils::NowSync().Date() + TimeSpan::Days(1) + TimeSpan::Hours(6);
        mallPopUpCache.SetRecord(mallId, DateTimeUtils::DataTimeLocalToUnix(tomorrowMorning));
        mallPopUpCache.Save();
        return;
    }
}

}  // namespace game
