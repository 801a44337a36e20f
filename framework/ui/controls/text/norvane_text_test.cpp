/*
 * Checks text controls on small layouts built in code: message lookup, size and color presets,
 * markup escaping, ornament layout and the font list. The text function and the presets are
 * static, so what a test installs is shared by all controls, and the order of the steps within a
 * test matters.
 */
#include "framework/ui/controls/text/norvane_text.h"

#include <gtest/gtest.h>

#include "framework/ui/controls/text/font_settings.h"
#include "framework/ui/controls/text/glyphcraft_manager.h"
#include "framework/ui/controls/text/norvane_text_decorated.h"
#include "framework/ui/controls/text/text_presets.h"
#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/draw/markup.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace Norvane {
namespace {

// Large is 4, the same number as DefaultTextFontSize::Default_35, so a lookup that compared
// numbers alone would confuse the two.
ENUM(ESize, Small, Large = 4)
ATTRIBUTES(ESize, IntegerAttribute, {Small, 25}, {Large, 46})
ENUM(EColor, Plain, Shaded, Odd)
ATTRIBUTES(EColor, TextColorAttribute, {Plain, "#EF3536"}, {Shaded, "#FBCA56", "#E49C4980"}, {Odd, "reddish"})

std::string Message(const std::string& id, std::span<const FormatArg> args) {
    // One id is known, and any other gives a question mark. The first argument, if there is one,
    // replaces the default word.
    return id == "7" ? Format("{0}", args.empty() ? "seven" : args[0]) : "?";
}

class NorvaneTextTest : public testing::Test {
protected:
    // The argument is pasted into the tag as extra attributes, so a test can set fields such as
    // messageId before Start runs.
    static NorvaneText& Make(const std::string& fields = "") {
        auto tree =
            ReadLayout(R"(<node name="text" size="100"><Label text="as made"/><NorvaneText )" + fields + "/></node>", "text");
        return *Instantiate(*tree).Get<NorvaneText>();
    }
};

TEST_F(NorvaneTextTest, ShowsMessages) {
    auto& text = Make(R"(messageId="7")");
    StepFrame();
    // Start looked up the id and got an empty string, which replaced the text from the layout.
    EXPECT_EQ(text.Text(), "");  // no text function is installed yet
    GlyphcraftManager::InitTextInitializeFunc(Message);
    text.SetMessageIndex("7");
    EXPECT_EQ(text.Text(), "seven");
    text.SetMessageIndex("");
    EXPECT_EQ(text.Text(), "seven");

    auto& own = Make();
    StepFrame();
    EXPECT_EQ(own.Text(), "as made");
}

TEST_F(NorvaneTextTest, TakesPresets) {
    auto& text = Make();
    // No size enumeration is installed at this point, so the lookup has no type to match and
    // throws.
    EXPECT_THROW(text.SetTextSize(DefaultTextFontSize::Default_30), std::out_of_range);
    // Install checks all members before it stores anything, so the failed call leaves the presets
    // as they were.
    EXPECT_THROW((GlyphcraftManager::InitTextTypes<DefaultTextFontSize, EColor>()), std::logic_error);  // "none" has no size
    GlyphcraftManager::InitTextTypes<ESize, EColor>();
    text.SetTextSize(ESize::Large);
    EXPECT_EQ(text.Label().Style().size, 46);
    EXPECT_THROW(text.SetTextSize(DefaultTextFontSize::Default_35), std::out_of_range);  // same value, different enumeration

    text.SetTextColor(EColor::Shaded);
    EXPECT_TRUE(text.Label().Style().shaded);
    EXPECT_EQ(text.Label().Style().color, Color::Hex(0xFBCA56));
    // The last two hex digits are the alpha: 80 is 128 of 255.
    EXPECT_EQ(text.Label().Style().bottom, Color::Hex(0xE49C49, 128 / 255.f));
    text.SetTextColor(EColor::Plain);
    // Plain has a single color, so the shading left by the previous preset has to be cleared.
    EXPECT_FALSE(text.Label().Style().shaded);
    EXPECT_EQ(text.Label().GetColor() * text.Label().Style().color, Color::Hex(0xEF3536));
    EXPECT_EQ(EnumUtils::Attribute<TextColorAttribute>(EColor::Shaded)->GetHexString(), "#FBCA56");
}

TEST_F(NorvaneTextTest, InvalidColourIsWhite) {
    LogWatch log;
    TextColorAttribute("reddish").SetColor(Make().Label());
    EXPECT_TRUE(log.Has("not a colour: reddish"));
    EXPECT_EQ(Make().Label().GetColor(), Color());
}

TEST_F(NorvaneTextTest, EscapedMarkupIsShownLiterally) {
    const std::string name = "<b><color=red>x</color><lt>";
    auto read = ReadMarkup("<b>" + EscapeMarkup(name) + "</b>!", {}, true);
    EXPECT_EQ(std::string(read.characters.begin(), read.characters.end()), name + "!");
    // The outer bold tag covers the name but not the exclamation mark, which makes two spans. The
    // tags inside the name must not add more.
    EXPECT_EQ(read.spans.size(), 2u);
}

TEST_F(NorvaneTextTest, OrnamentsFollowTheText) {
    auto tree = ReadLayout(R"(
        <node name="title" at="center" size="100">
          <Label text="" wrap="false"/><NorvaneTextDecorated MaxWidth="200" Left="left" LeftMargin="8"/>
          <node name="left" at="center" size="100"><Image/></node>
        </node>)",
                           "title");
    auto& title = *Instantiate(*tree).Get<NorvaneTextDecorated>();
    StepFrame();
    auto& rect = title.Label().GetRectTransform();
    title.SetText("Short");
    // No frame is stepped after SetText: the label's layout event has already resized it.
    EXPECT_FLOAT_EQ(rect.Size().x, title.Label().PreferredWidth());
    EXPECT_EQ(title.Left->GetRectTransform().AnchoredPosition(), Vector2(-8, -2.5f));
    title.SetText("A title that is longer than there is room for it");
    EXPECT_FLOAT_EQ(rect.Size().x, 200);
    StepFrame();  // lets the layout settle
    title.MaxWidth = 0;
    // MaxWidth is a plain field and triggers nothing by itself, so a new text is needed to run the
    // layout again.
    title.SetText("A title that is longer than it may have been");
    EXPECT_GT(rect.Size().x, 300);
}

TEST_F(NorvaneTextTest, FontsAreSelectedByLanguage) {
    auto& settings = FontSettings::Instance();
    ASSERT_EQ(settings.Languages.size(), settings.UsedFontList.size());
    // The temporary settings used when the asset is missing have empty lists. They would pass the
    // size check above, but at(0) would throw.
    EXPECT_EQ(settings.Languages.at(0), SystemLanguage::Korean);
    EXPECT_TRUE(settings.UsedFontList[0]);
}

}  // namespace
}  // namespace Norvane
