// What the player can do when a scene, its land or its battlefield could not be loaded or entered.
#pragma once

namespace game {

// Shows a message box that enters the scene again or leads home. Trying again costs nothing: what the entry has cost is part of
// the scene's arguments.
void OfferSceneAgain();

}  // namespace game
