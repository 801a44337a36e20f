// Forward declarations of the runtime's classes.
#pragma once
#include "runtime/base/shared.h"

namespace rt {

// Names types without defining them, so that a header can use pointers and references to them
// without including their own headers. Code that creates such an object, reads its members or
// derives from its type needs the full definition.
class Animator;
class Body;
class Body2D;
class BoxCollider;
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
class LineRenderer;
class Material;
class Mesh;
class MeshCollider;
class MeshRenderer;
class NavAgent;
class Object;
class Painter;
class ParticleSystem;
class PhysicsRaycaster;
class PostProcessVolume;
class RawImage;
class RectMask;
class RectTransform;
class Routine;
class Scene;
class ScrollView;
class Sequence;
class ShapedText;
class SkinnedMeshRenderer;
class SortingGroup;
class SphereCollider;
class Sprite;
class SpriteRenderer;
class Template;
class TextLayout;
class Texture;
class Transform;
class VideoDecoder;
class VideoFile;
class VideoPlayer;
class WebSocket;
class World;
// Types defined with struct; some compilers warn if a declaration uses the other keyword.
struct ContentKind;
struct LoadState;
struct FieldTable;
struct RoutineRun;
struct SkeletonData;
struct SocketPacket;
struct TweenRun;
struct Type;

}  // namespace rt
