/*
 * Works out projections, distances and crossings for lines, segments, planes and rectangles, and
 * places objects by direction and point. The larger tests are built from the small ones: a line
 * against a rectangle asks about its two ends, then about crossings with the four edges, which
 * need the closest points of two lines and the side test. LinearAcceleration keeps samples between
 * calls, and the pointer distances read the main camera and the input.
 */
#include "framework/util/maths/math_geometry.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/input/input.h"

namespace MathUtils {
namespace {

/// Zero for what is too short to have a direction.
Vector3 Direction(Vector3 vector) {
    float length = vector.Length();
    return length > 0.00001f ? vector / length : Vector3();
}

Vector3 Pointer() { return Vector3(Engine::RunState<Engine::Input>().Pointer(), 0); }

struct Samples {
    std::vector<Vector3> Positions;
    std::vector<float> Times;
    int Taken = 0;
};

}  // namespace

Vector3 AddVectorLength(Vector3 vector, float size) {
    float length = vector.Length();
    // A vector of length 5 with size -2 is scaled by 3 / 5. The length divides, so it must not be
    // 0.
    return vector * ((length + size) / length);
}
Vector3 SetVectorLength(Vector3 vector, float size) { return Direction(vector) * size; }

Vector3 ProjectVectorOnPlane(Vector3 planeNormal, Vector3 vector) {
    return vector - planeNormal * Dot(planeNormal, vector);
}
Vector3 ProjectPointOnPlane(Vector3 planeNormal, Vector3 planePoint, Vector3 point) {
    // The negative distance leads back against the normal: a point 3 above the plane moves by -3
    // along it.
    return point + SetVectorLength(planeNormal, -SignedDistancePlanePoint(planeNormal, planePoint, point));
}
float SignedDistancePlanePoint(Vector3 planeNormal, Vector3 planePoint, Vector3 point) {
    return Dot(planeNormal, point - planePoint);
}
Vector3 ProjectPointOnLine(Vector3 linePoint, Vector3 lineVec, Vector3 point) {
    // The length of `lineVec` enters twice, so a vector of length 2 would move the foot four times
    // as far.
    return linePoint + lineVec * Dot(point - linePoint, lineVec);
}
Vector3 ProjectPointOnLineSegment(Vector3 linePoint1, Vector3 linePoint2, Vector3 point) {
    Vector3 projected = ProjectPointOnLine(linePoint1, Direction(linePoint2 - linePoint1), point);
    int side = PointOnWhichSideOfLineSegment(linePoint1, linePoint2, projected);
    return side == 0 ? projected : side == 1 ? linePoint1 : linePoint2;
}
Vector3 FindClosestPointOnLineSegment(Vector3 start, Vector3 end, Vector3 point) {
    Vector3 line = end - start;
    // Dividing by the squared length spares normalising: from (0,0,0) to (4,0,0), the point
    // (1,2,0) gives 4 / 16 = 0.25. The ends must differ.
    float share = Dot(point - start, line) / line.SquaredLength();
    return start + line * (share < 0 ? 0 : std::min(share, 1.0f));
}
int PointOnWhichSideOfLineSegment(Vector3 linePoint1, Vector3 linePoint2, Vector3 point) {
    Vector3 line = linePoint2 - linePoint1, toPoint = point - linePoint1;
    // On a segment from 0 to 4, 0 itself gives 1 while 4 still gives 0. NaN ends here as well.
    if (!(Dot(toPoint, line) > 0)) return 1;
    return toPoint.Length() > line.Length() ? 2 : 0;
}

bool LinePlaneIntersection(Vector3& intersection, Vector3 linePoint, Vector3 lineVec, Vector3 planeNormal,
                           Vector3 planePoint) {
    intersection = {};
    float slope = Dot(lineVec, planeNormal);
    if (slope == 0) return false;
    // The normal's length cancels out in the quotient, but `lineVec` must have length 1. A
    // negative distance goes backwards along the line.
    intersection = linePoint + SetVectorLength(lineVec, Dot(planePoint - linePoint, planeNormal) / slope);
    return true;
}
bool LineLineIntersection(Vector3& intersection, Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2,
                          Vector3 lineVec2) {
    intersection = {};
    Vector3 between = linePoint2 - linePoint1, normal = Cross(lineVec1, lineVec2);
    if (std::abs(Dot(between, normal)) >= 0.00001f) return false;
    float share = Dot(Cross(between, lineVec2), normal) / normal.SquaredLength();
    // Parallel lines make the normal zero and the share 0 / 0; NaN is refused only because the
    // test is negated.
    if (!(share >= 0 && share <= 1)) return false;
    intersection = linePoint1 + lineVec1 * share;
    return true;
}
bool ClosestPointsOnTwoLines(Vector3& closestPointLine1, Vector3& closestPointLine2, Vector3 linePoint1,
                             Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2) {
    closestPointLine1 = closestPointLine2 = {};
    float a = Dot(lineVec1, lineVec1), b = Dot(lineVec1, lineVec2), e = Dot(lineVec2, lineVec2);
    // The squared length of the cross product, so 0 for parallel lines. Vectors of any length
    // work, since their scale cancels out.
    float d = a * e - b * b;
    if (d == 0) return false;
    Vector3 r = linePoint1 - linePoint2;
    float c = Dot(lineVec1, r), f = Dot(lineVec2, r);
    closestPointLine1 = linePoint1 + lineVec1 * ((b * f - c * e) / d);
    closestPointLine2 = linePoint2 + lineVec2 * ((a * f - c * b) / d);
    return true;
}
bool PlanePlaneIntersection(Vector3& linePoint, Vector3& lineVec, Vector3 plane1Normal, Vector3 plane1Position,
                            Vector3 plane2Normal, Vector3 plane2Position) {
    linePoint = {};
    lineVec = Cross(plane1Normal, plane2Normal);
    // Lies in plane 2 at right angles to the common line, so walking along it from
    // `plane2Position` meets plane 1.
    Vector3 towardsLine = Cross(plane2Normal, lineVec);
    float slope = Dot(plane1Normal, towardsLine);
    // With unit normals the slope is the squared sine of the angle between the planes: below about
    // 4.4 degrees they count as parallel.
    if (!(std::abs(slope) > 0.006f)) return false;
    linePoint = plane2Position + towardsLine * (Dot(plane1Normal, plane1Position - plane2Position) / slope);
    return true;
}
void PlaneFrom3Points(Vector3& planeNormal, Vector3& planePoint, Vector3 pointA, Vector3 pointB, Vector3 pointC) {
    planeNormal = Direction(Cross(pointB - pointA, pointC - pointA));
    Vector3 middleAB = pointA + (pointB - pointA) * 0.5f, middleAC = pointA + (pointC - pointA) * 0.5f, ignored;
    // Two medians meet in the middle: (0,0,0), (3,0,0) and (0,3,0) give (1,1,0).
    ClosestPointsOnTwoLines(planePoint, ignored, middleAB, pointC - middleAB, middleAC, pointB - middleAC);
}

bool AreLineSegmentsCrossing(Vector3 pointA1, Vector3 pointA2, Vector3 pointB1, Vector3 pointB2) {
    Vector3 onA, onB;
    // Runs first because the side tests need its points. Parallel segments stop here as not
    // crossing, even where they overlap.
    return ClosestPointsOnTwoLines(onA, onB, pointA1, Direction(pointA2 - pointA1), pointB1,
                                   Direction(pointB2 - pointB1)) &&
           PointOnWhichSideOfLineSegment(pointA1, pointA2, onA) == 0 &&
           PointOnWhichSideOfLineSegment(pointB1, pointB2, onB) == 0;
}
bool IsPointInRectangle(Vector3 point, Vector3 rectA, Vector3 rectC, Vector3 rectB, Vector3 rectD) {
    Vector3 diagonal = rectC - rectA, ab = rectB - rectA, ad = rectD - rectA;
    Vector3 middle = rectA + AddVectorLength(diagonal, -diagonal.Length() * 0.5f);
    Vector3 onAB = ProjectPointOnLine(middle, Direction(ab), point);
    Vector3 onAD = ProjectPointOnLine(middle, Direction(ad), point);
    // The distance from the axis along AD is the offset along AB, hence the crosswise comparison.
    // Height above the plane is not removed and adds to both.
    return (point - onAD).Length() <= ab.Length() * 0.5f && (point - onAB).Length() <= ad.Length() * 0.5f;
}
bool IsLineInRectangle(Vector3 linePoint1, Vector3 linePoint2, Vector3 rectA, Vector3 rectB, Vector3 rectC,
                       Vector3 rectD) {
    // The ends catch a line wholly inside; the edges catch one that passes through with both ends
    // outside.
    return IsPointInRectangle(linePoint1, rectA, rectC, rectB, rectD) ||
           IsPointInRectangle(linePoint2, rectA, rectC, rectB, rectD) ||
           AreLineSegmentsCrossing(linePoint1, linePoint2, rectA, rectB) ||
           AreLineSegmentsCrossing(linePoint1, linePoint2, rectB, rectC) ||
           AreLineSegmentsCrossing(linePoint1, linePoint2, rectC, rectD) ||
           AreLineSegmentsCrossing(linePoint1, linePoint2, rectD, rectA);
}

float MouseDistanceToLine(Vector3 linePoint1, Vector3 linePoint2) {
    auto camera = Engine::Camera::Main();
    Vector3 closest = ProjectPointOnLineSegment(camera->WorldToScreenPoint(linePoint1),
                                                camera->WorldToScreenPoint(linePoint2), Pointer());
    // Pointer() has Z 0, so any Z left here would count as distance.
    closest.Z = 0;
    return (closest - Pointer()).Length();
}
float MouseDistanceToCircle(Vector3 point, float radius) {
    Vector3 middle = Engine::Camera::Main()->WorldToScreenPoint(point);
    middle.Z = 0;
    return (middle - Pointer()).Length() - radius;
}

bool LinearAcceleration(Vector3& vector, Vector3 position, int samples) {
    vector = {};
    // Two velocities are the least that show a change, and they take three positions.
    samples = std::max(samples, 3);
    auto& [positions, times, taken] = Engine::RunState<Samples>();
    // Sized once, by the first call; a later `samples` only moves the threshold below.
    if (positions.empty()) {
        positions.resize(static_cast<std::size_t>(samples));
        times.resize(static_cast<std::size_t>(samples));
    }
    std::rotate(positions.begin(), positions.begin() + 1, positions.end());
    std::rotate(times.begin(), times.begin() + 1, times.end());
    positions.back() = position;
    times.back() = static_cast<float>(Engine::Application::Current().Clock.GameTime());
    if (++taken < samples) return false;

    Vector3 sum;
    for (std::size_t i = 0; i + 2 < positions.size(); ++i) {
        float before = times[i + 1] - times[i], after = times[i + 2] - times[i + 1];
        // Two samples at the same game time have no velocity between them, so the result is
        // withheld until that pair has moved out.
        if (before == 0 || after == 0) return false;
        sum += (positions[i + 2] - positions[i + 1]) / after - (positions[i + 1] - positions[i]) / before;
    }
    vector = sum / static_cast<float>(positions.size() - 2) / (times.back() - times.front());
    return true;
}

void LookRotationExtended(const Engine::Ref<Engine::SceneObject>& gameObject, Vector3 alignWithVector,
                          Vector3 alignWithNormal, Vector3 customForward, Vector3 customUp) {
    // The inverse acts first and takes the object's own directions to the standard ones, which the
    // other factor then turns to the wanted ones; swapping the factors gives another rotation.
    gameObject->Transform()->Rotation(Engine::Quaternion::LookRotation(alignWithVector, alignWithNormal) *
                                      Engine::Quaternion::LookRotation(customForward, customUp).Inverse());
}
void PreciseAlign(const Engine::Ref<Engine::SceneObject>& gameObject, Vector3 alignWithVector, Vector3 alignWithNormal,
                  Vector3 alignWithPosition, Vector3 triangleForward, Vector3 triangleNormal,
                  Vector3 trianglePosition) {
    LookRotationExtended(gameObject, alignWithVector, alignWithNormal, triangleForward, triangleNormal);
    auto transform = gameObject->Transform();
    // Needs the new rotation, since PointToWorld depends on it: a point now at (2,0,0) and wanted
    // at (5,0,0) shifts the object by (3,0,0).
    transform->Position(transform->Position() + alignWithPosition - transform->PointToWorld(trianglePosition));
}
void VectorsToTransform(const Engine::Ref<Engine::SceneObject>& gameObject, Vector3 positionVector,
                        Vector3 directionVector, Vector3 normalVector) {
    gameObject->Transform()->Position(positionVector);
    gameObject->Transform()->Rotation(Engine::Quaternion::LookRotation(directionVector, normalVector));
}

}  // namespace MathUtils
