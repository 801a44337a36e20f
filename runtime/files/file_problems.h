// Problems with files that the player must learn about. Any layer and thread may report one; the game shows them
// (game/shell/file_notices.h).
#pragma once
#include <string>
#include <vector>

namespace rt {

struct FileProblem {
    enum Kind {
        Restored,    // a saved file was damaged or deleted, and its copy is used
        Lost,        // it was damaged, and so was its copy
        Unreadable,  // the system refuses to read it
        Unwritable,  // any written file
        Damaged      // a file of the game itself, with nothing to replace it
    } kind;
    std::string path;
    int code = 0;  // as in errno, for the last two
};
void ReportFileProblem(FileProblem problem);
std::vector<FileProblem> TakeFileProblems();

}  // namespace rt
