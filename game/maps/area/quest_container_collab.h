// The quest container of a collaboration chapter: no VIP boss and no star crumbs, but a station may have a daily quest.
#pragma once
#include "game/maps/area/quest_container.h"

namespace game {

class QuestContainerCollab : public QuestContainer {
    COMPONENT(QuestContainerCollab, QuestContainer)
    FIELDS()

public:
    Routine Init(Argument argument, Action<> onReady) override;
    void ShowVipBossQuest(bool) override {}
    void ShowStarCrumbs(int) override {}
    void HideStarCrumbs() override {}

    bool IsDailyQuestCleared(int stationId) const;
    void ShowDailyQuests(int index);  // of this station only
    void HideDailyQuests() { ShowDailyQuests(-1); }

protected:
    Routine StartInit() override;
    Routine StartInit(Station station) override;
    Routine StartInitDailyQuest(Station station);
    Routine BossClearFlow(Station) override;
    Routine SetDailyQuestStar();

private:
    std::map<int, Ref<MapQuest>> dailyQuestDic;  // by station; the game does not spawn these signs
};

}  // namespace game
