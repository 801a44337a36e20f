/*
 * Turns a clip name and a time into one transform for each joint of a figure. Pose picks a table
 * of keys by name, body and job, Sample blends two of its rows into one set of channels, and
 * BipedJoints or QuadrupedJoints turns these into local motions, which Pose then chains from
 * parent to child. Clips are shared between very different bodies, so the joint functions
 * reinterpret the channels where a body has wings, four legs or wheels. Nothing is kept from one
 * call to the next.
 */
#include "placeholders/figures/figure_rig.h"

#include <array>

namespace rt::models {
namespace {

using game::EJob;

struct Bone {
    FigureJoint parent;
    Vector3 biped, quadruped;
};
// The rows stand in the order of FigureJoint, which is their index, and a parent has to come
// before its children, because Pose reads the parent's finished transform. Hips names itself as
// parent, but Pose gives joint 0 none. Pivots are points of the unposed figure, not offsets from
// the parent.
constexpr Bone bones[FigureJoints] = {{Hips, {0, .6f, 0}, {0, .7f, -.4f}},             // Hips
                                      {Hips, {0, .72f, 0}, {0, .75f, 0}},              // Chest
                                      {Chest, {0, 1.32f, 0}, {0, 1.05f, .45f}},        // Head
                                      {Head, {0, 1.73f, 0}, {0, 1.5f, 0}},             // Eyes
                                      {Head, {0, 2.1f, -.4f}, {0, 1.7f, .3f}},         // Tail: a ponytail or mane
                                      {Chest, {0, 1.28f, -.15f}, {0, .95f, -.7f}},     // Cape: a quadruped's tail
                                      {Chest, {.3f, 1.18f, 0}, {.24f, .7f, .35f}},     // RightArm
                                      {RightArm, {.5f, .74f, 0}, {.24f, .1f, .35f}},   // RightHand
                                      {Chest, {-.3f, 1.18f, 0}, {-.24f, .7f, .35f}},   // LeftArm
                                      {LeftArm, {-.5f, .74f, 0}, {-.24f, .1f, .35f}},  // LeftHand
                                      {Hips, {.16f, .6f, 0}, {.26f, .7f, -.48f}},      // RightLeg
                                      {Hips, {-.16f, .6f, 0}, {-.26f, .7f, -.48f}}};   // LeftLeg

// A pose. Time is normalized, Lift a distance, and the rest are degrees. Right and Left swing an arm forward and up. A Grip of
// 0 holds the weapon upright and 90 points it forward, whatever the arm does. Wind lifts the cape and the hair.
enum Channel { Time, Lift, Fall, Lean, Twist, Right, RightOut, Grip, Left, LeftOut, Stride, Wind, Spin, Sway, Channels };
using PoseKey = std::array<float, Channels>;
using PoseKeys = std::span<const PoseKey>;

// The neutral stance, where many clips start and end. A full breath lowers the body by .03 and
// adds 2 degrees of lean, 4 to the right arm and 5 of wind. A spin lets a clip end on a full turn.
constexpr PoseKey Rest(float time, float breath = 0, float spin = 0) {
    return {time, -.03f * breath, 0, 2 * breath, 0, 38, 22 + 4 * breath, 14, 34, 14, 6, 6 + 5 * breath, spin, breath};
}
constexpr PoseKey idleKeys[] = {Rest(0), Rest(.5f, 1), Rest(1)};
// Two steps: the stride goes from 48 to -48 and back, and the body is highest at .25 and .75,
// where the legs pass each other. The last key repeats the first, so the loop has no jump.
constexpr PoseKey runKeys[] = {{0, 0, 0, 14, 12, 5, 22, 50, 60, 10, 48, 45},
                               {.25f, .16f, 0, 14, 0, 35, 22, 45, 30, 10, 0, 60},
                               {.5f, 0, 0, 14, -12, 65, 22, 40, 0, 10, -48, 45},
                               {.75f, .16f, 0, 14, 0, 35, 22, 45, 30, 10, 0, 60},
                               {1, 0, 0, 14, 12, 5, 22, 50, 60, 10, 48, 45}};
// The weapon goes up and back until .28, then the arm drops from 150 to 70 degrees by .4, the time
// of InvokeSkill in the one-second attack.
constexpr PoseKey swingKeys[] = {Rest(0),
                                 {.28f, .15f, 0, -12, 35, 150, 35, -45, 50, 20, -20, 10},
                                 {.4f, -.05f, 0, 20, -30, 70, 10, 100, -10, 35, 35, 55},
                                 {.65f, -.05f, 0, 16, -35, 50, 5, 115, -10, 35, 35, 25},
                                 Rest(1)};
constexpr PoseKey thrustKeys[] = {Rest(0),
                                  {.28f, 0, 0, -8, 35, -25, 20, 82, 50, 10, -15, 5},
                                  {.4f, 0, 0, 18, -25, 80, 5, 78, -20, 25, 38, 40},
                                  {.65f, 0, 0, 14, -20, 70, 5, 78, -10, 25, 35, 20},
                                  Rest(1)};
constexpr PoseKey shootKeys[] = {Rest(0),
                                 {.2f, 0, 0, -5, 30, 80, -25, 0, 92, 12, 20, 10},
                                 {.38f, 0, 0, -8, 42, 70, 10, 0, 98, 24, 22, 10},
                                 {.5f, 0, 0, -4, 42, 20, 50, 0, 92, 24, 22, 35},
                                 Rest(1)};
constexpr PoseKey flickKeys[] = {Rest(0),
                                 {.26f, .08f, 0, -10, 25, 120, 30, -25, 40, 20, -12, 10},
                                 {.4f, 0, 0, 14, -22, 85, 12, 55, 0, 35, 24, 45},
                                 {.65f, 0, 0, 10, -18, 75, 12, 50, 5, 30, 20, 20},
                                 Rest(1)};
constexpr PoseKey castKeys[] = {Rest(0),
                                {.25f, -.08f, 0, 12, 20, 30, 10, 20, 40, -10, 10, 10},
                                {.5f, .35f, 0, -10, -12, 115, 48, 8, 50, 62, 18, 60},
                                {.8f, .3f, 0, -8, -12, 110, 48, 14, 50, 58, 14, 45},
                                Rest(1)};
// The whirl ends at a Spin of -360, which looks like 0; a plain Rest would unwind the whole turn
// on the way.
constexpr PoseKey whirlKeys[] = {Rest(0),
                                 {.28f, -.1f, 0, 10, 45, 60, 60, 70, 50, 20, -22, 10, 30},
                                 {.58f, .3f, 0, 4, -25, 70, 65, 95, 10, 55, 25, 75, -360},
                                 {.78f, -.05f, 0, 14, -30, 55, 30, 110, -10, 35, 32, 25, -360},
                                 Rest(1, 0, -360)};
// The last key equals the first of smashKeys and releaseKeys, so the change from shoot02 to
// shoot02_2 shows no jump. Change all three together.
constexpr PoseKey chargeKeys[] = {Rest(0),
                                  {.25f, -.12f, 0, 16, 25, 25, 10, 30, 45, -10, 18, 15},
                                  {.55f, .3f, 0, -12, -14, 128, 52, 0, 40, 60, 20, 65},
                                  {1, .38f, 0, -10, -14, 132, 50, -6, 45, 64, 16, 50}};
constexpr PoseKey smashKeys[] = {{0, .38f, 0, -10, -14, 132, 50, -6, 45, 64, 16, 50},
                                 {.2f, 1.1f, 0, -18, 30, 165, 25, -55, 70, 35, -25, 20},
                                 {.33f, -.1f, 0, 26, -30, 70, 8, 105, -15, 40, 42, 75},
                                 {.7f, -.08f, 0, 20, -30, 55, 5, 112, -10, 35, 38, 25},
                                 Rest(1)};
constexpr PoseKey releaseKeys[] = {{0, .38f, 0, -10, -14, 132, 50, -6, 45, 64, 16, 50},
                                   {.2f, .7f, 0, -14, 30, 120, 25, -25, 95, 20, -15, 25},
                                   {.33f, .5f, 0, 10, -15, 92, 12, 55, 92, 22, 28, 80},
                                   {.7f, .35f, 0, 6, -12, 88, 14, 48, 85, 26, 22, 45},
                                   Rest(1)};
constexpr PoseKey summonKeys[] = {{0, 2.6f, 0, -8, 0, 60, 60, 0, 60, 60, 20, 85, -180},
                                  {.2f, 1.2f, 0, -4, 0, 60, 60, 0, 60, 60, 20, 85, -60},
                                  {.34f, -.16f, 0, 24, 0, 20, 40, 50, 10, 40, 38, 0},
                                  {.62f, .06f, 0, -8, -10, 110, 50, 0, 20, 40, 10, 30},
                                  Rest(1)};
constexpr PoseKey winKeys[] = {
    Rest(0), {.4f, .45f, 0, -8, -10, 135, 55, 0, 20, 55, 25, 50}, {.7f, 0, 0, -6, -10, 125, 55, 0, 20, 40, 8, 15}, Rest(1)};
constexpr PoseKey dizzyKeys[] = {{0, -.06f, 0, 18, 10, 5, 14, 70, 5, 14, 10, 0, 0, 10},
                                 {.5f, -.06f, 0, 14, -10, 5, 14, 70, 5, 14, 10, 0, 0, -10},
                                 {1, -.06f, 0, 18, 10, 5, 14, 70, 5, 14, 10, 0, 0, 10}};
// There is no return to Rest: the clip does not loop, so Sample holds the last key and the figure
// stays down.
constexpr PoseKey deathKeys[] = {Rest(0),
                                 {.3f, .35f, 35, -15, 0, 90, 50, 20, 90, 50, 30, 0},
                                 {.6f, -.22f, 80, 0, 0, 10, 70, 20, 10, 70, 15, -15},
                                 {1, -.25f, 78, 0, 0, 0, 75, 10, 0, 75, 10, -15}};
constexpr PoseKey tumbleKeys[] = {Rest(0),
                                  {.2f, .3f, -50, 0, 0, 0, 0, 0, 0, 0, 40, 70},
                                  {.5f, -.2f, -75, 0, 0, 0, 0, 0, 0, 0, -30, 20},
                                  {.75f, -.2f, -70, 0, 0, 0, 0, 0, 0, 0, 30, 60},
                                  Rest(1)};

// A chicken dashes, reels and is blown back in a somersault; or the same in reverse order.
constexpr PoseKey dashThenFlipKeys[] = {{0, 0, 0, 14, 0, 0, 0, 0, 0, 0, 48, 45},
                                        {.08f, .25f, 0, 14, 0, 0, 0, 0, 0, 0, -48, 60},
                                        {.17f, 0, 0, -12, 0, 0, 0, 0, 0, 0, 30, 30},
                                        {.33f, -.06f, 0, 14, 30, 0, 0, 0, 0, 0, 10, 0, 25, 16},
                                        {.5f, -.06f, 0, 14, -30, 0, 0, 0, 0, 0, 10, 0, -25, -16},
                                        {.64f, -.1f, 10, -10, 0, 0, 0, 0, 0, 0, 10, 50},
                                        {.96f, .3f, 360, 0, 0, 0, 0, 0, 0, 0, 40, 80},
                                        {1, 0, 360, 0, 0, 0, 0, 0, 0, 0, 6, 20}};
// After the somersault Fall stays at 360, since going back to 0 would turn the chicken over again.
constexpr PoseKey flipThenDashKeys[] = {{0, .3f, 0, -10, 0, 0, 0, 0, 0, 0, 10, 50},
                                        {.33f, .1f, 360, 0, 0, 0, 0, 0, 0, 0, 40, 80},
                                        {.5f, -.06f, 360, 14, 30, 0, 0, 0, 0, 0, 10, 0, 25, 16},
                                        {.67f, -.06f, 360, 14, -30, 0, 0, 0, 0, 0, 10, 0, -25, -16},
                                        {.83f, 0, 360, 14, 0, 0, 0, 0, 0, 0, 48, 45},
                                        {.92f, .25f, 360, 14, 0, 0, 0, 0, 0, 0, -48, 60},
                                        {1, 0, 360, 14, 0, 0, 0, 0, 0, 0, 48, 45}};

struct PoseClip {
    PoseKeys keys;
    float seconds;  // of one pass through the keys
    bool loops = false;
};

// Finds the two keys around the time and blends every channel between them, easing in and out of
// the keys. In swingKeys at .34, halfway from .28 to .4, Right is 110, the middle of 150 and 70.
PoseKey Sample(const PoseClip& clip, float seconds) {
    float time = seconds / clip.seconds;
    time = clip.loops ? time - std::floor(time) : std::clamp(time, 0.f, 1.f);
    // The search skips the first key and falls back to the last, so next[-1] exists even at time
    // 0. It needs at least two keys, in rising order of time.
    auto next = std::find_if(clip.keys.begin() + 1, clip.keys.end() - 1, [&](auto& key) { return key[Time] >= time; });
    float blend = SmoothStep(next[-1][Time], next[0][Time], time);
    PoseKey pose;
    for (std::size_t c = 0; c < Channels; ++c) pose[c] = Lerp(next[-1][c], next[0][c], blend);
    return pose;
}

class FigureRig final : public Rig {
public:
    explicit FigureRig(const Appearance& appearance) : appearance(appearance) {}
    std::size_t JointCount() const override { return FigureJoints; }

