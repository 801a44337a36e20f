#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/draw/device.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/object/object.h"
#include "runtime/ui/box.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"
#include "runtime/ui/raw_image.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class GraphicsTest : public testing::Test {
protected:
    template <class T> static T& Make(Vector2 size = {100, 100}) {
        auto& made = Object::Create("it").AddComponent<T>();
        made.GetRectTransform().SetSize(size);
        return made;
    }
    // Renders the 100 x 100 pixels around its center.
    static TexturePtr Draw(Graphic& graphic) {
        EXPECT_TRUE(StartDrawing());
        Painter painter({100, 100}, 1);
        graphic.Paint(painter);
        auto picture = MakeShared<Texture>(100, 100);
        painter.Draw({0, 0, 0, 0}, picture.get());
        return picture;
    }
    // A procedural sprite.
    struct Stripe : Sprite {
        void Paint(Painter& painter, Rect to, Color tint) const override {
            painter.Box({to.x, to.y, to.width / 2, to.height}, 0, tint);
        }
    };
};

TEST_F(GraphicsTest, OverrideSpriteTakesPrecedence) {
    auto& image = Make<Image>();
    auto own = MakeShared<Sprite>(MakeShared<Texture>(30, 20)), other = MakeShared<Sprite>();
    image.SetSprite(own);
    image.SetOverrideSprite(other);
    EXPECT_EQ(image.ShownSprite(), other);
    image.SetOverrideSprite(nullptr);
    EXPECT_EQ(image.ShownSprite(), own);
    image.SetNativeSize();
    EXPECT_EQ(image.GetRectTransform().Size(), (Vector2{30, 20}));
    EXPECT_EQ(image.GetLayoutSize(Axis::Horizontal).preferred, 30);
}

TEST_F(GraphicsTest, FillsInEveryDirection) {
    auto& image = Make<Image>();
    image.SetFillAmount(0.25f);
    struct {
        FillFrom from;
        const char* seen;  // left, right, bottom, top, and the upper right corner
    } cases[] = {{FillFrom::Nothing, "11111"},         {FillFrom::Left, "10000"}, {FillFrom::Right, "01001"},
                 {FillFrom::Bottom, "00100"},          {FillFrom::Top, "00011"},  {FillFrom::Clockwise, "01011"},
                 {FillFrom::Counterclockwise, "10010"}};
    for (auto& sprite :
         {SpritePtr(), MakeShared<Sprite>(), MakeShared<Sprite>(MakeShared<Texture>(2, 2, std::vector<std::uint8_t>(16, 255)))})
        for (auto& c : cases) {
            image.SetSprite(sprite);
            image.SetFillFrom(c.from);
            auto picture = Draw(image);
            std::string seen;
            for (auto [x, y] : {std::pair(5, 52), {95, 52}, {48, 5}, {c.from == FillFrom::Clockwise ? 52 : 48, 95}, {95, 95}})
                seen += picture->Pixel(x, y).a > 0.5f ? '1' : '0';
            EXPECT_EQ(seen, c.seen) << NameOf(c.from);
        }
}

TEST_F(GraphicsTest, MaterialsAreSharedUntilCopied) {
    auto &first = Make<Image>(), &second = Make<Image>();
    auto material = MakeShared<Material>();
    first.SetMaterial(material);
    second.SetMaterial(material);
    first.SetColor({1, 0, 0});
    EXPECT_EQ(Draw(first)->Pixel(50, 50), (Color{1, 0, 0}));
    material->SetNumber("_GreyScale", 1);
    auto grey = Draw(first)->Pixel(50, 50);
    EXPECT_EQ(grey.r, grey.b);
    auto copy = MakeShared<Material>(*second.GetMaterial());
    second.SetMaterial(copy);
    copy->SetColor("_Color", {0, 0, 1});
    copy->SetNumber("_GreyScale", 0);
    EXPECT_EQ(Draw(second)->Pixel(50, 50), (Color{0, 0, 1}));
    EXPECT_EQ(Draw(first)->Pixel(50, 50), grey);
}

