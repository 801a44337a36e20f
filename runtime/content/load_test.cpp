/*
 * Checks the loading rules on small text files: when a load completes, what a missing, damaged or
 * broken address yields, how lists merge their keys, and what workers prefetch. Note counts its
 * reads and the thread they run on, while Board and Wall refer to notes so that dependencies can
 * be followed. The tests request loads, run StepFrame to have them delivered, then look at
 * results, log lines and counters. With the stepped clock one frame is enough; without it they
 * step until the load is done.
 */
#include "runtime/content/load.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/content/template.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>
#include <thread>

namespace rt {
namespace {

// Counts how often it is read. The text "damaged" makes the reader throw.
class Note : public Content {
public:
    static const ContentKind rtContent;
    std::string text;
    bool real = false;
    // Atomic because the reader may run on several workers at once.
    static inline std::atomic<int> read = 0, readOnMain = 0;
    // Taken during static initialization, so it is the thread that starts the program, against
    // which the reader compares its own.
    static inline const std::thread::id main = std::this_thread::get_id();
};
using NotePtr = Shared<Note>;
constinit const ContentKind Note::rtContent = KindOf<Note>("note", ".txt", [](const ContentFile& file) -> Shared<Content> {
    ++Note::read;
    Note::readOnMain += std::this_thread::get_id() == Note::main;
    auto note = MakeShared<Note>();
    note->text = file.Read();
    note->real = true;
    // Thrown after the count was raised, so a damaged file counts as read. The message ends up in
    // the log behind the address, as in "note_bad: no note".
    if (note->text == "damaged") throw std::runtime_error("no note");
    return note;
});
// The constant exists for its initializer, which registers the placeholders before any test runs.
[[maybe_unused]] const bool notePlaceholders =
    AddPlaceholders(Note::rtContent, "note_*", [](const std::string& address, const Type*) -> Shared<Content> {
        auto note = MakeShared<Note>();
        note->text = "as if " + address;
        return note;
    });

struct Board {
    std::string title;
    NotePtr note;
    Shared<Record<Board>> next;
    FIELDS(title, note, next)
};
REGISTER(Board)

class Wall : public Component {
    COMPONENT(Wall, Component)
    FIELDS(boards, notes)

public:
    std::vector<Shared<Record<Board>>> boards;
    OrderedMap<std::string, NotePtr> notes;
};
REGISTER(Wall)

class LoadTest : public testing::Test {
protected:
    void SetUp() override {
        Note::read = 0;
        // A file in a folder can be requested by its bare name too, as "c" or "folder/c". The
        // label "few" mixes an exact address, a pattern and a name without a file.
        SetTestContent({{"a.txt", "A"},
                        {"folder/b.txt", "B"},
                        {"folder/c.txt", "C"},
                        {"note_bad.txt", "damaged"},
                        {"bad.txt", "damaged"},
                        {"labels.json", R"({"few": ["a", "folder/b*", "unreal"], "folder": ["folder/*"]})"}});
    }
    // A note without a name gets a "!". No expected text has one, so the comparison also proves
    // that placeholders are named.
    template <class L> static std::string Texts(const L& load) {
        std::string all;
        for (auto& note : load.Result()) all += note->text + (note->name.empty() ? "!" : "") + " ";
        return all;
    }
};

TEST_F(LoadTest, CompletesInALaterFrameUnlessCached) {
    Load<Note> first("a");
    EXPECT_EQ(first.Status(), LoadStatus::Loading);
    EXPECT_FALSE(first.Result());
    StepFrame();
    ASSERT_TRUE(first.Done());
    EXPECT_EQ(first.Fraction(), 1);
    EXPECT_EQ(first.Result()->text, "A");
    EXPECT_EQ(first.Result()->name, "a");

    Load<Note> second("a");
    EXPECT_TRUE(second.Done());
    EXPECT_EQ(second.Result(), first.Result());
    // Both deliver the same note, but handles compare by their own load, not by content.
    EXPECT_NE(second, first);
    first.Release();
    EXPECT_FALSE(first.Valid());
    EXPECT_TRUE(second.Result());

    // A plain pointer keeps the note in memory without any handle, so the next load is still
    // immediate. Once it is dropped, a new load has to wait again.
    NotePtr user = second.Result();
    second = {};
    EXPECT_TRUE(Load<Note>("a").Done());
    user = nullptr;
    EXPECT_FALSE(Load<Note>("a").Done());
    // Still one: the last temporary load was destroyed before a frame could read its file.
    EXPECT_EQ(Note::read, 1);
}

TEST_F(LoadTest, ASecondReleaseIsAWarning) {
    Load<Note> load("a"), copy = load;
    load.Release();
    LogWatch log;
    copy.Release();
    // An empty handle warns as well, which makes two warnings with the copy's.
    Load<Note>().Release();
    EXPECT_EQ(log.Count(LogLevel::Warning), 2);
    // Runs the frame in which the file would have been read if the release had not cancelled the
    // load.
    StepFrame();
    EXPECT_EQ(Note::read, 0);
}

TEST_F(LoadTest, DamagedAndMissingFilesGetPlaceholders) {
    struct {
        // A null text stands for no result, a null line for an empty log.
        const char *address, *text, *line;
    } cases[] = {{"note_bad", "as if note_bad", "note_bad: no note"},
                 {"note_x", "as if note_x", nullptr},
                 {"bad", nullptr, "bad: no note"},
                 {"unknown", nullptr, nullptr},
                 {"A", nullptr, nullptr},  // case-sensitive
                 {"../content/a", nullptr, nullptr},
                 {"", nullptr, nullptr}};
    for (auto& c : cases) {
        LogWatch log;
        Load<Note> load(c.address);
        StepFrame();
        // Finding nothing is still a success with a null result; only a broken address fails a
        // load.
        EXPECT_EQ(load.Status(), LoadStatus::Succeeded) << c.address;
        EXPECT_EQ(load.Result() ? load.Result()->text.c_str() : "none", std::string(c.text ? c.text : "none"));
        ASSERT_EQ(log.lines.size(), c.line ? 1u : 0u) << c.address;
        if (c.line) EXPECT_EQ(log.lines[0].text, c.line);
    }
    EXPECT_TRUE(ContentExists("a"));
    EXPECT_TRUE(ContentExists("folder/b"));
    // A placeholder does not make an address exist, and GetBuiltIn does not fall back to one.
    EXPECT_FALSE(ContentExists("note_x"));
    EXPECT_TRUE(GetBuiltIn<Note>("folder/b"));
    EXPECT_FALSE(GetBuiltIn<Note>("note_x"));
}

TEST_F(LoadTest, ABrokenAddressFails) {
    DeclareBroken("a");
    LogWatch log;
    Load<Note> load("a");
    // One broken key fails the whole list, so the intact "b" is not delivered either.
    LoadList<Note> list({"b", "a"});
    StepFrame();
    EXPECT_EQ(load.Status(), LoadStatus::Failed);
    EXPECT_EQ(load.Error(), "a is broken");
    EXPECT_EQ(list.Status(), LoadStatus::Failed);
    EXPECT_TRUE(list.Result().empty());
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST_F(LoadTest, ListsKeepTheOrderOfTheirKeys) {
    // A repeated key delivers once and an unknown one is skipped. For the labels, "folder" gives B
    // C and "few" gives A B: the union in key order is B C A, the intersection B. First passes
    // over "unknown" and stops at "c".
    struct {
        std::vector<std::string> keys;
        Merge merge;
        std::string texts;
    } cases[] = {
        {{"c", "a", "unknown", "note_x", "c"}, Merge::Union, "C A as if note_x "},
        {{"unknown", "c", "a"}, Merge::First, "C "},
        {{"few"}, Merge::First, "A B "},
        {{"folder", "few"}, Merge::Union, "B C A "},
        {{"folder", "few"}, Merge::Intersection, "B "},
        {{"a", "c"}, Merge::Intersection, ""},
        {{}, Merge::Union, ""},
    };
    for (auto& c : cases) {
        LoadList<Note> load(c.keys, c.merge);
        // A list that comes out empty has nothing to wait for and is done inside the constructor.
        EXPECT_EQ(load.Done(), c.texts.empty());
        StepFrame();
        EXPECT_TRUE(load.Done());
        EXPECT_EQ(Texts(load), c.texts);
    }
}

// The address is taken by value because the routine outlives the caller's temporary string. The
// trace is a reference and must outlive the routine.
Routine Wait(std::string address, std::string& trace) {
    NotePtr note = co_await Load<Note>(address);
    trace += note ? note->text : "none";
}

TEST_F(LoadTest, CoroutinesAwaitLoads) {
    std::string trace;
    for (auto* address : {"c", "unknown", "a"}) StartRoutine(nullptr, "", IfRunning::Parallel, Wait(address, trace));
    EXPECT_EQ(trace, "");
    // One frame resumes all three in request order; the missing file adds "none" in its place.
    StepFrame();
    EXPECT_EQ(trace, "CnoneA");
}

TEST_F(LoadTest, WorkersReadInTheBackground) {
    Clock::SetStepped(false);
    std::vector<Load<Note>> loads;
    for (auto* address : {"a", "b", "c", "note_bad", "note_x"}) loads.emplace_back(address);
    LogWatch log;
    while (!loads.back().Done()) {
        StepFrame();
        // Sorted by greater, finished loads come first: 1 1 0 0 0 passes, 1 0 1 0 0 does not.
        EXPECT_TRUE(std::ranges::is_sorted(loads, std::greater(), &Load<Note>::Done));  // they complete in order
    }
    EXPECT_EQ(loads[2].Result()->text, "C");
    EXPECT_EQ(loads[3].Result()->text, "as if note_bad");
    // From the damaged file alone; "note_x" has no file, which is not an error.
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST_F(LoadTest, KeepsContentThatLosesItsLastUserMeanwhile) {
    Clock::SetStepped(false);
    auto used = GetContent<Note>("a");
    LoadList<Note> load({"a", "c"}, Merge::Union);
    // From here only the pending load can keep "a" in memory.
    used = nullptr;
    while (!load.Done()) StepFrame();
    EXPECT_EQ(Texts(load), "A C ");
    // One read each for "a" and "c"; a third would mean that "a" was lost and read again.
    EXPECT_EQ(Note::read, 2);
}

TEST_F(LoadTest, WorkersPrefetchDependencies) {
    SetTestContent({{"a.txt", "A"},
                    {"b.txt", "B"},
                    {"c.txt", "C"},
                    {"board.json", R"({"note": "a", "next": "second"})"},
                    {"second.json", R"({"note": "b", "next": "second"})"},
                    {"wall.xml", R"(<object><object><Wall boards="board" notes="x=c y=note_y"/></object></object>)"}});
    Clock::SetStepped(false);
    LogWatch log;  // the second board contains itself
    Load<Template> load("wall");
    // SetUp resets only the other counter, so reads on this thread in earlier tests would still be
    // included.
    Note::readOnMain = 0;
    while (!load.Done()) StepFrame();
    Clock::SetStepped(true);
    auto& wall = *load.Result()->object->GetInChildren<Wall>();
    EXPECT_EQ(wall.boards.at(0)->value.next->value.note->text, "B");
    EXPECT_EQ(wall.notes.At("x")->text, "C");
    EXPECT_EQ(wall.notes.At("y")->text, "as if note_y");
    // The notes a, b and c, the second of them reached through wall, board and second. The
    // placeholder "note_y" is not read from a file.
    EXPECT_EQ(Note::read, 3);
    EXPECT_EQ(Note::readOnMain, 0);
}

// The file of the part stays in memory, but the notes that it names do not.
TEST_F(LoadTest, WorkersPrefetchWhatAKnownPartNames) {
    SetTestContent({{"a.txt", "A"},
                    {"frame.xml", R"(<object><Wall notes="x=a"/></object>)"},
                    {"one.xml", "<object><frame/></object>"},
                    {"two.xml", "<object><frame/></object>"}});
    // Brings the part into memory and reads "a" on this thread, which is why the counter is reset
    // below.
    EXPECT_TRUE(GetContent<Template>("one"));
    Clock::SetStepped(false);
    Load<Template> load("two");
    Note::readOnMain = 0;
    while (!load.Done()) StepFrame();
    EXPECT_EQ(load.Result()->object->GetInChildren<Wall>()->notes.At("x")->text, "A");
    EXPECT_EQ(Note::readOnMain, 0);
}

TEST_F(LoadTest, RecordsReferToOtherContent) {
    SetTestContent({{"a.txt", "A"},
                    {"board.json", R"({"title": "one", "note": "a", "next": "second"})"},
                    {"second.json", R"({"title": "two", "note": "note_x", "next": "board"})"},
                    {"third.json", R"({"title": 3})"}});
    LogWatch log;
    Load<Record<Board>> load("board"), damaged("third");
    StepFrame();
    auto board = load.Result();
    ASSERT_TRUE(board && board->value.next);
    EXPECT_EQ(board->value.note->text, "A");
    EXPECT_EQ(board->value.next->value.note->text, "as if note_x");
    // "second" names "board" while that is still being read, so the inner link stays null and the
    // cycle is logged.
    EXPECT_FALSE(board->value.next->value.next);
    EXPECT_FALSE(damaged.Result());
    // The missing "note_x" adds no line. The two errors follow the order of the requests.
    ASSERT_EQ(log.lines.size(), 2u);
    EXPECT_EQ(log.lines[0].text, "board: it contains itself");
    EXPECT_EQ(log.lines[1].text, "third: title: text was expected, not a number");
}

TEST_F(LoadTest, TemplatesAreCopied) {
    SetTestContent({{"screens/ui_sample.xml", R"(<object name="ui_sample"><object name="title"/></object>)"}});
    Load<Template> load("ui_sample"), unknown("ui_unknown");
    StepFrame();
    ASSERT_TRUE(load.Result());
    EXPECT_FALSE(unknown.Result());
    auto& copy = Instantiate(*load.Result()->object);
    EXPECT_TRUE(copy.Find("title"));
    EXPECT_TRUE(copy.IsActive());
}

}  // namespace
}  // namespace rt
