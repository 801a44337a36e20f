// An object pool for copies of one template, e.g. list rows or floating battle numbers.
#pragma once
#include <deque>
#include <vector>
#include "framework/core/cleanable.h"
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/object/object.h"

namespace Norvane {

// Deactivates the copy and moves it to the root's origin. Its scale is kept.
void Deactivate(Object& copy, Object& root);

// Copies are returned inactive and with their previous scale: the caller sets both.
template <class T> class PlaceablePool final : public ICleanable {
public:
    PlaceablePool() = default;
    // Pools the first T in the source's hierarchy. Copies are created and parked under the root.
    PlaceablePool(Object& root, const Object& source) : root(&root), source(source.GetInChildren<T>()) {}

    T& Get() {
        Ref<T> copy;
        while (!copy && !unusedList.empty()) {  // parked ones may have been destroyed
            copy = std::move(unusedList.front());
            unusedList.pop_front();
        }
        if (!copy) copy = &Make();
        usedList.push_back(copy);
        return *copy;
    }
    std::vector<Ref<T>> Get(int amount) {
        std::vector<Ref<T>> all;
        while (int(all.size()) < amount) all.push_back(&Get());
        return all;
    }

    void Return(const Ref<T>& copy) {
        if (!copy || (!std::erase(usedList, copy) && std::ranges::count(unusedList, copy))) return;
        Deactivate(copy->GetObject(), *root);
        unusedList.push_back(copy);
    }
    void Return(const std::vector<Ref<T>>& copies) {
        for (auto& copy : copies) Return(copy);
    }
    void ReturnAll() { Return(std::exchange(usedList, {})); }
    int CountInUse() const {  // excludes destroyed copies
        return int(std::ranges::count_if(usedList, [](const Ref<T>& copy) { return bool(copy); }));
    }

    // Destroys the parked copies. No new copies can be created afterwards.
    void CleanUp() override {
        for (auto& copy : std::exchange(unusedList, {}))
            if (copy) copy->GetObject().DestroyNow();
        source = nullptr;
    }

    Event<T&> OnInstantiated;

private:
    T& Make() {
        T& copy = Instantiate(*source, root.get());
        Deactivate(copy.GetObject(), *root);
        OnInstantiated(copy);
        return copy;
    }

    Ref<Object> root;
    std::deque<Ref<T>> unusedList;
    std::vector<Ref<T>> usedList;
    Ref<T> source;
};

}  // namespace Norvane
