// The summon screen's showcase: the featured rewards of a pool and their videos.
#include "framework/net/web_request_utils.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "runtime/files/files.h"
#include "runtime/frame/deferred.h"

namespace game {
namespace {

constexpr double stillSeconds = 7;  // how long an entry without a video is shown

bool IsKnownShowcase(const ShowData& entry) {
    if (entry.rewardType == unitRewardType) return GameTable::BattleUnit->Find(entry.rewardId) != nullptr;
    return entry.rewardType == itemRewardType && GameTable::Item->Find(entry.rewardId);
}

// A video's path must stay below the bundle server.
bool IsRelativePath(std::string_view path) {
    return !path.empty() && path.find("..") == path.npos && path.find(':') == path.npos;
}

}  // namespace

void UIGacha::SetShowcase(std::vector<ShowData> entries) {
    listShowRewardData = std::move(entries);
    std::erase_if(listShowRewardData, std::not_fn(IsKnownShowcase));
    togglegroupProb->RemoveAllToggle();
    for (std::size_t i = 0; i < listShowRewardData.size(); ++i) togglegroupProb->Add();
    currentListProbDataIndex = Random::visuals.Range(0, int(listShowRewardData.size()));
    SetupLayoutProb();
    StartPlayVideo();
}

const ShowData* UIGacha::CurrentShowcase() const {
    return listShowRewardData.empty() ? nullptr : &listShowRewardData.at(std::size_t(currentListProbDataIndex));
}

void UIGacha::SetupLayoutProb() {
    auto* entry = CurrentShowcase();
    layoutProb->SetActive(entry && !isPerforming);
    SetShown(showcaseCg, entry && entry->rewardType == unitRewardType);
    SetShown(showcaseIcon, entry && entry->rewardType == itemRewardType);
    if (!entry) return;
    togglegroupProb->NotifyToggles(currentListProbDataIndex);
    btnProbLeft->SetActive(listShowRewardData.size() > 1);
    btnProbRight->SetActive(listShowRewardData.size() > 1);
    if (entry->rewardType == itemRewardType) {
        auto& item = *GameTable::ItemData(entry->rewardId);
        textProbName->SetText(item.NameMsg());
        btnInfoText->SetText(Game::GetMessage("278"));  // "Weapon details"
        starLayoutProb->Set(item);
        showcaseIcon->SetSprite(Game::GetWeaponIcon(item.Icon));
    } else {
        auto& unit = *GameTable::BattleUnitData(entry->rewardId);
        textProbName->SetText(unit.NameMsg());
        btnInfoText->SetText(Game::GetMessage("1501"));  // "Hero details"
        starLayoutProb->Set(unit);
        showcaseCg->Set(unit, true);
    }
}

void UIGacha::MoveShowcase(int steps) {
    currentListProbDataIndex = WrapIndex(currentListProbDataIndex + steps, listShowRewardData.size());
    SetupLayoutProb();
}

void UIGacha::OnClickBtnProbLeftRight(int addIndex) {
    if (listShowRewardData.empty()) {
        LogError("要有首抽資料才能按");  // there is no first summon
        return;
    }
    MoveShowcase(addIndex);
    StartPlayVideoLoop();
}

void UIGacha::OnClickBtnInfo() {
    auto* entry = CurrentShowcase();
    if (!entry) return;
    if (entry->rewardType == itemRewardType) UITip::OpenEquipment(GameTable::ItemData(entry->rewardId), true);
    else UITip::OpenCard(GameTable::BattleUnitData(entry->rewardId), Game::PlayerData()->stats->level, nullptr, 0, true);
}

// A stopped player stays prepared, so its source is cleared to keep PlayVideo from resuming it.
void UIGacha::StopVideo() {
    StopRoutines(this, "video");
    if (!videoShowCharater) return;  // null while the screen is being destroyed
    videoShowCharater->Stop();
    videoShowCharater->source.clear();
}

void UIGacha::LoadShowcaseVideo(bool loops) {
    StopVideo();
    videoShowCharater->loop = loops;
    videoBg->SetColor({0, 0, 0, 1});
    showcaseStill->SetActive(!isPerforming);
    auto* entry = CurrentShowcase();
    if (entry) StartRoutine(this, "video", IfRunning::Replace, StopWhen::Destroyed, StartLoadVideoBg(entry->video));
}

void UIGacha::PlayNextVideo() {
    if (videoShowCharater->loop || listShowRewardData.empty()) return;
    MoveShowcase(1);
    StartPlayVideo();
}

Routine UIGacha::StartLoadVideoBg(std::string pathName) {
    if (pathName.empty() && currentGachaData) pathName = currentGachaData->video;
    if (!pathName.empty()) {
        auto file = MakeShared<std::string>();
        if (IsRelativePath(pathName)) {
            vedioUrl = NetworkConnectSettings::AssetBundleServer();
            if (!vedioUrl.ends_with('/') && !pathName.starts_with('/')) vedioUrl += '/';
            vedioUrl += pathName;
            // The indicator of a pending purchase blocks a second press, so it must not be hidden here.
            ScopedSwitch indicator;
            if (!isPurchasePending && !isPerforming) indicator = ScopedConnecting();
            co_await WebRequestUtils::GetFile(vedioUrl, {}, {this, [file](bool, const std::string& path) { *file = path; }});
            if (isPurchasePending) indicator.Keep();
        }
        if (!file->empty()) {
            videoShowCharater->source = *file;
            videoShowCharater->Prepare();
            co_return;
        }
        LogWarning("Download video is not success");
    }
    co_await ShowStill();
}

void UIGacha::OnVideoError(const std::string& message) {
    LogError(Format("videoBg.errorReceived: source={0}\nmessage={1}", vedioUrl, message));
    auto file = videoShowCharater->source;
    StopVideo();
    // A damaged download is fetched again the next time.
    if (file.starts_with(WebRequestUtils::CachePath(""))) DeleteTree(file);
    StartRoutine(this, "video", IfRunning::Replace, StopWhen::Destroyed, ShowStill());
}

// Takes the place of a video that is absent or cannot be played.
Routine UIGacha::ShowStill() {
    co_await Seconds(stillSeconds);
    co_await Until([this] { return !isPerforming && Closeable(); });
    RunNextFrame({this, &UIGacha::PlayNextVideo});
}

void UIGacha::PlayVideo() {
    if (summonCount != 0 || isPerforming || videoShowCharater->source.empty() || !videoShowCharater->IsPrepared()) return;
    videoBg->SetColor({1, 1, 1, 1});
    showcaseStill->SetActive(false);
    videoShowCharater->Play();
}

}  // namespace game
