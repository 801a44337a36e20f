/*
 * Opens a panel for a line of text and reports the outcome through an entry shared with the
 * caller, who watches its status. OpenTextEntry instantiates the layout and hands the entry to the
 * panel, which writes the result once and then destroys itself.
 */
#include "runtime/ui/text_entry.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/input/input.h"
#include "runtime/ui/input_field.h"

namespace rt {
namespace {

class TextEntryPanel : public Component {
    COMPONENT(TextEntryPanel, Component)
    FIELDS(field)
    METHODS(Confirm, Cancel)

public:
    void Begin(Shared<TextEntry> opened) {
        entry = std::move(opened);
        shown = this;
        field->SetText(entry->text);
        field->onSubmit += {this, &TextEntryPanel::Confirm};
        field->Select();
    }

    static inline Ref<TextEntryPanel> shown;

protected:
    // Late, so that IsTextEntryOpen keeps the back key from the screen below.
    void LateUpdate() override {
        if (Input::EscapeDown()) Cancel();
    }
    void OnDestroy() override {
        // Covers the back key and the end of the scene alike. A confirmed entry is no longer Open
        // and keeps its result; a panel that never began has no entry.
        if (entry && entry->status == TextEntry::Open) entry->status = TextEntry::Cancelled;
    }

private:
    void Confirm() {
        // Has to come before the text is read, or the unfinished composition would be missing from
        // it.
        field->Deselect();  // commits an IME composition
        *entry = {TextEntry::Done, field->Text()};
        GetObject().Destroy();
    }
    void Cancel() { GetObject().Destroy(); }

    Ref<InputField> field;
    Shared<TextEntry> entry;
};
REGISTER(TextEntryPanel)

}  // namespace

Shared<const TextEntry> OpenTextEntry(std::string text) {
    auto entry = MakeShared<TextEntry>(TextEntry{.text = std::move(text)});
    if (auto layout = GetContent<Template>("text_entry")) {
        // The instantiated object itself must carry the TextEntryPanel.
        Instantiate(*layout->object).Get<TextEntryPanel>()->Begin(entry);
    } else {
        LogError("the layout text_entry is missing");
        // A caller waiting for the status to leave Open goes on at once instead of waiting
        // forever.
        entry->status = TextEntry::Cancelled;
    }
    return entry;
}

bool IsTextEntryOpen() { return bool(TextEntryPanel::shown); }

}  // namespace rt
