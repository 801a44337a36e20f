/*
 * Gives sandbox scenes live text and prepared children. Two components rewrite their object's
 * label in LateUpdate, one from new log lines and one from fields looked up by name. The other two
 * work on their object's children: one shifts them out of their layout, the other builds the
 * navigation field from their positions and removes it when disabled.
 */
#include "game/devscenes/sandbox_tools.h"

#include "runtime/layouts/field_path.h"
#include "runtime/navigation/nav_field.h"

namespace game::test {

REGISTER(SandboxConsole)
REGISTER(SandboxInspector)
REGISTER(SandboxScatter)
REGISTER(SandboxNavField)

void SandboxConsole::LateUpdate() {
    auto added = watch->TakeLines();
    if (added.empty()) return;
    // Keeps the first line of an entry: "a\nb" becomes "a". Without a line break find returns
    // npos, and substr then keeps the whole text.
    for (auto& line : added) lines.push_back(line.text.substr(0, line.text.find('\n')));
    while (std::ssize(lines) > lineCount) lines.pop_front();
    std::string text;
    for (auto& line : lines) text += line + "\n";
    Get<NorvaneText>()->SetText(text);
}

void SandboxInspector::LateUpdate() {
    auto* type = FindClass(component);
    Ref<Component> inspected = type ? target->Get(*type) : nullptr;
    std::string text;
    for (auto& name : fields) {
        // The name is resolved to a type and an address on every update, so the label follows the
        // current value.
        auto field = layouts::FindField({&inspected->GetType(), inspected.get()}, name);
        text += name + " = ";
        WriteJson(text, *field.type, field.address);
        text += "\n";
    }
    Get<NorvaneText>()->SetText(text);
}

void SandboxScatter::Scatter() {
    // Goes off first, or the layout could put the children back.
    Get<LayoutGroup>()->SetEnabled(false);
    for (Vector2 offset(60, 20); auto& child : GetObject().Children()) {
        auto& rect = *child->Get<RectTransform>();
        rect.SetAnchoredPosition(rect.AnchoredPosition() + offset);
        // Neighbours move in opposite directions: (60, 20), then (-60, -20), then (60, 20) again.
        offset = -offset;
    }
}

void SandboxNavField::OnEnable() {
    std::vector<Vector3> centers;
    for (auto& tile : GetObject().Children()) centers.push_back(tile->GetTransform().Position());
    NavField::Build(centers, tileRadius);
}

void SandboxNavField::OnDisable() { NavField::Remove(); }

}  // namespace game::test
