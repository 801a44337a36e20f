/*
 * Ties a dot to a node of the prompt tree. Start or Set binds the node, which lists this component
 * and calls its Refresh when something changes; Refresh then reads the count back from the node.
 * The dot object is made on demand, and one switch shared by all prompts can hide it.
 */
#include "framework/core/prompt/norvane_prompt.h"

#include "framework/core/engine.h"
#include "framework/core/prompt/prompt_manager.h"
#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/object/scene.h"
#include "runtime/ui/label.h"

namespace Norvane {

REGISTER(NorvanePrompt)

namespace {

bool hidePrompt = false;
const StaticReset resetSwitch(Lifetime::Run, [] { hidePrompt = false; });

}  // namespace

void NorvanePrompt::Start() {
    if (NodeUid.empty()) return;
    if (auto found = Engine::PromptManager()->GetNode(NodeUid)) {
        CreateDot();
        Set(found);
    }
}

void NorvanePrompt::CreateDot() {
    if (!dot && Sign) dot = &Instantiate(*Sign->object, &GetObject());
}

void NorvanePrompt::Set(const PromptNode::Pointer& to) {
    // The old node has to forget this prompt before the pointer to it is replaced.
    if (node) node->RemoveRedpoint(*this);
    // Must precede AddRedpoint, which refuses a prompt whose Node() is another node.
    node = to;
    if (node) {
        node->AddRedpoint(*this);
        GetObject().name = PromptNodeExtension::GetNorvanePromptName(*node);
    }
    Refresh();
}

void NorvanePrompt::Refresh() {
    int count = node ? node->Count() : 0;
    if (count > 0) CreateDot();
    if (!dot) return;
    dot->SetActive(count > 0 && !hidePrompt);
    if (auto* label = ShowCount ? dot->GetInChildren<Label>() : nullptr) label->SetText(std::to_string(count));
}

void NorvanePrompt::Switch() {
    hidePrompt = !hidePrompt;
    for (auto& scene : World::Scenes())
        for (auto* prompt : scene->root.GetAllInChildren<NorvanePrompt>()) prompt->Refresh();
    LogInfo(std::string("[NorvanePrompt]  switch ") + (hidePrompt ? "<color=#E53C39>OFF</color>" : "<color=#23EDA1>ON</color>"));
}

}  // namespace Norvane
