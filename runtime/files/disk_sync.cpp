/*
 * Queues paths and flushes them one after another on a background thread. SyncSoon adds a job to
 * the deque under the mutex; Run takes the front job and, with the lock released, flushes the
 * file, then its folder, and calls the job's callback. One condition variable serves both
 * directions: it wakes the worker for new jobs, and Flush when nothing is waiting or in progress.
 */
#include "runtime/files/disk_sync.h"

#include <fcntl.h>
#include <unistd.h>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <filesystem>
#include <mutex>
#include <thread>

#include "runtime/base/log.h"

namespace rt {
namespace {

struct Job {
    std::string path;
    std::function<void()> then;
};

void Sync(const std::string& path) {
    int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return;  // it was deleted in the meantime
    if (fsync(descriptor)) LogWarning(path + " cannot be flushed to the disk: " + std::strerror(errno));
    close(descriptor);
}

class Syncer {
public:
    ~Syncer() {
        {
            std::lock_guard lock(changing);
            ending = true;
        }
        changed.notify_all();
        thread.join();
    }
    void Add(Job job) {
        {
            std::lock_guard lock(changing);
            // The replaced job's callback is dropped with it. A job that Run has already taken is
            // not affected.
            std::erase_if(waiting, [&](auto& other) { return other.path == job.path; });
            waiting.push_back(std::move(job));
        }
        changed.notify_all();
    }
    void Flush() {
        std::unique_lock lock(changing);
        changed.wait(lock, [this] { return waiting.empty() && !busy; });
    }

private:
    void Run() {
        for (std::unique_lock lock(changing);;) {
            changed.wait(lock, [this] { return ending || !waiting.empty(); });
            // Empty here means ending, so jobs still waiting at exit are done first.
            if (waiting.empty()) return;
            auto job = std::move(waiting.front());
            waiting.pop_front();
            busy = true;
            // A callback may call SyncSoon itself, as WriteCopy does through WriteFile, and would
            // deadlock if the mutex were held.
            lock.unlock();
            Sync(job.path);
            auto folder = std::filesystem::path(job.path).parent_path();
            // A rename is recorded in the folder, which needs its own fsync.
            Sync(folder.empty() ? "." : folder.string());
            if (job.then) job.then();
            lock.lock();
            busy = false;
            changed.notify_all();
        }
    }

    std::mutex changing;
    std::condition_variable changed;
    std::deque<Job> waiting;
    bool busy = false, ending = false;
    std::thread thread{[this] { Run(); }};  // declared last: it uses the other members
};

Syncer& TheSyncer() {
    static Syncer syncer;
    return syncer;
}

}  // namespace

void SyncSoon(const std::string& path, std::function<void()> then) { TheSyncer().Add({path, std::move(then)}); }
void FlushFiles() { TheSyncer().Flush(); }

}  // namespace rt
