/*
 * Turns script letters into motions, motions into animator triggers, and move motions into lists
 * of clips with their time and distance. Awake joins the two attribute tables once into
 * moveClipDic, from which both the visible run and the computed finish time are read, so the two
 * agree. The figures come from the tables and not from the animations, so a change to an
 * animation's length needs a change there too.
 */
#include "game/minigames/racing/race_chicken_animator_controller.h"

#include <ranges>

namespace game {

REGISTER(RaceChickenAnimatorController)

namespace {

const AnimatorId standMotionHash = "stand", stand02MotionHash = "stand02", goalMotionHash = "goal";
const AnimatorId moveAMotionHash = "moveA", moveBMotionHash = "moveB", moveCMotionHash = "moveC";
const AnimatorId moveDMotionHash = "moveD", moveEMotionHash = "moveE", moveFMotionHash = "moveF";
const AnimatorId win01MotionHash = "win01", win02MotionHash = "win02", win03MotionHash = "win03", win04MotionHash = "win04";

MoveClipAttribute FindMoveClip(std::string_view name) {
    // The first entry with the name wins. The "move05" parts are listed twice, for E and for F, so
    // both entries of a name must keep the same values.
    for (auto clip : EnumUtils::AllValues<EAnimatorChickenMoveClip>())
        if (auto& found = *EnumUtils::Attribute<MoveClipAttribute>(clip); found.name == name) return found;
    return {};
}

[[noreturn]] void ThrowUndefinedMotion(const FormatArg& motion) {
    throw std::invalid_argument(Format("未定義的動作: {0}", motion));  // unknown motion
}

}  // namespace

void RaceChickenAnimatorController::Awake() {
    animator = Get<rt::Animator>();
    for (auto motion : EnumUtils::AllValues<EAnimatorChickenMotion>()) {
        // The test goes by the enumerator's name. MoveGoal therefore gets clips too, while the
        // Stand and Win motions get no entry.
        if (!IsMoveMotion(motion)) continue;
        for (auto& name : GetClipName(motion)) moveClipDic[motion].push_back({name, GetClipLength(name), GetClipMoveX(name)});
    }
}

void RaceChickenAnimatorController::PlayAnimatorMotion(EAnimatorChickenMotion motion) {
    // Without an animator nothing is played, but the clip data stay available, so the runner still
    // covers its distance in the right time.
    if (!animator) return;
    if (CheckAnimatorMotion(motion)) animator->SetTrigger(GetMotionHash(motion));
    // "The animator cannot play this motion"
    else LogError(Format("單位動作檔={0}，不可執行{1}之動作檔", animator->Name(), motion));
}

void RaceChickenAnimatorController::PlayWinMotion(int rank) {
    using enum EAnimatorChickenMotion;
    // Relies on Win01 to Win04 being consecutive: rank 3 gives Win01 + 2, which is Win03.
    PlayAnimatorMotion(rank >= 1 && rank <= 4 ? EAnimatorChickenMotion(int(Win01) + rank - 1) : Stand);
}

bool RaceChickenAnimatorController::CheckAnimatorMotion(EAnimatorChickenMotion motion) const {
    return animator && animator->Has(GetMotionHash(motion));
}

AnimatorId RaceChickenAnimatorController::GetMotionHash(EAnimatorChickenMotion motion) {
    // In the order of EAnimatorChickenMotion.
    static const AnimatorId triggers[] = {standMotionHash, stand02MotionHash, moveAMotionHash, moveBMotionHash, moveCMotionHash,
                                          moveDMotionHash, moveEMotionHash,   moveFMotionHash, goalMotionHash,  win01MotionHash,
                                          win02MotionHash, win03MotionHash,   win04MotionHash};
    // The cast turns a negative value into a very large one, so a single comparison guards both
    // ends of the table.
    if (std::size_t(motion) >= std::size(triggers)) ThrowUndefinedMotion(motion);
    return triggers[std::size_t(motion)];
}

const RaceChickenAnimatorController::Clips& RaceChickenAnimatorController::GetMoveMotionClipDataList(
    EAnimatorChickenMotion motion) const {
    // at() throws if Awake has not filled the table yet. A motion that is no move is logged and
    // gets an empty list, over which a caller can still loop.
    if (IsMoveMotion(motion)) return moveClipDic.at(motion);
    LogError(Format(
        "[RaceChickenAnimatorController] GetMoveMotionClipDataList() Failed!: EAnimatorChickenMotion, {0}, is Not MoveMotion!",
        motion));
    static const Clips empty;
    return empty;
}

EAnimatorChickenMotion RaceChickenAnimatorController::GetAnimatorRacingMotion(std::string_view letter) {
    // The length is tested first, because an empty view has no first character to read. The sum
    // below needs MoveA to MoveF in sequence: "c" gives MoveA + 2, which is MoveC.
    if (letter.size() != 1 || letter[0] < 'a' || letter[0] > 'f') ThrowUndefinedMotion(letter);
    return EAnimatorChickenMotion(int(EAnimatorChickenMotion::MoveA) + letter[0] - 'a');
}

std::vector<std::string> RaceChickenAnimatorController::GetClipName(EAnimatorChickenMotion motion) {
    std::vector<std::string> names;
    // A motion without the attribute gives an empty list. The names keep their playing order and
    // are not trimmed, so a space after a comma would become part of a name and match no clip.
    if (auto* clips = EnumUtils::Attribute<StringAttribute>(motion))
        for (auto name : std::views::split(clips->Value, ',')) names.emplace_back(name.begin(), name.end());
    return names;
}

float RaceChickenAnimatorController::GetClipLength(std::string_view clipName) {
    // Converts to seconds. The parts of "e" and "f" last 333, 1000 and 667 ms, together 2 s, as
    // long as the single clip of each other letter.
    return float(FindMoveClip(clipName).milliseconds) / 1000;
}

float RaceChickenAnimatorController::GetClipMoveX(std::string_view clipName) { return FindMoveClip(clipName).distance; }

}  // namespace game
