#include "engine/physics/physics_2d.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/scene_object.h"

namespace Engine {
namespace {

/// The simulation is made for things of a few metres, the world for pixels.
constexpr float UnitsPerMetre = 100;
constexpr float Gravity = 9.81f;
constexpr float RadiansPerDegree = std::numbers::pi_v<float> / 180;

/// The simulation ends the program over a number that is none, or that becomes infinite in it.
float Sane(float value) {
    constexpr float Most = 1e6f;
    return std::isnan(value) ? 0 : std::clamp(value, -Most, Most);
}

b2Vec2 ToMetres(Vector2 v) { return {Sane(v.X / UnitsPerMetre), Sane(v.Y / UnitsPerMetre)}; }
Vector2 ToUnits(b2Vec2 v) { return {v.x * UnitsPerMetre, v.y * UnitsPerMetre}; }

/// From -180 to 180 degrees, where half a turn has the shorter of its two quaternions.
float AngleOf(const Transform& transform) { return std::remainder(transform.EulerAngles().Z, 360.f); }

}  // namespace

Physics2D::Physics2D() : _world(std::make_unique<b2World>(b2Vec2(0, -Gravity / UnitsPerMetre))) {
    // A pendulum at its turning point looks as if it were at rest.
    _world->SetAllowSleeping(false);
    b2BodyDef fixed;
    _ground = _world->CreateBody(&fixed);
}

Physics2D::~Physics2D() = default;

void Physics2D::Add(Rigidbody2D& body) {
    b2BodyDef definition;
    _bodies.push_back({&body, _world->CreateBody(&definition), 0});
}

void Physics2D::Remove(Rigidbody2D& body) {
    auto known = std::ranges::find(_bodies, &body, &Body::Owner);
    if (known == _bodies.end()) return;
    // Its joints go with it.
    for (Hinge& hinge : _hinges)
        if (hinge.Simulated && hinge.Simulated->GetBodyB() == known->Simulated) hinge.Simulated = nullptr;
    _world->DestroyBody(known->Simulated);
    _bodies.erase(known);
}

void Physics2D::Add(Hinge2D& hinge) { _hinges.push_back({&hinge, nullptr, 0}); }

void Physics2D::Remove(Hinge2D& hinge) {
    auto known = std::ranges::find(_hinges, &hinge, &Hinge::Owner);
    if (known == _hinges.end()) return;
    if (known->Simulated) _world->DestroyJoint(known->Simulated);
    _hinges.erase(known);
}

void Physics2D::BeforeStep(Body& body) {
    Rigidbody2D& owner = *body.Owner;
    b2Body& simulated = *body.Simulated;
    Transform& transform = *owner.Transform();
    simulated.SetType(owner._isKinematic ? b2_kinematicBody : b2_dynamicBody);
    if (body.Version != transform.Version())
        simulated.SetTransform(ToMetres(transform.Position().XY()), Sane(AngleOf(transform)) * RadiansPerDegree);
    // Something of a hand's breadth: on a hinge further away the weight alone decides.
    float mass = std::max(Sane(owner.Mass()), Rigidbody2D::LeastMass);
    b2MassData weight{mass, b2Vec2_zero, mass * 0.01f};
    simulated.SetMassData(&weight);
    simulated.SetGravityScale(Sane(owner._gravityScale));
    simulated.SetLinearDamping(std::max(Sane(owner._drag), 0.f));
    simulated.SetAngularDamping(std::max(Sane(owner._angularDrag), 0.f));
    simulated.SetLinearVelocity(ToMetres(owner._velocity));
    simulated.SetAngularVelocity(Sane(owner._angularVelocity) * RadiansPerDegree);
}

void Physics2D::AfterStep(Body& body) {
    Rigidbody2D& owner = *body.Owner;
    if (owner._isKinematic && owner._velocity == Vector2() && owner._angularVelocity == 0) return;
    Transform& transform = *owner.Transform();
    owner._velocity = ToUnits(body.Simulated->GetLinearVelocity());
    owner._angularVelocity = body.Simulated->GetAngularVelocity() / RadiansPerDegree;
    Vector2 place = ToUnits(body.Simulated->GetPosition());
    Vector3 turned = transform.EulerAngles();
    turned.Z = std::remainder(body.Simulated->GetAngle() / RadiansPerDegree, 360.f);
    transform.Position({place.X, place.Y, transform.Position().Z});
    transform.EulerAngles(turned);
    body.Version = transform.Version();
}

void Physics2D::Hang(Hinge& hinge) {
    auto body = std::ranges::find(_bodies, hinge.Owner->GameObject(),
                                  [](const Body& candidate) { return candidate.Owner->GameObject(); });
    if (body == _bodies.end()) return;
    const bool hangs = !body->Owner->IsKinematic();
    const Ref<Transform> around = hinge.Owner->Transform()->Parent();
    const std::uint64_t version = around ? around->Version() : 0;
    const bool wasCarriedOff = std::exchange(hinge.Version, version) != version;
    if (hinge.Simulated && (!hangs || wasCarriedOff)) _world->DestroyJoint(std::exchange(hinge.Simulated, nullptr));
    if (hinge.Simulated || !hangs) return;
    Vector3 place = hinge.Owner->Transform()->PointToWorld(Vector3(hinge.Owner->Anchor()));
    b2RevoluteJointDef definition;
    definition.Initialize(_ground, body->Simulated, ToMetres(place.XY()));
    hinge.Simulated = _world->CreateJoint(&definition);
}

void Physics2D::Physics() {
    if (_bodies.empty()) return;
    for (Body& body : _bodies) BeforeStep(body);
    for (Hinge& hinge : _hinges) Hang(hinge);
    _world->Step(Application::Current().Clock.FixedDeltaTime(), 8, 3);
    for (Body& body : _bodies) AfterStep(body);
}

}  // namespace Engine
