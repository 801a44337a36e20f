/*
 * Loads the prompt map and keeps its nodes by id. The constructor starts a routine that hands the
 * map's text to ReadMap; that builds linked nodes from the JSON and registers them tree by tree.
 * Until then lookups find nothing, and the checks of the map run only when
 * InitStaticNodeCheckMethod or CheckNode asks for them.
 */
#include "framework/core/prompt/prompt_manager.h"

#include "framework/core/utils/plinth_utils.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"

namespace Norvane {
namespace {

// One entry of the JSON map. Keys left out keep the defaults here, so an entry without Type is
// Static.
struct MapNode {
    std::string Id, MethodScriptType, MethodName;
    EPromptNodeType Type = EPromptNodeType::Static;
    std::vector<MapNode> Children;
    FIELDS(Id, Type, MethodScriptType, MethodName, Children)

    PromptNode::Pointer Build() const {
        // Children are built first, since Create attaches finished nodes to their new parent.
        std::vector<PromptNode::Pointer> children;
        for (auto& child : Children) children.push_back(child.Build());
        return PromptNode::Create(Id, Type, children, MethodScriptType, MethodName);
    }
};
REGISTER(MapNode)

Routine DeliverNextFrame(std::string text, Action<const std::string&> callback) {
    // Keeps ReadMap from running inside the constructor that starts this routine.
    co_await NextFrame();
    callback(text);
}

}  // namespace

// A shipped game has the packed map; a checkout has only its JSON source.
EnginePromptManager::EnginePromptManager() {
    auto path = GetSavePath();
    Action<const std::string&> read{this, &EnginePromptManager::ReadMap};
    // The JSON source wins if it exists; the packed file is the fallback.
    auto source = rt::ReadFile(path + ".json");
    StartRoutine(this, "map", IfRunning::Refuse, StopWhen::Destroyed,
                 source ? DeliverNextFrame(*source, read) : PlinthUtils::ReadFile(path, read));
}

const std::string& EnginePromptManager::GetStreamingAssetsPath() { return StreamingFolder(); }

std::string EnginePromptManager::GetSavePath() {
    auto path = GetStreamingAssetsPath() + "/" + FILE_NAME;
    LogInfo("::EnginePromptManager:: prompt save path: " + path);
    return path;
}

void EnginePromptManager::Pack(const std::string& file) {
    auto source = file + ".json";
    auto text = rt::ReadFile(source);
    if (!text) throw std::runtime_error(source + " cannot be read");
    // Parsed just to validate: a bad map throws here, before the target is written. The text
    // itself is what gets saved.
    std::vector<MapNode> roots;
    FromJson(*text, roots, source);
    PlinthUtils::IOSaveFileDest(*text, file);
}

void EnginePromptManager::ReadMap(const std::string& text) {
    LogInfo("::EnginePromptManager:: file str: " + text);
    std::vector<MapNode> roots;
    // FromJson rejects an empty text, which here simply means no nodes.
    if (!text.empty()) FromJson(text, roots, FILE_NAME);
    for (auto& root : roots) AddTree(root.Build());
}

// Parents are numbered before their children. If an id is taken, that node is not registered, but
// its children still are.
void EnginePromptManager::AddTree(const PromptNode::Pointer& node) {
    AddNode(node);
    for (auto& child : node->Children()) AddTree(child);
}

// The hash map has no useful order, so the matches are sorted by insertion number. The result
// holds its own pointers, so callers may add or remove nodes while going through it.
template <class F> std::vector<PromptNode::Pointer> EnginePromptManager::Select(F wanted) const {
    std::vector<const Held*> found;
    for (auto& [id, held] : nodes)
        if (wanted(*held.node)) found.push_back(&held);
    std::ranges::sort(found, {}, &Held::number);
    std::vector<PromptNode::Pointer> selected;
    for (auto* held : found) selected.push_back(held->node);
    return selected;
}

// Two passes, so that all counts are settled before any dot is redrawn. Clones have no methodName
// and are left out; SetCheckMethod has already run their check.
void EnginePromptManager::InitStaticNodeCheckMethod() {
    auto checked = Select([](PromptNode& node) { return node.check && !node.methodName.empty(); });
    for (auto& node : checked) node->Evaluate(false);
    for (auto& node : checked) node->Refresh();
}

// The number is used up even if the insertion fails. Gaps do no harm, as only the order matters.
void EnginePromptManager::AddNode(const PromptNode::Pointer& node) {
    if (!nodes.try_emplace(node->Id(), node, added++).second)
        LogError("[PromptNode] 新增失敗，已有相同ID(" + node->Id() + ")的node存在於nodeDic中。");  // a node with this id exists
}

void EnginePromptManager::RemoveNode(const std::string& id, bool withChildren) {
    auto node = GetNode(id);
    if (!node) {
        LogError("[PromptNode] 移除失敗，ID(" + id + ")的node不在nodeDic中。");  // no node has this id
        return;
    }
    // Works on a copy because each removal takes a child out of the list. Without this step,
    // Destroy hands the children to the node's parent.
    if (withChildren)
        for (auto& child : std::vector(node->Children())) RemoveNode(child->Id(), true);
    nodes.erase(node->Id());
    node->Destroy();
}

PromptNode::Pointer EnginePromptManager::GetNode(const std::string& id) const {
    auto found = nodes.find(id);
    return found == nodes.end() ? nullptr : found->second.node;
}

void EnginePromptManager::CheckNode(const std::string& id, bool withChildren) {
    if (auto node = GetNode(id)) node->Check(withChildren);
}

std::vector<std::string> EnginePromptManager::AllRootNodesId() const {
    std::vector<std::string> ids;
    for (auto& root : Select([](PromptNode& node) { return !node.Parent(); })) ids.push_back(root->Id());
    return ids;
}

}  // namespace Norvane
