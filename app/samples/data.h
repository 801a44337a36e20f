// What the sample screens show.
#pragma once
#include <string>
#include "runtime/object/object.h"

namespace samples {

std::string NameOf(int i);

// A copy of a list's sample beside it.
template <class T> T& AddCopy(T& sample) {
    T& copy = rt::Instantiate(sample, sample.GetObject().Parent());
    copy.GetObject().SetActive(true);
    return copy;
}

}  // namespace samples
