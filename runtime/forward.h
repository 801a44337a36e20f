// Forward declarations of the runtime's classes.
#pragma once
#include "runtime/base/shared.h"

namespace rt {

class Animator;
class Camera;
class CanvasGroup;
class CanvasLayer;
class Catalog;
class Component;
class ContentSizeFitter;
class Curve;
class Font;
class FontFace;
class Graphic;
class Image;
class InputField;
class Label;
class LayoutPart;
class LineLayoutGroup;
class Object;
class Painter;
class ParticleSystem;
class PhysicsRaycaster;
class RawImage;
class RectMask;
class RectTransform;
class Routine;
class Scene;
class ScrollView;
class Sequence;
class ShapedText;
class SortingGroup;
class Sprite;
class Template;
class TextLayout;
class Texture;
class Transform;
class VideoDecoder;
class VideoFile;
class VideoPlayer;
class WebSocket;
struct ContentKind;
struct LoadState;
struct FieldTable;
struct RoutineRun;
struct SocketPacket;
struct TweenRun;
struct Type;

}  // namespace rt
