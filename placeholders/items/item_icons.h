// Item icons, rendered from small 3D objects. The item's table row selects the object; "item_appearances.json" may override
// its shape and color for an icon address.
#pragma once
#include "placeholders/items/item_shapes.h"
#include "runtime/base/fields.h"
#include "runtime/draw/sprite.h"

namespace rt::models {

struct ItemAppearance {
    ItemShape shape = ItemShape::Pouch;
    Color color = Color::Hex(0xC08048);
    int grade = 0;
    std::string hero;  // the model address of a hero whose head is shown with the object
    FIELDS(shape, color, grade, hero)
};

SpritePtr MakeItemIcon(const ItemAppearance& item);
// Null unless an item row names the address or it begins with "item_", "ic_item" or "ic_store_3".
SpritePtr FindItemIcon(const std::string& address);

}  // namespace rt::models