TEST_F(GraphicsTest, RasterizesProceduralSprites) {
    ASSERT_TRUE(StartDrawing());
    auto pixels = CopyPixels(Stripe());
    EXPECT_EQ(pixels->width, 100);
    EXPECT_EQ(pixels->Pixel(20, 50).a, 1);
    EXPECT_EQ(pixels->Pixel(80, 50).a, 0);
    Stripe surface;
    surface.size = {};  // as the theme's surfaces
    EXPECT_EQ(CopyPixels(surface)->Pixel(200, 128).a, 0);
    auto part = CopyPixels(Sprite(pixels, {40, 10, 20, 30}));
    EXPECT_EQ(part->height, 30);
    EXPECT_EQ(part->Pixel(9, 0).a, 1);
    EXPECT_EQ(part->Pixel(10, 0).a, 0);
}

TEST_F(GraphicsTest, LabelsReportTheirSize) {
    auto& label = Make<Label>({200, 100});
    static int received;
    received = 0;
    label.layoutChanged += [] { ++received; };
    label.SetText("제한 시간 안에 모든 적을 쓰러뜨리세요");
    EXPECT_EQ(received, 1);
    EXPECT_GT(label.PreferredWidth(), 400);
    EXPECT_EQ(label.PreferredHeight(), 3 * 36);
    label.SetColor({1, 0, 0});
    label.SetText(label.Text());
    EXPECT_EQ(received, 1);
    label.SetWrap(false);
    EXPECT_EQ(label.PreferredHeight(), 36);
    EXPECT_GT(label.PaintedArea().width, 400);
    label.SetAutoSize(true);
    EXPECT_LE(label.Shown().size.x, 200.1f);
    EXPECT_GT(label.Shown().size.x, 180);
    EXPECT_GT(label.PreferredWidth(), 400);
}

TEST_F(GraphicsTest, AlignsLabels) {
    auto& label = Make<Label>();
    label.SetText("ab");
    auto style = label.Style();
    Vector2 size = label.Measure("ab");
    struct {
        bool wrap;
        HorizontalAlign align;
        float left;
    } cases[] = {{false, HorizontalAlign::Left, -50},
                 {false, HorizontalAlign::Center, -size.x / 2},
                 {true, HorizontalAlign::Center, -size.x / 2},
                 {true, HorizontalAlign::Right, 50 - size.x},
                 {false, HorizontalAlign::Right, 50 - size.x}};
    for (auto& c : cases) {
        style.align = c.align;
        label.SetStyle(style);
        label.SetWrap(c.wrap);
        EXPECT_NEAR(label.Corner().x + label.Shown().Caret(0).x, c.left, 0.1f) << NameOf(c.align) << c.wrap;
    }
}

TEST_F(GraphicsTest, BoxFadesInFromATransparentTop) {
    auto& box = Make<Box>();
    box.SetColor({1, 0, 0, 0});
    box.bottom = {1, 0, 0, 1};
    auto picture = Draw(box);
    EXPECT_LT(picture->Pixel(50, 97).a, 0.1f);
    EXPECT_GT(picture->Pixel(50, 2).a, 0.9f);
}

TEST_F(GraphicsTest, LoadsFromTemplates) {
    LogWatch log;
    auto top = ReadLayout(R"(
        <object name="panel">
          <Box color="#2A3553" bottom="#212A44" radius="20" border="2" edge="#42507A" shadow="#060A166E" shadowSoftness="16"/>
          <object name="title">
            <Label text="이름" style.size="38" style.bold="true" style.align="Center" verticalAlign="Middle"/>
          </object>
          <object name="bar"><Image color="#FFD772" fillFrom="Left" fillAmount="0.5"/></object>
        </object>)",
                          "panel");
    EXPECT_EQ(log.lines.size(), 0u) << log.lines[0].text;
    auto& copy = Instantiate(*top);
    EXPECT_EQ(copy.Get<Box>()->radius, 20);
    EXPECT_EQ(copy.Find("title")->Get<Label>()->Style().align, HorizontalAlign::Center);
    EXPECT_EQ(copy.Find("bar")->Get<Image>()->GetFillFrom(), FillFrom::Left);
}

}  // namespace
}  // namespace rt
