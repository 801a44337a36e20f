// The standard text control: shows a message by id, and takes size and color from presets.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/forward.h"
#include "runtime/draw/material.h"
#include "runtime/object/component.h"

namespace Norvane {

class NorvaneText : public Component {
    COMPONENT(NorvaneText, Component)
    FIELDS(targetText, messageId)

public:
    const std::string& Text() const;
    void SetText(std::string_view text);  // markup is parsed: pass player input through EscapeMarkup first
    // Shows the message at once. An empty id leaves the text as it is.
    const std::string& MessageIndex() const { return messageId; }
    void SetMessageIndex(std::string id);
    rt::Label& Label() const { return *targetText; }

    void SetMaterial(const MaterialPtr& material);  // ignores null
    void SetTextSize(EnumKey key);
    void SetTextColor(EnumKey key);

    Ref<rt::Label> targetText;

protected:
    void SetUp() override;
    void Start() override;

private:
    std::string messageId;
};

}  // namespace Norvane
