// Which servers a new player is advised to take.
#pragma once
#include "game/common.h"

namespace game {

class IServerSuggestion {
public:
    virtual ~IServerSuggestion() = default;
    virtual std::vector<std::string> GetSuggestions() const = 0;  // server ids, possibly empty
};

// Returns the table's servers for country "NONE", regardless of the player.
class DummyServerSuggestion : public IServerSuggestion {
public:
    std::vector<std::string> GetSuggestions() const override;
};

}  // namespace game
