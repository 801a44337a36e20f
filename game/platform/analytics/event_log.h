// Analytics events. Every feature sends them to the game's single processor, which decides what to report.
#pragma once
#include <any>
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/format.h"

namespace game {

// clang-format off
ENUM(EventLogPoint, Crash = -1, StartUp, CheckNetwork, CheckNetworkError, UpdateResourceStart, UpdateResourceFailed,
     UpdateResourceIndividualSuccess, UpdateResourceEnd, StartPageOpen, CreateAccount, CreateCharacterStart, TryCreateCharacter,
     CreateCharacterSuccess, CreateCharacterFailed, LoginStart, LoginSuccess, CheckGameServerStart, CheckGameServerEnd,
     ConnectGameServerStart, ConnectGameServerFailed, ConnectGameServerEnd, GameStart, TutorialBattleStart,
     TutorialBattleTowerClick, TutorialBattleTowerDestroy, TutorialBattleCastUltimate, TutorialBattleEnd, TutorialFirstGacha,
     FirstQuest, Gacha, ReachLv, ClickRegisterButton, ClickMallBuyButton, ViewMallItem, FirstCharge, ClickGuestLogin,
     ClickThirdPartyLogin, ClickChooseServer, ClickChooseServerConfirm, ClickSkipTutorialConfirm, ClickSkipTutorialCancel,
     LoadWorldMapStart, ReceiveMail, ReceiveMailComplete, ReceiveAllMail, ReceiveAllMailComplete, ReceiveGovernResource,
     ReceiveGovernResourceComplete, ReceiveAllGovernResource, ReceiveAllGovernResourceComplete, SDKLoginStart, SDKLoginEnd,
     SDKSpecialEvent, GameStartBtn, TutorialStart, TutorialComplete, IAPOrder, IAPStartCheckTicket, IAPPaid, MallPurchased,
     QuestComplete, WorldWarComplete, ClanQuestComplete, ChapterComplete, NumberOfPVPWin, FirstPurchase, CombatPowerUp, JoinClan,
     CreateClan, AddFriend, HaveFriends, HaveQualityHeros, UpgradeHero, UpgradeWeapon, UpgradeTalent, TrainSoldiers,
     SpendFreeDiamond, SpendPaidDiamond, QuestStart, SpendEnergy, SpendThirdPartyItem, FirstPackageReceive)
// clang-format on

// The base implementation discards all events.
class IEventLogProcessor {
public:
    using Arguments = std::span<const FormatArg>;

    static inline IEventLogProcessor* current = nullptr;  // if set, replaces the game's processor (for tests)

    virtual ~IEventLogProcessor() = default;
    virtual void Init() {}
    // Each point has its own argument list; too few arguments never throw.
    template <class... T> void SendEvent(EventLogPoint point, const T&... values) {
        const FormatArg all[] = {values..., ""};
        Send(point, Arguments(all, sizeof...(T)));
    }
    template <class... T> void SaveEventUntilNextStart(EventLogPoint point, const T&... values) {
        const FormatArg all[] = {values..., ""};
        Save(point, Arguments(all, sizeof...(T)));
    }
    // What commands carry as their "logParams".
    virtual std::string GetLogParamForServer(const std::string& /*specialCase*/) { return {}; }

protected:
    virtual std::any FindParameter(const std::string& /*paramName*/) { return {}; }
    virtual void Send(EventLogPoint, Arguments) {}
    virtual void Save(EventLogPoint, Arguments) {}

public:
    // Unused interface (docs/architecture.md)

    // The default value if the processor has no such parameter.
    template <class T> T GetParameter(const std::string& paramName) {
        auto parameter = FindParameter(paramName);
        auto* value = std::any_cast<T>(&parameter);
        return value ? *value : T();
    }
};

}  // namespace game
