#pragma once

#include "engine/core/ref.h"
#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"

namespace Engine {
class SceneObject;
}

/// Lines, planes and rectangles in space. A function that gives false found nothing, and says so with zero vectors.
namespace MathUtils {

using Engine::Vector3;

Vector3 AddVectorLength(Vector3 vector, float size);
Vector3 SetVectorLength(Vector3 vector, float size);

/// Directions and normals have length 1 wherever a function does not say otherwise.
Vector3 ProjectVectorOnPlane(Vector3 planeNormal, Vector3 vector);
Vector3 ProjectPointOnPlane(Vector3 planeNormal, Vector3 planePoint, Vector3 point);
float SignedDistancePlanePoint(Vector3 planeNormal, Vector3 planePoint, Vector3 point);
Vector3 ProjectPointOnLine(Vector3 linePoint, Vector3 lineVec, Vector3 point);
Vector3 ProjectPointOnLineSegment(Vector3 linePoint1, Vector3 linePoint2, Vector3 point);
Vector3 FindClosestPointOnLineSegment(Vector3 start, Vector3 end, Vector3 point);
/// 0 between the ends, 1 and 2 beyond the end of that number.
int PointOnWhichSideOfLineSegment(Vector3 linePoint1, Vector3 linePoint2, Vector3 point);

bool LinePlaneIntersection(Vector3& intersection, Vector3 linePoint, Vector3 lineVec, Vector3 planeNormal,
                           Vector3 planePoint);
/// The first line ends after `lineVec1`, of any length; the second goes on for ever.
bool LineLineIntersection(Vector3& intersection, Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2,
                          Vector3 lineVec2);
bool ClosestPointsOnTwoLines(Vector3& closestPointLine1, Vector3& closestPointLine2, Vector3 linePoint1,
                             Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2);
bool PlanePlaneIntersection(Vector3& linePoint, Vector3& lineVec, Vector3 plane1Normal, Vector3 plane1Position,
                            Vector3 plane2Normal, Vector3 plane2Position);
/// The point is the middle of the triangle.
void PlaneFrom3Points(Vector3& planeNormal, Vector3& planePoint, Vector3 pointA, Vector3 pointB, Vector3 pointC);

/// Segments that pass each other at a distance cross as well.
bool AreLineSegmentsCrossing(Vector3 pointA1, Vector3 pointA2, Vector3 pointB1, Vector3 pointB2);
/// A and C are opposite corners; the border is inside.
bool IsPointInRectangle(Vector3 point, Vector3 rectA, Vector3 rectC, Vector3 rectB, Vector3 rectD);
/// The corners in order round the rectangle.
bool IsLineInRectangle(Vector3 linePoint1, Vector3 linePoint2, Vector3 rectA, Vector3 rectB, Vector3 rectC,
                       Vector3 rectD);

/// From the pointer to what the main camera shows there, in pixels; for a circle to its border, below 0 inside.
float MouseDistanceToLine(Vector3 linePoint1, Vector3 linePoint2);
float MouseDistanceToCircle(Vector3 point, float radius);

/// The acceleration of a point whose position is given once per call; false until there are enough samples. There is
/// one sampler in the game, as long as the first call wanted it.
bool LinearAcceleration(Vector3& vector, Vector3 position, int samples);

/// Turns the object so that its own forward and up directions, given last, lie along the wanted ones.
void LookRotationExtended(const Engine::Ref<Engine::SceneObject>& gameObject, Vector3 alignWithVector,
                          Vector3 alignWithNormal, Vector3 customForward, Vector3 customUp);
/// The same, and moves it so that its own `trianglePosition` comes to `alignWithPosition`.
void PreciseAlign(const Engine::Ref<Engine::SceneObject>& gameObject, Vector3 alignWithVector, Vector3 alignWithNormal,
                  Vector3 alignWithPosition, Vector3 triangleForward, Vector3 triangleNormal, Vector3 trianglePosition);
void VectorsToTransform(const Engine::Ref<Engine::SceneObject>& gameObject, Vector3 positionVector,
                        Vector3 directionVector, Vector3 normalVector);

}  // namespace MathUtils
