#pragma once

#include <compare>
#include <set>
#include <vector>

#include "engine/core/application.h"
#include "engine/physics/collider.h"

namespace Engine {

/// Finds out, in every physics step, which colliders have met and parted.
class Colliders : public FrameModule {
  public:
    void Add(Collider& collider);
    /// Nobody is told: a body that is destroyed or switched off inside a volume does not leave it.
    void Remove(Collider& collider);
    void Ignore(Ref<Collider> one, Ref<Collider> other);
    /// Of two objects.
    bool AreTouching(InstanceId one, InstanceId other) const;

    void Physics() override;

    /// What a line from `eye` straight ahead meets, the nearest first.
    std::vector<Ref<Collider>> Ahead(Vector3 eye, Quaternion rotation);

  private:
    struct Body {
        Collider* Owner;
        Collider::Shape Shape;
        Vector3 Min, Max;
    };
    /// The one with the smaller id first.
    struct Pair {
        Ref<Collider> One, Other;

        Pair(Ref<Collider> one, Ref<Collider> other)
            : One(one.Id() < other.Id() ? one : other), Other(one.Id() < other.Id() ? other : one) {}
        friend auto operator<=>(const Pair& a, const Pair& b) {
            auto first = a.One.Id() <=> b.One.Id();
            return first != 0 ? first : a.Other.Id() <=> b.Other.Id();
        }
        friend bool operator==(const Pair& a, const Pair& b) { return a <=> b == 0; }
        bool Has(InstanceId id) const { return One.Id() == id || Other.Id() == id; }
        /// False also when one of them is gone.
        bool IsTrigger() const { return One && Other && (One->IsTrigger() || Other->IsTrigger()); }
    };
    using Message = void (Component::*)(Ref<Collider>);

    static void Update(Body& body);
    static bool Overlap(const Collider::Shape& a, const Collider::Shape& b);
    std::vector<Pair> FindPairs();
    static void Tell(const Pair& pair, Message message);

    std::vector<Body> _bodies;
    std::vector<Pair> _touching;
    std::set<Pair> _ignored;
};

}  // namespace Engine
