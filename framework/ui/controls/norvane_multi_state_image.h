// An image with one sprite per state, e.g. of a quest, a reward or a frame.
#pragma once
#include <vector>
#include "framework/forward.h"
#include "runtime/draw/sprite.h"
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace Norvane {

class NorvaneMultiStateImage : public Component, public PointerClickHandler {
    COMPONENT(NorvaneMultiStateImage, Component)
    FIELDS(baseImage, targetSprites, isInteractable)

public:
    int GetSpriteCount() const { return int(targetSprites.size()); }
    void SetSpriteState(int stateNum);  // ignores an out-of-range state
    // Taps cycle through the sprites, overriding the one from SetSpriteState.
    void OnPointerClick(const PointerEvent& e) override;

    Ref<Image> baseImage;
    std::vector<SpritePtr> targetSprites;
    bool isInteractable = false;

protected:
    void SetUp() override;
    virtual void Init() {}
    void Start() override { Init(); }

    int currentState = 0;
};

}  // namespace Norvane
