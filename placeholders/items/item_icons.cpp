#include "placeholders/items/item_icons.h"

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "placeholders/figures/figure_parts.h"
#include "placeholders/images/palette.h"
#include "placeholders/models/overrides.h"
#include "placeholders/models/rendered_sprite.h"

namespace rt::models {

REGISTER(ItemAppearance)

namespace {

using game::EItemType;
using game::GameTable;

class ItemIcon final : public RenderedSprite {
public:
    explicit ItemIcon(ItemAppearance item) : RenderedSprite({128, 128}, 1.5f), item(std::move(item)) {}

private:
    void Render(float, Texture& target) const override {
        Mesh mesh;
        MeshBuilder builder(mesh, 3), object = builder.At(Pitch(-14) * Yaw(12));
        if (auto hero = AppearanceOfModel(item.hero)) {
            AddHumanoidHead(builder.At(Move({-.1f, -.14f, .5f}) * Yaw(168) * Scale(.88f) * Move(-headCenter)), *hero);
            object = builder.At(Move({.46f, -.48f, -.8f}) * Scale(.5f) * Pitch(-14));
        }
        AddItemShape(object, item.shape, ToRgb(item.color), item.grade);
        StageView view = StudioView({0, 0, -8}, {}, 15.6f);
        view.meshes.push_back({.mesh = &mesh, .surface = {.shading = Shading::Toon}});
        if (item.grade >= 4)
            for (Vector3 at : {Vector3(-.68f, .16f, -1), Vector3(.7f, -.1f, -1)})
                view.quads.AddBillboard(at, .2f, EffectShape::Star, Color::Hex(0xFFF0B0), 1);
        RenderStage(view, target);
    }

    ItemAppearance item;
};

ItemShape ShapeOf(EItemType type) {
    switch (type) {
        case EItemType::HeroFragment: return ItemShape::Crystal;
        case EItemType::Resource: return ItemShape::Rock;
        case EItemType::Present: return ItemShape::Gift;
        case EItemType::Card_Resource: return ItemShape::Chest;
        case EItemType::Card_Building:
        case EItemType::Card_Soldier:
        case EItemType::Card_Timelimit: return ItemShape::Hourglass;
        case EItemType::Coin: return ItemShape::Coin;
        case EItemType::Energy: return ItemShape::Bolt;
        case EItemType::Exp: return ItemShape::Potion;
        case EItemType::SoldierType:
        case EItemType::CardFragment: return ItemShape::Letter;
        case EItemType::Melee: return ItemShape::Sword;
        case EItemType::Ranged: return ItemShape::Bow;
        case EItemType::Magic: return ItemShape::Staff;
        case EItemType::KnightSoul: return ItemShape::Medal;
        case EItemType::HeroSoul: return ItemShape::Orb;
        default: return ItemShape::Pouch;
    }
}

Color GradeColor(int grade) {
    constexpr unsigned colors[] = {0xA8A8B8, 0x58C878, 0x4FA0FF, 0xFF9A3C, 0xB468F8, 0xFFC83C, 0xF04848, 0xFF7AD8};
    return Color::Hex(colors[std::clamp(grade, 0, 7)]);
}

std::string HeroOf(const game::ItemData& item) {
    if (!GameTable::BattleUnit) return {};
    for (auto& [id, unit] : GameTable::BattleUnit->DataMap) {
        bool fragment = item.Type == EItemType::HeroFragment && unit->UpgradeItem1Index == item.Index;
        if (unit->IsHero() && (fragment || item.Icon.ends_with("_" + unit->ModelIndex))) return unit->ModelIndex;
    }
    return {};
}

std::optional<ItemAppearance> AppearanceOfItem(const std::string& address) {
    if (GameTable::Item)
        for (auto& [id, item] : GameTable::Item->DataMap) {
            int grade = int(item->Color) + 1;
            if (item->Icon == address || item->BigIcon == address)
                return ItemAppearance{ShapeOf(item->Type), GradeColor(grade), grade, HeroOf(*item)};
        }
    constexpr std::string_view prefixes[] = {"item_", "ic_item", "ic_store_3", "store_banner_", "shop_banner_", "bn_shop_"};
    if (std::ranges::none_of(prefixes, [&](auto prefix) { return address.starts_with(prefix); })) return {};
    Seed seed(address);
    return ItemAppearance{ItemShape(seed.Pick(0, int(ItemShape::Sword))), GradeColor(1 + seed.Pick(1, 7))};
}

}  // namespace

SpritePtr MakeItemIcon(const ItemAppearance& item) { return MakeShared<ItemIcon>(item); }

SpritePtr FindItemIcon(const std::string& address) {
    auto item = AppearanceOfItem(address);
    if (!item) return nullptr;
    ApplyOverrides("item_appearances", address, *item);
    return MakeItemIcon(*item);
}

}  // namespace rt::models
