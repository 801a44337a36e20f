// Red dots for each card, friend, mail and so on. The prompt map has a template node for each kind; an instance is a copy of it
// named "template&id".
#pragma once
#include <map>
#include "framework/core/prompt/prompt_node.h"
#include "game/common.h"
#include "game/tables/enums/missions.h"
#include "runtime/base/static_reset.h"

namespace game {

// The nodes of one kind. Instances are static.
class PromptControl {
public:
    using Node = PromptNode::Pointer;

    // Stores the name without looking for the template, which is needed only when a node is added.
    explicit PromptControl(std::string nodeName);
    // The reset below captures this, so a copy would clear the map of the original instead of its
    // own.
    PromptControl(const PromptControl&) = delete;
    std::string ToNodeKey(std::string_view id) const;
    // Asks the tree and not the map below, so it also finds a node under this key that was not
    // added through this control.
    Node GetNode(std::string_view id) const;  // null if absent
    Node GetNode(int id) const { return GetNode(std::to_string(id)); }
    // The caller must make sure that the id is free, since this doesn't look for an existing node.
    // The result is null without a template.
    Node AddNode(const std::string& id, const Node& customParent = nullptr);
    Node AddOrUpdateNode(const std::string& id, const Node& customParent = nullptr);  // an existing node keeps its parent
    Node AddOrUpdateNode(int id) { return AddOrUpdateNode(std::to_string(id)); }
    void RemoveNode(const std::string& id, bool withChildren = false);
    void RemoveNode(int id) { RemoveNode(std::to_string(id)); }
    void ClearNode(bool withChildren = false);
    // Const because it changes nodes and not the map. The checks may be put off by PromptBatch, so
    // a caller can't count on fresh states right after the call.
    void UpdateAllNodes(bool withChildren = false) const;

private:
    std::string nodeName;
    // Weak, so the map doesn't keep a removed node alive. An expired entry stays until its id is
    // added again or removed, or the map is cleared.
    std::map<std::string, std::weak_ptr<PromptNode>> nodes;  // by id; some may have been removed with their parents
    // Empties only the map and leaves the tree alone. It must stay declared after nodes: members
    // are destroyed in reverse order, so the callback's registration goes before the map it refers
    // to.
    const StaticReset reset{Lifetime::Run, [this] { nodes.clear(); }};
};

// Static access to the nodes of each feature. Most wrappers only turn a game id into the string id
// of the right control, so a node must be looked up or removed with the same arguments it was
// added with.
struct GamePrompts {
    using Node = PromptNode::Pointer;
    using PromptControl = game::PromptControl;

    // The same tree that the controls work on; a node added to it directly is not covered by a
    // control's UpdateAllNodes or ClearNode.
    static IPromptManager& PromptManager();
    // Adds all nodes for a newly loaded player, replacing those of cards, missions, patrols, mails and friends.
    static void AddPlayerNodes();

    static PromptControl PromptNoviceQuest, PromptPatrolLayout, PromptMallFreeProductGroup, PromptMallFreeProduct, PromptSubs,
        PromptMail, PromptGachaExchange, PromptMainstory, PromptMainstoryHasQuest, PromptMainstoryVipBoss,
        PromptMainstoryStarCrumb, PromptMiniGame, PromptAlbum;

    // Hero nodes, keyed by card uid; summon nodes by hero group, and costume nodes by skin.
    struct Prompt {
        // The order is used as an index into the array in GetPromptControl, so a new kind must go
        // in the same place in both.
        INNER_ENUM(PromptType, heroCardUpgrade, heroCardCanUpgrade, heroCardUpgradeReward, heroCardEquip, heroCardBond,
                   heroCardCloset, heroCardCostume, heroCardSummon)

