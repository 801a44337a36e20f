// A virtualized list: a cell that leaves the view at one end is reused at the other for the next record.
#pragma once
#include <memory>
#include <vector>
#include "framework/forward.h"
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

class NorvaneScrollCellData {
public:
    virtual ~NorvaneScrollCellData() = default;
    int Index = 0;  // for the caller's use
};
using ScrollRecords = std::vector<Shared<NorvaneScrollCellData>>;

// The cell's object is named after the index of its record, e.g. "12".
class NorvaneScrollCell : public Component {
    COMPONENT(NorvaneScrollCell, Component)
    FIELDS()

public:
    virtual void SetData(const Shared<NorvaneScrollCellData>& data) = 0;
};

class NorvaneScroll : public Component {
    COMPONENT(NorvaneScroll, Component)
    FIELDS(axis, scroll, layoutGroup, cellMouldcast, initPositonAdjust)

public:
    // Scrolls to initIndex, as far as the list's length allows.
    void SetData(ScrollRecords dataList, int initIndex = 0);

    Axis axis = Axis::Vertical;
    Ref<ScrollView> scroll;
    Ref<LineLayoutGroup> layoutGroup;  // on the scrolled content
    Ref<NorvaneScrollCell> cellMouldcast;
    float initPositonAdjust = 0;  // added to the initial scroll offset, unless the list starts at the first record; i.e. position

protected:
    void SetUp() override;
    void Awake() override;
    void OnRectChanged() override;

private:
    void AddCells(int count);
    void Recycle();
    void Show(int first, int known);
    void Stretch(RectTransform& empty, int records);
    int CellsToFill() const;

    float Step() const;    // distance between two records
    float Before() const;  // padding before the first record
    float View() const;
    float ContentSize(int records) const;

    ScrollRecords dataList;
    std::vector<Ref<NorvaneScrollCell>> cellList;  // record i uses cell i modulo the cell count
    Ref<RectTransform> emptyFront, emptyBack;      // spacers for the records before and after the cells
    int startIdx = 0;                              // the first record that has a cell
};

}  // namespace Norvane
