// Which servers a new player is advised to take.
#pragma once
#include "game/common.h"

namespace game {

class IServerSuggestion {
public:
    virtual ~IServerSuggestion() = default;
    virtual std::vector<std::string> GetSuggestions() const = 0;  // by id, maybe none
};

// Those that the tables name for players of no particular country, whoever asks.
class DummyServerSuggestion : public IServerSuggestion {
public:
    std::vector<std::string> GetSuggestions() const override;
};

}  // namespace game
