// A node of the red dot tree: something that needs attention, such as unread mail, or a menu that leads to it. A node is lit
// by any child, so a button's red dot shows whenever something below it is new.
#pragma once
#include <any>
#include <memory>
#include <string>
#include <vector>
#include "framework/core/prompt/prompt_check.h"
#include "framework/forward.h"
#include "runtime/base/entity.h"
#include "runtime/base/enumeration.h"

namespace Norvane {

// Dynamic nodes are prototypes, cloned for each card, friend or mail.
ENUM(EPromptNodeType, Static, Dynamic)

class PromptNode : public std::enable_shared_from_this<PromptNode> {
public:
    using Pointer = Shared<PromptNode>;
    static Pointer Create(std::string id, const Pointer& parent = nullptr);
    // Creates a node of the prompt map without running its check.
    static Pointer Create(std::string id, EPromptNodeType type, const std::vector<Pointer>& children,
                          std::string methodScriptType, std::string methodName);

    const std::string& Id() const { return id; }
    EPromptNodeType Type() const { return type; }
    std::any ExtraData;  // e.g. the node's card; new children inherit it

    Pointer Parent() const { return parent.lock(); }
    void SetParent(const Pointer& to);
    Pointer Root();
    const std::vector<Pointer>& Children() const { return children; }

    bool Status() const { return status; }  // the last result of its own check
    int Count() const { return count; }     // Status plus the number of lit children

    void Check(bool withChildren = false);
    void SetCheckMethod(std::string_view type, std::string_view methodName);
    // Clones a dynamic node with the id "id&addId". Logs an error and returns null for a static node.
    Pointer Clone(const std::string& addId, const Pointer& customParent = nullptr);
    // Removes the node from the tree; its children move to its parent, and its widgets are hidden.
    void Destroy();

private:
    friend class NorvanePrompt;
    friend class EnginePromptManager;
    std::span<const PromptCheck> ChecksOf(std::string_view ofClass) const;
    void Evaluate(bool withChildren);
    bool GetCheckValue();
    void ChangeCount(int by);
    void Refresh();  // its widgets and those of its ancestors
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

public:
    // Unused interface (docs/architecture.md)
    const std::string& MethodScriptType() const { return methodScriptType; }
    const std::string& MethodName() const { return methodName; }
};

struct PromptNodeExtension {
    static std::string GetNorvanePromptName(const PromptNode& node) { return "Prompt_" + node.Id(); }
    // The part after the last "&": the addId of a clone.
    static std::string GetSubID(const PromptNode& node) { return node.Id().substr(node.Id().rfind('&') + 1); }
};

}  // namespace Norvane
