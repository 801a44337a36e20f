// Everything that a file in localserver/commands needs. Rules and hooks register themselves; see docs/local_server.md.
//
//   void LockItem(Transaction& t) {
//       auto& item = t.Item(t.Param(0));
//       item["protectStatus"] = t.Param(1);
//       t.response["Item"] = item;
//   }
//   const Rule rules[] = {{Cmd::ChangeItemLock, &LockItem}};
#pragma once
#include <algorithm>

#include "localserver/calendar.h"
#include "localserver/tables.h"
#include "localserver/transaction.h"

namespace localserver {

using Handler = void (*)(Transaction&);

struct Rule {
    Rule(Cmd command, Handler handler);
    static Handler Find(int command);      // null without a rule
    static std::vector<int> Duplicates();  // commands with more than one rule, which is a mistake
};

enum class When {
    NewPlayer,  // once, after the save is created from its template
    NewDay,     // before the player is sent for the first time on a day; once, however many days have passed
    NewWeek,    // likewise, before NewDay
    Login,      // before the whole player is sent: at login, at each token refresh, and when the client's day begins
    Changed,    // after each command that was not refused; only these hooks may add to its response
};

// Hooks run in an unspecified order.
struct Hook {
    Hook(When when, Handler handler);
    static void RunAll(When when, Transaction& t);
};

// The device's clock may be wrong for a while. A stored time beyond `latest` was written while it was ahead, and becomes
// `latest`. What was bought or earned is never deleted because of the time: it waits until its time is right again.
inline void LimitTime(Json& time, std::int64_t latest) { time = std::min(time.Int(), latest); }

// A record for a limited time, such as a pass or a boss, from its "startTime" to its "closeTime" or "endTime". An ended one is
// kept in `others`, and is used again if the clock returns to its time. One that has not begun runs already, until its own time
// comes: the clock was ahead, or is behind.
enum class Period {
    Current,
    Resumed,  // the record was exchanged for one of the others
    Ended     // the caller keeps it, and starts a new one
};
Period UpdatePeriod(Json& record, Json& others, std::int64_t now);

// Receives every Transaction::Count.
struct CountHook {
    using Counter = void (*)(Transaction& t, MissionEvent event, std::int64_t amount, std::int64_t about);
    CountHook(Counter counter);
    static void RunAll(Transaction& t, MissionEvent event, std::int64_t amount, std::int64_t about);
};

}  // namespace localserver
