/*
 * Keeps the red-dot nodes of the engine's prompt tree in step with game data. A PromptControl
 * serves one kind of node: it clones the kind's template, hands the clone to the tree, and
 * remembers it weakly by id for bulk updates and removal. Single lookups go to the tree, which
 * decides whether a node exists. GamePrompts maps cards, missions, stories, friends and badges to
 * controls and ids, and builds small subtrees for cards and stories. Templates must be in the tree
 * before instances are added.
 */
#include "game/shell/facade/game_prompts.h"

#include "framework/core/engine.h"
#include "framework/core/prompt/prompt_manager.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/people/player_social.h"
#include "game/player/records/people/user_info.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/prompt_batch.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/hero_skin_table.h"
#include "runtime/base/format.h"

namespace game {
namespace {

constexpr char NodeKeySeparator = '&';

// Fetched on each call and dereferenced, so the engine must have its prompt manager by then.
// Constructing a control doesn't come here, which lets controls be static objects.
IPromptManager& Tree() { return *Engine::PromptManager(); }

}  // namespace

PromptControl::PromptControl(std::string nodeName) : nodeName(std::move(nodeName)) {}

// For the control "mail" and id "42" the key is "mail&42".
std::string PromptControl::ToNodeKey(std::string_view id) const { return (nodeName + NodeKeySeparator).append(id); }

PromptNode::Pointer PromptControl::GetNode(std::string_view id) const { return Tree().GetNode(ToNodeKey(id)); }

// Clones the template found under the bare nodeName. Returns null, and records nothing, if there
// is no template or the clone fails.
PromptNode::Pointer PromptControl::AddNode(const std::string& id, const Node& customParent) {
    auto sample = Tree().GetNode(nodeName);
    auto node = sample ? sample->Clone(id, customParent) : nullptr;
    if (!node) return nullptr;
    nodes[id] = node;
    Tree().AddNode(node);
    return node;
}

PromptNode::Pointer PromptControl::AddOrUpdateNode(const std::string& id, const Node& customParent) {
    auto node = GetNode(id);
    if (!node) return AddNode(id, customParent);
    // Only a node that was already there is checked here; a new one is returned as AddNode leaves
    // it.
    node->Check();
    return node;
}

void PromptControl::RemoveNode(const std::string& id, bool withChildren) {
    nodes.erase(id);
    Tree().RemoveNode(ToNodeKey(id), withChildren);
}

void PromptControl::ClearNode(bool withChildren) {
    // The map is emptied before the first removal, so code that runs during a removal can change
    // it without disturbing the loop. Ids whose node is already gone are still passed to the tree.
    for (auto& [id, node] : std::exchange(nodes, {})) Tree().RemoveNode(ToNodeKey(id), withChildren);
}

void PromptControl::UpdateAllNodes(bool withChildren) const {
    // When the batch takes the request, nothing is checked now.
    if (PromptBatch::Defer(*this, withChildren)) return;
    std::vector<std::weak_ptr<PromptNode>> all;  // a snapshot: a check may modify the map
    for (auto& [id, node] : nodes) all.push_back(node);
    // An earlier check may have removed a later node, so each is locked just before use and
    // skipped if gone.
    for (auto& one : all)
        if (auto node = one.lock()) node->Check(withChildren);
}

IPromptManager& GamePrompts::PromptManager() { return Tree(); }

// Each string is the key of a template node, and a name without a template makes AddNode return
// null.
PromptControl GamePrompts::PromptNoviceQuest("noviceQuestTab"), GamePrompts::PromptPatrolLayout("patrolLayout"),
    GamePrompts::PromptMallFreeProductGroup("martFreeProductGroup"), GamePrompts::PromptMallFreeProduct("martFreeProduct"),
    GamePrompts::PromptSubs("martSubs"), GamePrompts::PromptMail("mail"), GamePrompts::PromptGachaExchange("gachaExchange"),
    GamePrompts::PromptMainstory("mainstory"), GamePrompts::PromptMainstoryHasQuest("mainstoryHasQuest"),
    GamePrompts::PromptMainstoryVipBoss("mainstoryVipBoss"), GamePrompts::PromptMainstoryStarCrumb("mainstoryStarCrumb"),
    GamePrompts::PromptMiniGame("miniGame"), GamePrompts::PromptAlbum("albumCard"), GamePrompts::chats("chatPrivateRecord"),
    GamePrompts::friends("friendListInfo"), GamePrompts::friendRequests("friendRequestInfo");

PromptControl& GamePrompts::Prompt::GetPromptControl(PromptType promptType) {
    // The position is the enum value, so this order must match PromptType. A control put in the
    // wrong place would serve another kind's nodes.
    static PromptControl controls[] = {PromptControl("heroCardUpgrade"),       PromptControl("heroCardCanUpgrade"),
                                       PromptControl("heroCardUpgradeReward"), PromptControl("heroCardEquip"),
                                       PromptControl("heroCardBond"),          PromptControl("heroCardCloset"),
                                       PromptControl("heroCardCostume"),       PromptControl("heroCardSummon")};
    return controls[int(promptType)];
}

// Builds the subtree of one card. The upgrade node is the parent of the can-upgrade, reward, bond
// and closet nodes, the closet is the parent of the costumes, and the equip node stands apart.
// Calling it again for the same card refreshes the existing nodes.
void GamePrompts::Prompt::AddOrUpdateHeroNode(const Shared<PlayerCardData>& card) {
    auto add = [&](PromptType type, const Node& parent) { return GetPromptControl(type).AddOrUpdateNode(card->uid, parent); };
    auto upgrade = add(PromptType::heroCardUpgrade, nullptr);
    // Without the upgrade node the others would have no parent, so nothing more is added.
    if (!upgrade) return;
    // Set on every call, so that a node kept from before refers to the card object given now.
    upgrade->ExtraData = card;
    add(PromptType::heroCardCanUpgrade, upgrade);
    add(PromptType::heroCardUpgradeReward, upgrade);
    add(PromptType::heroCardBond, upgrade);
    int group = card->UnitData()->GroupIndex;
    // The summon node belongs to the hero group and may exist before the card does. It is moved
    // explicitly because AddOrUpdateNode leaves the parent of an existing node alone, then checked
    // in its new place.
    if (auto summon = GetHeroSummonNode(group)) {
        summon->SetParent(upgrade);
        summon->Check();
    }
    // Created without the upgrade node as parent, which is why RemoveHeroNode and ClearHeroNode
    // treat it separately.
    add(PromptType::heroCardEquip, nullptr);
    auto closet = add(PromptType::heroCardCloset, upgrade);
    // Costume nodes are keyed by skin, not by card, and skins without a card icon get none.
    for (auto& skin : GameTable::HeroSkin->GetByGroup(group))
        if (!skin->CardIcon.empty())
            GetPromptControl(PromptType::heroCardCostume).AddOrUpdateNode(std::to_string(skin->Index), closet);
}

PromptNode::Pointer GamePrompts::Prompt::GetBattleUnitCanUpgradeNode() { return Tree().GetNode("battleUnitCanUpgrade"); }

void GamePrompts::Prompt::RemoveHeroNode(const std::string& uid) {
    // Removal with children covers what AddOrUpdateHeroNode put below this node. The controls of
    // those children keep expired entries, which UpdateAllNodes skips.
    GetPromptControl(PromptType::heroCardUpgrade).RemoveNode(uid, true);
    GetPromptControl(PromptType::heroCardEquip).RemoveNode(uid, true);
}

void GamePrompts::Prompt::ClearHeroNode() {
    GetPromptControl(PromptType::heroCardUpgrade).ClearNode(true);
    GetPromptControl(PromptType::heroCardEquip).ClearNode(true);
}

std::string GamePrompts::GetNoviceQuestId(ECareerQuestType type, int eventId) {
    // Several event passes can run side by side, so each has its event id. For any other type
    // eventId is ignored and the type's number is the id.
    return std::to_string(type == ECareerQuestType::EventPass ? eventId : int(type));
}

std::string GamePrompts::GetCycleRewardKey(ECareerQuestType type) {
    switch (type) {
        case ECareerQuestType::WeeklyMission: return "cycleRewardWeekly";
        case ECareerQuestType::DailyMission: return "cycleRewardDaily";
        // Every type other than the weekly and daily missions shares the login key.
        default: return "cycleRewardLogin";
    }
}

PromptNode::Pointer GamePrompts::GetCycleRewardNode(ECareerQuestType type) { return Tree().GetNode(GetCycleRewardKey(type)); }

std::string GamePrompts::GetWorldWarCycleRewardKey(ECareerQuestType type) {
    switch (type) {
        case ECareerQuestType::DailyGuildMission: return "worldwarCycleRewardDaily";
        case ECareerQuestType::WeeklyGuildMission: return "worldwarCycleRewardWeekly";
        default: return "";
    }
}

PromptNode::Pointer GamePrompts::GetWorldWarCycleRewardNode(ECareerQuestType type) {
    return Tree().GetNode(GetWorldWarCycleRewardKey(type));
}

PromptNode::Pointer GamePrompts::GetClanNode() { return Tree().GetNode("clan"); }
PromptNode::Pointer GamePrompts::GetClanMemberNode() { return Tree().GetNode("clanMember"); }
PromptNode::Pointer GamePrompts::GetClanDonateNode() { return Tree().GetNode("clanDonate"); }
PromptNode::Pointer GamePrompts::GetClanQuestNode() { return Tree().GetNode("clanQuest"); }

PromptNode::Pointer GamePrompts::GetClanQuestNode(ECareerQuestType type) {
    switch (type) {
        case ECareerQuestType::WeeklyClanMission: return Tree().GetNode("clanQuestWeekly");
        case ECareerQuestType::DailyClanMission: return Tree().GetNode("clanQuestDaily");
        default: return nullptr;
    }
}

void GamePrompts::UpdateAllPatrolNode() { Tree().CheckNode("patrol", true); }
void GamePrompts::UpdateAllCollabNode() { Tree().CheckNode("collab", true); }
PromptNode::Pointer GamePrompts::GetPvPReportNode() { return Tree().GetNode("pvpReport"); }

namespace {

// Kept out of the header, so other code reaches these nodes through the gacha methods or by
// ToGachaKey.
PromptControl freeGachas("freeGacha");

}  // namespace

std::string GamePrompts::ToGachaKey(int gachaId) { return freeGachas.ToNodeKey(std::to_string(gachaId)); }

PromptNode::Pointer GamePrompts::AddFreeGachaNode(int gachaId) {
    // Removed first because AddNode would otherwise put a second node under the same key. The
    // result is a fresh clone, not a recheck of the old node.
    if (freeGachas.GetNode(gachaId)) freeGachas.RemoveNode(gachaId);
    return freeGachas.AddNode(std::to_string(gachaId));
}

void GamePrompts::RemoveFreeGachaNode(int gachaId) { freeGachas.RemoveNode(gachaId); }
void GamePrompts::CheckFreeGachaNode(int gachaId) { Tree().CheckNode(ToGachaKey(gachaId)); }

void GamePrompts::AddOrUpdateMainstoryNode(int mainstoryId) {
    auto id = std::to_string(mainstoryId);
    auto story = PromptMainstory.AddOrUpdateNode(id);
    PromptMainstoryHasQuest.AddOrUpdateNode(id, story);
    PromptMainstoryVipBoss.AddOrUpdateNode(id, story);
    // Places are padded to two digits: story 12 gets the ids "12_01" to "12_05".
    for (int place = 1; place <= 5; ++place)
        PromptMainstoryStarCrumb.AddOrUpdateNode(Format("{0}_{1:00}", mainstoryId, place), story);
}

namespace {

// Chooses the control for a badge type, or null for types that have no nodes, so callers must test
// the result. The controls are function statics, and the pointers stay valid between calls.
PromptControl* Badges(EBadgeType type) {
    static PromptControl heroes("lordHeroBadge"), weapons("lordEquipmentBadge"), quests("lordCareerQuestBadge"),
        stories("lordMainstoryBadge");
    switch (type) {
        case EBadgeType::hero: return &heroes;
        case EBadgeType::weapon: return &weapons;
        case EBadgeType::quest: return &quests;
        case EBadgeType::mainstory: return &stories;
        default: return nullptr;
    }
}

}  // namespace

std::string GamePrompts::ToLordKey(EBadgeType type, int achievementId) {
    auto id = std::to_string(achievementId);
    auto* badges = Badges(type);
    // Badge 7 of type hero gives "lordHeroBadge&7"; a type without a control gives just "&7".
    return badges ? badges->ToNodeKey(id) : NodeKeySeparator + id;
}

PromptNode::Pointer GamePrompts::GetLordNode(EBadgeType type, int achievementId) {
    auto* badges = Badges(type);
    return badges ? badges->GetNode(achievementId) : nullptr;
}

PromptNode::Pointer GamePrompts::AddLordNode(EBadgeType type, int achievementId) {
    auto* badges = Badges(type);
    // Null has two meanings here: the type has no nodes, or the node already exists and was left
    // untouched.
    if (!badges || badges->GetNode(achievementId)) return nullptr;
    return badges->AddNode(std::to_string(achievementId));
}

PromptNode::Pointer GamePrompts::AddOrUpdateLordNode(EBadgeType type, int achievementId) {
    auto* badges = Badges(type);
    return badges ? badges->AddOrUpdateNode(achievementId) : nullptr;
}

void GamePrompts::RemoveLordNode(EBadgeType type, int achievementId) {
    // HasLordNode is false for a type without a control, so Badges can't return null after it.
    if (HasLordNode(type, achievementId)) Badges(type)->RemoveNode(achievementId);
}

void GamePrompts::ClearLordNode(EBadgeType type) {
    if (auto* badges = Badges(type)) badges->ClearNode();
}

void GamePrompts::ClearAllLordNode() {
    // Must name the same types as Badges, or the nodes of a type left out would remain.
    for (auto type : {EBadgeType::hero, EBadgeType::weapon, EBadgeType::mainstory, EBadgeType::quest}) ClearLordNode(type);
}

void GamePrompts::UpdateAllFriendListNode() {
    // Does nothing while no player is loaded. ReAddAllFriendListNode has no such test and needs
    // the player data.
    if (Game::PlayerData()) friends.UpdateAllNodes();
}

void GamePrompts::UpdateAllFriendRequestNode() {
    if (Game::PlayerData()) friendRequests.UpdateAllNodes();
}

void GamePrompts::ReAddAllFriendListNode() {
    // Clearing first drops friends who have left the list and meets AddNode's condition that the
    // key is free.
    friends.ClearNode();
    for (auto& user : Game::PlayerData()->social->friendList) friends.AddNode(user->userid);
}

void GamePrompts::ReAddAllFriendRequestNode() {
    friendRequests.ClearNode();
    for (auto& user : Game::PlayerData()->social->auditList) friendRequests.AddNode(user->userid);
}

// Private chat nodes are left alone.
void GamePrompts::ClearAllFriendNode() {
    friends.ClearNode();
    friendRequests.ClearNode();
}

}  // namespace game