        static PromptControl& GetPromptControl(PromptType promptType);
        // The card and its UnitData must not be null, as both are dereferenced.
        static void AddOrUpdateHeroNode(const Shared<PlayerCardData>& card);
        // For kinds keyed by a number, such as summon nodes by hero group. No parent is given; a
        // summon node gets the hero's upgrade node as parent in AddOrUpdateHeroNode.
        static Node AddOrUpdateNode(PromptType promptType, int groupId) {
            return GetPromptControl(promptType).AddOrUpdateNode(groupId);
        }
        static Node GetHeroNode(PromptType promptType, std::string_view uid) { return GetPromptControl(promptType).GetNode(uid); }
        static Node GetHeroBondNode(std::string_view uid) { return GetHeroNode(PromptType::heroCardBond, uid); }
        // Null until a node has been added for the group with AddOrUpdateNode; AddOrUpdateHeroNode
        // moves such a node but doesn't create it.
        static Node GetHeroSummonNode(int groupId) { return GetPromptControl(PromptType::heroCardSummon).GetNode(groupId); }
        // The id is the Index of the skin. Null for a skin without a card icon, as
        // AddOrUpdateHeroNode passes over those.
        static Node GetHeroCostumeNode(int costumeId) { return GetPromptControl(PromptType::heroCardCostume).GetNode(costumeId); }
        static Node GetBattleUnitCanUpgradeNode();
        // Also takes away the group's summon node if it was moved under this card, so it has to be
        // added again if still needed.
        static void RemoveHeroNode(const std::string& uid);
        static void ClearHeroNode();
        // Children are included, so updating heroCardUpgrade also reaches the nodes placed below
        // each card.
        static void UpdateAllHeroNode(PromptType promptType) { GetPromptControl(promptType).UpdateAllNodes(true); }
        static void UpdateAllHeroSummonNode() { UpdateAllHeroNode(PromptType::heroCardSummon); }

        // Unused interface (docs/architecture.md)
        static void RemoveHeroSummonNode(int groupId) {
            GetPromptControl(PromptType::heroCardSummon).RemoveNode(std::to_string(groupId), true);
        }
        static void ClearHeroSummonNode() { GetPromptControl(PromptType::heroCardSummon).ClearNode(true); }
    };

    // Missions and passes: a node for each event pass, and one for each other kind.
    static std::string GetNoviceQuestId(ECareerQuestType type, int eventId);
    // The event id matters only for EventPass. Two calls with another type and different event ids
    // reach the same node.
    static Node AddOrUpdateNoviceQuestNode(ECareerQuestType type, int eventId) {
        return PromptNoviceQuest.AddOrUpdateNode(GetNoviceQuestId(type, eventId));
    }
    static Node GetNoviceQuestNode(ECareerQuestType type, int eventId) {
        return PromptNoviceQuest.GetNode(GetNoviceQuestId(type, eventId));
    }
    static void ClearNoviceQuestNode() { PromptNoviceQuest.ClearNode(); }

    static std::string GetCycleRewardKey(ECareerQuestType type);
    static Node GetCycleRewardNode(ECareerQuestType type);
    // An empty string for anything but the daily and weekly guild missions, unlike
    // GetCycleRewardKey, which has a default key.
    static std::string GetWorldWarCycleRewardKey(ECareerQuestType type);
    static Node GetWorldWarCycleRewardNode(ECareerQuestType type);

    static Node GetClanNode();
    static Node GetClanMemberNode();
    static Node GetClanDonateNode();
    static Node GetClanQuestNode();
    // Null for types other than the weekly and daily clan missions. The overload without a type
    // returns the general clan quest node.
    static Node GetClanQuestNode(ECareerQuestType type);

    // Accepts an index that already has a node, which is then checked instead of replaced, so it
    // does the same as AddOrUpdatePatrolNode.
    static Node AddPatrolNode(int index) { return PromptPatrolLayout.AddOrUpdateNode(index); }
    static Node AddOrUpdatePatrolNode(int index) { return AddPatrolNode(index); }
    static Node GetPatrolNode(int index) { return PromptPatrolLayout.GetNode(index); }
    // Goes through the tree's "patrol" node and not through PromptPatrolLayout, so
    // PromptBatch::Defer is not asked.
    static void UpdateAllPatrolNode();

    static Node AddOrUpdateMartSubsNode(int mallId) { return PromptSubs.AddOrUpdateNode(mallId); }
    static Node GetMartSubsNode(int mallId) { return PromptSubs.GetNode(mallId); }

    static Node AddOrUpdateMailNode(const std::string& id) { return PromptMail.AddOrUpdateNode(id); }
    static Node GetMailNode(std::string_view id) { return PromptMail.GetNode(id); }
    static void ClearMailNode() { PromptMail.ClearNode(); }

    // Gacha 12 has the key "freeGacha&12", the one under which AddFreeGachaNode puts its node.
    static std::string ToGachaKey(int gachaId);
    static Node AddFreeGachaNode(int gachaId);  // replaces an existing node
    // Checks the node in place, where AddFreeGachaNode would replace it.
    static void CheckFreeGachaNode(int gachaId);

