// The hub of the open collaboration. It leads to the collaboration's quests, shop and summon pool.
#pragma once
#include "game/ui/shop/common/purchases.h"

namespace game {

class UICollab : public UICanvasBase {
    COMPONENT(UICollab, UICanvasBase)
    FIELDS(deadlineText, titleText, infoText, infoImg, rewardRoot, rewardModule, entryBtn, entryIcon, shopBtn, gachaBtn)

public:
    static constexpr const char* AssetName = "ui_collab";

    void Open(Action<> closed = {}) override;  // without an open collaboration it only calls back
    Action<> GetCommand(const std::string&) override { return UICanvasBase::GetCommand("open"); }

protected:
    void Awake() override;

private:
    void Init();
    void OnEntryBtnClicked();
    void OnShopBtnClicked();
    void OnGachaBtnClicked();

    Ref<NorvaneText> deadlineText, titleText, infoText;
    Ref<Image> infoImg, entryIcon;
    Ref<RectTransform> rewardRoot;
    Ref<ItemReward> rewardModule;
    Ref<NorvaneButton> entryBtn, shopBtn, gachaBtn;
    Shared<CollabInfoData> collabData;
};

}  // namespace game
