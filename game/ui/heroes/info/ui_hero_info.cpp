/*
 * Shows one entry of a shared hero list in the info panel and answers the heroes' red dot checks.
 * ShowHero opens the screen if needed, records the index and fills the panel, so Set must have
 * supplied the list first. While an index is recorded, a new list from Set refreshes the panel at
 * once. The checks are static: they work from the player's data and need no open screen.
 */
#include "game/ui/heroes/info/ui_hero_info.h"

#include "game/ui/heroes/equipment/hero_bag.h"
#include "game/ui/heroes/info/hero_info.h"
#include "game/ui/heroes/info/hero_story.h"

namespace game {

using namespace heroes;

REGISTER_SCREEN(UIHeroInfo, UIHeroInfo::AssetName)
PROMPT_CHECKS(UIHeroInfo, CheckHeroUpgrade, CheckHeroUpgradeReward, CheckHeroBond, CheckHeroCanSummon, CheckHeroEquip,
              CheckAnyHeroCanUpgrade)

namespace {

// Looked up by uid, because a node's extra data is the card as it was when the node was created.
CardPtr CardOfNode(const PromptNode& node) {
    return HasInventory() ? OwnedCards().Find(PromptNodeExtension::GetSubID(node)) : nullptr;
}

}  // namespace

void UIHeroInfo::Awake() {
    UIPopupBase::Awake();
    closeBtn->OnClick += {this, &UIHeroInfo::Close};
    leftBtn->OnClick += {this, [this] { Step(-1); }};
    rightBtn->OnClick += {this, [this] { Step(1); }};
}

void UIHeroInfo::OnDisable() {
    // With -1, a later Set only stores the list and Step does nothing until ShowHero records an
    // index again.
    showHeroIndex = -1;
    if (!info) return;  // the screen is being destroyed
    story->Close();
    info->Release();
}

void UIHeroInfo::Set(Shared<Heroes> heroList) {
    showHeroList = std::move(heroList);
    if (showHeroIndex != -1) info->Set(showHeroList->at(std::size_t(showHeroIndex)));
}

void UIHeroInfo::ShowHero(int index) {
    if (!IsOpen()) Open();
    showHeroIndex = index;
    SetShown(info, true);
    info->Set(showHeroList->at(std::size_t(index)));
}

void UIHeroInfo::OpenInfo(int index) {
    ShowHero(index);
    info->Open();
}

void UIHeroInfo::OpenBag(int index) {
    ShowHero(index);
    HeroBag::OpenFor(showHeroList->at(std::size_t(index)));
}

void UIHeroInfo::Step(int by) {
    // In a list of five, stepping on from index 4 passes 5 to Wrapped and stepping back from index
    // 0 passes -1.
    if (IsOpen() && showHeroIndex != -1) OpenInfo(Wrapped(showHeroIndex + by, showHeroList->size()));
}

bool UIHeroInfo::CheckHeroUpgrade(PromptNode& node) { return PlayerCardExtension::CheckHeroUpgrade(CardOfNode(node).get()); }

bool UIHeroInfo::CheckHeroUpgradeReward(PromptNode& node) {
    using enum EQualityColor;
    auto card = CardOfNode(node);
    if (!card || !card->UnitData()->IsHero() || !Game::PlayerData()->records) return false;
    return std::ranges::any_of(std::array{Blue, Orange, Purple, Golden, Rainbow},
                               [&](auto quality) { return Game::HasHeroUpgradeReward(*card->UnitData(), quality); });
}

bool UIHeroInfo::CheckHeroBond(PromptNode& node) { return PlayerCardExtension::CheckHeroBond(CardOfNode(node).get()); }

bool UIHeroInfo::CheckHeroCanSummon(PromptNode& node) {
    auto fragment = HasInventory() ? HeroInfo::FragmentOf(NumericSubId(node)) : nullptr;
    auto held = fragment ? HeroInfo::HeldStack(*fragment) : nullptr;
    // With an Info03 of 30, a held stack of 29 stays dark and one of 30 lights the dot.
    return held && held->amount >= fragment->Info03;
}

bool UIHeroInfo::CheckAnyHeroCanUpgrade(PromptNode&) {
    auto& cache = Game::PromptCache();
    if (!HasInventory() || !cache) return false;
    // The commas on both ends make whole ids match: ",12,34," contains ",12," but not ",1," or
    // ",2,".
    auto seen = "," + (cache->ClickedHeroCanUpgrade ? *cache->ClickedHeroCanUpgrade : "") + ",";
    std::string ids;
    bool anyNew = false;
    for (auto& card : OwnedCards().cardList) {
        if (!PlayerCardExtension::CheckHeroUpgrade(card.get()) && !PlayerCardExtension::CheckHeroBond(card.get())) continue;
        auto id = std::to_string(card->cardId);
        ids += ids.empty() ? id : "," + id;
        anyNew = anyNew || seen.find("," + id + ",") == seen.npos;
    }
    // Holds the id of every card that passes either check, also those already seen, while the
    // result reports only new ones.
    cache->HeroCanUpgrade = std::move(ids);
    return anyNew;
}

}  // namespace game
