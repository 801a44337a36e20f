// The quest start and result commands dispatch on the quest's type. A feature registers its types, and composes its
// handlers from the steps below:
//
//   const QuestKind kinds[] = {{{QuestType::Money, QuestType::Exp}, &StartStandardQuest, &FinishDungeon}};
//
// The dispatcher adds DiffItemData and DiffCardData to both responses, and QuestWin and corpsScore to the result.
#pragma once
#include "localserver/rules.h"

namespace localserver {

struct QuestRun {
    Transaction& t;
    const Json& quest;    // the row of the Quest table
    const Json& request;  // the client's start or result record
    std::int64_t times;   // the number of sweeps, otherwise 1
    bool won = false;
    bool firstClear = false;  // set by RecordStars

    std::string Id() const { return quest["id"].String(); }
    QuestType Type() const { return QuestType(quest["type"].Int()); }
    bool IsSweep() const { return request["sweep"].Int() > 0; }
};

using QuestHandler = void (*)(QuestRun&);

// A sweep or skip sends only the result. `start` then runs first, in the same transaction and with the result record.
struct QuestKind {
    QuestKind(std::initializer_list<QuestType> types, QuestHandler start, QuestHandler result);
    static std::vector<int> Duplicates();  // types registered more than once, which is a mistake
};

// Runs after the result handler of every won quest, for features that open or advance with other features' quests.
struct QuestWonHook {
    QuestWonHook(QuestHandler handler);
};

void RequireOpen(QuestRun& run);  // the required quest and the weekday; a sweep needs a cleared quest
void PayEnergy(QuestRun& run);
void CountEntry(QuestRun& run, std::int64_t left);  // refuses if fewer than `times` entries are left; sets DiffQuestCount
std::int64_t EntriesBought(const QuestRun& run);    // today, for the quest's type
std::int64_t EntriesLeft(QuestRun& run);            // today's, by the limits that the client shows for the type

// The record of a mini-game's class, by the number (from 1) that the client sends. Refuses a number that is out of range.
Json& RequireClass(Json& classes, const Json& number);

std::int64_t CountStars(const Json& stars);
Json EarnedStars(const QuestRun& run);                // three flags, from the quest's row in ThreeStars
void RecordStars(QuestRun& run, const Json& stars);   // stores them, and grants each new star's reward as "bonus"
void RecordScore(QuestRun& run, std::int64_t score);  // keeps the best score of the quest's type
void GrantLoot(QuestRun& run);                        // the drop, the chests and player experience, as "item"

void StartStandardQuest(QuestRun& run);   // RequireOpen, CountEntry, PayEnergy
void FinishStandardQuest(QuestRun& run);  // after a win: RecordStars, GrantLoot

}  // namespace localserver
