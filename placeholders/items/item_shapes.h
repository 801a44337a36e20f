// Small 3D objects for item icons. Each fits the cube from -1 to 1 and is seen from -z.
#pragma once
#include "placeholders/models/mesh_builder.h"
#include "runtime/base/enumeration.h"

namespace rt::models {

ENUM(ItemShape, Pouch, Coins, Coin, Gem, Crystal, Ore, Rock, Food, Wood, Bolt, Potion, Banner, Book, Scroll, Letter, Ticket, Star,
     Orb, Gift, Chest, Hourglass, Medal, Compass, Spool, Sword, Bow, Staff, Gems)

// The color is that of the object's main part, or of a weapon's jewel. Weapons get richer from grade 0 to 6.
void AddItemShape(const MeshBuilder& builder, ItemShape shape, Rgb color, int grade = 0);

}  // namespace rt::models
