// Fixture for screen tests: the engine root and UI root, on a stepped clock at 1920 x 1080 pixels.
#pragma once
#include <gtest/gtest.h>
#include "framework/core/engine.h"
#include "framework/ui/ui_manager.h"
#include "runtime/base/test_log.h"
#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/canvas.h"

namespace Norvane {

class InterfaceTest : public testing::Test {
protected:
    // Starts the engine with these content files.
    void Start(std::initializer_list<TestFile> files) {
        SetTestContent(files);
        for (std::string name : {"DefaultRes/Engine.xml", "DefaultRes/UIRoot.xml", "kit/kit.xml", "kit/theme.xml"})
            WriteFile(DataFolder() + "/content/" + name, *ReadFile("content/" + name));
        for (std::string name : {"ConnectLogin.json", "ConnectSettings.json"})
            WriteFile(DataFolder() + "/content/DefaultRes/Settings/" + name, *ReadFile("content/DefaultRes/Settings/" + name));
        log.AllowError("no template at Game");  // the framework is tested without the game
        Engine::PrepareEngine();
        StepFrame();
        manager = Engine::UIManager();
    }
    ~InterfaceTest() override { ClearAll(); }  // while the log still counts errors

    StrictLog log;  // declare errors with log.ExpectError
    IUIManager* manager = nullptr;
};

}  // namespace Norvane
