// The settings page of the lord window: account, game settings and information. Changes apply at once, and are saved when the
// window closes.
#pragma once
#include "game/ui/progression/lord/lord_utils.h"
#include "game/ui/progression/news/image_cache.h"
#include "runtime/ui/scrollbar.h"

namespace game {

// A row of the account page. Plain rows such as the player id get only their Content set, and the
// link rows get their Title and Button.
class LordSettingEntry : public Component {
    COMPONENT(LordSettingEntry, Component)
    FIELDS(Title, Content, Button)

public:
    Ref<NorvaneText> Title, Content;
    Ref<NorvaneButton> Button;
};

class LordSetting : public Component {
    COMPONENT(LordSetting, Component)
    FIELDS(submenus, submenuText, submenuToggleGroup, playerId, serverName, createTime, playingDays, bindApple, bindFacebook,
           bindGoogle, logout, deleteAccount, exchangeCdkeyContain, exchangeCdkeyInputField, socialLink, socialLinkButtonRoot,
           socialLinkButton, volumeScrollbars, volumeTexts, volumeBarImages, graphicToggleGroup, gameLanguageText,
           voiceLanguageText, versionInfoText, eulaGameobject, termOfUseGameobject, contactGameobject, contactText,
           contactCopyBtn, chooseGameLanPanel, chooseGameLanTG, chooseVoiceLanPanel, chooseVoiceLanTG)
    METHODS(OnSubmenuToggleChanged, CopyPlayerID, OpenBindWindow, OnExchangeCdkeyClick, OnLogOutButtonClicked,
            OnDeleteAccountButtonClicked, OnGraphicToggleChanged, OnBgmVolumeChanged, OnSfxVolumeChanged, OnVoiceVolumeChanged,
            OnVoiceLanguageButtonClick, OnVoiceLanguageCancelClick, OnVoiceLanguageConfirmClick, OnGameLanguageButtonClick,
            OnChooseGameLanPanelCancelClick, OnChooseGameLanPanelConfirmClick, OpenInfoWindow)

public:
    void Init();
    // Closes one chooser at most in a call, the game language first, and returns whether it did.
    bool TryCloseOpenedPanel() { return TryClosePopup(chooseGameLanPanel) || TryClosePopup(chooseVoiceLanPanel); }

protected:
    void Awake() override;
    void OnDisable() override;

private:
    // The width of a bar image at full volume. Half volume gives 230.
    static constexpr float VOLUME_BAR_WIDTH = 460, VOLUME_BAR_HEIGHT = 24;
    static constexpr Color submenuTextNormalColor = Color::Hex(0xFFFFFF), submenuTextSelectedColor = Color::Hex(0x292A2B);

    // Goes back to the first submenu, both when the settings are filled and when the page is
    // disabled, so the page does not reopen where it was left.
    void ResetPosition() { submenuToggleGroup->NotifyToggles(0); }
    void OnSubmenuToggleChanged();

    void InitAccountInfo();
    void InitSocialLinks();
    void CopyPlayerID() { Input::clipboard = playerId->Content->Text(); }
    void OpenBindWindow();
    void OnExchangeCdkeyClick();
    void OnLogOutButtonClicked();
    void OnDeleteAccountButtonClicked();

    void InitGameSetting();
    void OnGraphicToggleChanged(NorvaneToggle& toggle);
    // The numbers 0, 1 and 2 here and in the next two handlers index the scrollbars, texts and bar
    // images alike, so all three lists must keep the same order.
    void OnBgmVolumeChanged() { Game::Settings().SetBgmVolume(SnapVolumeBar(0)); }
    void OnSfxVolumeChanged() { Game::Settings().SetSfxVolume(SnapVolumeBar(1)); }
    void OnVoiceVolumeChanged() { Game::Settings().SetVoiceVolume(SnapVolumeBar(2)); }
    float SnapVolumeBar(std::size_t index);  // to tenths; returns the volume
    void OnVoiceLanguageButtonClick();
    // Init and the confirm handler call this too, so it must only hide the panel. Clearing the
    // toggles here would lose the choice before it is read.
    void OnVoiceLanguageCancelClick() { chooseVoiceLanPanel->SetActive(false); }
    void OnVoiceLanguageConfirmClick();
    void OnGameLanguageButtonClick();
    void OnChooseGameLanPanelCancelClick() { chooseGameLanPanel->SetActive(false); }
    void OnChooseGameLanPanelConfirmClick();
    // Called once the player has agreed to the restart. It asks the server first and stores the
    // language in the reply.
    void ChangeLanguage(SystemLanguage language);

    void InitGameInfo();
    // Expects 0 for the terms of use, 1 for the rules of play and 2 for privacy.
    void OpenInfoWindow(int index);

    std::vector<Ref<Object>> submenus;
    std::vector<Ref<Label>> submenuText;
    Ref<LordSettingEntry> playerId, serverName, createTime, playingDays, bindApple, bindFacebook, bindGoogle, logout,
        deleteAccount;
    Ref<Object> exchangeCdkeyContain, socialLink, eulaGameobject, termOfUseGameobject, contactGameobject, chooseGameLanPanel,
        chooseVoiceLanPanel;
    Ref<InputField> exchangeCdkeyInputField;
    Ref<RectTransform> socialLinkButtonRoot;
    Ref<NorvaneButton> socialLinkButton, contactCopyBtn;
    // This list and the two below need three entries each, because at() throws for a missing one.
    std::vector<Ref<Scrollbar>> volumeScrollbars;  // music, effects, voice
    std::vector<Ref<NorvaneText>> volumeTexts;
    std::vector<Ref<RectTransform>> volumeBarImages;
    // The graphics group depends on the position of its toggles, while the two language groups
    // depend on handlerId. Reordering the graphics toggles would therefore change which quality
    // each one sets.
    Ref<NorvaneToggleGroup> submenuToggleGroup, graphicToggleGroup, chooseGameLanTG, chooseVoiceLanTG;
    Ref<NorvaneText> gameLanguageText, voiceLanguageText, versionInfoText, contactText;
    // A member, so it lives as long as the page and serves each rebuild of the social links.
    ImageCache images;
};

}  // namespace game
