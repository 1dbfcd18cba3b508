#pragma once

#include <memory>
#include <vector>

#include "engine/core/application.h"
#include "engine/physics/rigidbody_2d.h"

class b2Body;
class b2Joint;
class b2World;

namespace Engine {

/// Moves all two-dimensional bodies, in fixed steps of game time.
class Physics2D : public FrameModule {
  public:
    Physics2D();
    ~Physics2D() override;

    void Add(Rigidbody2D& body);
    void Remove(Rigidbody2D& body);
    void Add(Hinge2D& hinge);
    void Remove(Hinge2D& hinge);

    void Physics() override;

  private:
    struct Body {
        Rigidbody2D* Owner;
        b2Body* Simulated;
        /// Of the transform, when it was last written here.
        std::uint64_t Version;
    };
    struct Hinge {
        Hinge2D* Owner;
        /// None as long as the object has no body.
        b2Joint* Simulated;
        /// Of what is around its object, in the last step.
        std::uint64_t Version;
    };

    void BeforeStep(Body& body);
    void AfterStep(Body& body);
    void Hang(Hinge& hinge);

    std::unique_ptr<b2World> _world;
    b2Body* _ground;
    std::vector<Body> _bodies;
    std::vector<Hinge> _hinges;
};

}  // namespace Engine
