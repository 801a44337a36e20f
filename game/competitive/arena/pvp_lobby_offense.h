// The arena lobby's offense tab: the opponents on offer, and today's attempts.
#pragma once
#include "game/competitive/arena/arena_utils.h"
#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/subscriptions.h"

namespace game {

// A card keeps its match through a shared handle, so a change made to that match elsewhere is seen
// here too. The action is stored beside it because it needs the match as its argument when the
// player clicks.
class PVPOpponentOption : public Component {
    COMPONENT(PVPOpponentOption, Component)
    FIELDS(selectButton, tryAgainButton, heroBannerImage, backgroundImage, titleImage, rankImg, content, nameText,
           scoreAmountText, rankText, getRobbedItemAmountText, tierIcon, getRobbedItemIcon, statusWinLayout, statusLoseLayout,
           normalBgSprite, goalkeeperBgSprite, normalTitleSprite, goalkeeperTitleSprite, goalkeaperSp, rankTop3Sp)

public:
    using Match = Shared<PVPMatchData>;

    void Init();  // an empty card
    void Set(Match opponent, Action<Match> onClick);
    void Play();
    // Changes the icon only. The amount text and availableRobbingAmount stay as they were, so a
    // caller that switches to an item with another amount has to update those separately.
    void SwitchRobbingItem(int itemId) { getRobbedItemIcon->Set(itemId); }
    void OnOpponentSelected();

private:
    void ShowBanner(const PVPDefenseData& defense);

    Ref<NorvaneButton> selectButton, tryAgainButton;
    Ref<Image> heroBannerImage, backgroundImage, titleImage, rankImg;
    Ref<CanvasGroup> content;
    Ref<NorvaneText> nameText, scoreAmountText, rankText, getRobbedItemAmountText;
    Ref<PVPTierIcon> tierIcon;
    Ref<ItemIcon> getRobbedItemIcon;
    Ref<Object> statusWinLayout, statusLoseLayout;
    SpritePtr normalBgSprite, goalkeeperBgSprite, normalTitleSprite, goalkeeperTitleSprite, goalkeaperSp;  // i.e. goalkeeper
    std::vector<SpritePtr> rankTop3Sp;

    Match opponentData;
    Action<Match> onButtonClicked;
    int availableRobbingAmount = 0;
    std::string bannerAddress;
    Tween slide;
};

class PVPLobbyOffense : public Component {
    COMPONENT(PVPLobbyOffense, Component)
    FIELDS(mainCanvasGroup, allOpponentOptions, refreshOpponentButton)

public:
    // The lobby calls this when it opens and again at each refresh of its player data, so it has
    // to cope with running many times on the same object.
    void Init(Action<> onOpponentRefresh);
    // The lobby passes a duration of 0 when it switches tabs.
    void SetVisible(bool isVisible, float duration) { ArenaUtils::ShowGroup(mainCanvasGroup, isVisible, duration); }
    // Drops every handler on the refresh button, whoever added it. The lobby calls this before it
    // closes.
    void Dispose() { refreshOpponentButton->OnClick.Clear(); }
    void OnRefreshOpponent();
    void OnOpponentButtonClicked(Shared<PVPMatchData> opponent);

private:
    void RefreshOpponentUI();
    Routine PlayEntrance();
    void RequestRefresh(int type);
    void OnRefreshed(DMatchList& response);

    Ref<CanvasGroup> mainCanvasGroup;
    std::vector<Ref<PVPOpponentOption>> allOpponentOptions;
    Ref<NorvaneButton> refreshOpponentButton;

    PlayerPVP::Matches currentMatchList;
    int remainingRefreshSec = 0;  // the advanced mode's cooldown
    Shared<RealTimer> refreshTimer;
    // The lobby hands in its InitDefense, which picks the current map from the first match of the
    // list.
    Action<> OnOpponentRefreshAction;
};

// Shows the attempts that are left today, and sells more attacks.
class PVPQuota : public Component {
    COMPONENT(PVPQuota, Component)
    INNER_ENUM(Type, Attack, Fightback)
    FIELDS(type, quotaText, purchaseQuotaButton)

public:
    void SetUI();
    void PurchaseQuota();

protected:
    // The click handler is attached here and not in OnEnable, so it survives the component being
    // disabled and is not added again at each enabling.
    void Awake() override { purchaseQuotaButton->OnClick += {this, &PVPQuota::PurchaseQuota}; }
    void OnEnable() override;
    // Drops every subscription at once, so OnEnable has to add them afresh each time.
    void OnDisable() override { subscriptions.Clear(); }

private:
    // The event's arguments are ignored, as SetUI takes none and has to find the current figures
    // itself.
    void OnOffenseSkip(const EventArguments&) { SetUI(); }
    void Buy();

    Type type = Type::Attack;
    Ref<NorvaneText> quotaText;
    Ref<NorvaneButton> purchaseQuotaButton;
    Subscriptions subscriptions;
};

}  // namespace game
