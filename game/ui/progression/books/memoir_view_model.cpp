/*
 * Passes the memoir's data from the model to the window through bindable properties. Init
 * publishes the chapters, then the actions the window can call, and the records last. When a quest
 * is cleared only the records are published again.
 */
#include "game/ui/progression/books/memoir_view_model.h"

namespace game {

MemoirViewModel::MemoirViewModel(Shared<IMemoirModel> model) : model(std::move(model)) {
    ChapterQuestList.IsForceUpdate = true;
    Game::EventManager().AddEventHandler(EUIEvent::QuestCleared, {this, &MemoirViewModel::RefreshQuestRecords},
                                         CacheMethod::CacheUntilSceneExit);
}

// The window builds its chapters from the data, and selects a page when the records arrive.
void MemoirViewModel::Init() {
    UnionData.SetValue({model->GetChapterBackground(), model->GetChapterText(), model->GetQuestList(),
                        ToInt(Game::GetParameterTableValue("HIS_LAST"))});
    EventData.SetValue({{this, &MemoirViewModel::GetChapterQuests}, {this, &MemoirViewModel::OpenQuestInfo}});
    RefreshQuestRecords();
}

void MemoirViewModel::GetChapterQuests(int chapter, EMemoirDifficulty difficulty) {
    // The window gets the list through the property, not as a result of the action it called.
    ChapterQuestList.SetValue(model->GetChapterQuests(chapter, difficulty));
}

void MemoirViewModel::OpenQuestInfo(int questId) {
    // The clear state is asked for at each click, so it reflects quests finished since Init.
    Game::OpenQuestInfoUI(GameTable::QuestData(questId), model->CheckQuestIsClear(questId), 0);
}

}  // namespace game
