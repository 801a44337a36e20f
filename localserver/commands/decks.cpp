// Saved decks.
#include "localserver/rules.h"

namespace localserver::decks {
namespace {

void ChangeDeck(Transaction& t) {
    auto& deck = t.Deck(t.Param(0));
    deck["cardMap"] = t.Param(1);
    deck["lockMap"] = t.Param(2);
    t.CorpsScore();
    t.response["diffDeckMap"][t.Param(0).String()] = deck;
}

void RenameDeck(Transaction& t) {
    auto& deck = t.Deck(t.Param(0));
    deck["name"] = t.Param(1);
    t.response["deckMapData"] = deck;
}

const Rule rules[] = {{Cmd::ChgDeckCard, &ChangeDeck}, {Cmd::ChgDeckName, &RenameDeck}};

}  // namespace
}  // namespace localserver::decks
