// The settings page of the lord window: account, game settings and information. Changes apply at once, and are saved when the
// window closes.
#pragma once
#include "game/ui/progression/lord/ui_lord.h"
#include "game/ui/progression/news/picture_cache.h"

namespace game {

class LordSettingEntry : public Component {
    COMPONENT(LordSettingEntry, Component)
    FIELDS(Title, Content, Button)

public:
    Ref<NorvaneText> Title, Content;
    Ref<NorvaneButton> Button;
};

class LordSetting : public Component {
    COMPONENT(LordSetting, Component)
    FIELDS(submenus, playerId, serverName, createTime, playingDays, bindApple, bindFacebook, bindGoogle, exchangeCdkeyContain,
           exchangeCdkeyInputField, socialLink, socialLinkButtonRoot, socialLinkButton, volumeScrollbars, volumeTexts,
           graphicToggleGroup, gameLanguageText, voiceLanguageText, versionInfoText, contactGameobject, contactText,
           chooseGameLanPanel, chooseGameLanTG, chooseVoiceLanPanel, chooseVoiceLanTG)
    METHODS(CopyPlayerID, CopyContact, OpenBindWindow, OnExchangeCdkeyClick, OnLogOutButtonClicked, OnDeleteAccountButtonClicked,
            OnVoiceLanguageButtonClick, OnVoiceLanguageConfirmClick, OnGameLanguageButtonClick, OnChooseGameLanPanelConfirmClick,
            CloseChoosers, OpenInfoWindow)

public:
    void Init();
    bool TryCloseOpenedPanel() { return TryClosePopup(chooseGameLanPanel) || TryClosePopup(chooseVoiceLanPanel); }

protected:
    void Awake() override;
    void OnEnable() override { submenus->Select(0); }

private:
    void InitAccountInfo();
    void InitSocialLinks();
    void InitGameSetting();
    void InitGameInfo();
    void SetVolume(std::size_t index, float value);

    void CopyPlayerID() { Input::clipboard = playerId->Content->Text(); }
    void CopyContact() { Input::clipboard = contactText->Text(); }
    void OpenBindWindow();
    void OnExchangeCdkeyClick();
    void OnLogOutButtonClicked();
    void OnDeleteAccountButtonClicked();
    void OnVoiceLanguageButtonClick();
    void OnVoiceLanguageConfirmClick();
    void OnGameLanguageButtonClick();
    void OnChooseGameLanPanelConfirmClick();
    void ChangeLanguage(SystemLanguage language);
    void CloseChoosers();
    void OpenInfoWindow(int index);

    Ref<TabbedPages> submenus;
    Ref<LordSettingEntry> playerId, serverName, createTime, playingDays, bindApple, bindFacebook, bindGoogle;
    Ref<Object> exchangeCdkeyContain, socialLink, contactGameobject, chooseGameLanPanel, chooseVoiceLanPanel;
    Ref<InputField> exchangeCdkeyInputField;
    Ref<RectTransform> socialLinkButtonRoot;
    Ref<NorvaneButton> socialLinkButton;
    std::vector<Ref<NorvaneSlider>> volumeScrollbars;  // music, effects, voice
    std::vector<Ref<NorvaneText>> volumeTexts;
    Ref<NorvaneToggleGroup> graphicToggleGroup, chooseGameLanTG, chooseVoiceLanTG;
    Ref<NorvaneText> gameLanguageText, voiceLanguageText, versionInfoText, contactText;
    PictureCache pictures;
};

}  // namespace game
