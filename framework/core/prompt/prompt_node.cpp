/*
 * Keeps the counts of the prompt tree and the registry of check functions. A node's count is 1 if
 * its own check holds, plus the number of its lit children. Evaluate runs checks and sends changes
 * upwards through ChangeCount; Refresh then redraws the dots of the node and its ancestors. Moving
 * or destroying a node goes through SetParent, which corrects the counts on both sides.
 */
#include "framework/core/prompt/prompt_node.h"

#include "framework/core/prompt/norvane_prompt.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"

namespace Norvane {
namespace {

// Created on first use, because PROMPT_CHECKS registers from static initializers in other source
// files, whose order is not fixed. The keys view the macro's string literals, which outlive the
// map.
std::unordered_map<std::string_view, std::vector<PromptCheck>>& Checks() {
    static std::unordered_map<std::string_view, std::vector<PromptCheck>> all;
    return all;
}

}  // namespace

bool PromptCheck::Add(const char* ofClass, std::initializer_list<PromptCheck> checks) {
    // A second registration for the same class replaces the first.
    Checks()[ofClass] = checks;
    return true;
}
std::span<const PromptCheck> PromptCheck::Of(std::string_view ofClass) {
    auto found = Checks().find(ofClass);
    return found == Checks().end() ? std::span<const PromptCheck>() : found->second;
}
const PromptCheck* PromptCheck::Find(std::span<const PromptCheck> checks, std::string_view name) {
    for (auto& check : checks)
        if (check.name == name) return &check;
    return nullptr;
}

PromptNode::Pointer PromptNode::Create(std::string id, const Pointer& parent) {
    auto node = MakeShared<PromptNode>();
    node->id = std::move(id);
    // SetParent needs shared_from_this, so it can run only once a shared pointer owns the node.
    node->SetParent(parent);
    if (parent) node->ExtraData = parent->ExtraData;
    return node;
}

PromptNode::Pointer PromptNode::Create(std::string id, EPromptNodeType type, const std::vector<Pointer>& children,
                                       std::string methodScriptType, std::string methodName) {
    auto node = Create(std::move(id));
    node->type = type;
    for (auto& child : children) child->SetParent(node);
    node->methodScriptType = std::move(methodScriptType);
    node->methodName = std::move(methodName);
    // A dynamic node keeps just the names: it is a pattern, and Clone binds the check for its
    // copies.
    if (type == EPromptNodeType::Static && !node->methodScriptType.empty() && !node->methodName.empty())
        node->check = PromptCheck::Find(node->ChecksOf(node->methodScriptType), node->methodName);
    return node;
}

std::span<const PromptCheck> PromptNode::ChecksOf(std::string_view ofClass) const {
    auto checks = PromptCheck::Of(ofClass);
    // "No such check"
    if (checks.empty()) LogError("[PromptNode] 找不到MethodScriptType: " + std::string(ofClass) + ", nodeId = " + id);
    return checks;
}

void PromptNode::SetParent(const Pointer& to) {
    Pointer self = shared_from_this(), from = Parent();
    if (to == from) return;
    // Checked before anything changes, so a refused move leaves the tree as it was. Starting at
    // the new parent also catches a node put under itself.
    for (auto above = to; above; above = above->Parent())
        if (above == self) throw std::logic_error(id + " cannot be its own descendant");
    if (from) {
        // From here on, self may be all that keeps this node alive.
        std::erase(from->children, self);
        if (count) from->ChangeCount(-1);
        from->Refresh();
    }
    parent = to;
    if (!to) return;
    to->children.push_back(self);
    if (count) to->ChangeCount(1);
    to->Refresh();
}

PromptNode::Pointer PromptNode::Root() {
    auto root = shared_from_this();
    while (auto above = root->Parent()) root = above;
    return root;
}

// The parent counts only whether this node is lit, not its count.
void PromptNode::ChangeCount(int by) {
    bool before = count > 0;
    count += by;
    // Going from 1 to 2 changes nothing above; going from 0 to 1 adds one to the parent, which may
    // light up in turn.
    if (auto above = Parent(); above && before != (count > 0)) above->ChangeCount(before ? -1 : 1);
}

void PromptNode::Check(bool withChildren) {
    auto self = shared_from_this();  // a check may remove its node
    Evaluate(withChildren);
    Refresh();
    if (withChildren) RefreshChildren();
}

void PromptNode::Evaluate(bool withChildren) {
    bool now = GetCheckValue();
    // The status adds at most 1 to the count, so repeating a check with the same result must not
    // count again.
    if (now != status) {
        status = now;
        ChangeCount(now ? 1 : -1);
    }
    if (!withChildren) return;
    // A check may add or remove children. The index survives a changed list, and the copied
    // pointer keeps the child alive during its call.
    for (std::size_t i = 0; i < children.size(); ++i) Pointer(children[i])->Evaluate(true);
}

bool PromptNode::GetCheckValue() {
    if (!check) return false;
    try {
        return check->call(*this);
    } catch (const std::exception& e) {
        LogError(Format("PromptNode.GetCheckValue() methodInfo Name:{0},Exception:{1}", check->name, e.what()));
        // A failed check counts as nothing new, so the others still run.
        return false;
    }
}

void PromptNode::SetCheckMethod(std::string_view ofClass, std::string_view name) {
    // Unknown names leave no check, and the call below then clears the node's own status.
    check = PromptCheck::Find(PromptCheck::Of(ofClass), name);
    Check();
}

PromptNode::Pointer PromptNode::Clone(const std::string& addId, const Pointer& customParent) {
    if (type == EPromptNodeType::Static) {
        LogError("::PromptNode:: 操作錯誤，靜態node不允許複製。");  // a static node cannot be copied
        return nullptr;
    }
    // "friend" cloned with "7" becomes "friend&7". The clone joins the tree here, but the caller
    // must still add it to the manager.
    auto clone = Create(id + "&" + addId, customParent ? customParent : Parent());
    if (!methodScriptType.empty() && !methodName.empty() && !ChecksOf(methodScriptType).empty())
        clone->SetCheckMethod(methodScriptType, methodName);
    return clone;
}

// Moves the children to this node's parent, or makes them roots if there is none. This comes
// before the node detaches, while Parent() still leads there. Each move shortens the list, which
// ends the loop.
void PromptNode::Destroy() {
    auto self = shared_from_this();
    while (!children.empty()) Pointer(children.front())->SetParent(Parent());
    SetParent(nullptr);
    // The list is emptied first because Set(nullptr) calls RemoveRedpoint, which would erase from
    // it during the loop.
    for (auto& prompt : std::exchange(redpoints, {}))
        if (prompt) prompt->Set(nullptr);
}

void PromptNode::Refresh() {
    for (auto node = shared_from_this(); node; node = node->Parent()) node->RefreshWidgets();
}

void PromptNode::RefreshChildren() {
    for (std::size_t i = 0; i < children.size(); ++i) {
        auto child = children[i];
        child->RefreshWidgets();
        child->RefreshChildren();
    }
}

void PromptNode::RefreshWidgets() {
    // Iterates over a copy, so the list may change while a widget refreshes.
    for (auto& prompt : std::vector(redpoints))
        if (prompt) prompt->Refresh();
}

void PromptNode::AddRedpoint(NorvanePrompt& prompt) {
    // Drops the entries of destroyed prompts.
    std::erase(redpoints, nullptr);
    if (std::ranges::count(redpoints, &prompt)) return;
    if (prompt.Node() && prompt.Node().get() != this) {
        LogError("無效行為，同一個紅點只能同時註冊一個node。");  // a red dot takes one node at a time
        return;
    }
    redpoints.push_back(&prompt);
}
void PromptNode::RemoveRedpoint(NorvanePrompt& prompt) { std::erase(redpoints, &prompt); }

}  // namespace Norvane
