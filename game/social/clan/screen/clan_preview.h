// The clan screen's card. It shows either the clan selected in the list or the player's own, whichever was published last.
#pragma once
#include "game/social/clan/panels/clan_panel.h"
#include "game/social/clan_symbol_module.h"

namespace game {

class ClanPreview : public Component, public IClanPermission {
    COMPONENT(ClanPreview, Component)
    FIELDS(announcementTitle, nameText, presidentNameText, lvText, memberText, announcementText, donateBtnText, symbolModule,
           editSymbolBtn, joinBtn, revokeBtn, donateBtn, settingBtn, memberBtn, announcementBtn)

public:
    void OnClanReviewChanged(const SuggestClanData& oldValue, const SuggestClanData& newValue);
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);
    void OnMyDataChanged(const MyClanMemberInfo& oldValue, const MyClanMemberInfo& newValue);

    std::string Uid;
    Event<> OnSymbol, OnDonate, OnSetting, OnMember, OnEditAnnouncement;
    ClanIdEvent OnJoin, OnRevoke;

protected:
    void Awake() override;

private:
    // Fills the card and hides all buttons. Returns false, with a blank card, if the record is not a clan.
    bool ShowProfile(const ClanProfileData& clan);

    Ref<Object> announcementTitle;
    Ref<NorvaneText> nameText, presidentNameText, lvText, memberText, announcementText, donateBtnText;
    Ref<ClanSymbolModule> symbolModule;
    Ref<NorvaneButton> editSymbolBtn, joinBtn, revokeBtn, donateBtn, settingBtn, memberBtn, announcementBtn;
    EClanPosition myPosition{};
};

}  // namespace game
