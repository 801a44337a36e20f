// Passes the image of the camera on the same object through a material. Several effects apply in component order.
//
// "_Color" multiplies the image, weighted by its alpha, or is added to it with the keyword "ADDITIVE". "_GreyScale" desaturates
// and "_Gamma" is an exponent. On a flat camera, only that camera's canvases are affected.
#pragma once
#include "runtime/draw/material.h"
#include "runtime/object/component.h"

namespace rt {

class ImageEffect : public Component {
    COMPONENT(ImageEffect, Component)
    FIELDS()

public:
    // Called each time the camera renders. Null leaves the image unchanged.
    virtual const Material* PrepareMaterial() = 0;
};

}  // namespace rt
