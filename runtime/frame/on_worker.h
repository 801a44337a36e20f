// Lets a coroutine await work that takes longer than a frame:
//
//  auto texture = co_await OnWorker([file] { return DecodeImage(file, "face"); });
//
// The work must own its inputs: it runs on another thread, and finishes even if the coroutine is stopped. Exceptions are
// rethrown in the coroutine. On a stepped clock it runs synchronously, to keep runs deterministic.
#pragma once
#include <atomic>
#include <exception>
#include <optional>
#include "runtime/base/shared.h"
#include "runtime/base/worker.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/routine.h"

namespace rt {

template <class Work> class [[nodiscard]] OnWorker final : public Wait {
public:
    explicit OnWorker(Work work) : state(MakeShared<State>(std::move(work))) {
        if (Clock::Stepped()) state->Run();
        else RunOnWorker([state = state] { state->Run(); });
    }
    auto await_resume() const {
        if (state->error) std::rethrow_exception(state->error);
        return std::move(*state->result);
    }

private:
    struct State {
        explicit State(Work work) : work(std::move(work)) {}
        void Run() {
            try {
                result = work();
            } catch (...) { error = std::current_exception(); }
            done = true;
        }
        Work work;
        std::optional<std::invoke_result_t<Work>> result;
        std::exception_ptr error;
        std::atomic<bool> done = false;
    };
    bool Ready() override { return state->done; }
    Shared<State> state;
};

}  // namespace rt
