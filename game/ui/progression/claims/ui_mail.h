// The mailbox: a list of mail, the selected mail's text and rewards, and the commands that receive and delete mail.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class Mail : public Component {
    COMPONENT(Mail, Component)
    FIELDS(toggle, statusText, dateText, titleText, bg, bgNewSprite, bgReadSprite, icon, iconMailSprite)

public:
    // Takes the mail by reference and has no field to keep it in: the row holds only its widgets,
    // sprites and toggle, so the mail's data stays in the mailbox.
    void SetData(const MailData& mail);
    void SetToggle(Action<NorvaneToggle&> callback);
    void Select();

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> statusText, dateText, titleText;
    Ref<Image> bg, icon;
    SpritePtr bgNewSprite, bgReadSprite, iconMailSprite;
};

class MailContent : public Component {
    COMPONENT(MailContent, Component)
    FIELDS(title, date, content, receiveStatus, receiveStatusText, rewardGroup, rewardSample, receiveBtn, deleteBtn)

public:
    void Set(const MailData& mail);

private:
    Ref<NorvaneButton> receiveBtn, deleteBtn;
    Ref<NorvaneText> title, date, content, receiveStatusText;
    Ref<Object> receiveStatus;
    Ref<RectTransform> rewardGroup;
    Ref<ItemReward> rewardSample;
};

class UIMail : public UICanvasBase {
    COMPONENT(UIMail, UICanvasBase)
    FIELDS(mailCount, mailScroll, mailSample, mailContent, empty, receiveBtn, deleteBtn, receiveAllBtn, deleteAllBtn, noMailBtn,
           selectHint)

public:
    static constexpr const char* AssetName = "ui_mail";
    static constexpr int MAIL_COUNT_MAX = 200;

    static bool CheckMail(PromptNode& node);
    // Static, so callers need no open mailbox window. The settings page calls it without a
    // callback after a gift code is redeemed.
    static void OnRefresh(Action<> onComplete = {});  // fetches the mail list

    void Open(Action<> closed = {}) override;

protected:
    void Awake() override;

private:
    // Looked up on every use: a token refresh replaces the mailbox.
    static auto& mailDic() { return Game::PlayerData()->mailbox->mailMap; }

    void BuildList();
    // Takes an id rather than a reference into the mail map, because a token refresh can replace
    // that map between two calls.
    void Select(const std::string& id);
    void OnReceive();
    void OnReceiveAll();
    void OnDelete();
    void OnDeleteAll();
    void Refresh(const std::string& id);
    void ApplyChanges(const DUpdateMail& response);
    void RemoveRow(const std::string& id);
    void UpdateSummary();

    Ref<NorvaneText> mailCount, selectHint;
    Ref<ScrollView> mailScroll;
    Ref<Mail> mailSample;
    Ref<MailContent> mailContent;
    Ref<RectTransform> empty, noMailBtn;
    Ref<NorvaneButton> receiveBtn, deleteBtn, receiveAllBtn, deleteAllBtn;
    // Stored as an id for the same reason: a kept reference would still point into the old mailbox
    // after a refresh.
    std::string mailId;  // the selected mail, or empty
    std::vector<std::string> mailShowList;
    // Holds the row widgets by string key, not the mail itself. The data comes from mailDic, so a
    // row can outlast the mail entry it was made from.
    OrderedMap<std::string, Ref<Mail>> mailObjDic;
};

}  // namespace game
