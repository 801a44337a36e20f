// A long vertical list that has objects only for its visible rows, and asks a provider to fill row i:
//
//   list->Init(count, [this](RecyclingList& list, int index) {
//       auto& row = list.NewItem();
//       row.Get<RankRow>()->Show(ranks.at(index));
//       return &row;
//   });
#pragma once
#include <functional>
#include "runtime/ui/scroll_view.h"

namespace rt {

// A row's object is named after its index. All rows are as high as the first template.
class RecyclingList : public Component {
    COMPONENT(RecyclingList, Component)
    FIELDS(scroll, templates, gap)

public:
    // Returns a row from NewItem, or null to leave the place empty.
    using Provider = std::function<Object*(RecyclingList& list, int index)>;

    void Init(int itemCount, Provider itemProvider);
    // Refreshes every visible row.
    void SetItemCount(int itemCount, bool resetPosition = true);
    // Scrolls the row to the top, as far as the list's length allows.
    void MoveToItem(int index);
    Object* ShownItem(int index) const;  // null unless the row is visible

    // For the provider: a recycled or new copy of a template.
    Object& NewItem(std::size_t templateIndex = 0);

protected:
    void LateUpdate() override { ShowVisibleRows(); }

private:
    struct Row {
        Ref<Object> object;
        std::size_t templateIndex;
        int index = -1;  // -1 while it is unused
    };

    void ShowVisibleRows();
    void AddRow(int index);
    float Pitch() const { return templates.at(0)->Size().y + gap; }

    Ref<ScrollView> scroll;
    std::vector<Ref<RectTransform>> templates;  // inactive children of the content, anchored at its top
    float gap = 0;

    Provider provider;
    std::vector<Row> rows;
    int count = 0, first = 0, end = 0;  // the provider has been asked for the rows from first to below end
};

}  // namespace rt
