// For looking into the game's data: ./play --scene tables. It fetches the tables as the game does, and shows any row by file and
// key, "Buff 1001". A quest, "Quest 10104", is followed to its enemies and what they can do.
#include "app/scenes.h"
#include "game/server/game_server_settings.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/battle/quest_condition_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/battle/scene_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/data_extensions.h"
#include "game/tables/game_table.h"
#include "game/tables/tokens.h"
#include "localserver/table_archive.h"
#include "runtime/base/type.h"
#include "runtime/object/scene.h"
#include "runtime/object/template.h"
#include "runtime/ui/image.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/label.h"

namespace game {
namespace {

// Joins the skills with commas and puts each skill's buffs behind it. Skill A with one buff X,
// followed by skill B without any, reads "A + X, B".
std::string Skills(const BattleUnitData& unit) {
    std::string text;
    for (int id : unit.GetAvailableSkillIndices()) {
        auto& skill = *GameTable::SkillData(id);
        text += (text.empty() ? "" : ", ") + MessageOf(skill.Name);
        // Both buff ids are optional; only positive ones are looked up.
        for (int buff : {skill.BuffId, skill.ExtraBuffId})
            if (buff > 0) text += " + " + GameTable::BuffData(buff)->NameMsg();
    }
    return text;
}

class TablesScene : public Component {
    COMPONENT(TablesScene, Component)
    FIELDS(row, progress, status, search)

protected:
    // The table version comes from the local archive and is set before the routine starts, so it
    // is in place when loading begins. Progress goes straight to the bar's fill amount, and the
    // outcome to Loaded or Failed.
    void Start() override {
        search->onValueChanged += {this, &TablesScene::Show};
        auto version = MakeShared<DVersionInfo>();
        version->table_version = localserver::TableArchive::Of().Version();
        GameServerSettings::ClientVersion = version;
        StartRoutine(this, "tables", Again::Replace, Tie::Life,
                     GameTable::InitAllTableData({progress.get(), &Image::SetFillAmount}, {this, &TablesScene::Loaded},
                                                 {this, &TablesScene::Failed}));
    }

private:
    void Loaded() {
        // Keeps the failure message on screen if Loaded is still called after Failed.
        if (failed) return;
        status->SetText("표를 모두 읽었습니다");
        Show("Quest 10104");
    }
    void Failed() {
        failed = true;
        status->SetText("표를 읽지 못했습니다");
    }

    // Runs on each change of the search text and once after loading. The old lines go first, so
    // the list shows only the latest request.
    void Show(const std::string& wanted) {
        for (auto& line : lines) line->Destroy();
        lines.clear();
        auto blank = wanted.find(' ');
        try {
            // For "Buff 1001" the blank is at 4, so the file is "Buff" and the key starts at 5.
            // Without a blank, "Buff" gives min(npos, 3) + 1 = 4 and an empty key. For empty text,
            // size() - 1 wraps around to the largest value and adding 1 brings it back to 0, so
            // substr stays in range.
            auto file = wanted.substr(0, blank), key = wanted.substr(std::min(blank, wanted.size() - 1) + 1);
            if (file == "Quest") ShowQuest(*GameTable::QuestData(WholeNumber(key)));
            else Tell("row", file, GameTable::RowToString(file, key));
        } catch (const std::exception& e) { Tell("error", "없는 행", e.what()); }
    }

    // Follows the quest to its scene, then to the scene's buildings and enemies. Buildings are ids
    // to be looked up in the unit table, while enemies are generation entries that DataExtensions
    // turns into unit data.
    void ShowQuest(const QuestData& quest) {
        auto& scene = *DataExtensions::GetSceneData(quest);
        Tell("quest", "임무", Format("{0} · Lv. {1} · {2}", quest.NameMsg(), quest.Level, quest.GetTimeLimitText()));
        Tell("scene", "전장", Format("{0} · {1}", scene.Name, scene.BattleFieldDataIndex));
        for (int id : scene.GetBuildingBattleUnitIndices()) TellUnit("building", "건물", *GameTable::BattleUnitData(id));
        for (auto& enemy : scene.EnemyGenerationData) TellUnit("enemy", "적", *DataExtensions::GetBattleUnitData(*enemy));
        // Without a positive id there are no star conditions to look up.
        if (quest.ThreeStarId < 1) return;
        for (auto& star : GameTable::QuestConditionData(quest.ThreeStarId)->QuestConditionList)
            Tell("star", "별", Game::GetMessage(star.Desciption, star.Argument));
    }
    void TellUnit(const char* name, const char* title, const BattleUnitData& unit) {
        Tell(name, title, Format("{0} × {1} · {2}", unit.NameMsg(), unit.SummonAmount, Skills(unit)));
    }

