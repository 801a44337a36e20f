// Forward declarations of the framework's classes.
#pragma once
#include "runtime/forward.h"

namespace Norvane {

using namespace rt;  // the framework's own declarations take precedence

// These declarations are enough for pointers, references and function signatures. Code that
// creates one of the classes, calls its members or derives from it must include the defining
// header.
class AppTimer;
class CameraHelper;
class DragGestureSensor;
class EngineAudioManager;
class EngineEventManager;
class EngineKeyloadManager;
class EngineNetworkManager;
class EnginePromptManager;
class EngineSceneManager;
class EngineTimeManager;
class EngineUIManager;
class EngineUpdateManager;
class EventArguments;
class IAssetManager;
class IAudioManager;
class IDragGestureHandler;
class IEventManager;
class IIAPManager;
class ILoginManager;
class INetworkManager;
class IPinchGestureHandler;
class IPromptManager;
class IResponse;
class ISceneManager;
class ITimeManager;
class IUIManager;
class IUpdateManager;
class NorvaneBar;
class NorvaneButton;
class NorvaneClickableBase;
class NorvaneMultiStateImage;
class NorvanePrompt;
class NorvaneText;
class NorvaneToggle;
class NorvaneToggleGroup;
class PinchGestureSensor;
class PromptNode;
class RealTimer;
class ScheduleTimer;
class TweenPlayer;
class UIAssetContainer;
class UICanvasBase;
// The four structs are defined in framework/net/auth_user.h. Keep the keyword the same in both
// places: a mismatch draws compiler warnings, and MSVC encodes the keyword in symbol names.
struct AuthUserBindInfo;
struct AuthUserCheck;
struct AuthUserInfo;
struct RoleData;

}  // namespace Norvane
