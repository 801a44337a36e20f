#include "runtime/navigation/nav_agent.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(NavAgent)

namespace {

std::vector<NavAgent*> agents;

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

void StepNavAgents() {
    float seconds = float(Clock::Delta());
    if (seconds == 0) return;
    for (auto* agent : agents)
        if (agent->IsWorking()) agent->Move(seconds);
}

}  // namespace rt
