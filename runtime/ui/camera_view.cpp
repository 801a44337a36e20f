#include "runtime/ui/camera_view.h"

#include "runtime/base/type.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(CameraView)

void CameraView::Paint(Painter& painter) {
    if (!camera) return;
    Rect area = GetRectTransform().GetRect();
    FitToCanvasArea(image, area.Size());
    camera->Render(*image);
    painter.Image(image, area, {0, 0, 1, 1}, StartPaint(painter));
    RequestRedraw();
}

}  // namespace rt
