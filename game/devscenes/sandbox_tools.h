// Components that the sandbox scenes are built with. They show on screen what a developer would otherwise need a console or a
// debugger to see.
#pragma once
#include "game/ui/screen.h"

namespace game::test {

// Shows the latest lines of the log in its object's label.
class SandboxConsole : public Component {
    COMPONENT(SandboxConsole, Component)
    FIELDS(lineCount)

protected:
    void Start() override { watch = MakeShared<LogWatch>(false); }
    void LateUpdate() override;
    void OnDestroy() override { watch = nullptr; }

private:
    int lineCount = 6;
    Shared<LogWatch> watch;
    std::deque<std::string> lines;
};

// Shows fields of a component as JSON in its object's label.
class SandboxInspector : public Component {
    COMPONENT(SandboxInspector, Component)
    FIELDS(target, component, fields)

protected:
    void LateUpdate() override;

private:
    Ref<Object> target;
    std::string component;  // a class name
    std::vector<std::string> fields;
};

// Disables its object's layout group and moves the children out of line, so that a rebuild has something to correct.
class SandboxScatter : public Component {
    COMPONENT(SandboxScatter, Component)
    FIELDS()
    METHODS(Scatter)

public:
    void Scatter();
};

// Makes its children, which are battle tiles, the navigation field.
class SandboxNavField : public Component {
    COMPONENT(SandboxNavField, Component)
    FIELDS(tileRadius)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    float tileRadius = 3.35f;
};

}  // namespace game::test
