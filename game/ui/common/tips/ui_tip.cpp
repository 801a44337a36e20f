/*
 * Turns a request for a tip into a window that is opened first and filled afterwards. The static
 * openers pack their arguments into a fill action and pass it to OpenWith with an asset name;
 * OpenWith asks the UI manager for that window and runs the action when it arrives. Since that can
 * be after the opener has returned, the actions hold copies and not references. Requests that
 * could turn out empty, such as a skill slot without pages, are stopped before a window is
 * fetched.
 */
#include "game/ui/common/tips/ui_tip.h"
#include "game/competitive/boards/tip_pvp_reward.h"
#include "game/social/clan/panels/tip_clan_buff.h"
#include "game/ui/common/tips/tip_card.h"
#include "game/ui/common/tips/tip_equipment.h"
#include "game/ui/common/tips/tip_item.h"
#include "game/ui/common/tips/tip_message.h"
#include "game/ui/common/tips/tip_rewards.h"
#include "game/ui/common/tips/tip_skill.h"

namespace game {

// These ten names are the ones the openers below pass to OpenWith.
REGISTER_SCREEN(UITip, UITip::AssetName_Item, UITip::AssetName_Card, UITip::AssetName_Equipment, UITip::AssetName_Message,
                UITip::AssetName_Skill, UITip::AssetName_HeroStoryReward, UITip::AssetName_ThreeStarDrop,
                UITip::AssetName_MessageReward, UITip::AssetName_PvpReward, UITip::AssetName_ClanBuff)
REGISTER(TipMessageButton)

namespace {

// Fetches the window, opens it, and then calls fill(UITip&).
template <class F> void OpenWith(const char* assetName, F fill) {
    auto& screens = Game::UIManager();
    // The callback owns the fill action, because OpenWith may have returned by the time the window
    // is ready.
    auto onLoaded = [fill = std::move(fill)](UITip& tip) {
        tip.Open();
        fill(tip);
    };
    screens.GetUICanvas<UITip>(assetName, {screens.AsEntity(), onLoaded});
}

// isHero goes to PagesOf as withBondSkill, so a hero's slot is checked with its bond skill and a
// wingman's without it.
bool HasSkill(const BattleUnitData& unit, int skillIdx, bool isHero) {
    if (!TipSkill::PagesOf(unit, skillIdx, isHero).empty()) return true;
    LogError(Format("Unit {0} has no skill in slot {1}", unit.Index, skillIdx));
    return false;
}

}  // namespace

void UITip::Open(Action<> closed) {
    BeginOpen();
    EnterStack(std::move(closed));
    // Input is unlocked before the animation starts, so a tap counts while the tip is still
    // opening.
    Unlock();
    Show();
    // Unscaled time keeps the animation running while the game's time is slowed or stopped.
    if (tweenPlayer && useOpenTween) tweenPlayer->PlayForward().SetUnscaled();
}

void UITip::OpenCard(Shared<const BattleUnitData> data, int level, OwnedItem weapon, int plus, bool canSwitchMax) {
    OpenWith(AssetName_Card, [=](UITip& tip) { tip.card->Set(data, level, weapon, {}, plus, canSwitchMax); });
}

void UITip::OpenCard(const PlayerCardData& data, int level, OwnedItem weapon, int plus, bool canSwitchMax) {
    // The unit and its bonds are read from the card now. The body does not use data itself, so no
    // reference to the caller's card is kept.
    OpenWith(AssetName_Card, [=, unit = data.UnitData(), bonds = LinkDataOf(data)](UITip& tip) {
        tip.card->Set(unit, level, weapon, bonds, plus, canSwitchMax);
    });
}

void UITip::OpenOwnedCard(const PlayerCardData& card) {
    // The stats are computed at the time of the request, while the player's level is read when the
    // window is filled. ShowStats follows Set so that these stats go onto a card that is already
    // set up.
    auto stats = card.UnitData()->IsHero() ? HeroData(card).Stats : TroopData(card).Stats;
    OpenWith(AssetName_Card, [=, unit = card.UnitData(), bonds = LinkDataOf(card)](UITip& tip) {
        tip.card->Set(unit, Game::PlayerData()->stats->level, nullptr, bonds, 0, false);
        tip.card->ShowStats(stats);
    });
}

void UITip::OpenEquipment(ItemRow data, bool canSwitchMax) {
    OpenWith(AssetName_Equipment, [=](UITip& tip) { tip.equipment->Set(data, canSwitchMax); });
}

void UITip::OpenEquipment(OwnedItem data, bool canSwitchMax) {
    OpenWith(AssetName_Equipment, [=](UITip& tip) { tip.equipment->Set(data, canSwitchMax); });
}

// An unknown uid logs an error and opens no window.
void UITip::OpenEquipment(const std::string& uid, bool canSwitchMax) {
    if (auto owned = Game::PlayerData()->items->Find(uid)) OpenEquipment(owned, canSwitchMax);
    else LogError("The player has no equipment with the uid " + uid);
}

void UITip::OpenItem(ItemRow data, bool showGuideBtn, bool showNotEnoughTip, Action<> onGuide) {
    OpenWith(AssetName_Item, [=](UITip& tip) { tip.item->Set(data, showGuideBtn, showNotEnoughTip, onGuide); });
}

void UITip::OpenMessage(ETipMessage type) {
    OpenWith(AssetName_Message, [=](UITip& tip) { tip.message->Set(type); });
}

void UITip::OpenMessageDirect(std::string title, std::string content) {
    OpenWith(AssetName_Message, [=](UITip& tip) { tip.message->Set(title, content); });
}

void UITip::OpenMessageReward(std::string title, std::string content, OrderedMap<int, int> rewards) {
    OpenWith(AssetName_MessageReward, [=](UITip& tip) { tip.messageReward->Set(title, content, rewards); });
}

void UITip::OpenSkill(const FinalStats& stats, int skillIdx, bool unlockBond) {
    if (HasSkill(*stats.UnitData(), skillIdx, true))
        OpenWith(AssetName_Skill, [=](UITip& tip) { tip.skill->Set(stats, skillIdx, unlockBond); });
}

void UITip::OpenWingmanSkill(const FinalStats& stats, int skillIdx) {
    if (HasSkill(*stats.UnitData(), skillIdx, false))
        OpenWith(AssetName_Skill, [=](UITip& tip) { tip.skill->SetWingman(stats, skillIdx); });
}

void UITip::OpenHeroStoryReward(int heroId) {
    // A hero without reward pages opens nothing, and unlike an empty skill slot this logs no
    // error.
    if (!TipHeroStoryReward::PagesOf(heroId).empty())
        OpenWith(AssetName_HeroStoryReward, [=](UITip& tip) { tip.heroStoryReward->Set(heroId); });
}

void UITip::OpenThreeStarDrop(Shared<const QuestData> data) {
    OpenWith(AssetName_ThreeStarDrop, [=](UITip& tip) { tip.threeStarDrop->Set(*data); });
}

void UITip::OpenPvpReward() {
    OpenWith(AssetName_PvpReward, [](UITip& tip) { tip.pvpReward->Init(); });
}

void UITip::OpenWorldBossReward(int groupId) {
    // Uses the same window as OpenPvpReward; the Init function called decides what it shows.
    OpenWith(AssetName_PvpReward, [=](UITip& tip) { tip.pvpReward->InitWorldBoss(groupId); });
}

void UITip::OpenClanBuff(std::vector<ClanLevelBonusData> bonuses) {
    OpenWith(AssetName_ClanBuff, [bonuses = std::move(bonuses)](UITip& tip) { tip.clanBuff->Init(bonuses); });
}

void TipMessageButton::Awake() {
    // Type is read at the click and not here, so a later change to it takes effect.
    btn->OnClick += {this, [this] { UITip::OpenMessage(Type); }};
}

}  // namespace game
