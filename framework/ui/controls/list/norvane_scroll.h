// A long list with a few cells: whoever leaves the view at one end comes back at the other, with the next record.
#pragma once
#include <memory>
#include <vector>
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
class LineLayoutGroup;
class ScrollView;
}  // namespace rt

namespace Norvane {

using namespace rt;

class NorvaneScrollCellData {
public:
    virtual ~NorvaneScrollCellData() = default;
    int Index = 0;  // the game's own
};
using ScrollRecords = std::vector<Shared<NorvaneScrollCellData>>;

// Its object is named after the record that it shows: "12".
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
    // The view begins with that record, as far as there is enough behind it.
    void SetData(ScrollRecords dataList, int initIndex = 0);

    Axis axis = Axis::Vertical;
    Ref<ScrollView> scroll;
    Ref<LineLayoutGroup> layoutGroup;  // on what is scrolled
    Ref<NorvaneScrollCell> cellMouldcast;
    float initPositonAdjust = 0;  // added to where the view begins, unless that is the first record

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

    float Step() const;    // from one record to the next
    float Before() const;  // the first of them
    float View() const;
    float ContentSize(int records) const;

    ScrollRecords dataList;
    std::vector<Ref<NorvaneScrollCell>> cells;  // record i is shown by the cell at i modulo their number
    Ref<RectTransform> emptyFront, emptyBack;   // as long as all the records before the cells, and behind them
    int startIdx = 0;                           // the first record that has a cell
};

}  // namespace Norvane
