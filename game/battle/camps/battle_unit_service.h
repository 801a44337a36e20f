// The unit service owns the two camps and the battle clock, and decides how the battle ends. It is Game::BattleUnitManager.
#pragma once
#include <any>
#include "framework/core/time/timers.h"
#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/forward.h"

namespace game {

class IBattleUnitManager : public IService {
public:
    static constexpr std::string_view Name = "IBattleUnitManager";
    using EndHandler = Action<Shared<BattleResultData>>;

    // All three are null before Init.
    virtual const Shared<BattleCampBase>& PlayerCamp() const = 0;
    virtual const Shared<BattleCampBase>& EnemyCamp() const = 0;
    virtual const Shared<AppTimer>& BattleTimer() const = 0;

    // Creates the camps and places every unit without a spawn delay.
    virtual void Init(BattleInfo& battleInfo, Action<> startBattleHandler, EndHandler endBattleHandler) = 0;

    // A rebellious unit counts as a member of the other camp.
    virtual const Shared<BattleCampBase>& GetFriendCamp(const BattleCampInfo& campInfo, bool isRebellion) const = 0;
    virtual const Shared<BattleCampBase>& GetEnemyCamp(const BattleCampInfo& campInfo, bool isRebellion) const = 0;
    virtual int GetBuildingCount() const = 0;

    // The first of these calls also calls the start handler. Item and link may be null.
    virtual void SummonPlayerBattleSquad(int cardId, Vector3 summonPos, Shared<PlayerItemData> playerItemData,
                                         const PlayerCardLink* playerLinkData, int skinIndex, int plus) = 0;
    virtual void SummonPlayerBattleSquadARPG(int cardId, Vector3 summonPos, Shared<PlayerItemData> playerItemData,
                                             const PlayerCardLink* playerLinkData, const SummonSetting& setting, int skinIndex,
                                             int plus) = 0;
    virtual void SummonBattleSquadByCommand(const BattleCampInfo& campInfo, int summonUnitIndex, UnitRef buffOwnerUnit,
                                            const SummonSetting& setting) = 0;

    virtual void Surrender() = 0;
    virtual UnitList GetSurvivalHero() const = 0;

    // The only value is "Chest", an int. Anything else logs a warning and returns the default.
    template <class T> T GetValueByName(std::string_view name) const {
        auto value = FindValue(name);
        if (auto* found = std::any_cast<T>(&value)) return *found;
        WarnAboutValue(name, value.has_value());
        return T();
    }

protected:
    virtual std::any FindValue(std::string_view name) const = 0;
    virtual void WarnAboutValue(std::string_view name, bool exists) const = 0;
};

// What the ordinary service and the service of watched battles have in common.
class BattleUnitService : public PermanentService<IBattleUnitManager> {
    COMPONENT(BattleUnitService, PermanentService<IBattleUnitManager>)
    FIELDS()

public:
    const Shared<BattleCampBase>& PlayerCamp() const final { return playerCamp; }
    const Shared<BattleCampBase>& EnemyCamp() const final { return enemyCamp; }
    const Shared<AppTimer>& BattleTimer() const final { return battleTimer; }
    const Shared<BattleCampBase>& GetFriendCamp(const BattleCampInfo& campInfo, bool isRebellion) const final;
    const Shared<BattleCampBase>& GetEnemyCamp(const BattleCampInfo& campInfo, bool isRebellion) const final;
    void SummonBattleSquadByCommand(const BattleCampInfo& campInfo, int summonUnitIndex, UnitRef buffOwnerUnit,
                                    const SummonSetting& setting) final;

protected:
    virtual bool BelongsToPlayerCamp(const BattleCampInfo& campInfo) const = 0;
    virtual void AddClockEvents() = 0;
    virtual bool HasTimeLimit() const { return true; }

    // The last step of Init: follows the battle status from now on.
    void FollowBattle(EndHandler handler);
    void OnDestroy() override;
    void WarnAboutValue(std::string_view name, bool exists) const final;

    Ref<BattleInfo> battleInfo;
    Shared<BattleCampBase> playerCamp, enemyCamp;
    Shared<AppTimer> battleTimer;
    EndHandler endBattleHandler;

private:
    void OnBattleStatusChanged(EBattleStatus status);
    Routine SummonAfterDelay(Ref<BattleCampBase> camp, int unitIndex, Vector3 position, SummonSetting setting);

    bool hasStarted = false;
};

}  // namespace game
