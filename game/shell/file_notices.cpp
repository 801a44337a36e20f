#include "game/shell/file_notices.h"

#include <cerrno>
#include <cstring>
#include <list>
#include <set>

#include "framework/core/default_res_string.h"
#include "framework/core/engine.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/shell/per_session.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/files/file_problems.h"
#include "runtime/files/files.h"
#include "runtime/files/saved_file.h"
#include "runtime/frame/clock.h"

namespace game {
namespace {

constexpr double moment = 10, pause = 300;  // seconds; a full disk makes every write fail

enum class Answer { Continue, Quit, Repair };  // what the box offers; a repair can also be put off

struct Notice {
    std::string text;
    Answer answer;
    std::weak_ptr<Notice*> box = {};  // expires with the message box
};

struct {
    std::list<Notice> open;  // until the player confirms them
    int writeError = 0;
    double failedAt = -pause, shownAt = -pause, retriedAt = 0;
} notices;

PerSession<std::set<std::string>> damagedFiles;  // announced once, although each use reports them

const StaticReset resetNotices(Lifetime::Run, [] { notices = {}; });

std::string Text(const std::string& id, const std::vector<FormatArg>& arguments = {}) {
    return DefaultResString::Get(id, Game::Settings().GameLanguage(), arguments);
}

std::string ReasonOf(int code) {
    switch (code) {
        case ENOSPC:
        case EDQUOT: return Text("FILE_DISK_FULL");
        case EROFS: return Text("FILE_READ_ONLY");
        case EACCES:
        case EPERM: return Text("FILE_DENIED");
        default: return std::strerror(code);
    }
}

std::string WriteErrorText() { return Text("FILE_UNWRITABLE", {ReasonOf(notices.writeError), DataFolder()}); }

// One notice for all files with the same problem.
void Add(const std::vector<FileProblem>& problems, FileProblem::Kind kind, const char* id, Answer answer) {
    std::string files, reason;
    for (auto& problem : problems) {
        if (problem.kind != kind) continue;
        // The player can do nothing with the program's own files, so their paths are left out.
        auto file = kind == FileProblem::Damaged ? problem.path.substr(problem.path.rfind('/') + 1) : problem.path;
        files += (files.empty() ? "" : "\n") + file;
        reason = ReasonOf(problem.code);
    }
    if (files.empty()) return;  // nearly always, and reading the text takes time
    auto text = Text(id, {files, reason});
    bool isOpen = std::ranges::count(notices.open, text, &Notice::text) > 0;  // since before a restart
    if (!isOpen) notices.open.push_back({text, answer});
}

void Collect() {
    auto problems = TakeFileProblems();
    std::erase_if(problems, [](auto& problem) {
        return problem.kind == FileProblem::Damaged && !damagedFiles->insert(problem.path).second;
    });
    Add(problems, FileProblem::Restored, "FILE_RESTORED", Answer::Continue);
    Add(problems, FileProblem::Lost, "FILE_LOST", Answer::Continue);
    Add(problems, FileProblem::Unreadable, "FILE_UNREADABLE", Answer::Quit);
    Add(problems, FileProblem::Damaged, "FILE_DAMAGED", Answer::Repair);
    for (auto& problem : problems) {
        if (problem.kind != FileProblem::Unwritable) continue;
        notices.writeError = problem.code;
        notices.failedAt = Clock::Real();
    }
    if (notices.failedAt < notices.shownAt + pause) return;
    notices.shownAt = notices.failedAt;
    notices.open.push_back({WriteErrorText(), Answer::Continue});
}

const char* ButtonOf(Answer answer) {
    switch (answer) {
        case Answer::Quit: return "FILE_QUIT";
        case Answer::Repair: return "FILE_REPAIR";
        default: return "ok";
    }
}

// Once the disk has room again, the progress is saved even if nothing else changes.
void Retry() {
    if (!notices.writeError || Clock::Real() < notices.retriedAt + moment) return;
    notices.retriedAt = Clock::Real();
    StoreUnwritten();
}

class FileNoticesView : public Component {
    COMPONENT(FileNoticesView, Component)
    FIELDS()

protected:
    void Update() override {
        Retry();
        Collect();
        if (notices.open.empty() || Game::IsLoadingScene()) return;
        for (auto& notice : notices.open)
            if (notice.box.expired()) Show(notice);  // also if a change of scene has closed it
    }

private:
    void Show(Notice& notice) {
        auto box = std::make_shared<Notice*>(&notice);
        notice.box = box;
        auto close = [box] {
            auto found = std::ranges::find_if(notices.open, [&](auto& other) { return &other == *box; });
            auto answer = found == notices.open.end() ? Answer::Continue : found->answer;
            if (found != notices.open.end()) notices.open.erase(found);
            return answer;
        };
        auto confirm = [close] {
            auto answer = close();
            if (answer == Answer::Quit) Engine::QuitGame();
            if (answer == Answer::Repair) Game::ClearCacheAndRestart();
        };
        // The message table may not be loaded yet.
        MessageBoxDefaultResString arguments(MessageBoxArguments::MESSAGEID_TITLE, "FILE_LOST", {this, confirm},
                                             ButtonOf(notice.answer), {""});
        if (notice.answer == Answer::Repair) {
            arguments.CancelBtnMessage = Text("FILE_LATER");
            arguments.OnCancelButtonClicked = {this, [close] { close(); }};
        }
        arguments.ContentMessage = notice.text;
        arguments.CanvasLayerMax = true;
        Game::ShowMessageBox(arguments);
    }
};
REGISTER(FileNoticesView)

}  // namespace

bool FileNotices::IsAnyOpen() {
    Collect();
    return !notices.open.empty();
}

std::string FileNotices::RecentWriteError() {
    Collect();
    return Clock::Real() - notices.failedAt < moment ? WriteErrorText() : "";
}

}  // namespace game
