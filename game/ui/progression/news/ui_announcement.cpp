#include "game/ui/progression/news/ui_announcement.h"

#include "game/maps/world/ui_world.h"
#include "game/ui/common/controls/scroll_decorations.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/ui_collab.h"
#include "runtime/draw/text_layout.h"

namespace game {

REGISTER(AnnouncementBriefItem)
REGISTER(AnnouncementLinkText)
REGISTER_SCREEN(UIAnnouncement, UIAnnouncement::AssetName)

namespace {

enum class Destination { Mall = 1, Gacha, Challenge, World, WorldWar, Collab };
constexpr int featuredType = 5;

std::size_t StyleOf(const BannerData& banner) { return banner.type == 2 ? 1 : banner.type == 3 ? 2 : 0; }

bool PassesGate(std::string_view key) {
    auto* gate = Game::PlayerUnlock()->Item(key);
    return !gate || gate->UnlockCheck();
}

void GoTo(Destination destination) {
    switch (destination) {
        case Destination::Mall: OpenScreen<UIMart>(); break;
        case Destination::Challenge: OpenScreen<UIChallengeLobby>(); break;
        case Destination::World: OpenScreen<UIWorld>(); break;
        case Destination::Gacha:
            if (PassesGate("GACHA")) WithScreen<UIGacha>([](UIGacha& gacha) { gacha.Setup({}, 0); });
            break;
        case Destination::WorldWar:
            if (PassesGate("WORLD_WAR")) Game::CheckWorldWarTime();
            break;
        case Destination::Collab:
            if (!PassesGate("COLLAB")) break;
            if (Game::IsCollabOpened()) OpenScreen<UICollab>();
            else Game::ShowMessageBox("3516", {});  // no collaboration at the moment
            break;
    }
}

}  // namespace

void AnnouncementBriefItem::Set(const Shared<BannerData>& bannerData, Action<const BannerData&> onClickToggle) {
    auto style = StyleOf(*bannerData);
    titleText->SetMessageIndex(std::array{"1950", "1951", "1952"}[style]);  // notice, event, update
    titleBgImage->SetSprite(titleBgRefArray.at(style));
    briefBgImage->SetSprite(contentBgRefArray.at(style));
    dateText->SetText(bannerData->onTime > 0 ? LocalDate(bannerData->onTime, "{0}/{1}/{2}") : "");
    briefText->SetText(bannerData->subTitle);
    promptContain->SetActive(bannerData->CheckIsNew());
    auto onToggled = [=, this] {
        if (!toggle->IsOn()) return;
        onClickToggle(*bannerData);
        bannerData->SetRead();
        promptContain->SetActive(false);
    };
    SetToggleHandler(*toggle, {this, onToggled});
}

std::string AnnouncementLinkText::WithLinks(std::string text) {
    for (auto start = text.find("<u>https://"); start != text.npos; start = text.find("<u>https://", start)) {
        start += std::strlen("<u>");
        auto end = text.find("</u>", start);
        if (end == text.npos) break;
        auto address = text.substr(start, end - start);
        if (address.find_first_of("<\"") == address.npos)
            text.replace(start, address.size(), Format("<link=\"{0}\">{0}</link>", address));
    }
    return text;
}

void AnnouncementLinkText::OnPointerClick(const PointerEvent& e) {
    Vector2 point = GetTransform().ToLocal(PixelToCanvas(e.position)).XY() - linkText->Corner();
    std::string link(linkText->Shown().LinkAt(point));
    if (link.empty()) return;
    OpenWebLink(link);
    LogInfo("AnnouncementLinkText OpenURL: " + link);
}

void UIAnnouncement::Awake() {
    UICanvasBaseBlur::Awake();
    closeBtn->OnClick += {this, &UIAnnouncement::Close};
    briefScroll->onValueChanged += {this, [this](Vector2 position) { indicatorGroup->OnScrollDrag(position.y); }};
}

bool UIAnnouncement::SetPriority() {
    auto banners = Game::ServerGeneralData()->announcement.GetSortedData();
    auto featured = std::ranges::find_if(banners, [](auto& banner) { return banner->type == featuredType; });
    return Set(featured == banners.end() ? 0 : int(featured - banners.begin()), false);
}

bool UIAnnouncement::Set(int index, bool viewOnly) {
    isViewOnly = viewOnly;
    auto banners = Game::ServerGeneralData()->announcement.GetSortedData();
    ClearEntries(*briefScroll->content);
    for (int i = 0; i < std::ssize(banners); ++i) {
        auto& banner = banners[std::size_t(i)];
        if (banner->CheckExpireTime()) continue;
        auto& item = AddEntry(briefItemRef, *briefScroll->content);
        item.Set(banner, {this, &UIAnnouncement::ShowAnnouncement});
        if (i == index) item.Toggle().SetIsOn(true);
    }
    ScrollToTop(*briefScroll);
    indicatorGroup->OnScrollDrag(1);
    return !banners.empty();
}

void UIAnnouncement::ShowAnnouncement(const BannerData& banner) {
    titleText->SetText(banner.title);
    titleBg->SetOverrideSprite(titleBgRefArray.at(StyleOf(banner)));
    auto& body = *infoScroll->content;
    ClearEntries(body);
    for (auto& part : banner.body) {
        if (part.type == "string") AddEntry(infoTextRef, body).SetText(AnnouncementLinkText::WithLinks(part.content));
        if (part.type == "img") images.Show(part.content, &AddEntry(infoImageRef, body));
    }
    auto destination = Destination(banner.gotoPosition);
    SetClickHandler(guildBtn, {this, [=] { GoTo(destination); }});
    if (destination == Destination::WorldWar && Game::SceneManager().MainSceneName() == "world_war") isViewOnly = true;
    ShowGoToButton(!isViewOnly && banner.gotoPosition > 0);
}

void UIAnnouncement::ShowGoToButton(bool show) {
    constexpr float buttonArea = 150;
    guildObj->SetActive(show);
    RectTransform::Of(*infoScroll).SetSize(Axis::Vertical, alignRect->Size().y - (show ? buttonArea : 0));
    ScrollToTop(*infoScroll);
}

}  // namespace game
