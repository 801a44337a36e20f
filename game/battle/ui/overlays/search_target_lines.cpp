/*
 * Draws curved lines from units to their targets and reuses them through a pool. The controller's
 * Get hands out an initialised line, and the caller then has to call Set to place it and start its
 * growth. A routine adds the curve's points one by one, then the line widens and fades, and the
 * end of the fade returns it to the pool.
 */
#include "game/battle/ui/overlays/search_target_lines.h"

namespace game {

REGISTER(UIBattleSearchTargetLine)
REGISTER(UIBattleSearchTargetLineController)

void UIBattleSearchTargetLine::Init(Action<UIBattleSearchTargetLine&> recycleCallBack) {
    recycleCallback = std::move(recycleCallBack);
    // A reused line has faded out, but its red, green and blue are intact, so setting the alpha is
    // enough to restore it.
    initColor = lineRenderer->startColor;
    initColor.a = 0.95f;
    GetObject().SetActive(true);
}

void UIBattleSearchTargetLine::Set(Vector3 start, Vector3 end, bool isFromPlayer) {
    startPos = start + Vector3{0, 0, 0.5f};
    endPos = end;
    handlePos = (startPos + endPos) * 0.5f;
    // The arc rises with the longer of the x and z distances. For distances of 4 and 2 and a
    // baseHeight of 0.5, the handle is at (4 + 1) * 0.5 = 2.5. The curve itself passes at half
    // that height when both ends are at 0.
    handlePos.y = (std::max(std::abs(endPos.x - startPos.x), std::abs(endPos.z - startPos.z)) + 1) * baseHeight;
    SetColor(initColor);
    lineRenderer->material = isFromPlayer ? lineFromPlayerMaterial : lineFromEnemyMaterial;
    performSequence = StartRoutine(this, "grow", IfRunning::Replace, StopWhen::Destroyed, Grow());
}

Vector3 UIBattleSearchTargetLine::PointAt(float t) const {
    return Lerp(Lerp(startPos, handlePos, t), Lerp(handlePos, endPos, t), t);
}

Routine UIBattleSearchTargetLine::Grow() {
    // A tween left from the line's last use would overwrite the width set next.
    widening.Kill();
    SetWidth(initWidth);
    lineRenderer->points.clear();
    for (int i = 0; i < segmentCount; ++i) {
        // Dividing by one less than the count puts the last point exactly on the target.
        // segmentCount must therefore be at least 2.
        lineRenderer->points.push_back(PointAt(float(i) / float(segmentCount - 1)));
        co_await Seconds(intervalPerSegment);
    }
    // Takes half the time of the growth, 0.6 seconds by default. It runs on during the fade, as
    // Dispose stops the routine but not this tween.
    widening = TweenBetween(this, initWidth, finalWidth, intervalPerSegment * float(segmentCount) * 0.5f,
                            &UIBattleSearchTargetLine::SetWidth);
    Dispose();
}

void UIBattleSearchTargetLine::Dispose() {
    // A second fade would recycle the line twice.
    if (fading.IsPlaying()) return;
    performSequence.Stop();
    Color color = lineRenderer->endColor;
    fading = TweenBetween(this, color, color.Faded(0), maintainDuration, &UIBattleSearchTargetLine::SetColor);
    fading.OnComplete({this, [this] { recycleCallback(*this); }});
}

void UIBattleSearchTargetLineController::Init() {
    searchTargetLineRoot = &Object::Create("line_root");
    searchTargetLinePool = {*searchTargetLineRoot, *lineSample};
}

UIBattleSearchTargetLine& UIBattleSearchTargetLineController::Get(int invokerId) {
    auto& line = existingLine[invokerId];
    // The old line fades out by itself while the entry already moves on to the new one.
    if (line) line->Dispose();
    line = &searchTargetLinePool.Get();
    line->GetObject().layer = LayerOf("Default");  // the sample is on the screen's layer
    line->Init({this, &UIBattleSearchTargetLineController::Recycle});
    return *line;
}

void UIBattleSearchTargetLineController::Recycle(UIBattleSearchTargetLine& line) {
    searchTargetLinePool.Return(&line);
    // Compares the line, not the invoker: a replaced line that ends its fade must not remove its
    // successor's entry.
    std::erase_if(existingLine, [&](auto& entry) { return entry.second.get() == &line; });
}

}  // namespace game
