// Keeps the prompt tree. Its fixed part is the prompt map, a file that comes with the program; the game adds a node for each
// card, friend or mail.
#pragma once
#include <unordered_map>
#include "framework/core/prompt/prompt_node.h"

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
    bool HasNode(const std::string& id) const override { return nodes.contains(id); }
    std::vector<std::string> AllRootNodesId() const override;

private:
    void ReadMap(const std::string& text);
    void AddTree(const PromptNode::Pointer& node);
    template <class F> std::vector<PromptNode::Pointer> Select(F wanted) const;  // in the order in which they came

    struct Held {
        PromptNode::Pointer node;
        std::size_t number;
    };
    std::unordered_map<std::string, Held> nodes;  // thousands go at once when a player is read anew
    std::size_t added = 0;
};

}  // namespace Norvane