    void Pose(std::string_view name, float seconds, std::span<AffineTransform> joints) const override {
        PoseClip clip = appearance.body == FigureBody::Chicken ? ChickenClip(name) : UnitClip(name);
        PoseKey pose = Sample(clip, seconds);
        auto local = appearance.IsQuadruped() ? QuadrupedJoints(pose) : BipedJoints(pose);
        // The eyes close for the last .12 of every 3.2 seconds, but only in idle, which is
        // recognized by the address of its table. A Fall over 50 also closes them, as in death.
        bool blinking = clip.keys.data() == idleKeys && std::fmod(seconds, 3.2f) > 3.08f;
        if (blinking || pose[Fall] > 50) local[Eyes] = Scale({1, .12f, 1.02f});
        for (std::size_t j = 0; j < FigureJoints; ++j) {
            Vector3 pivot = JointPivot(appearance, FigureJoint(j));
            // Turns the joint about its pivot, then applies the parent's finished transform. With
            // no local motion, the two moves cancel and the joint just follows its parent.
            joints[j] = (j ? joints[bones[j].parent] : AffineTransform()) * Move(pivot) * local[j] * Move(-pivot);
        }
    }

private:
    using LocalJoints = std::array<AffineTransform, FigureJoints>;

    // The body is tested before the job, so a dragon thrusts whatever its job is. A golem above
    // scale 1.4 swings from overhead, a smaller one thrusts.
    PoseKeys AttackKeys() const {
        if (appearance.IsQuadruped() || appearance.body == FigureBody::Dragon || appearance.body == FigureBody::Ballista)
            return thrustKeys;
        if (appearance.body == FigureBody::Golem) return appearance.scale > 1.4f ? PoseKeys(swingKeys) : thrustKeys;
        if (appearance.job >= EJob::Magic) return flickKeys;
        if (appearance.job == EJob::Ranged) return shootKeys;
        return appearance.body == FigureBody::Soldier ? PoseKeys(thrustKeys) : swingKeys;
    }