    static Node GetPvPReportNode();
    // Keeps eight nodes for a story: the story itself and, below it, one for quests, one for the
    // VIP boss and five for star crumbs.
    static void AddOrUpdateMainstoryNode(int mainstoryId);
    static void UpdateAllCollabNode();

    static Node AddOrUpdateAlbumNode(int cardId) { return PromptAlbum.AddOrUpdateNode(cardId); }
    static Node GetAlbumNode(int cardId) { return PromptAlbum.GetNode(cardId); }
    static void UpdateAllHeroAlbumNode() { PromptAlbum.UpdateAllNodes(true); }

    // Badges of heroes, weapons, quests and stories; the others have no nodes.
    static Node AddOrUpdateLordNode(EBadgeType type, int achievementId);
    // Has no effect for a type without nodes.
    static void ClearLordNode(EBadgeType type);
    static void ClearAllLordNode();

    // Private chats, friends and friend requests, by user id. The Add functions require that the node does not exist.
    static Node AddChatPrivateRecordNode(const std::string& id) { return chats.AddNode(id); }
    // The choice when it isn't known whether the chat has a node: an existing one is checked, a
    // missing one added.
    static Node AddOrUpdateChatNode(const std::string& id) { return chats.AddOrUpdateNode(id); }
    static Node GetChatPrivateRecordNode(std::string_view id) { return chats.GetNode(id); }
    static void RemoveChatNode(const std::string& id) { chats.RemoveNode(id); }
    static void ClearChatNode() { chats.ClearNode(); }
    static Node AddOrUpdateFriendListNode(const std::string& id) { return friends.AddOrUpdateNode(id); }
    static Node GetFriendListNode(std::string_view id) { return friends.GetNode(id); }
    static void RemoveFriendListNode(const std::string& id) { friends.RemoveNode(id); }
    static void UpdateAllFriendListNode();
    // Rebuilds the nodes from the player's current friend list, so a node pointer obtained earlier
    // no longer refers to the one in the tree. Player data must be loaded.
    static void ReAddAllFriendListNode();
    static Node GetFriendRequestNode(std::string_view id) { return friendRequests.GetNode(id); }
    static void RemoveFriendRequestNode(const std::string& id) { friendRequests.RemoveNode(id); }
    static void UpdateAllFriendRequestNode();
    // The same rebuild for requests, taken from the player's auditList.
    static void ReAddAllFriendRequestNode();

private:
    // Private, so other code goes through the wrappers here, which fix the kind of node and take
    // user ids.
    static PromptControl chats, friends, friendRequests;

public:
    // Unused interface (docs/architecture.md)
    static void RemoveNoviceQuestNode(ECareerQuestType type, int eventId) {
        PromptNoviceQuest.RemoveNode(GetNoviceQuestId(type, eventId));
    }
    static void RemoveMartSubsNode(int mallId) { PromptSubs.RemoveNode(mallId); }
    static void RemoveMailNode(const std::string& id) { PromptMail.RemoveNode(id); }
    static void RemoveFreeGachaNode(int gachaId);
    static void ClearAlbumNode() { PromptAlbum.ClearNode(true); }
    // Gives a key for every type, but for one without a control it is only the separator and the
    // id, which no badge control uses.
    static std::string ToLordKey(EBadgeType type, int achievementId);
    // False both for a missing node and for a type without nodes.
    static bool HasLordNode(EBadgeType type, int achievementId) { return GetLordNode(type, achievementId) != nullptr; }
    static Node GetLordNode(EBadgeType type, int achievementId);
    static Node AddLordNode(EBadgeType type, int achievementId);  // null if it already exists
    // Does nothing if the node is absent.
    static void RemoveLordNode(EBadgeType type, int achievementId);
    static std::string ToChatPrivateRecordKey(std::string_view id) { return chats.ToNodeKey(id); }
    static std::string ToFriendListKey(std::string_view id) { return friends.ToNodeKey(id); }
    static Node AddFriendListNode(const std::string& id) { return friends.AddNode(id); }
    static void ClearFriendListNode() { friends.ClearNode(); }
    static std::string ToFriendRequestKey(std::string_view id) { return friendRequests.ToNodeKey(id); }
    static Node AddFriendRequestNode(const std::string& id) { return friendRequests.AddNode(id); }
    static Node AddOrUpdateFriendRequestNode(const std::string& id) { return friendRequests.AddOrUpdateNode(id); }
    static void ClearFriendRequestNode() { friendRequests.ClearNode(); }
    static void ClearAllFriendNode();
};

}  // namespace game
