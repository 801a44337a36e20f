// A red dot on a screen. It shows while its node of the prompt tree is lit.
#pragma once
#include "framework/core/prompt/prompt_node.h"
#include "framework/forward.h"
#include "runtime/object/component.h"

namespace Norvane {

class NorvanePrompt : public Component {
    COMPONENT(NorvanePrompt, Component)
    FIELDS(NodeUid, Sign, ShowCount, (dot, Local))

public:
    const PromptNode::Pointer& Node() const { return node; }
    void Set(const PromptNode::Pointer& to);  // null hides the dot
    void Refresh();
    static void Switch();  // toggles the visibility of all dots

protected:
    void Start() override;

private:
    void CreateDot();

    std::string NodeUid;    // bound in Start, if the node exists by then
    Shared<Template> Sign;  // the dot's template; a label in it shows the count
    bool ShowCount = false;
    PromptNode::Pointer node;
    Ref<Object> dot;
};

}  // namespace Norvane
