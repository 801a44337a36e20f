#include <gtest/gtest.h>

#include "framework/core/event_manager.h"
#include "game/events.h"
#include "game/shell/components/avendel_blur.h"
#include "game/shell/components/avendel_text.h"
#include "game/shell/components/ui_canvas_base_blur.h"
#include "game/shell/components/unit_model_controller.h"
#include "game/test_game.h"
#include "runtime/content/template.h"
#include "runtime/draw/blur_source.h"
#include "runtime/draw/camera.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/object/scene.h"
#include "runtime/ui/raw_image.h"

namespace game {
namespace {

class ComponentsTest : public GameTest {
protected:
    static Object& Make(const std::string& xml) { return World::Main().root.Add(ReadLayout(xml, "test")); }
};

TEST_F(ComponentsTest, AnimSequenceMovesAndResets) {
    auto& hint = Make(R"(
        <node at="center" x="5" y="7" size="100">
          <UIAnimSequence m_Loops="2"><m_AnimDatas/><m_AnimDatas m_AnimType="Interval"/><m_AnimDatas m_AnimType="DOAnchorPosY" m_AnimTypeDataDOAnchorPosY.m_EndValue="100" m_AnimTypeDataDOAnchorPosY.m_DoLoop="false"/></UIAnimSequence>
        </node>)");
    auto at = [&] { return hint.GetTransform().AsRect()->AnchoredPosition(); };
    StepFrames(0.2);
    EXPECT_NEAR(at().x, 20, 1);
    StepFrames(0.2);
    EXPECT_NEAR(at().x, 5, 1);
    StepFrames(0.9);
    EXPECT_GT(at().y, 40);
    StepFrames(2);
    EXPECT_EQ(at(), Vector2(5, 7));
    hint.SetActive(false);
    hint.SetActive(true);
    StepFrames(0.2);
    hint.SetActive(false);
    EXPECT_EQ(at(), Vector2(5, 7)) << "half-way";

    auto& endless = Make(R"(<node at="center" x="5" y="7" size="100"><UIAnimSequence><m_AnimDatas/></UIAnimSequence></node>)");
    StepFrames(1);
    endless.SetActive(false);
    EXPECT_EQ(endless.GetTransform().AsRect()->AnchoredPosition(), Vector2(5, 7));
}

TEST_F(ComponentsTest, AutorotateAndDragRotate) {
    auto& coin = Make(R"(<object><Autorotate rotationSpeed="0 90 0" localSpace="true"/></object>)");
    StepFrames(1);
    EXPECT_NEAR(coin.GetTransform().LocalRotation().Degrees().y, 90, 2);
    auto& model = Make(R"(<object><UnitModelController unitModel="."/></object>)");
    model.Get<UnitModelController>()->OnDrag({.delta = {20, 5}});
    EXPECT_EQ(model.GetTransform().LocalRotation(), Quaternion::Euler({0, -10, 0}));
}

TEST_F(ComponentsTest, BlurRequestsItsTexture) {
    int asked = 0;
    Game::EventManager().AddEventHandler(EUIEvent::SetBlurUICamera,
                                         {this, [&](const EventArguments& values) { asked = *values.Get<int>(0); }},
                                         CacheMethod::Permanent);
    auto& blur =
        Make(R"(<node at="center" size="100"><RawImage color="#FF0000FF"/><AvendelBlur Image="." UseOldTexture="true"/></node>)");
    auto& image = *blur.Get<RawImage>();
    StepFrame();
    EXPECT_EQ(asked, AvendelBlur::shared);
    auto texture = MakeShared<Texture>(1, 1);
    Game::EventManager().SendEvent(EUIEvent::UpdateBlurUITexture, 7, texture);
    EXPECT_FALSE(image.Enabled()) << "the texture is for another blur";
    Game::EventManager().SendEvent(EUIEvent::UpdateBlurUITexture, AvendelBlur::shared, texture);
    EXPECT_TRUE(image.Enabled());
    EXPECT_EQ(image.GetTexture(), texture);
    Game::EventManager().SendEvent(EUIEvent::UpdateBlurUITexture, AvendelBlur::shared, texture);  // a second response
    StepFrames(0.5);
    EXPECT_EQ(image.GetColor(), Color(1, 0, 0, 1));
    blur.SetActive(false);
    Game::EventManager().SendEvent(EUIEvent::UpdateBlurUITexture, AvendelBlur::shared, texture);
    EXPECT_FALSE(image.GetTexture()) << "the component is inactive";
}

TEST_F(ComponentsTest, BlurScreenCapturesTheBackground) {
    auto& screen = Make(R"(<node at="center" size="100"><CanvasLayer/><CanvasGroup/><UICanvasBaseBlur/></node>)");
    TexturePtr texture;
    auto ask = [&] {
        return StartRoutine(
            this, "blur", IfRunning::Refuse, StopWhen::Destroyed,
            screen.Get<UICanvasBaseBlur>()->StartGetBlurTexture({this, [&](const TexturePtr& taken) { texture = taken; }}));
    };
    ask();
    StepFrames(0.1);
    EXPECT_TRUE(texture);
    auto& source = *Game::UIManager().UICamera().Get<BlurSource>();
    ask().Stop();
    StepFrame();
    EXPECT_FALSE(source.Enabled()) << "no request is pending";
}

TEST_F(ComponentsTest, TextShowsItsMessageAndColour) {
    auto& label = *Make(R"(<node at="center" size="100"><AvendelText MessageId="1990" m_DefaultTextColor="Red"/></node>)")
                       .Get<AvendelText>();
    StepFrame();
    EXPECT_EQ(label.Text(), Game::GetMessage("1990"));
    EXPECT_EQ(label.GetColor(), EnumUtils::Attribute<ColorAttribute>(DefaultTextColor::Red)->Value);
}

}  // namespace
}  // namespace game
