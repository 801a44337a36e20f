// The academy: talent books whose levels buff all of the player's units. Every fourth level is a new rank of the book's core
// buff.
#pragma once

#include "game/ui/common/popups/ui_popup_base.h"
#include "game/ui/heroes/common/hero_utils.h"

namespace game {

using TalentBookPtr = Shared<const TalentBookData>;

// One entry of the shelf's list. Its data is null until Set, which has to come before the toggle
// is turned on, because listeners of OnClick read Data.
class TalentBook : public Component {
    COMPONENT(TalentBook, Component)
    FIELDS(toggle, talentName, talentBuff, talentLevel, frame, icon, buffTextMat)

public:
    void Set(TalentBookPtr book);
    // With the callback, this raises OnClick just as a press by the player does.
    void SetToggleOn() { toggle->SetIsOn(true, /*useCallback=*/true); }
    NorvaneToggle& Toggle() const { return *toggle; }
    const TalentBookPtr& Data() const { return data; }

    // Raised when the book is toggled on, not when it is toggled off.
    Event<TalentBook&> OnClick;

protected:
    void Awake() override;

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> talentName, talentBuff, talentLevel;
    Ref<Image> frame, icon;
    std::vector<MaterialPtr> buffTextMat;  // by tree
    TalentBookPtr data;
};

// The selected book's core buff and the requirements of its next level.
class TalentUpgrade : public Component {
    COMPONENT(TalentUpgrade, Component)
    FIELDS(normalContent, maxContent, buffCoreCanvasGroup, titleText, buffCoreNameText, buffCoreRankText, buffCoreContentText,
           buffCoreRankCurrentText, buffCoreRankNextText, buffCoreValueCurrentText, buffCoreValueNextText, unlockQuestText,
           buffCoreIcon, upgradeBar, require1, require2, confirmButton)

public:
    // The rank reached at level 5 * 4 = 20. The table in StyleOfRank has a row for each rank from
    // 0 to this one and must grow with it.
    static constexpr int MAX_RANK = 5;

    void Set(TalentBookPtr book);
    // Set leaves the title alone, so a newly selected book needs both calls.
    void SetType(const TalentTypeData& typeData) { titleText->SetText(typeData.NameUpgrade()); }

    // Carries the displayed book. The widget changes no level itself; it is refreshed through Set
    // once the new data is there.
    Event<const TalentBookData&> OnConfirmUpgrade;

protected:
    void Awake() override;

private:
    bool ShowQuest(int questId);  // returns whether the requirement is met

    Ref<Object> normalContent, maxContent;
    Ref<CanvasGroup> buffCoreCanvasGroup;
    Ref<NorvaneText> titleText, buffCoreNameText, buffCoreRankText, buffCoreContentText, buffCoreRankCurrentText,
        buffCoreRankNextText, buffCoreValueCurrentText, buffCoreValueNextText, unlockQuestText;
    Ref<Image> buffCoreIcon;
    std::vector<Ref<NorvaneMultiStateImage>> upgradeBar;  // a segment for each level of a rank
    Ref<ItemRequireLayout> require1, require2;
    Ref<NorvaneButton> confirmButton;
    TalentBookPtr data;
};

// The sum of the selected book's ordinary buffs.
class TalentBuffSum : public Component {
    COMPONENT(TalentBuffSum, Component)
    FIELDS(buffBg, buffIcon, buffValueText, tipButton)

public:
    // Changes only the number; the icons and the tip follow SetType.
    void Set(const TalentBookData& data);
    void SetType(const TalentTypeData& typeData);

protected:
    void Awake() override;

private:
    Ref<Image> buffBg, buffIcon;
    Ref<NorvaneText> buffValueText;
    Ref<NorvaneButton> tipButton;
    ESkillTreeBuffType buffType{};
};

// Holds the books of all trees and lists one tree at a time. Selecting a book passes its data to
// both panels.
class TalentBookshelf : public Component {
    COMPONENT(TalentBookshelf, Component)
    FIELDS(upgrade, buffSum, scroll, bookGroup, bookSample, talentTypes)

public:
    // Has to run before SetType, and again whenever the player's levels may have changed
    // elsewhere.
    void Init();
    void SetType(ESkillTreeType type);
    // Takes a book's new level without rebuilding the list, so the scroll position and the
    // selection are kept.
    void UpdateCurrent(const TalentBookPtr& data);

private:
    void Select(TalentBook& book);

    Ref<TalentUpgrade> upgrade;
    Ref<TalentBuffSum> buffSum;
    Ref<ScrollView> scroll;
    Ref<NorvaneToggleGroup> bookGroup;
    Ref<TalentBook> bookSample;
    // Searched by buff type for the icons and the title of the selected book.
    std::vector<TalentTypeData> talentTypes;
    // The books are immutable, so a new level replaces the pointer instead of changing the object
    // that widgets share.
    OrderedMap<ESkillTreeType, std::vector<TalentBookPtr>> bookDataDic;
    // Points into the list's entries, so it is reset whenever they are cleared. It stays null for
    // a tree without books.
    Ref<TalentBook> currentBook;
};

// Connects the tabs, the shelf and the server: a tab picks the tree, and a confirmed upgrade
// becomes a request whose response goes back to the shelf.
class UITalent : public UIPopupBase {
    COMPONENT(UITalent, UIPopupBase)
    FIELDS(closeBtn, tipBtn, typeToggleGroup, tagTypeList, bookshelf, upgrade)

public:
    static constexpr const char* AssetName = "ui_talent";

    void Open(Action<> closed = {}) override;
    void Close() override;  // applies the levels bought

    // Raised with the tree of the tab turned on; the shelf listens to it to relist its books.
    Event<ESkillTreeType> OnTypeChanged;

protected:
    void Awake() override;

private:
    void OnTabChanged(NorvaneToggle& tab);
    void Upgrade(const TalentBookData& book);

    Ref<NorvaneButton> closeBtn, tipBtn;
    Ref<NorvaneToggleGroup> typeToggleGroup;
    // Needs an element for every tab, because the lookup by tab index throws when it is out of
    // range.
    std::vector<ESkillTreeType> tagTypeList;  // in tab order
    Ref<TalentBookshelf> bookshelf;
    Ref<TalentUpgrade> upgrade;
    ESkillTreeType currentType{};
};

}  // namespace game
