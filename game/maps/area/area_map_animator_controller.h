// Owns the zones of a chapter's map, one around each station, and the fireworks of a finished chapter.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

// Transfer is the short animation from Locked to Unlocked.
ENUM(ELocationState, Locked, Transfer, Unlocked)

struct Zone {
    std::string zoneName;  // the prefix of its effects; defaults to the animator's name
    Ref<Animator> animator;
    FIELDS(zoneName, animator)

    void PlayAnimation(ELocationState state) const;
    void ClearZoneEffects();
    void PlayZoneEffect(ELocationState state, const std::vector<Ref<Object>>& effects);

    std::vector<Ref<Object>> zoneEffects;  // the lasting effects of its state
    int transfers = 0;                     // only the newest one counts
};

class AreaMapAnimatorController : public Component {
    COMPONENT(AreaMapAnimatorController, Component)
    FIELDS(zones)

public:
    // The zone changes once the effects of the state are loaded.
    void TransferStationState(int stationIndex, ELocationState state);
    void PlayFirework();
    void StopPlayFirework();

protected:
    void Start() override;
    void OnDestroy() override;

private:
    Routine UnlockAfterChange(int stationIndex);

    std::vector<Zone> zones;
    Ref<VisualEffectsLocator> vfxLocator;
    Ref<Object> fireworkVfx;
    bool isFireworkPlaying = false;
};

}  // namespace game
