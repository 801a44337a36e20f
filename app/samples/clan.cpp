// A clan screen: clans to join on the left, the chosen one beside them.
#include "app/samples/data.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/scroll_view.h"

namespace samples {

using namespace Norvane;

// Wraps one image. List entries and the preview both refer to it, so a sprite is set through
// symbolModule->symbol.
class ClanSymbol : public Component {
    COMPONENT(ClanSymbol, Component)
    FIELDS(symbol)

public:
    Ref<Image> symbol;
};
REGISTER(ClanSymbol)
[[maybe_unused]] static const bool sketched = AddControl(ClanSymbol::rtType, ControlKind::Picture);

// A row of the list. It holds references only; SampleClan::Start writes the texts into each copy.
class ClanEntry : public Component {
    COMPONENT(ClanEntry, Component)
    FIELDS(symbolModule, nameText, lvText, idText, memberText, statusText, toggle, statusBg)

public:
    Ref<ClanSymbol> symbolModule;
    Ref<NorvaneText> nameText, lvText, idText, memberText, statusText;
    Ref<NorvaneToggle> toggle;
    Ref<Image> statusBg;
};
REGISTER(ClanEntry)

class ClanPreview : public Component {
    // The details beside the list, with no behavior of its own: SampleClan::Start fills five of
    // its texts and leaves the buttons unbound.
    COMPONENT(ClanPreview, Component)
    FIELDS(announcementTitle, nameText, presidentNameText, lvText, memberText, announcementText, donateButtonText, symbolModule,
           editSymbolButton, joinButton, revokeButton, donateButton, settingButton, memberButton, announcementButton)

public:
    Ref<NorvaneText> announcementTitle, nameText, presidentNameText, lvText, memberText, announcementText, donateButtonText;
    Ref<ClanSymbol> symbolModule;
    Ref<NorvaneButton> editSymbolButton, joinButton, revokeButton, donateButton, settingButton, memberButton, announcementButton;
};
REGISTER(ClanPreview)

class ClanFilter : public Component {
    COMPONENT(ClanFilter, Component)
    FIELDS(closeButton, (sortToggles, Entries{"id level member"}), (filterToggles, Entries{"all review free"}))

public:
    Ref<NorvaneButton> closeButton;
    std::vector<Ref<NorvaneToggle>> sortToggles, filterToggles;
};
REGISTER(ClanFilter)

class SampleClan : public UICanvasBase {
    // The On marks name one of the two panels that Start switches between. They are strings, so
    // renaming joinPanel or notJoinPanel means changing them here as well.
    COMPONENT(SampleClan, UICanvasBase)
    FIELDS(joinPanel, notJoinPanel, closeButton, tipButton, createButton, autoJoinButton, clanPreview, filter,
           (searchButton, On{"notJoinPanel"}), (refreshButton, On{"notJoinPanel"}), (filterButton, On{"notJoinPanel"}),
           (refreshCoolDownText, On{"notJoinPanel"}), (searchField, On{"notJoinPanel"}), (clanScroll, On{"notJoinPanel"}),
           (clanToggleGroup, On{"notJoinPanel"}), (clanEntry, On{"notJoinPanel"}), (questButton, On{"joinPanel"}),
           (battleButton, On{"joinPanel"}), (leaderboardButton, On{"joinPanel"}), (rankText, On{"joinPanel"}),
           (scoreText, On{"joinPanel"}), (ticketText, On{"joinPanel"}), (bossImage, On{"joinPanel"}))

public:
    // Read in Start to choose the panel, so it has to be set before that; changing it later does
    // not switch the panels by itself.
    bool joined = false;

protected:
    void Start() override {
        UICanvasBase::Start();
        closeButton->OnClick += {this, &UICanvasBase::Close};
        for (int i = 0; i < 12; ++i) {
            // The copy lands under the sample's parent and is made active there, so the sample
            // itself can stay inactive in the template.
            auto& entry = AddCopy(*clanEntry);
            entry.symbolModule->symbol->SetSprite(GetContent<Sprite>("clan_symbol_" + std::to_string(i)));
            // There are eight names for twelve rows, so rows 8 to 11 repeat the names of rows 0 to
            // 3. The symbols differ for each row, from clan_symbol_0 to clan_symbol_11.
            entry.nameText->SetText(NameOf(i));
            // Runs from Lv.60 in the first row down to Lv.27 in the last, 60 - 11 * 3.
            entry.lvText->SetText("Lv." + std::to_string(60 - i * 3));
            // 41 + i stays between 41 and 52, so the ids keep the same length, from A7-2041 to
            // A7-2052.
            entry.idText->SetText("A7-20" + std::to_string(41 + i));
            // Cycles through 3 to 7 members, so no row shows a full or an empty clan.
            entry.memberText->SetText(std::to_string(3 + i % 5) + " / 10");
            // Rows 0, 3, 6 and 9 have a remainder of 0 and show the second text; the other eight
            // show the first.
            entry.statusText->SetText(i % 3 ? "가입 가능" : "심사 중");
            entry.toggle->BindToggleGroup(*clanToggleGroup);
        }
        // Comes after the loop, because the toggles must have joined the group before one of them
        // can be picked by its index.
        clanToggleGroup->NotifyToggles(0);
        clanPreview->nameText->SetText("Ironwood");
        clanPreview->presidentNameText->SetText("붉은 늑대");
        clanPreview->lvText->SetText("Lv.51");
        clanPreview->memberText->SetText("7 / 10");
        clanPreview->announcementText->SetText("매일 저녁 아홉 시에 함께 전투합니다. 새로운 기사를 환영합니다!");
        rankText->SetText("#14");
        scoreText->SetText("43,060");
        ticketText->SetText("7 / 10");
        // The two calls take opposite values, so exactly one of the panels is active.
        joinPanel->SetActive(joined);
        notJoinPanel->SetActive(!joined);
        // The filter is only hidden and shown, not built anew, so its toggles are the same objects
        // each time it opens.
        filterButton->OnClick += {this, [this] { filter->GetObject().SetActive(true); }};
        filter->closeButton->OnClick += {this, [this] { filter->GetObject().SetActive(false); }};
    }

private:
    Ref<Object> joinPanel, notJoinPanel;
    Ref<NorvaneButton> closeButton, tipButton, createButton, autoJoinButton, searchButton, refreshButton, filterButton,
        questButton, battleButton, leaderboardButton;
    Ref<ClanPreview> clanPreview;
    Ref<ClanFilter> filter;
    Ref<NorvaneText> refreshCoolDownText, rankText, scoreText, ticketText;
    Ref<InputField> searchField;
    Ref<ScrollView> clanScroll;
    Ref<NorvaneToggleGroup> clanToggleGroup;
    // The sample row that AddCopy instantiates; the twelve visible rows are its copies.
    Ref<ClanEntry> clanEntry;
    Ref<Image> bossImage;
};
REGISTER(SampleClan)
HINTS(SampleClan, {.caption = "clan"})

}  // namespace samples
