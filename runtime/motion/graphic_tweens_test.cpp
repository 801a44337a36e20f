/*
 * Starts one-second tweens on three components and a material, steps half a second, and expects
 * each property halfway. It then destroys the targets and expects that no tween is left.
 */
#include "runtime/motion/graphic_tweens.h"

#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

TEST(GraphicTweenTest, AnimateTheirProperties) {
    auto& object = Object::Create("picture");
    auto& image = object.AddComponent<Image>();
    auto& group = object.AddComponent<CanvasGroup>();
    auto& label = object.AddComponent<Label>();
    auto material = MakeShared<Material>();
    image.SetColor({1, 0, 0, 1});
    image.SetMaterial(material);
    FadeTo(&image, 0, 1);
    FillTo(&image, 0, 1);
    FadeTo(&group, 0, 1);
    // From replaces the start value: halfway from -2 to 8 is 3.
    CharacterSpacingTo(&label, 8, 1).From(-2);
    FadeTo(material, 0, 1);
    NumberTo(material, "_GreyScale", 1, 1);
    // The material has no "_Tiling" yet, so this also covers the start of {1, 1} that TilingTo
    // sets.
    TilingTo(material, {3, 1}, 1);
    StepFrame(0.5);
    EXPECT_EQ(image.GetColor(), (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(image.FillAmount(), 0.5f);
    EXPECT_EQ(group.Alpha(), 0.5f);
    EXPECT_EQ(label.Style().characterSpacing, 3);
    EXPECT_EQ(material->GetColor("_Color").a, 0.5f);
    EXPECT_EQ(material->GetNumber("_GreyScale"), 0.5f);
    EXPECT_EQ(material->GetVector("_Tiling"), (Vector4{2, 1}));
    object.DestroyNow();
    material.reset();  // drop the test's own reference
    StepFrame();       // frees the image and its material
    StepFrame();
    EXPECT_EQ(CountTweens(), 0);
}

}  // namespace
}  // namespace rt
