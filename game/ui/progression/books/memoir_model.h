// The data of the memoir, a book of replayable quests. A quest id reads 6 D CC G P: difficulty, chapter, group and position.
#pragma once
#include "framework/ui/ui_view_model_base.h"
#include "game/ui/screen.h"

namespace game {

ENUM(EMemoirDifficulty, Normal = 1, Hard, Expert, Extrmeme, Ultimate)  // i.e. extreme

struct MemoirQuestData {
    int QuestId = 0, RequireQuestId = 0;
    std::string QuestName;
    EWeapon BgType{};  // this and the race are those of the first enemy
    ERace IconType{};

    EMemoirDifficulty Difficulty() const { return EMemoirDifficulty(QuestId / 10000 % 10); }
    int Chapter() const { return QuestId % 10000 / 100; }
    int Number() const { return QuestId % 10 + 4 * (QuestId % 100 / 10) - 4; }
    friend bool operator==(const MemoirQuestData&, const MemoirQuestData&) = default;
};

struct MemoirQuestRecord {
    bool IsUnlock = false;
    int Star = 0;
};

using MemoirQuests = std::vector<MemoirQuestData>;
using MemoirRecords = Shared<const OrderedMap<int, MemoirQuestRecord>>;  // by quest id
using MemoirChapterText = std::pair<std::string, std::string>;           // message ids of the title and the content

class IMemoirModel : public UIModelBase {
public:
    // Both are indexed by the chapter minus one.
    virtual std::vector<std::string> GetChapterBackground() const = 0;
    virtual std::vector<MemoirChapterText> GetChapterText() const = 0;

    virtual const MemoirQuests& GetQuestList() = 0;  // by ascending id
    virtual MemoirRecords GetQuestRecords() = 0;     // a new map on every call
    virtual MemoirQuests GetChapterQuests(int chapter, EMemoirDifficulty difficulty) = 0;
    virtual bool CheckQuestIsClear(int questId) const = 0;  // with every star
};

// Reads the tables and the player's records.
class MemoirModel : public IMemoirModel {
public:
    std::vector<std::string> GetChapterBackground() const override;
    std::vector<MemoirChapterText> GetChapterText() const override;
    const MemoirQuests& GetQuestList() override;
    MemoirRecords GetQuestRecords() override;
    MemoirQuests GetChapterQuests(int chapter, EMemoirDifficulty difficulty) override;
    bool CheckQuestIsClear(int questId) const override;

private:
    std::optional<MemoirQuests> questListCache;
};

// Invents the records of a player who is far into the book, for trying out the window.
// Unused interface (docs/architecture.md)
class TestMemoirModel : public MemoirModel {
public:
    MemoirRecords GetQuestRecords() override;
    bool CheckQuestIsClear(int questId) const override;

private:
    MemoirRecords questRecords;
};

}  // namespace game
