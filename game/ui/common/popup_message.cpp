/*
 * Shows the toast by setting its text and height and restarting one tween sequence, which pops it
 * in, holds it, fades it out and deactivates it.
 */
#include "game/ui/common/popup_message.h"

#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/type.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"

#include <algorithm>

namespace game {

REGISTER(PopupMessage)

void PopupMessage::Show(const std::string& message) {
    GetObject().SetActive(true);
    messageText->SetText(message);
    // Only explicit line breaks count: "a\nb" has 2 lines and gets a height of 130.
    auto lines = 1 + std::ranges::count(message, '\n');
    rectTransform->SetSize(Axis::Vertical, float(lines * 30 + 70));
    if (!seq) seq = Build();
    seq.Restart();
}

Sequence PopupMessage::Build() {
    auto sequence = NewSequence()
                        .Append(ScaleTo(&GetTransform(), 1, 0.3).From(0).SetEase(Ease::OutBack))
                        .AppendGap(1.5)
                        .Append(FadeTo(canvasGroup, 0, 0.2).From(1))
                        .AppendCall({this, [this] { GetObject().SetActive(false); }});
    // Keeps the finished sequence alive, so the next Show can restart it.
    sequence.Keep();
    return sequence;
}

}  // namespace game
