// Owns the prompt (red dot) tree. Its static part comes from the built-in prompt map; the game adds a node for each
// card, friend or mail.
#pragma once
#include <unordered_map>
#include "framework/core/prompt/prompt_node.h"

namespace Norvane {

class IPromptManager {
public:
    virtual ~IPromptManager() = default;
    // Runs every check of the map for the first time; call it once the player's data is loaded.
    virtual void InitStaticNodeCheckMethod() = 0;
    virtual void AddNode(const PromptNode::Pointer& node) = 0;  // logs an error if the id is taken
    virtual void RemoveNode(const std::string& id, bool withChildren = false) = 0;
    virtual PromptNode::Pointer GetNode(const std::string& id) const = 0;  // null if unknown
    virtual void CheckNode(const std::string& id, bool withChildren = false) = 0;
    virtual bool HasNode(const std::string& id) const = 0;
    virtual std::vector<std::string> AllRootNodesId() const = 0;
};

class EnginePromptManager : public Entity, public IPromptManager {
public:
    static constexpr const char* FILE_NAME = "PromptMapSettings";

    EnginePromptManager();  // loads the map asynchronously
    static const std::string& GetStreamingAssetsPath();
    static std::string GetSavePath();
    // Packs FILE.json into FILE. Throws if it is not a prompt map.
    static void Pack(const std::string& file);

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
    template <class F> std::vector<PromptNode::Pointer> Select(F wanted) const;  // in insertion order

    struct Held {
        PromptNode::Pointer node;
        std::size_t number;
    };
    std::unordered_map<std::string, Held> nodes;  // hashed: thousands are removed at once when the player is reloaded
    std::size_t added = 0;
};

}  // namespace Norvane
