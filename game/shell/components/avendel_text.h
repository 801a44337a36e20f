// A plain label that shows a message and takes its color from the framework's presets.
#pragma once
#include "framework/ui/controls/text/text_presets.h"
#include "game/common.h"
#include "runtime/ui/label.h"

namespace game {

class AvendelText : public Label {
    COMPONENT(AvendelText, Label)
    FIELDS(MessageId, m_DefaultTextColor)

public:
    void SetColor(DefaultTextColor NewColor);

protected:
    void Start() override;

private:
    std::string MessageId;                  // if empty, the template's text is kept
    DefaultTextColor m_DefaultTextColor{};  // "none" keeps the template's color
};

}  // namespace game
