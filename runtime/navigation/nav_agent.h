// Walks its object across the NavField at constant speed, straight from corner to corner. Agents move after Update, and then
// those that stand too close are pushed apart. They never rotate their object.
#pragma once
#include "runtime/navigation/nav_field.h"
#include "runtime/object/component.h"

namespace rt {

class NavAgent : public Component {
    COMPONENT(NavAgent, Component)
    FIELDS(speed, stoppingDistance, radius, height, clearance)

public:
    // The path is computed at the next move, and again whenever something else has moved the object.
    void SetDestination(Vector3 point);
    void ResetPath();
    // From the object's current position. Returns false if the agent is disabled or there is no field.
    bool CalculatePath(Vector3 to, NavPath& result) const;

    float speed = 3.5f;
    float stoppingDistance = 0;
    bool isStopped = false;      // keeps the path
    bool updatePosition = true;  // while false the object is not moved; afterwards it continues from where it is
    Vector3 velocity;            // of the last move, without pushes

    float clearance = 0;         // two agents keep the sum of their clearances apart; 0 takes no part
    int avoidancePriority = 50;  // an agent yields only to those with the same or a lower number; at 0 it yields slowly
    int group = 0;               // a walking agent steps around its own group, and is held up by others

    // Stored for game code; they do not affect movement.
    float radius = 0.5f, height = 2, angularSpeed = 120, acceleration = 8;
    int obstacleAvoidance = 4;
    bool updateRotation = true, updateUpAxis = true;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend void StepNavAgents();
    void Move(float seconds);
    static void Separate(float seconds);

    Vector3 destination, lastPosition;
    bool hasDestination = false, pathIsStale = false;
    NavPath path;
    std::size_t nextCorner = 0;
};

// Called once per frame.
void StepNavAgents();

}  // namespace rt
