/*
 * Measures how long ReadLayout takes on the biggest XML layout under the content folder. An
 * untimed search gets each candidate through GetContent and keeps the one with the most objects.
 * The timed loop then parses text that was read once beforehand, so reading the layout's own file
 * is not part of the result.
 */
#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/files/files.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace rt {
namespace {

std::size_t CountObjects(const Object& top) {
    std::size_t count = 1;
    for (auto& child : top.Children()) count += CountObjects(*child);
    return count;
}

// Parses and builds the layout with the most objects. Its images are in memory already.
void LoadLargestLayout(benchmark::State& state) {
    LogWatch quiet;
    Shared<Template> largest;
    std::string path;
    for (auto& file : std::filesystem::recursive_directory_iterator("content")) {
        auto name = file.path().stem().string();
        if (file.path().extension() != ".xml" || name == "kit" || name == "theme") continue;
        auto layout = GetContent<Template>(name);
        // Only a strictly larger count replaces the current choice, so the first of equally large
        // layouts stays.
        if (!layout || (largest && CountObjects(*layout->object) <= CountObjects(*largest->object))) continue;
        largest = layout;
        path = file.path();
    }
    auto text = ReadFile(path).value();
    for (auto _ : state) benchmark::DoNotOptimize(ReadLayout(text, path));
    state.SetLabel(path + ", " + std::to_string(CountObjects(*largest->object)) + " objects");
    // Drops this function's reference first, so that it holds no content while ClearAll resets the
    // engine.
    largest = nullptr;
    ClearAll();
}
BENCHMARK(LoadLargestLayout)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace rt
