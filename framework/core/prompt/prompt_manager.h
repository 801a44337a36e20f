// Keeps the prompt tree. Its fixed part is the prompt map, a file that comes with the program; the game adds a node for each
// card, friend or mail.
#pragma once
#include "framework/core/prompt/prompt_node.h"
#include "runtime/base/ordered_map.h"

namespace Norvane {

class IPromptManager {
public:
    virtual ~IPromptManager() = default;
    // The first check of everything in the map, once the player's data are there.
    virtual void InitStaticNodeCheckMethod() = 0;
    virtual void AddNode(const PromptNode::Pointer& node) = 0;  // refused with an error if its id is taken
    virtual void RemoveNode(const std::string& id, bool withChildren = false) = 0;
    virtual PromptNode::Pointer GetNode(const std::string& id) const = 0;  // none if there is none
    virtual void CheckNode(const std::string& id, bool withChildren = false) = 0;
    virtual bool HasNode(const std::string& id) const = 0;
    virtual std::vector<std::string> AllRootNodesId() const = 0;
};

class EnginePromptManager : public Entity, public IPromptManager {
public:
    static constexpr const char* FILE_NAME = "PromptMapSettings";

    EnginePromptManager();  // the map is there some frames later
    static const std::string& GetStreamingAssetsPath();
    static std::string GetSavePath();

    void InitStaticNodeCheckMethod() override;
    void AddNode(const PromptNode::Pointer& node) override;
    void RemoveNode(const std::string& id, bool withChildren) override;
    PromptNode::Pointer GetNode(const std::string& id) const override;
    void CheckNode(const std::string& id, bool withChildren) override;
    bool HasNode(const std::string& id) const override { return nodes.Contains(id); }
    std::vector<std::string> AllRootNodesId() const override;

private:
    void ReadMap(const std::string& text);
    void AddTree(const PromptNode::Pointer& node);

    OrderedMap<std::string, PromptNode::Pointer> nodes;
};

}  // namespace Norvane
