#include "game/ui/heroes/common/hero_utils.h"

#include <charconv>

#include "game/ui/common/popups/ui_item_check_box.h"
#include "runtime/ui/text_overflow.h"

namespace game::heroes {

bool HasInventory() {
    auto& player = Game::PlayerData();
    return player && player->cards && player->items;
}

int NumericSubId(const PromptNode& node) {
    auto text = PromptNodeExtension::GetSubID(node);
    int number = 0;
    auto end = std::from_chars(text.data(), text.data() + text.size(), number).ptr;
    return end == text.data() + text.size() ? number : 0;
}

std::string CardName(std::string_view uid, std::string_view fallback) {
    auto card = OwnedCards().Find(uid);
    return card ? card->UnitData()->NameMsg() : std::string(fallback);
}

bool Succeeded(const DBase& response) { return response.ReturnCode() == EReturnCodeCommon::RETURN_SUCCESS; }

bool LogOutcome(const DBase& response, std::string_view action) {
    LogInfo(Format("{0} <b>{1}</b>", action, Succeeded(response) ? "SUCCESS" : "Fail"));
    return Succeeded(response);
}

void ShowRewards(std::string_view titleId, std::string_view hintId, const Amounts& items, bool fly, Action<> onClosed) {
    bool accepted =
        WithScreen<UIItemCheckBox>([=, title = Game::GetMessage(titleId), hint = MessageOf(hintId)](UIItemCheckBox& popup) {
            if (hint.empty()) popup.Set(title, items, {}, fly);
            else popup.Set(title, hint, items, {}, fly);
            popup.Open(onClosed);
        });
    if (!accepted) onClosed();
}

void FillStars(const std::vector<Ref<Image>>& stars, int count, const SpritePtr& filled) {
    for (int i = 0; auto& star : stars) star->SetOverrideSprite(i++ < count ? filled : nullptr);
}

void PlaceMarker(Object& marker, const Component& entry) {
    TransformUtils::SetParentAndResetLocalStats(marker.GetTransform(), entry.GetTransform());
    marker.SetActive(true);
}

void FlowText(const Ref<NorvaneText>& sample, const Component& list, std::string text, std::string_view namePattern) {
    constexpr int maxBoxes = 200;
    for (int number = 1; number <= maxBoxes && !text.empty(); ++number) {
        auto& box = AddEntry(sample, list);
        box.GetObject().name = Format(namePattern, number);
        auto& rect = RectTransform::Of(box);
        for (Axis axis : {Axis::Horizontal, Axis::Vertical}) rect.SetSize(axis, MeasureLayout(rect, axis).preferred);
        bool fits = box.Label().Measure(text).x <= rect.Size().x && text.find('\n') == text.npos;
        box.Label().SetWrap(!fits);
        if (fits) box.SetText(std::exchange(text, {}));
        else text = FillWithText(box.Label(), text);
    }
}

void SelectFirstTab(NorvaneToggleGroup& tabs) {
    tabs.ResetAllToggle();
    tabs[0].SetIsOn(true, true);
}

void Subscriptions::Add(EventKey event, const EventHandler& handler) {
    Game::EventManager().AddEventHandler(event, handler, CacheMethod::CacheUntilSceneExit);
    handlers.emplace_back(event, handler);
}

void Subscriptions::AddBuffChanges(const EventHandler& handler) {
    for (auto event : {EUIEvent::UpdateAchievementBuff, EUIEvent::UpdateAcademyBuff, EUIEvent::UpdateAlbumBuff})
        Add(event, handler);
}

void Subscriptions::Clear() {
    if (handlers.empty()) return;
    if (auto events = Engine::GetService<IEventManager>())
        for (auto& [event, handler] : handlers) events->RemoveHandler(event, handler);
    handlers.clear();
}

}  // namespace game::heroes
