// A red dot on a screen. It shows while its node of the prompt tree is lit.
#pragma once
#include "framework/core/prompt/prompt_node.h"
#include "runtime/object/component.h"

namespace rt {
class Label;
class Template;
}  // namespace rt

namespace Norvane {

class NorvanePrompt : public Component {
    COMPONENT(NorvanePrompt, Component)
    FIELDS(NodeUid, Sign, ShowCount, (dot, Local))

public:
    const PromptNode::Pointer& Node() const { return node; }
    void Set(const PromptNode::Pointer& to);  // none: it shows nothing
    void Refresh();
    static void Switch();  // hides all of them, or shows them again

protected:
    void Start() override;

private:
    void CreateDot();

    std::string NodeUid;             // bound at the start, if the tree has it by then
    Shared<Template> Sign;  // what is shown; a label in it tells the count
    bool ShowCount = false;
    PromptNode::Pointer node;
    Ref<Object> dot;
};

}  // namespace Norvane
