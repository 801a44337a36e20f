// Script steps that open the shared widgets with the logged-in player's data:
//
//  gallery             a page with every widget
//  album               the album, with its view model
//  models ID ID ID     three units in model viewers
//  tip KIND NUMBER     card, equipment, item, skill, story or drops with a row id; message with an ETipMessage; rewards
#include "app/driver.h"
#include "game/competitive/widgets/pvp_icons.h"
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/common/controls/story_star_button_module.h"
#include "game/ui/common/items/item.h"
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/models/ui_battle_unit_model.h"
#include "game/ui/common/widgets.h"
#include "game/ui/heroes/album/ui_album.h"

namespace game {

namespace {

// Calls fill(widget, index) for each widget of a class.
template <class T, class F> void FillEach(const Object& page, F fill) {
    for (int i = 0; auto* widget : page.GetAllInChildren<T>()) fill(*widget, i++);
}

void FillGallery(const Object& page) {
    auto& player = *Game::PlayerData();
    auto card = [&](int i) { return player.cards->cardList.at(std::size_t(i) * 2 % player.cards->cardList.size()); };
    FillEach<UICard>(page, [&](UICard& face, int i) {
        face.Set(*card(i), i == 2 ? ESortMethod::CombatPower : ESortMethod::Star);
        face.SetLevel(card(i)->level);
        face.SetTypeInfo(card(i), false);
        face.SetEffect(i == 3 ? CardEffectType::Charge : CardEffectType::None);
        face.SetEffectChargeAmount(0.5f, false);
    });
    FillEach<UICardItem>(page, [](UICardItem& face, int i) { face.Set(i ? 1004 : 22051, 1); });
    FillEach<UIBadgeCardSimple>(page, [&](UIBadgeCardSimple& badge, int i) { badge.Set(*card(i + 3)); });
    FillEach<UIBadgeCardDetail>(page, [&](UIBadgeCardDetail& badge, int i) {
        if (i == 3) {
            badge.SetEmpty();
            return;
        }
        badge.Set(*card(i));
        badge.SetStrength(EWeapon::Magic);
    });
    FillEach<Item>(page, [&](Item& tile, int) { tile.Set(player.items->GetAllWeaponInventory().back()); });
    FillEach<ItemReward>(page, [](ItemReward& slot, int i) {
        constexpr ItemCount rewards[] = {{101, 12000}, {24041, 1}, {15031, 5}, {9001, 2},  {1004, -3},
                                         {5011, 1},    {102, 50},  {1001, 10}, {103, 300}, {22061, 1}};
        slot.Init(rewards[i].id, rewards[i].count);
        slot.SetStarIconActive(i == 5, 3);
        slot.SetCheckerActive(i == 6);
        slot.SetEnable(i != 7);
    });
    FillEach<ItemRewardCareer>(page, [](ItemRewardCareer& slot, int) { slot.MarkReceived(); });
    FillEach<ItemRewardShining>(page, [](ItemRewardShining& slot, int) {
        slot.SetShiningEffectActive(true);
        slot.SetBonusHintActive(true);
    });
    FillEach<UILegionSymbol>(page, [](UILegionSymbol& symbol, int i) {
        if (i == 2) symbol.UpdateSymbolData({{"board", 1, "default"}, {"icon", 4, "#FFFFFF"}, {"frame", 3, "default"}});
        else symbol.UpdateSymbolData({});
    });
    FillEach<PVPTierIcon>(page, [](PVPTierIcon& icon, int i) { icon.Set(2 + i * 6); });
    FillEach<PVPBadgeIcon>(page, [](PVPBadgeIcon& icon, int i) { icon.SetByRank(1 + i * 4); });
    FillEach<RankType>(page, [](RankType& icon, int i) { icon.RefreshByCamp(1, 1 + i * 2, i == 2); });
    FillEach<StoryStarButtonModule>(page, [](StoryStarButtonModule& button, int) { button.Init(true); });
    FillEach<ItemRequireLayout>(page, [](ItemRequireLayout& cost, int) { cost.Set(1003, 10); });
    FillEach<DiamondRequireLayout>(page, [](DiamondRequireLayout& cost, int) { cost.Set(200); });
    FillEach<HeroCg>(page, [&](HeroCg& figure, int i) { figure.Set(*card(i)->UnitData(), i == 0); });
}

void OpenGallery(Driver&, std::string_view) {
    Game::UIManager().GetUICanvas<UICanvasBase>("widget_gallery", [](UICanvasBase& page) {
        FillGallery(page.GetObject());
        page.Open();
    });
}

void OpenTipStep(Driver&, std::string_view line) {
    constexpr int slot = 1;
    auto kind = TakeWord(line);
    int id = TakeOptionalNumber(line);
    int level = Game::PlayerData()->stats->level;
    if (kind == "card") UITip::OpenCard(GameTable::BattleUnitData(id), level, nullptr, 0, true);
    else if (kind == "equipment") UITip::OpenEquipment(GameTable::ItemData(id), true);
    else if (kind == "item") UITip::OpenItem(GameTable::ItemData(id), /*showGuideBtn=*/true, /*showNotEnoughTip=*/true);
    else if (kind == "skill") UITip::OpenSkill(FinalStats(level, GameTable::BattleUnitData(id), nullptr, 0), slot, false);
    else if (kind == "story") UITip::OpenHeroStoryReward(id);
    else if (kind == "drops") UITip::OpenThreeStarDrop(GameTable::QuestData(id));
    else if (kind == "message") UITip::OpenMessage(ETipMessage(id));
    else if (kind == "rewards")
        UITip::OpenMessageReward(Game::GetMessage("2228"), Game::GetMessage("2229"), {{101, 5000}, {102, 100}, {23031, 1}});
    else throw DriverError("unknown tip " + std::string(kind));
}

void OpenAlbumStep(Driver&, std::string_view) {
    WithScreen<UIAlbum>([](UIAlbum& album) { album.UseCommand("open"); });
}

void OpenModelGallery(Driver&, std::string_view line) {
    auto& screens = Game::UIManager();
    auto fill = [ids = std::string(line)](UICanvasBase& page) {
        page.Open();
        std::string_view rest = ids;
        for (auto* viewer : page.GetObject().GetAllInChildren<UIBattleUnitModel>())
            if (!rest.empty()) viewer->Set(TakeNumber<int>(rest));
    };
    screens.GetUICanvas<UICanvasBase>("model_gallery", {screens.AsEntity(), fill});
}

[[maybe_unused]] const bool widgetStepsAdded = Driver::AddStep("gallery", OpenGallery) && Driver::AddStep("tip", OpenTipStep) &&
                                               Driver::AddStep("album", OpenAlbumStep) &&
                                               Driver::AddStep("models", OpenModelGallery);

}  // namespace

}  // namespace game