    PoseClip UnitClip(std::string_view name) const {
        bool melee = appearance.job <= EJob::Melee, mounted = appearance.body == FigureBody::Ballista;
        // A ballista uses its one-second attack for the shoot clips too. In the 1.5 seconds of
        // shoot02_2, it then holds the final Rest for the last half second.
        if (name == "attack" || (mounted && name.starts_with("shoot"))) return {AttackKeys(), 1};
        if (name == "move01") return {runKeys, .55f, true};
        if (name == "shoot01")
            return {melee ? PoseKeys(whirlKeys) : appearance.job == EJob::Ranged ? PoseKeys(shootKeys) : castKeys, 1.2f};
        if (name == "shoot02") return {chargeKeys, 1};
        if (name == "shoot02_2") return {melee ? PoseKeys(smashKeys) : releaseKeys, 1.5f};
        if (name == "summon") return {summonKeys, 1};
        if (name == "win") return {winKeys, 1.2f, true};
        if (name == "condition") return {dizzyKeys, 1.2f, true};
        if (name == "death") return {deathKeys, 1};
        return {idleKeys, 1.6f, true};
    }

    static PoseClip ChickenClip(std::string_view name) {
        if (name == "move03") return {runKeys, .25f, true};
        if (name == "move02" || name == "goal") return {runKeys, 1 / 3.f, true};
        if (name == "move01") return {runKeys, .5f, true};
        if (name == "move04") return {tumbleKeys, 2};
        if (name == "moveE") return {dashThenFlipKeys, 2};
        if (name == "moveF") return {flipThenDashKeys, 2};
        // This test has to precede the one for the prefix "win", which also matches "win04".
        if (name == "win04") return {dizzyKeys, 2 / 3.f, true};
        if (name == "stand02" || name.starts_with("win")) return {winKeys, 1, true};
        return {idleKeys, 1.6f, true};
    }

