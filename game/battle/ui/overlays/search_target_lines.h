// The arcs that grow from a unit to its new target in the 3D scene, then widen and fade.
#pragma once
#include "game/ui/screen.h"
#include "runtime/draw/stage/line_renderer.h"

namespace game {

class UIBattleSearchTargetLine : public Component {
    COMPONENT(UIBattleSearchTargetLine, Component)
    FIELDS(lineRenderer, segmentCount, initWidth, finalWidth, intervalPerSegment, maintainDuration, baseHeight,
           lineFromPlayerMaterial, lineFromEnemyMaterial)

public:
    void Init(Action<UIBattleSearchTargetLine&> recycleCallBack);
    void Set(Vector3 start, Vector3 end, bool isFromPlayer);
    void Dispose();  // stops growing and fades out; does nothing while it is fading

private:
    Routine Grow();
    Vector3 PointAt(float t) const;
    void SetWidth(float width) { lineRenderer->startWidth = lineRenderer->endWidth = width; }
    void SetColor(Color color) { lineRenderer->startColor = lineRenderer->endColor = color; }

    Ref<LineRenderer> lineRenderer;
    int segmentCount = 12;
    float initWidth = 0.1f, finalWidth = 0.3f, intervalPerSegment = 0.1f, maintainDuration = 0.6f, baseHeight = 0.5f;
    MaterialPtr lineFromPlayerMaterial, lineFromEnemyMaterial;

    Vector3 startPos, handlePos, endPos;  // a quadratic Bezier curve
    Color initColor;
    RoutineHandle performSequence;
    Tween widening, fading;
    Action<UIBattleSearchTargetLine&> recycleCallback;
};

// Keeps one line for each attacker.
class UIBattleSearchTargetLineController : public Component {
    COMPONENT(UIBattleSearchTargetLineController, Component)
    FIELDS(lineSample)

public:
    void Init();
    UIBattleSearchTargetLine& Get(int invokerId);  // the invoker's previous line fades out
    void Recycle(UIBattleSearchTargetLine& line);

private:
    Ref<Object> lineSample, searchTargetLineRoot;
    PlaceablePool<UIBattleSearchTargetLine> searchTargetLinePool;
    std::map<int, Ref<UIBattleSearchTargetLine>> existingLine;  // by the attacker's object id
};

}  // namespace game
