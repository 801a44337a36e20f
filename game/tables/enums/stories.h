// Chapters, dialogues and the album.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/common.h"

namespace game {

// Normal to Ultimate are 1 to 5 and Collab is set apart at 9, so code can't treat the range as
// continuous. MessageOf finds a member's title through its entry in the attribute list.
ENUM(EMainStoryType, Normal = 1, Hard, Expert, Extreme, Ultimate, Collab = 9)
ATTRIBUTES(EMainStoryType, StringAttribute, {Normal, "3733"}, {Hard, "3734"}, {Expert, "3735"}, {Extreme, "3736"},
           {Ultimate, "3737"}, {Collab, "3517"})

ENUM(EStoryType, MainStory = 1, SpecialEvent, Memoir)
ENUM(EDialogueType, Character = 1, VoiceOver, Tutorial)
ENUM(EAlbumUnlockType, Unknown, Hero, Bond, ItemConsume, Weapon, Race)

}  // namespace game
