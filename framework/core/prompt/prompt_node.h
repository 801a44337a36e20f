// Something that the player should look at, such as unread mail, or a place that leads there. A node is lit by its own check or
// by any child, so a button's red dot shows whenever something below it is new.
#pragma once
#include <any>
#include <memory>
#include <string>
#include <vector>
#include "framework/core/prompt/prompt_check.h"
#include "runtime/base/entity.h"
#include "runtime/base/enumeration.h"

namespace Norvane {

using namespace rt;
class NorvanePrompt;

// Dynamic nodes are samples: a copy of one stands for each card, friend or mail.
ENUM(EPromptNodeType, Static, Dynamic)

class PromptNode : public std::enable_shared_from_this<PromptNode> {
public:
    using Pointer = Shared<PromptNode>;
    static Pointer Create(std::string id, const Pointer& parent = nullptr);
    // As the prompt map says. Nothing is checked yet.
    static Pointer Create(std::string id, EPromptNodeType type, const std::vector<Pointer>& children,
                          std::string methodScriptType, std::string methodName);

    const std::string& Id() const { return id; }
    EPromptNodeType Type() const { return type; }
    const std::string& MethodScriptType() const { return methodScriptType; }
    const std::string& MethodName() const { return methodName; }
    std::any ExtraData;  // the card that a node stands for, or the like; children are made with their parent's

    Pointer Parent() const { return parent.lock(); }
    void SetParent(const Pointer& to);
    Pointer Root();
    const std::vector<Pointer>& Children() const { return children; }

    bool Status() const { return status; }  // of its own check, the last time
    int Count() const { return count; }     // that, and one for each lit child

    void Check(bool withChildren = false);
    void SetCheckMethod(std::string_view type, std::string_view methodName);
    // For one thing of the sample's kind: its id is "sample&addId". None, with an error, if this is no sample.
    Pointer Clone(const std::string& addId, const Pointer& customParent = nullptr);
    // Leaves the tree; its children move up to its parent, and its widgets show nothing.
    void Destroy();

private:
    friend class NorvanePrompt;
    friend class EnginePromptManager;
    std::span<const PromptCheck> ChecksOf(std::string_view ofClass) const;
    void Evaluate(bool withChildren);
    bool GetCheckValue();
    void ChangeCount(int by);
    void Refresh();  // its widgets, and those of all above it
    void RefreshChildren();
    void RefreshWidgets();
    void AddRedpoint(NorvanePrompt& prompt);
    void RemoveRedpoint(NorvanePrompt& prompt);

    std::string id, methodScriptType, methodName;
    EPromptNodeType type = EPromptNodeType::Static;
    std::weak_ptr<PromptNode> parent;
    std::vector<Pointer> children;
    std::vector<Ref<NorvanePrompt>> redpoints;
    const PromptCheck* check = nullptr;
    bool status = false;
    int count = 0;
};

struct PromptNodeExtension {
    static std::string GetNorvanePromptName(const PromptNode& node) { return "Prompt_" + node.Id(); }
    // What follows the last "&": the id of the thing that a copy stands for.
    static std::string GetSubID(const PromptNode& node) { return node.Id().substr(node.Id().rfind('&') + 1); }
};

}  // namespace Norvane
