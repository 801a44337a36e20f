/*
 * Runs the prompt tree from map file to widget. The fixture writes a small map, starts the engine
 * and steps a frame so that the nodes exist. The tests then choose which ids have news, run the
 * checks and compare counts, log lines and label texts. A count covers a node's own check and its
 * lit direct children, not everything below it.
 */
#include "framework/core/prompt/prompt_manager.h"

#include <gtest/gtest.h>

#include "framework/core/engine.h"
#include "framework/core/prompt/norvane_prompt.h"
#include "framework/core/utils/plinth_utils.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/content/test_content.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/label.h"

namespace Norvane {
namespace {

std::set<std::string> news;  // ids of the nodes with something new
// Number of HasNews calls, to show which nodes were really checked.
int checks = 0;

struct TestChecks {
    static bool HasNews(PromptNode& node) {
        ++checks;
        return news.contains(node.Id());
    }
    // Stands for a check that breaks: the node stays unlit and the error is logged.
    static bool Fails(PromptNode&) { throw std::runtime_error("no data"); }
};
PROMPT_CHECKS(TestChecks, HasNews, Fails)

const char* map = R"([
    {"Id": "menu", "Type": 0, "MethodScriptType": "", "MethodName": "", "ExtraData": null, "Children": [
        {"Id": "mail", "MethodScriptType": "TestChecks", "MethodName": "HasNews"},
        {"Id": "friends", "Children": [
            {"Id": "friend", "Type": 1, "MethodScriptType": "TestChecks", "MethodName": "HasNews"},
            {"Id": "invited", "MethodScriptType": "TestChecks", "MethodName": "HasNews"}]},
        {"Id": "odd", "MethodScriptType": "Nobody", "MethodName": "HasNews"}]},
    {"Id": "mail"}, {"Id": "broken", "MethodScriptType": "TestChecks", "MethodName": "Fails"}])";

class PromptTest : public testing::Test {
protected:
    void SetUp() override {
        // Map and content must be in place before the engine is prepared, because the manager
        // starts reading the map in its constructor. The frame step lets the nodes arrive.
        news.clear();
        SetStreamingFolder(DataFolder());
        PlinthUtils::IOSaveFileDest(map, DataFolder() + "/PromptMapSettings");
        SetTestContent(
            {{"DefaultRes/Engine.xml", R"(<object><Engine/></object>)"}, {"dot.xml", R"(<object name="dot"><Label/></object>)"}});
        Engine::PrepareEngine();
        manager = Engine::PromptManager();
        StepFrame();
    }
    int Count(const char* id) { return manager->GetNode(id)->Count(); }
    LogWatch log;
    IPromptManager* manager;
};

TEST_F(PromptTest, TheMapBecomesATree) {
    // The second "mail" is refused because its id is taken, so it is not among the roots.
    EXPECT_EQ(manager->AllRootNodesId(), (std::vector<std::string>{"menu", "broken"}));
    EXPECT_TRUE(log.Has("[PromptNode] 找不到MethodScriptType: Nobody, nodeId = odd"));
    EXPECT_TRUE(log.Has("已有相同ID(mail)"));
    news = {"mail", "invited", "friend"};
    // News alone lights nothing; the checks have not run yet.
    EXPECT_EQ(Count("menu"), 0);
    manager->InitStaticNodeCheckMethod();
    // Lit are mail and friends, the latter through invited. The friend node is dynamic, so its
    // check is not bound and its news is ignored.
    EXPECT_EQ(Count("menu"), 2);
    EXPECT_EQ(Count("friends"), 1);
    EXPECT_TRUE(log.Has("PromptNode.GetCheckValue() methodInfo Name:Fails,Exception:no data"));
    news.clear();
    checks = 0;
    manager->CheckNode("menu", true);
    EXPECT_EQ(Count("menu"), 0);
    // Just mail and invited have a bound check in this tree.
    EXPECT_EQ(checks, 2);
    manager->CheckNode("nobody");
}

