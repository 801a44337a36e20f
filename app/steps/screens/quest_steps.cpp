// Script steps that open the pre-battle screen and the deck screens without their lobbies:
//
//  quest ID              a quest of the table, by the opener of its type; the arena uses the first opponent
//  decks panel | list    the deck panel with the normal decks, or the list of them
#include "app/driver.h"
#include "game/ui/heroes/deck_panel/card_deck_view.h"
#include "game/ui/heroes/formation/ui_deck_list_sub_page.h"

namespace game {

namespace {

void OpenQuestStep(Driver&, std::string_view id) {
    auto quest = GameTable::QuestData(TakeNumber<int>(id));
    if (quest->QuestType == EQuestType::PVP)
        Game::OpenPVPQuestInfoUI(quest->Index, EPVPType::Offend, Game::PlayerData()->pvp->matchList.at(0));
    else if (quest->QuestType == EQuestType::ClanBoss) Game::OpenBossQuestInfoUI(quest);
    else if (quest->IsBossQuest()) Game::OpenBossQuestInfoUI(quest, 0, {});
    else if (quest->QuestType == EQuestType::WorldWar) Game::OpenWorldWarQuestInfoUI(1, 1, quest);
    else Game::OpenQuestInfoUI(quest, false, 0);
}

void OpenDecksStep(Driver&, std::string_view kind) {
    if (kind == "panel") {
        Game::UIManager().GetUICanvas<UICanvasBase>("deck_panel_gallery", [](UICanvasBase& page) {
            auto quest = GameTable::Quest->GetByType(EQuestType::Tower).front();
            page.GetObject().GetInChildren<CardDeckView>()->Set(quest, EDeckType::Normal, 0, {}, true,
                                                                PlayerDeckData::MAX_CARD_COUNT);
            page.Open();
        });
    } else if (kind == "list") {
        WithScreen<UIDeckListSubPage>([](UIDeckListSubPage& page) {
            page.Set();
            page.Open();
        });
    } else {
        throw DriverError("unknown deck screen " + std::string(kind));
    }
}

[[maybe_unused]] const bool questStepsAdded = Driver::AddStep("quest", OpenQuestStep) && Driver::AddStep("decks", OpenDecksStep);

}  // namespace

}  // namespace game
