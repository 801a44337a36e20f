/*
 * Shows the account, game options and version details, and carries out the changes made there.
 * Init fills the page from the player data, the server settings and Game::Settings, and can run
 * again because it clears its lists first. Volume and graphics quality go straight into the
 * settings, while a new language, a logout or an account deletion ends in a restart of the game.
 * Requests to the server change local state only in their reply handlers, after success. The
 * language choosers share two helpers: FillChooser stores each option in a toggle, and Chosen
 * reads the picked one back.
 */
#include "game/ui/progression/lord/lord_setting.h"

#include "framework/core/utils/localization_utils.h"
#include "framework/platform/login_manager.h"
#include "game/shell/entry/ui_contract.h"
#include "game/shell/entry/ui_third_party_login.h"
#include "game/shell/text/voice_audio_utils.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/claims/ui_mail.h"

namespace game {

REGISTER(LordSettingEntry)
REGISTER(LordSetting)

namespace {

template <class T, class Name> void FillChooser(NorvaneToggleGroup& group, const std::vector<T>& options, T current, Name name) {
    group.RemoveAllToggle();
    for (T option : options) {
        auto& toggle = group.Add();
        toggle.GetObject().SetActive(true);
        toggle.labelText->SetText(name(option));
        // Carries the option's value through the toggle, so Chosen can cast it back whatever the
        // order of the list.
        toggle.handlerId = int(option);
        // Set silently, so that filling the list does not count as a choice by the player.
        toggle.SetIsOnSilently(option == current);
    }
}

// Returns the first toggle that is on. None is on when the current option was not among those
// offered, and then the caller's fallback keeps the setting as it is.
template <class T> T Chosen(NorvaneToggleGroup& group, T otherwise) {
    for (auto& toggle : group.Toggles())
        if (toggle->IsOn()) return T(toggle->handlerId);
    return otherwise;
}

// An empty boundId means not linked yet: the button offers linking and can be pressed. Once
// linked, it only reports the state.
void ShowBinding(LordSettingEntry& row, const std::string& provider, bool isOffered, const std::string& boundId) {
    row.GetObject().SetActive(isOffered);
    row.Title->SetText(provider + " " + Game::GetMessage("1626"));             // "account"
    row.Button->labelText->SetMessageIndex(boundId.empty() ? "322" : "1669");  // link, linked
    row.Button->SetInteractable(boundId.empty());
}

// A free function that uses no member of the page, so the reply can be handled even if the page
// has closed.
void OnAccountDeleted(DUpdateAccount& response) {
    LogInfo(response.Succeeded() ? "DelectAccount SUCCESS" : "DelectAccount Fail");
    if (!response.Succeeded()) {
        // "The account could not be deleted ({0})"
        Game::ShowMessageBoxWithMsg(Game::GetMessage("3510", response.ReturnCode().Number()), {});
        return;
    }
    ShowNews("3509", [] {  // the account is deleted
        Game::ClearPlayerLocalData();
        // The local data is cleared before the login manager is called, and the restart is passed
        // on as its callback, so neither happens before the player has seen the message.
        Game::LoginManager().DeleteAccount(&Game::ReStart);
    });
}

void DeleteAccount() {
    UUpdateAccount request;
    request.commandLine("delete");
    request.fb_id("");
    request.google_id("");
    request.apple_id("");
    request.twitter_id("");
    request.thirdparty_id("");
    ServerAPI::RequestModify(request, &OnAccountDeleted);
}

}  // namespace

void LordSetting::Awake() {
    // Added here and not in Init, since += adds a handler and each further Init would add another
    // copy. The text is read at the click, so it is the one InitGameInfo set later.
    contactCopyBtn->OnClick += {this, [this] { Input::clipboard = contactText->Text(); }};
}

void LordSetting::OnDisable() {
    if (submenuToggleGroup) ResetPosition();  // null if the window is being destroyed
}

void LordSetting::OnSubmenuToggleChanged() {
    ShowSelectedPage(*submenuToggleGroup, submenus, submenuText, submenuTextNormalColor, submenuTextSelectedColor);
}

void LordSetting::Init() {
    // Both choosers are hidden first, so one left open does not cover the page when it is shown
    // again.
    OnVoiceLanguageCancelClick();
    OnChooseGameLanPanelCancelClick();
    InitAccountInfo();
    InitGameSetting();
    InitGameInfo();
}

void LordSetting::InitAccountInfo() {
    auto& player = *Game::PlayerData();
    playerId->Content->SetText(player.uiid);
    // Looks for the group of the current server. Without server data or a matching group, the text
    // stays as it was.
    for (auto& group : ServerAPI::groupList)
        if (auto& server = ServerAPI::serverData; server && group->server_group == server->server_group)
            serverName->Content->SetText(group->name + " <color=#39D6FF>[" + server->name + "]</color>");
    createTime->Content->SetText(LocalDate(player.createTimestamp, "{0}/{1}/{2}"));
    // Counts full 24-hour spans plus one, so the first day reads 1. An account created 30 hours
    // ago shows 2.
    playingDays->Content->SetText(ToText((DateTimeUtils::UtcNowSync() - DateTime::Unix(player.createTimestamp)).DaysPart() + 1));
    auto& bind = Game::AuthUserInfo()->bind;
    ShowBinding(*bindApple, "Apple", Game::IsAppleSignInValid(), bind.apple_id);
    ShowBinding(*bindFacebook, "Facebook", Game::IsFacebookSignInValid(), bind.fb_id);
    ShowBinding(*bindGoogle, "Google", Game::IsGoogleSignInValid(), bind.google_id);
    exchangeCdkeyContain->SetActive(GameServerSettings::ClientVersion->cdkey);
    exchangeCdkeyInputField->SetText("");
    SetShown(logout, true);
    SetShown(deleteAccount, true);
    InitSocialLinks();
}

void LordSetting::InitSocialLinks() {
    auto& links = GameServerSettings::ClientVersion->socialIcon;
    socialLink->SetActive(!links.empty());
    ClearEntries(*socialLinkButtonRoot);
    for (auto& link : links) {
        auto& button = AddEntry(socialLinkButton, *socialLinkButtonRoot);
        button.labelText->SetText(link.name);
        // The address is copied into the handler, which runs long after the loop and must not
        // depend on the list of links.
        button.OnClick += {this, [url = link.linkUrl] { OpenWebLink(url); }};
        images.Show(link.imgUrl, button.targetImage);
    }
}

void LordSetting::InitGameSetting() {
    ResetPosition();
    auto& settings = Game::Settings();
    // Without notification: the Debug quality has no toggle of its own.
    for (int i = 0; auto& toggle : graphicToggleGroup->Toggles())
        toggle->SetIsOnSilently(i++ == (int(settings.Quality()) + 1) % 3);
    // The order of the volumes must match the order of the scrollbars: music, effects, voice.
    for (std::size_t i = 0; float volume : {settings.BgmVolume(), settings.SfxVolume(), settings.VoiceVolume()})
        volumeScrollbars.at(i++)->SetValueWithoutNotify(volume);
    // The bars were set without notification, so the handlers are called by hand to update the
    // numbers and bar images. They also store the rounded volume: 0.47 becomes 0.5.
    OnBgmVolumeChanged();
    OnSfxVolumeChanged();
    OnVoiceVolumeChanged();
    voiceLanguageText->SetText(VoiceAudioUtils::ToVoiceLangString(settings.VoiceLanguage()));
    gameLanguageText->SetText(Game::GetLanguageString(settings.GameLanguage()));
}

// The toggles read Low, Medium, High.
void LordSetting::OnGraphicToggleChanged(NorvaneToggle& toggle) {
    // The enum's order differs from that of the toggles: index 0 gives value 2, index 1 gives 0
    // and index 2 gives 1. InitGameSetting applies the inverse, (value + 1) % 3, so the two must
    // change together.
    auto quality = EGameQuality((toggle.Index() + 2) % 3);
    // A toggle being switched off is ignored, and so is a quality already in use.
    if (toggle.IsOn() && quality != Game::Settings().Quality()) Game::Settings().SetQuality(quality);
}

float LordSetting::SnapVolumeBar(std::size_t index) {
    // Halves round to the even step. A value of 0.25 gives 2.5 and so 2 steps: the volume is 0.2,
    // the text "2" and the bar image 92 wide.
    int steps = ToInt(RoundHalfEven(volumeScrollbars.at(index)->Value() * 10));
    float volume = float(steps) / 10;
    // Written back without notification, or the change would call the volume handler again from
    // within itself.
    volumeScrollbars[index]->SetValueWithoutNotify(volume);
    volumeTexts.at(index)->SetText(ToText(steps));
    volumeBarImages.at(index)->SetSize({volume * VOLUME_BAR_WIDTH, VOLUME_BAR_HEIGHT});
    return volume;
}

void LordSetting::InitGameInfo() {
    std::string patch;
    for (int i = 0; auto part : std::views::split(GameServerSettings::ClientVersion->patch_version, '.'))
        if (++i == 4) patch.assign(part.begin(), part.end());
    versionInfoText->SetText(ThisDevice().version + "." + patch);
    // The parameter doubles as a switch and a message index: 0 or less hides the contact row, and
    // a positive number names the text to show.
    int contact = GameTable::ParameterDataInt("CSMAILBOX");
    contactGameobject->SetActive(contact > 0);
    if (contact > 0) contactText->SetMessageIndex(ToText(contact));
    eulaGameobject->SetActive(true);
    termOfUseGameobject->SetActive(true);
}

// The bind window gets InitAccountInfo as its callback, so the link buttons can be redrawn from
// the new bindings. The string it is given is ignored.
void LordSetting::OpenBindWindow() {
    WithScreen<UIThirdPartyLogin>(
        [refresh = Action<const std::string&>(this, &LordSetting::InitAccountInfo)](UIThirdPartyLogin& window) {
            window.Set(UIThirdPartyLogin::WindowType::Bind, refresh);
            window.Open();
        });
}

void LordSetting::OpenInfoWindow(int index) {
    // "Terms of use", "Rules of play", "Privacy"
    constexpr std::array<std::pair<const char*, const char*>, 3> texts{{{"1408", "1409"}, {"1644", "1646"}, {"1645", "1647"}}};
    // The index must be 0, 1 or 2; at() throws for others, negative ones included. The pair is
    // copied into the callback, which may run after this function has returned.
    WithScreen<UIContract>([text = texts.at(std::size_t(index))](UIContract& window) {
        window.Init(text.first, text.second, "1814");  // "Confirm"
        window.SetCallBack({&window, &UIContract::Close});
    });
}

void LordSetting::OnExchangeCdkeyClick() {
    auto& code = exchangeCdkeyInputField->Text();
    // A code of nothing but whitespace sends no request.
    if (code.find_first_not_of(" \t\r\n") == code.npos) return;
    UActivateNumber request;
    request.SerialNumber(code);
    ServerAPI::RequestActivateNumber(request, [](DActivateNumber& response) {
        if (!response.Succeeded()) return;
        ShowNews("2193", {});  // "Code redeemed. Your gift is in the mailbox"
        // The gift comes by mail, so the mail list has to be fetched again before it can show up.
        UIMail::OnRefresh();
    });
}

void LordSetting::OnLogOutButtonClicked() {
    auto logOut = [] {
        Game::ClearPlayerLocalData();
        Game::LoginManager().LogoutAccount(&Game::ReStart);
    };
    Game::ShowMessageBox(MessageBoxTable("324", Action<>(logOut), [] {}));
}

void LordSetting::OnDeleteAccountButtonClicked() {
    // "Delete this account and all its progress?", "I understand"
    Game::ShowMessageBox(MessageBoxTable("3508", Action<>(&DeleteAccount), [] {}, [](bool) {}, "3513", true));
}

void LordSetting::OnVoiceLanguageButtonClick() {
    // Filled anew at each opening, so a pick that was cancelled last time is forgotten.
    FillChooser(*chooseVoiceLanTG, EnumUtils::AllValues<EVoiceLanguage>(), Game::Settings().VoiceLanguage(),
                &VoiceAudioUtils::ToVoiceLangString);
    chooseVoiceLanPanel->SetActive(true);
}

void LordSetting::OnVoiceLanguageConfirmClick() {
    // Hiding the panel leaves its toggles as they are, so Chosen can still read them below.
    OnVoiceLanguageCancelClick();
    auto before = Game::Settings().VoiceLanguage();
    Game::Settings().SetVoiceLanguage(Chosen(*chooseVoiceLanTG, before));
    // The setting is read back and compared with the old value, so confirming the same language
    // does not restart the game.
    if (Game::Settings().VoiceLanguage() != before) Game::ReStart();
}

void LordSetting::OnGameLanguageButtonClick() {
    FillChooser(*chooseGameLanTG, Game::AvailableLanguages(), Game::Settings().GameLanguage(), &Game::GetLanguageString);
    chooseGameLanPanel->SetActive(true);
}

void LordSetting::OnChooseGameLanPanelConfirmClick() {
    OnChooseGameLanPanelCancelClick();
    auto language = Chosen(*chooseGameLanTG, Game::Settings().GameLanguage());
    if (language == Game::Settings().GameLanguage()) return;
    // "Change language", "The game restarts to change the language"
    Game::ShowMessageBox(MessageBoxTable("1526", "1527", Action<>(this, [=, this] { ChangeLanguage(language); }), [] {}));
}

void LordSetting::ChangeLanguage(SystemLanguage language) {
    std::string code(LocalizationUtils::GetCountryCode(language));
    // Copies the language and its code and uses no member of the page. The setting changes only
    // here, so a refused request leaves the old language in place.
    auto onResponse = [=](DModifyUser& response) {
        if (!response.Succeeded()) {
            Game::ShowMessageBox("1529", {});  // the change failed
            return;
        }
        Game::Settings().SetGameLanguage(language);
        Game::Settings().Save();  // the window may have been closed by now
        ServerAPI::language() = code;
        ShowNews("1528", &Game::ReStart);  // "The language has been changed"
    };
    ModifyUser("editLang", code, {this, onResponse});
}

}  // namespace game
