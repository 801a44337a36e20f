/*
 * Runs the loading cover, with isImgReady as the link between its two halves. SetActive starts
 * Show, which keeps the canvas transparent until LoadImg or the callback of its asset request
 * raises the flag, and then fills the bar in random steps. UpdateLoadingImg separately collects
 * the scheduled image addresses for the player's language and downloads them into the list that
 * LoadImg draws from.
 */
#include "game/ui/common/ui_switch_scene.h"

#include "framework/core/asset_request.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/core/utils/localization_utils.h"
#include "framework/net/web_request_utils.h"
#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/general_data.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "runtime/base/format.h"
#include "runtime/base/random.h"
#include "runtime/base/type.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"

namespace game {

REGISTER(UISwitchScene)

namespace {

constexpr int randomImage = 1;

// An index without content falls back to the first background, so a request always has an address
// to load.
std::string AddressOf(int bgIndex) {
    auto address = "bg_loading_" + std::to_string(bgIndex);
    return ContentExists(address) ? address : "bg_loading_1";
}

// A start or end time of 0 or less means no limit, and a weekday of -1 means every day. The end is
// exclusive: with onTime 100 and offTime 200, 199 is scheduled and 200 is not.
bool IsScheduled(const LoadingData& announced) {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return (announced.onTime <= 0 || now >= announced.onTime) && (announced.offTime <= 0 || now < announced.offTime) &&
           (announced.onByDate == -1 || announced.onByDate == DateTimeUtils::NowSync().Weekday());
}

}  // namespace

void UISwitchScene::SetActive(bool value) {
    GetObject().SetActive(value);
    isStageCovered = false;
    if (value) StartRoutine(this, "show", IfRunning::Replace, StopWhen::Inactive, Show());
    else isImgReady = false;
}

Routine UISwitchScene::Show() {
    canvasGroup->SetAlpha(0);
    co_await Until([this] { return isImgReady; });
    canvasGroup->SetAlpha(1);
    isStageCovered = true;
    // The step may overshoot, so it is capped: 97 + 8 gives 100, which is still drawn before the
    // loop ends.
    for (int progress = 0; progress < 100; co_await NextFrame()) {
        progress = std::min(progress + Random::visuals.Range(1, 10), 100);
        progressSlider->SetValue(float(progress) / 100);
        progressText->SetText(Format("{0}.00%", progress));
    }
}

Routine UISwitchScene::LoadImg(int bgIndex) {
    if (bgIndex < 0) isImgReady = true;
    else if (bgIndex == randomImage && !dynamicLoadingImgs.empty()) {
        OnImageLoaded(dynamicLoadingImgs[std::size_t(Random::visuals.Range(0, int(dynamicLoadingImgs.size())))]);
    } else {
        AssetLoader::AssetRequest<Sprite>(AddressOf(bgIndex), CacheMethod::CacheUntilSceneExit)
            ->OnCompleted({this, [this](AssetRequest<Sprite>& done) { OnImageLoaded(done.Result()); }})
            ->Load();
    }
    co_await Until([this] { return isImgReady; });
}

// A null sprite keeps the current image but still raises the flag, or Show and LoadImg would wait
// forever.
void UISwitchScene::OnImageLoaded(const Shared<Sprite>& sprite) {
    if (sprite) img->SetSprite(sprite);
    isImgReady = true;
}

void UISwitchScene::UpdateLoadingImg() {
    auto& announced = Game::ServerGeneralData()->loadingInfoData;
    if (announced.empty()) return;
    // Cleared only after the check for an empty announcement, which therefore keeps the images
    // downloaded earlier.
    dynamicLoadingImgs.clear();
    std::string country(LocalizationUtils::GetCountryCode(Game::Settings().GameLanguage()));
    std::vector<std::string> dynamicLoadingUrls;
    for (auto& entry : announced)
        if (auto* images = IsScheduled(*entry) ? entry->imgUrl.Find(country) : nullptr)
            dynamicLoadingUrls.insert(dynamicLoadingUrls.end(), images->begin(), images->end());
    StartRoutine(this, "download", IfRunning::Replace, StopWhen::Destroyed, DownloadLoadingImg(std::move(dynamicLoadingUrls)));
}

Routine UISwitchScene::DownloadLoadingImg(std::vector<std::string> urls) {
    // Downloads run one after another, and each image can be picked as soon as it has arrived.
    for (auto& url : urls) {
        auto onLoaded = [this](const Shared<Sprite>& sprite) {
            if (sprite) dynamicLoadingImgs.push_back(sprite);
        };
        co_await WebRequestUtils::GetSprite(url, {}, {this, onLoaded});
    }
}

}  // namespace game
