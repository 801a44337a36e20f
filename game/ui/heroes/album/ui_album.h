// The album: its cards grouped by hero, the enlarged card, and the sum of their buffs. The command "open" binds a new view-model.
#pragma once

#include "game/ui/heroes/album/album_model.h"
#include "runtime/motion/particles.h"

namespace game {

// One buff with its icon and percentage. It serves both for the totals on the album screen and for
// the single buffs of an enlarged card.
class AlbumBuff : public Component {
    COMPONENT(AlbumBuff, Component)
    FIELDS(icon, buffValue, tipButton, grayState, iconSprites)

public:
    static void ShowTip(EAlbumBuffType type);
    void Set(EAlbumBuffType to, float value);
    // Unknown is raised to 0 and gets the first icon. at() throws if fewer sprites are set than
    // there are types.
    const SpritePtr& GetIcon(EAlbumBuffType of) const { return iconSprites.at(std::size_t(std::max(int(of), 0))); }

protected:
    void Awake() override;

private:
    Ref<Image> icon;
    Ref<NorvaneText> buffValue;
    Ref<NorvaneButton> tipButton;
    Ref<ImageGrayState> grayState;
    // Indexed by EAlbumBuffType, so the order of the sprites has to match the enum.
    std::vector<SpritePtr> iconSprites;
    // Starts as 0, which is Hp, until Set is called.
    EAlbumBuffType type{};
};

// A small card in the grid. It keeps no status of its own but reads the one in the shared card.
class AlbumCard : public Component {
    COMPONENT(AlbumCard, Component)
    FIELDS(cardImg, lockImg, unlockableCoverImg, button, prompt, unlockableEfx, unlockedEfx, grayMat)

public:
    void Set(AlbumCardPtr card);
    void SetEvent(Action<AlbumCard&> onClick);
    // Separate from Set, so that the effect plays for a fresh unlock and not each time the card is
    // drawn.
    void PlayUnlockedEfx() { unlockedEfx->Restart(); }
    // Null until Set has been called; the group's count and the click handler rely on it being
    // set.
    const AlbumCardPtr& Data() const { return data; }

private:
    Ref<Image> cardImg, lockImg, unlockableCoverImg;
    Ref<NorvaneButton> button;
    Ref<NorvanePrompt> prompt;
    Ref<ParticleSystem> unlockableEfx, unlockedEfx;
    MaterialPtr grayMat;
    AlbumCardPtr data;
};

// The cards of one group with a heading and a count. It sets its own height from the number of
// rows, so call SetCards again when the number of cards changes.
class AlbumCardGroup : public Component {
    COMPONENT(AlbumCardGroup, Component)
    FIELDS(rectTransform, cardRoot, heroNameText, countText)

public:
    // The layout centers the columns by subtracting 1 from the column, which fits three of them;
    // another number needs another offset.
    static constexpr int MAX_CARD_COLUMN = 3;
    // The distance between the origins of neighboring cards, across and down, not the gap between
    // their edges.
    static constexpr Vector2 CARD_SPACE{400, 240};

    void SetName(std::string_view heroName) { heroNameText->SetText(heroName); }
    void SetCards(std::vector<Ref<AlbumCard>> list);
    void UpdateCount();
    void SetCount(int current, int max);

private:
    Ref<RectTransform> rectTransform, cardRoot;
    Ref<NorvaneText> heroNameText, countText;
    // In display order; an index here gives the column and the row.
    std::vector<Ref<AlbumCard>> cards;
};

// The enlarged card. It becomes visible when its image has arrived, not when Show is called.
class AlbumCardDisplay : public Component {
    COMPONENT(AlbumCardDisplay, Component)
    FIELDS(titleText, contentText, closeButton, rotateButton, cardImgs, buffRoot, buffSample, protraitPanel)

public:
    void Show(AlbumCardPtr card);  // ignored while an image is loading
    void Hide();

protected:
    void Awake() override;

private:
    void EnterPortrait();
    void LeavePortrait();

    Ref<NorvaneText> titleText, contentText;
    Ref<NorvaneButton> closeButton, rotateButton;
    // All of them get the same sprite.
    std::vector<Ref<Image>> cardImgs;
    Ref<RectTransform> buffRoot;
    Ref<AlbumBuff> buffSample;
    Ref<NorvaneEmptyButton> protraitPanel;  // i.e. portrait
    // The card whose image is awaited, or null when nothing is loading; not the card on display.
    AlbumCardPtr loading;
};

class UIAlbum : public UIViewBase {
    COMPONENT(UIAlbum, UIViewBase)
    FIELDS(closeButton, scroll, groupSample, cardSample, display, buffs)

public:
    static constexpr const char* AssetName = "ui_album";

    Action<> GetCommand(const std::string& command) override;
    void OpenCard(AlbumCardPtr card) { display->Show(std::move(card)); }
    // Goes through the bound view-model's event, so EventData must have been received before a
    // card can be unlocked.
    void UnlockCard(int cardId) { eventData.UnlockCard(cardId); }
    static void ShowUnlockTip(const AlbumCardData& card);

protected:
    void Awake() override;
    void OnDisable() override;
    void OnBindingVMChanged(const ViewModel& from, const ViewModel& to) override;

private:
    // The base for comparison with the view-model's value; it has no fields, so nothing is drawn
    // from it.
    void OnUnionDataChanged(const AlbumUnionData&, const AlbumUnionData& to) { unionData = to; }
    void OnEventDataChanged(const AlbumEventData&, const AlbumEventData& to) { eventData = to; }
    void OnCardListChanged(const AlbumCards&, const AlbumCards& to);
    void OnUnlockCard(const AlbumCardPtr&, const AlbumCardPtr& card);
    void OnBuffListChanged(const AlbumBuffs&, const AlbumBuffs& to);
    void GenerateCards();
    void OnClickCard(AlbumCard& widget);

    Ref<NorvaneButton> closeButton;
    Ref<ScrollView> scroll;
    Ref<AlbumCardGroup> groupSample;
    Ref<AlbumCard> cardSample;
    Ref<AlbumCardDisplay> display;
    std::vector<Ref<AlbumBuff>> buffs;  // by EAlbumBuffType

    AlbumUnionData unionData;
    AlbumEventData eventData;
    // The same list that the model holds, so a status changed by the model shows up here at once.
    AlbumCards cardDataList;
    // By group id and by card id. GenerateCards fills both together, and OnUnlockCard uses them to
    // find the widgets to redraw.
    OrderedMap<int, Ref<AlbumCardGroup>> groupDict;
    OrderedMap<int, Ref<AlbumCard>> cardDict;
};

}  // namespace game
