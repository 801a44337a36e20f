#include "runtime/base/worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace rt {
namespace {

class Workers {
public:
    Workers() {
        for (unsigned i = 0, n = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u); i < n; ++i)
            threads.emplace_back([this] { Run(); });
    }
    ~Workers() {
        {
            std::lock_guard lock(changing);
            ending = true;
        }
        changed.notify_all();
        for (auto& thread : threads) thread.join();
    }
    void Add(std::function<void()> work) {
        {
            std::lock_guard lock(changing);
            waiting.push_back(std::move(work));
        }
        changed.notify_one();
    }

private:
    void Run() {
        for (std::unique_lock lock(changing);;) {
            changed.wait(lock, [this] { return ending || !waiting.empty(); });
            if (ending) return;
            auto work = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            work();
            work = nullptr;  // destroy the captures before relocking
            lock.lock();
        }
    }

    std::mutex changing;
    std::condition_variable changed;
    std::deque<std::function<void()>> waiting;
    std::vector<std::thread> threads;
    bool ending = false;
};

}  // namespace

void RunOnWorker(std::function<void()> work) {
    static Workers workers;
    workers.Add(std::move(work));
}

}  // namespace rt