TEST_F(PromptTest, OnlyAValidMapIsPacked) {
    auto file = DataFolder() + "/packed";
    // Empty, cut off, and an Id of the wrong type: all must fail before the packed file appears.
    for (auto* text : {"", "[{", R"([{"Id": 7}])"}) {
        WriteFile(file + ".json", text);
        EXPECT_THROW(EnginePromptManager::Pack(file), DataError) << text;
        EXPECT_FALSE(ReadFile(file));
    }
    WriteFile(file + ".json", map);
    EnginePromptManager::Pack(file);
    EXPECT_EQ(PlinthUtils::IOReadFileDest(file), map);
}

TEST_F(PromptTest, DynamicNodesAreCloned) {
    news = {"friend&7", "friend&8"};
    auto sample = manager->GetNode("friend");
    // Set before cloning, because a new node copies the value from its parent when it is created.
    sample->Parent()->ExtraData = 5;
    for (auto* id : {"7", "8"}) manager->AddNode(sample->Clone(id));
    EXPECT_EQ(Count("friends"), 2);
    // Both clones light friends, which counts once for menu.
    EXPECT_EQ(Count("menu"), 1);
    auto seven = manager->GetNode("friend&7");
    EXPECT_EQ(PromptNodeExtension::GetSubID(*seven), "7");
    EXPECT_EQ(std::any_cast<int>(seven->ExtraData), 5);
    // The clone is itself static, so it cannot be cloned again.
    EXPECT_FALSE(seven->Clone("1"));
    EXPECT_TRUE(log.Has("靜態node不允許複製"));
    // friends drops from 2 to 1 and stays lit, while mail goes from 0 to 1, so menu rises from 1
    // to 2.
    seven->SetParent(manager->GetNode("mail"));
    EXPECT_EQ(Count("friends"), 1);
    EXPECT_EQ(Count("menu"), 2);
    // The node now sits below mail and so below menu, which would close a loop.
    EXPECT_THROW(manager->GetNode("menu")->SetParent(seven), std::logic_error);

    // Its children move up to menu. friends goes dark as friend&8 leaves, but friend&8 then counts
    // for menu itself, so the total is 2 again.
    manager->RemoveNode("friends");
    EXPECT_EQ(manager->GetNode("friend&8")->Parent(), manager->GetNode("menu"));
    EXPECT_EQ(Count("menu"), 2);
    manager->RemoveNode("menu", true);
    EXPECT_FALSE(manager->HasNode("friend&8"));
    manager->RemoveNode("menu");
    EXPECT_TRUE(log.Has("移除失敗，ID(menu)"));
}

TEST_F(PromptTest, WidgetsShowTheirNode) {
    auto sample = ReadLayout(R"(<object name="mail"><NorvanePrompt NodeUid="mail" Sign="dot" ShowCount="true"/></object>)", "w");
    auto &bound = Instantiate(*sample), &free = Instantiate(*sample);
    StepFrame();
    EXPECT_EQ(bound.name, "Prompt_mail");
    // Gives an empty text if the dot was not created or is hidden.
    auto shown = [](Object& widget) {
        auto* dot = widget.Find("dot");
        return dot && dot->ActiveSelf() ? dot->Get<Label>()->Text() : "";
    };
    auto& prompt = *free.Get<NorvanePrompt>();
    prompt.Set(manager->GetNode("menu"));
    EXPECT_EQ(shown(free), "");
    news = {"mail", "invited"};
    manager->InitStaticNodeCheckMethod();
    EXPECT_EQ(shown(bound), "1");
    // menu counts mail and friends, so the widget moved to it shows 2 where the other shows 1.
    EXPECT_EQ(shown(free), "2");
    NorvanePrompt::Switch();
    EXPECT_EQ(shown(free), "");
    NorvanePrompt::Switch();
    EXPECT_EQ(shown(free), "2");
    // The node still lists the destroyed widget when it is removed, and has to skip it.
    bound.Destroy();
    manager->RemoveNode("mail");
    EXPECT_EQ(shown(free), "1");
    manager->RemoveNode("menu");
    // Removing the node unbinds its widget, which hides the dot.
    EXPECT_EQ(shown(free), "");
    EXPECT_FALSE(prompt.Node());
}

}  // namespace
}  // namespace Norvane
