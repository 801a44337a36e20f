// Base of the panels inside the clan screen. They receive the view-model's data while hidden, before they have woken, and
// report the player's actions through events. A form that is open keeps what the player has entered.
#pragma once
#include "game/social/clan/model/clan_records.h"
#include "game/social/clan/model/clan_table_model.h"

namespace game {

class ClanPanel : public Component {
    COMPONENT(ClanPanel, Component)
    FIELDS()

public:
    virtual void Open() { GetObject().SetActive(true); }
    virtual void Close() { GetObject().SetActive(false); }
    bool IsOpen() const { return GetObject().IsActive(); }
};

using ClanIdEvent = Event<const std::string&>;  // carries the id of a clan or a user

}  // namespace game