    // Copies the hidden template row into the same parent. The copy is renamed, so lines of a kind
    // share a name such as "enemy", and it needs SetActive because the template is inactive.
    void Tell(std::string name, const std::string& title, const std::string& text) {
        // The copy is made under the template's own parent, so the layout group there places it
        // below the earlier lines.
        auto& line = Instantiate(*row, row->Parent());
        line.name = std::move(name);
        line.Find("title")->Get<Label>()->SetText(title);
        line.Find("text")->Get<Label>()->SetText(text);
        line.SetActive(true);
        // Remembered so that the next Show can destroy it. The template row is not in this list
        // and survives.
        lines.emplace_back(&line);
    }

    // This and the next three are filled from the paths in the "TablesScene" entry of the screen
    // below; renaming an object there means changing its path too.
    Ref<Object> row;  // copied for every line
    Ref<Image> progress;
    Ref<Label> status;
    Ref<InputField> search;
    std::vector<Ref<Object>> lines;
    // Set once and not reset, as the tables are loaded only once, in Start.
    bool failed = false;
};
// The screen's JSON names the component as "TablesScene", so the class has to be known by that
// name before the template is read.
REGISTER(TablesScene)

constexpr const char* screen = R"({"name": "tables", "CanvasLayer": {},
    "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
    "Box": {"color": "#1D2742", "bottom": "#0F1527"},
    "TablesScene": {"row": "lines/row", "progress": "bar/fill", "status": "status", "search": "search"},
    "VerticalLayoutGroup": {"padding": [48, 26, 48, 26], "spacing": 20, "expand": [true, false]}, "children": [
    {"name": "status", "RectTransform": {}, "Label": {"text": "표를 읽는 중", "style": {"size": 46, "color": "#FFD47A"}}},
    {"name": "bar", "RectTransform": {}, "LayoutElement": {"height": {"preferred": 16}}, "Box": {"color": "#182036", "radius": 8},
        "children": [{"name": "fill", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
            "Image": {"fillFrom": "Left", "fillAmount": 0, "color": "#FFD772"}}]},
    {"name": "search", "RectTransform": {}, "LayoutElement": {"height": {"preferred": 80}},
        "Box": {"color": "#182036", "radius": 12, "border": 2, "edge": "#42507A"},
        "InputField": {"label": "search/view/text", "placeholder": "search/hint"}, "children": [
        {"name": "hint", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-40, 0]},
            "Label": {"text": "Buff 1001", "verticalAlign": "Middle", "style": {"size": 30, "color": "#7C8AAB"}}},
        {"name": "view", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-40, 0]}, "RectMask": {},
            "children": [{"name": "text", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
                "Label": {"verticalAlign": "Middle", "raycastTarget": false, "style": {"size": 30, "markup": false}}}]}]},
    {"name": "lines", "RectTransform": {}, "VerticalLayoutGroup": {"spacing": 12, "expand": [true, false]}, "children": [
        {"name": "row", "active": false, "RectTransform": {}, "Box": {"color": "#34415F", "bottom": "#283350", "radius": 16},
            "HorizontalLayoutGroup": {"padding": [26, 14, 26, 14], "spacing": 24}, "children": [
            {"name": "title", "RectTransform": {}, "LayoutElement": {"width": {"preferred": 160}},
                "Label": {"style": {"size": 28, "color": "#AEBAD6"}}},
            {"name": "text", "RectTransform": {}, "LayoutElement": {"width": {"flexible": 1}},
                "Label": {"style": {"size": 28, "markup": false}}}]}]}]})";

// The screen is only built when this function is called. Reading the template creates the
// TablesScene component, whose Start then begins the loading.
const bool tablesSceneAdded = AddTrialScene("tables", [] { World::Main().root.Add(ReadTemplate(screen, "tables")); });

}  // namespace
}  // namespace game