    LocalJoints BipedJoints(PoseKey k) const {
        // Just hips and chest get a motion, and the other joints follow them. Lift below .5 is
        // ignored, so the machine does not hop in win but still drops in for summon, from 2.1. A
        // Lean of 18 pushes the stock back by .27.
        if (appearance.body == FigureBody::Ballista)
            return {Move({0, std::max(k[Lift] - .5f, 0.f), 0}) * Roll(k[Fall] * .4f), Move({0, 0, k[Lean] * -.015f})};
        if (appearance.body == FigureBody::Chicken || appearance.body == FigureBody::Dragon) {
            // Both wings open alike. At rest a dragon's are at 6 * .7 - 14 = -9.8 degrees, and at
            // full breath, with Wind 11 and Sway 1, at 1.7, so breathing beats them slowly.
            k[RightOut] = k[LeftOut] = appearance.body == FigureBody::Dragon ? k[Wind] * .7f + k[Sway] * 8 - 14 : k[Wind];
            k[Right] = k[Left] = 0;
            k[Twist] *= .3f;
        }
        // A spark hovers: at full breath this adds 1 * .012 * 11 = .13 to its height. It stops as
        // soon as the figure begins to fall.
        if (appearance.body == FigureBody::Spark && k[Fall] == 0) k[Lift] += k[Sway] * .012f * k[Wind];
        // Entries follow the order of FigureJoint. The head takes back .8 of the chest's lean and
        // twist, so the face keeps looking ahead. The hands undo their arm's turn first: with
        // Right 150 and Grip -45, the arm pitches by -150 and the hand by 15, which leaves -135,
        // or Grip - 90.
        return {Move({0, k[Lift], 0}) * Yaw(k[Spin]) * Pitch(-k[Fall]),
                Yaw(k[Twist]) * Pitch(k[Lean]) * Roll(k[Sway]),
                Pitch(-6 - k[Lean] * .8f) * Yaw(-k[Twist] * .8f) * Roll(k[Sway]),  // chin up, for a camera that looks down
                {},
                Pitch(k[Wind] * .4f),
                Pitch(k[Wind]),
                Pitch(-k[Right]) * Roll(k[RightOut]),
                Roll(-k[RightOut]) * Pitch(k[Right] + k[Grip] - 90) * Yaw(16),
                Pitch(-k[Left]) * Roll(-k[LeftOut]),
                Roll(k[LeftOut]) * Pitch(k[Left] - 90),
                Pitch(-k[Stride]),
                Pitch(k[Stride])};
    }

