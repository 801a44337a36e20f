// The resource dungeons and the tower.
#include "localserver/quests.h"

namespace localserver::challenges {
namespace {

const QuestKind kinds[] = {
    {{QuestType::Money, QuestType::Exp, QuestType::Material, QuestType::Tower}, &StartStandardQuest, &FinishStandardQuest}};

}  // namespace
}  // namespace localserver::challenges
