// Base of the battle services that have a single implementation and are registered under their own class.
#pragma once
#include "game/common.h"

namespace game {

// The derived class declares `static constexpr std::string_view Name`.
template <class Self> class BattleService : public Component, public IService {
public:
    Entity* AsEntity() override { return this; }
    Norvane::ServiceId ServiceId() const override { return Norvane::ServiceId::Of<Self>(); }

protected:
    void Awake() override { AddService(*this); }
    void OnDestroy() override { RemoveService(*this); }
};

}  // namespace game
