// Dialogue lines; each links to the next.
#pragma once
#include "game/tables/enums/stories.h"
#include "game/tables/table.h"

namespace game {

struct DialogData {
    int Id = 0;
    std::string DialogHeadIcon, Spine, ModelAct;
    std::string BgId;  // empty removes the background of an earlier line
    std::string DubId;
    std::string BgmId;  // "end" or "END" stops the music; empty leaves it playing
    std::string Name;
    EDialogueType Type{};
    int Emotion = 0;
    std::string Dialog_A;  // message id; "%n%" in the text is replaced with the player's name
    int Next_A_Id = 0;     // 0 ends the conversation
    FIELDS((Id, "id"), (DialogHeadIcon, "dialog_head_icon"), (Spine, "spine"), (ModelAct, "model_act"), (DubId, "dub_id"),
           (BgId, "bg_s_id"), (BgmId, "bgm_id"), (Name, "name"), (Type, "type"), (Emotion, "emotion"), (Dialog_A, "dialog_a"),
           (Next_A_Id, "next_a_id"))
};

using Entity_Dialog = RowList<&DialogData::Id, "Dialog">;

class DialogTable : public Table<Entity_Dialog> {
public:
    explicit DialogTable(Entity_Dialog rows) : Table("DialogTable", std::move(rows)) {}
};

}  // namespace game