    // Lunges where a biped leans, rears where it raises its weapon, and falls onto its side.
    static LocalJoints QuadrupedJoints(const PoseKey& k) {
        // Rearing starts when Right passes 85: 135 in win gives 40 degrees, while 38 at rest gives
        // none.
        float rear = std::max(k[Right] - 85, 0.f) * .8f;
        // The hips pitch back about the haunches and carry the front legs up. The hind legs turn
        // by the same angle the other way and so stay upright. Stride moves diagonal pairs
        // together, as in a trot.
        return {Move({0, k[Lift], k[Lean] * .025f}) * Yaw(k[Spin]) * Roll(k[Fall]) * Pitch(-rear),
                Pitch(k[Lean] * .2f),
                Pitch(k[Lean] * .6f - 8 + rear * .5f) * Roll(k[Sway] * 2),
                {},
                Pitch(k[Wind] * .3f),
                Pitch(k[Wind] * .4f) * Yaw(k[Sway] * 18 - 6),
                Pitch(k[Stride] - rear),
                {},
                Pitch(-k[Stride] - rear),
                {},
                Pitch(rear - k[Stride]),
                Pitch(rear + k[Stride])};
    }

    Appearance appearance;
};

}  // namespace

// Mesh builders and the rig read the same table, so moving a pivot shifts both the geometry built
// on it and the point it turns about. The figure's scale is not included.
Vector3 JointPivot(const Appearance& appearance, FigureJoint joint) {
    return appearance.IsQuadruped() ? bones[joint].quadruped : bones[joint].biped;
}

// The rig keeps its own copy of the appearance, so the argument need not outlive the call.
Shared<const Rig> MakeFigureRig(const Appearance& appearance) { return MakeShared<FigureRig>(appearance); }

}  // namespace rt::models
