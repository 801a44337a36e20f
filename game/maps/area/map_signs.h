// The tappable models on a chapter's map, and the components that their animation clips call.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Turns a pointer click into a sound and a call of OnClick, so a sign type overrides just OnClick
// for its own reaction.
class MapSignBase : public Component, public PointerClickHandler {
    COMPONENT(MapSignBase, Component)
    FIELDS(animator, clickCollider, iconTrans, iconPrefix, soundEffectId)

public:
    void OnPointerClick(const PointerEvent&) override;

protected:
    // Does nothing by default, so a plain sign just makes its sound.
    virtual void OnClick() {}

    Ref<Animator> animator;
    // Disabling it is how the signs stop taking taps.
    Ref<BoxCollider> clickCollider;
    // The loaded icon is placed under this object.
    Ref<Object> iconTrans;
    // The prefix is the first part of the icon's asset address, followed by the race number.
    std::string iconPrefix, soundEffectId = "sou_001";
};

// The sign of one quest. Set supplies the quest and loads an icon for the enemy's race; before
// that, taps open nothing.
class MapQuest : public MapSignBase {
    COMPONENT(MapQuest, MapSignBase)
    FIELDS(starTrans, recommend, recommendText)

public:
    void Set(int questId, int battleUnitId);  // ignores an id below 1
    // 0 means that no quest has been set.
    int QuestId() const { return questData ? questData->Index : 0; }
    Routine PlayStar(int star);  // from 3 on, the sign takes no more taps

protected:
    void Awake() override;
    void OnClick() override;

private:
    // Needs three entries, with the middle spot at index 1; GetStarPosition throws if one it reads
    // is missing.
    std::vector<Ref<Transform>> starTrans;
    Ref<Object> recommend;     // optional
    Ref<Label> recommendText;  // optional
    // Null until Set receives an id of at least 1, and kept when a later id is ignored.
    Shared<const QuestData> questData;

public:
    // Unused interface (docs/architecture.md)
    void SetRecommend(bool value);
    void SetStar();
    std::vector<Vector3> GetStarPosition(int star) const;
};

// Adds a flag and an effect for others to read; taps and stars work as in MapQuest.
class MapQuestBoss : public MapQuest {
    COMPONENT(MapQuestBoss, MapQuest)
    FIELDS(isFinalBoss, appearEfx)

private:
    bool isFinalBoss = false;
    Ref<ParticleSystem> appearEfx;

public:
    // Unused interface (docs/architecture.md)
    bool IsFinalBoss() const { return isFinalBoss; }
    const Ref<ParticleSystem>& AppearEfx() const { return appearEfx; }
};

// A reward that is claimed from the server by its id and hour. The object destroys itself after a
// successful claim.
class MapStarCrumb : public MapSignBase {
    COMPONENT(MapStarCrumb, MapSignBase)
    FIELDS()

public:
    void Set(std::string crumbId, int hour);
    // Replaces an earlier callback. It runs when the server answers that the crumb has expired.
    void SetExpiredCallback(Action<> callback) { onExpired = std::move(callback); }
    // Static, so a reward can be shown after its crumb is gone.
    static void ShowReward(const OrderedMap<int, int>& items);

    // While empty, taps send no request.
    std::string CrumbId;
    int Hour = 0;

protected:
    void OnClick() override;

private:
    void OnResponse(DGetCrumbReward& response);
    // Takes the items by value because the routine outlives the response they come from.
    Routine Claim(OrderedMap<int, int> items);

    Action<> onExpired;
};

// Unused interface (docs/architecture.md)
class MapResourceEfxEvent : public Component {
    COMPONENT(MapResourceEfxEvent, Component)
    FIELDS(endEfx)
    METHODS(PlayEndEffect)

public:
    void PlayEndEffect();

private:
    Ref<ParticleSystem> endEfx;
};

class MapStarCrumbEfxEvent : public Component {
    COMPONENT(MapStarCrumbEfxEvent, Component)
    FIELDS(permanentEfx, endEfx)
    METHODS(PlayEndEffect)

public:
    void PlayEndEffect();

private:
    Ref<ParticleSystem> permanentEfx, endEfx;
};

class MapQuestStarEfxEvent : public Component {
    COMPONENT(MapQuestStarEfxEvent, Component)
    FIELDS(permanentEfx, endEfx, starSoundId, endSoundId, starEfxList)
    METHODS(PlayStarEffect, PlayEndEffect)

public:
    // The index counts from 0 into starEfxList; one past the end throws.
    void PlayStarEffect(int index);
    void PlayEndEffect();

private:
    // permanentEfx may be left unset, endEfx may not.
    Ref<ParticleSystem> permanentEfx, endEfx;
    // An empty id means silence, which is the default for the end effect.
    std::string starSoundId = "sou_022", endSoundId;
    std::vector<Ref<ParticleSystem>> starEfxList;
};

// Interrupts a zone's animation with the construct panel. Does nothing outside the area scene.
class AnimatorPauseEvent : public Component {
    COMPONENT(AnimatorPauseEvent, Component)
    FIELDS()
    METHODS(Pause)

public:
    void Pause();
};

}  // namespace game
