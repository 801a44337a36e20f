#include "runtime/navigation/nav_agent.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(NavAgent)

namespace {

std::vector<NavAgent*> agents;

// Turns a push against the way to the side that it leans to, except for a rest of at most `most`.
Vector3 Sidestep(Vector3 push, Vector3 way, float most) {
    float against = -Dot(push, way);
    if (against <= 0) return push;
    Vector3 left(-way.z, 0, way.x);
    return push + left * std::copysign(against, Dot(push, left)) + way * std::max(0.f, against - most);
}

}  // namespace

void NavAgent::OnEnable() {
    agents.push_back(this);
    path.corners.reserve(8);
}

void NavAgent::OnDisable() {
    std::erase(agents, this);
    ResetPath();
}

void NavAgent::SetDestination(Vector3 point) {
    pathIsStale |= !hasDestination || point != destination;
    destination = point;
    hasDestination = true;
}

void NavAgent::ResetPath() {
    hasDestination = false;
    velocity = {};
}

bool NavAgent::CalculatePath(Vector3 to, NavPath& result) const {
    if (IsWorking()) return NavField::CalculatePath(GetTransform().Position(), to, result);
    result.status = NavPathStatus::Invalid;
    result.corners.clear();
    return false;
}

void NavAgent::Move(float seconds) {
    velocity = {};
    if (!hasDestination || isStopped || !updatePosition || speed <= 0) return;
    auto& transform = GetTransform();
    if (pathIsStale || transform.Position() != lastPosition) {
        if (!CalculatePath(destination, path)) return;
        pathIsStale = false;
        nextCorner = 1;
        lastPosition = path.corners.front();
    }
    Vector3 position = lastPosition;
    for (float left = speed * seconds; left > 0 && nextCorner < path.corners.size();) {
        Vector3 toCorner = path.corners[nextCorner] - position;
        float distance = toCorner.Length() - (nextCorner + 1 == path.corners.size() ? stoppingDistance : 0);
        position += toCorner.Normalized() * std::clamp(distance, 0.f, left);
        if (distance <= left) ++nextCorner;
        left -= std::max(distance, 0.f);
    }
    velocity = (position - lastPosition) / seconds;
    transform.SetPosition(position);
    lastPosition = transform.Position();
    hasDestination = nextCorner < path.corners.size();
}

void NavAgent::Separate(float seconds) {
    constexpr float pushPerOverlap = 5, leastPush = 0.5f;
    // Of its speed. A walking agent is pushed less than it walks, so it gets through any crowd.
    constexpr float walkingShare = 0.8f, opposingShare = 0.3f, busyShare = 0.1f;
    constexpr std::size_t block = 8;
    using Block = float __attribute__((ext_vector_type(block)));
    struct Body {
        NavAgent* agent;
        Vector3 position, push, ownPush;  // velocities, by other groups and by its own
        float clearance;
        int priority;
    };
    auto pushApart = [](Body& a, Body& b, std::size_t number) {
        Vector3 away(a.position.x - b.position.x, 0, a.position.z - b.position.z);
        float distance = away.Length();
        // On the same spot, the order of the agents decides the direction.
        away = distance > 1e-3f ? away / distance : Vector3(std::cos(float(number)), 0, std::sin(float(number)));
        Vector3 push = away * ((a.clearance + b.clearance - distance) * pushPerOverlap);
        bool sameGroup = a.agent->group == b.agent->group;
        if (a.priority >= b.priority) (sameGroup ? a.ownPush : a.push) += push;
        if (b.priority >= a.priority) (sameGroup ? b.ownPush : b.push) -= push;
    };
    static std::vector<Body> bodies;
    static std::vector<Block> x, z, clearances;  // of the bodies, to find overlaps block by block
    for (auto* values : {&x, &z, &clearances}) values->clear();
    bodies.clear();
    for (auto* agent : agents) {
        if (agent->clearance <= 0 || !agent->IsWorking()) continue;
        std::size_t number = bodies.size();
        auto& body = bodies.emplace_back(agent, agent->GetTransform().Position(), Vector3(), Vector3(), agent->clearance,
                                         agent->avoidancePriority);
        for (std::size_t i = 0; i < x.size(); ++i) {
            Block dx = body.position.x - x[i], dz = body.position.z - z[i], apart = body.clearance + clearances[i];
            auto overlaps = dx * dx + dz * dz < apart * apart;
            if (!__builtin_reduce_or(overlaps)) continue;
            for (std::size_t lane = 0; lane < block; ++lane)
                if (overlaps[lane]) pushApart(body, bodies[i * block + lane], number);
        }
        if (number % block == 0) {
            x.push_back(Block() + 1e9f);  // far away, until a body takes the lane
            z.emplace_back();
            clearances.emplace_back();
        }
        x.back()[number % block] = body.position.x;
        z.back()[number % block] = body.position.z;
        clearances.back()[number % block] = body.clearance;
    }

    for (auto& [agent, position, push, ownPush, clearance, priority] : bodies) {
        if (push == Vector3() && ownPush == Vector3()) continue;
        if (agent->velocity != Vector3()) {
            if (!agent->hasDestination) continue;  // it has just arrived; a push would make it miss its destination forever
            ownPush = Sidestep(ownPush, agent->velocity.Normalized(), agent->speed * opposingShare);
        }
        push += ownPush;
        float speed = std::min(push.Length(), agent->speed * (priority == 0 ? busyShare : walkingShare));
        if (!agent->updatePosition || speed < leastPush) continue;
        Vector3 goal = position + push.Normalized() * (speed * seconds);
        agent->GetTransform().SetPosition(NavField::Sample(goal, 1).value_or(position));
    }
}

void StepNavAgents() {
    float seconds = float(Clock::Delta());
    if (seconds == 0) return;
    for (auto* agent : agents)
        if (agent->IsWorking()) agent->Move(seconds);
    NavAgent::Separate(seconds);
}

}  // namespace rt
