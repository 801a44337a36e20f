#include "runtime/files/file_problems.h"

#include <mutex>
#include <utility>

namespace rt {
namespace {

constexpr std::size_t mostProblems = 100;  // while nothing takes them, as in a benchmark
std::mutex problemsMutex;
std::vector<FileProblem> problems;

}  // namespace

void ReportFileProblem(FileProblem problem) {
    std::lock_guard lock(problemsMutex);
    if (problems.size() < mostProblems) problems.push_back(std::move(problem));
}

std::vector<FileProblem> TakeFileProblems() {
    std::lock_guard lock(problemsMutex);
    return std::exchange(problems, {});
}

}  // namespace rt
