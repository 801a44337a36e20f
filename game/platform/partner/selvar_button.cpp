#include "game/platform/partner/selvar_button.h"

#include "framework/core/time/date_time_utils.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/screen_names.h"
#include "game/shell/daily_marks.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(SelvarButton)
REGISTER_SCREEN(UISelvar, UISelvar::AssetName)

void SelvarButton::Awake() { prompt->SetActive(ShowPrompt()); }

void SelvarButton::SetButton(Action<NorvaneButton&> onClick) {
    button->OnClick.Clear();
    button->OnClick += std::move(onClick);
}

bool SelvarButton::ShowPrompt() {
    constexpr auto next = "SELVAR_DAILY";
    if (!IsDailyDue(next, DateTimeUtils::UtcNowTimestamp())) return false;
    auto now = DateTimeUtils::NowSync();
    DateTime morning(now.Year(), now.Month(), now.Day(), 6);
    if (morning < now) morning = morning + TimeSpan::Days(1);
    SetNextDaily(next, DateTimeUtils::DataTimeLocalToUnix(morning));
    return true;
}

void UISelvar::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UISelvar::Close};
}

}  // namespace game
