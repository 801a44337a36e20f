// Helpers shared by the hero screens.
#pragma once

#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game::heroes {

using HeroPtr = Shared<HeroData>;
using CardPtr = Shared<PlayerCardData>;
using ItemPtr = Shared<PlayerItemData>;
using UnitRow = Shared<const BattleUnitData>;
using PromptType = Game::Prompt::PromptType;

inline PlayerCardInventory& OwnedCards() { return *Game::PlayerData()->cards; }
inline PlayerItemInventory& OwnedItems() { return *Game::PlayerData()->items; }
bool HasInventory();                       // red dots are also checked before login
int NumericSubId(const PromptNode& node);  // 0 if it is not a number
std::string CardName(std::string_view uid, std::string_view fallback);

bool Succeeded(const DBase& response);
// Logs the outcome of the action, and returns whether it succeeded.
bool LogOutcome(const DBase& response, std::string_view action);

// Opens the reward popup. An empty hint keeps its default.
void ShowRewards(std::string_view titleId, std::string_view hintId, const Amounts& items, bool fly, Action<> onClosed = {});

void FillStars(const std::vector<Ref<Image>>& stars, int count, const SpritePtr& filled);
// Moves a marker to the centre of an entry and shows it.
void PlaceMarker(Object& marker, const Component& entry);
// Appends copies of the sample until the whole text is shown. They are named by the pattern, counting from 1.
void FlowText(const Ref<NorvaneText>& sample, const Component& list, std::string text, std::string_view namePattern);
// Switches all tabs off and then the first on, so that it notifies even if it was on already.
void SelectFirstTab(NorvaneToggleGroup& tabs);

inline int Wrapped(int index, std::size_t count) { return (index + int(count)) % int(count); }

// The event's record with that uid, or null.
template <class Record> Shared<Record> FindChanged(const EventArguments& arguments, std::string_view uid) {
    if (auto* changed = arguments.Get<std::vector<Shared<Record>>>(0))
        for (auto& record : *changed)
            if (record->uid == uid) return record;
    return nullptr;
}

// Event handlers that are removed together, at the latest with their owner.
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    ~Subscriptions() { Clear(); }

    void Add(EventKey event, const EventHandler& handler);
    void AddBuffChanges(const EventHandler& handler);  // achievements, academy and album
    void Clear();

private:
    std::vector<std::pair<EventKey, EventHandler>> handlers;
};

// Awaits a screen, retrying while another request for it is pending. Yields null if it cannot be loaded.
template <class Screen> class [[nodiscard]] FetchScreen final : public Wait {
public:
    FetchScreen() = default;
    Ref<Screen> await_resume() const { return screen; }

private:
    bool Ready() override {
        auto& screens = Game::UIManager();
        if (!requested)
            requested = screens.GetUICanvas<Screen>(Screen::AssetName, {&owner, [this](Screen& loaded) { screen = &loaded; }});
        return screen || (requested && !screens.IsUiLoading());
    }

    Entity owner;
    Ref<Screen> screen;
    bool requested = false;
};

// Lets a coroutine wait for a callback:  Signal closed;  popup.Open(closed.Callback());  co_await closed.Raised();
class Signal : public Entity {
public:
    Action<> Callback() {
        return {this, [this] { raised = true; }};
    }
    bool IsRaised() const { return raised; }
    auto Raised() const {
        return Until([this] { return raised; });
    }

private:
    bool raised = false;
};

// Awaits a message box with confirm and cancel. Yields true for confirm.
class [[nodiscard]] Confirmation final : public Wait {
public:
    template <class... T> explicit Confirmation(std::string_view messageId, const T&... arguments) {
        Game::ShowMessageBox(messageId, confirmed.Callback(), cancelled.Callback(), arguments...);
    }
    bool await_resume() const { return confirmed.IsRaised(); }

private:
    bool Ready() override { return confirmed.IsRaised() || cancelled.IsRaised(); }

    Signal confirmed, cancelled;
};

}  // namespace game::heroes
