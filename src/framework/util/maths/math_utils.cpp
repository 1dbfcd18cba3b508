/*
 * Small numeric helpers, angle arithmetic and conversions for rotations and matrices. Every
 * wrapping of degrees runs through the scalar ClosestRotation: the clamps merely choose 0 or 180
 * as the current angle, and the vector forms treat each axis by itself. Angles from dot products
 * share one guarded arc cosine. The functions keep no state between calls.
 */
#include "framework/util/maths/math_utils.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <numbers>
#include <stdexcept>

#include "framework/util/maths/math_extensions.h"
#include "framework/util/maths/vector3_extension.h"

namespace MathUtils {
namespace {

constexpr float RadToDeg = 57.29578f;

/// Rounding takes the product of unit vectors a little beyond 1.
double SafeAcos(double cosine) { return std::acos(std::clamp(cosine, -1.0, 1.0)); }

}  // namespace

int FindIndexOfHighest(std::span<const float> array) {
    int best = -1;
    float highest = 0;
    for (std::size_t i = 0; i < array.size(); ++i) {
        // The tiny addend lets 0 pass the starting 0 and is lost in rounding on ordinary values:
        // {2, 5, 5} gives 1. Negative numbers and NaN do not pass.
        if (!(array[i] + std::numeric_limits<float>::denorm_min() > highest)) continue;
        best = static_cast<int>(i);
        highest = array[i];
    }
    return best;
}

int IntLength(int i) {
    if (i < 0) throw std::out_of_range("a negative number has no length");
    return MathExtensions::AbsLength(i);
}
int HexToInt(char32_t digit) {
    if (digit >= '0' && digit <= '9') return static_cast<int>(digit - '0');
    if (digit >= 'a' && digit <= 'f') return static_cast<int>(digit - 'a') + 10;
    if (digit >= 'A' && digit <= 'F') return static_cast<int>(digit - 'A') + 10;
    return -1;
}
// Takes 0 to 15; 11 becomes 'b'.
char IntToHex(int n) { return static_cast<char>(n <= 9 ? '0' + n : 'a' + n - 10); }

int GetDecimalPlaces(double value) {
    int places = 0;
    // 0.25 becomes 2.5, then 25, which makes 2 places.
    for (; places <= 9 && value - std::floor(value) > 1e-10; value *= 10) ++places;
    return places;
}

bool ApproxEquals(double d1, double d2) { return std::abs(d1 - d2) < std::abs(d1) * 0.000001; }
// Strict, so an epsilon of 0 refuses even equal values.
bool ApproximatelyEqual(float a, float b, float epsilon) { return std::abs(a - b) < epsilon; }
bool ApproximatelyEqual(Vector3 a, Vector3 b, float epsilon) {
    return ApproximatelyEqual(a.X, b.X, epsilon) && ApproximatelyEqual(a.Y, b.Y, epsilon) &&
           ApproximatelyEqual(a.Z, b.Z, epsilon);
}
float VectorDistanceSquared(Vector3 a, Vector3 b) { return Vector3Extension::DistanceSquared(a, b); }
// A distance of exactly `maxRange` is outside.
bool IsWithinRange(Vector3 a, Vector3 b, float maxRange) { return VectorDistanceSquared(a, b) < maxRange * maxRange; }

float ConvertRange(float originalStart, float originalEnd, float newStart, float newEnd, float value) {
    // Nothing is clamped: 15 from 0..10 into 100..200 gives 250. The original ends must differ, as
    // their distance divides.
    float scale = (newEnd - newStart) / (originalEnd - originalStart);
    return (value - originalStart) * scale + newStart;
}
float Round(float value, int digits) {
    float step = std::pow(10.0f, static_cast<float>(digits));
    return std::nearbyint(step * value) / step;
}
int GreatestCommonDivisor(int a, int b) {
    // In 64 bits, because the smallest number has no remainder by -1 in 32.
    for (std::int64_t rest; b != 0; b = static_cast<int>(rest)) {
        rest = static_cast<std::int64_t>(a) % b;
        a = b;
    }
    // The sign can be negative: 4 and -2 give -2.
    return a;
}
int NumberOfSetBits(int i) { return std::popcount(static_cast<unsigned>(i)); }
float LinearFunction2DBasic(float x, float Qx, float Qy) { return Qy / Qx * x; }
float LinearFunction2DFull(float x, float Px, float Py, float Qx, float Qy) {
    return (x - Px) * ((Qy - Py) / (Qx - Px)) + Py;
}

float DegToRad(float degrees) { return degrees * 0.017453292f; }

float ClampDegrees180(float rotation) { return ClosestRotation(rotation, 0); }
Vector3 ClampDegrees180(Vector3 rotation) { return ClosestRotation(rotation, {0, 0, 0}); }
// At most half a turn from 180 means 0 to 360: -90 becomes 270.
float ClampDegrees360(float rotation) { return ClosestRotation(rotation, 180); }
Vector3 ClampDegrees360(Vector3 rotation) { return ClosestRotation(rotation, {180, 180, 180}); }

float ClosestRotation(float wantedRotation, float currentRotation) {
    double turn = static_cast<double>(wantedRotation) - currentRotation;
    // What is near enough comes back untouched, without rounding; so do NaN and infinity.
    if (!std::isfinite(turn) || std::abs(turn) <= 180) return wantedRotation;
    // The remainder keeps its sign and stays within one turn, so one correction is enough: 10 near
    // 350 goes from -340 to 20 and gives 370.
    turn = std::fmod(turn, 360);
    if (turn > 180) turn -= 360;
    if (turn < -180) turn += 360;
    return static_cast<float>(currentRotation + turn);
}
Vector3 ClosestRotation(Vector3 wantedRotation, Vector3 currentRotation) {
    return {ClosestRotation(wantedRotation.X, currentRotation.X), ClosestRotation(wantedRotation.Y, currentRotation.Y),
            ClosestRotation(wantedRotation.Z, currentRotation.Z)};
}

float DegreesDifference(Quaternion a, Quaternion b) {
    // For unit quaternions the product is the cosine of half the angle, hence the 2. A quaternion
    // and its negative are the same rotation, hence the abs.
    return 2 * static_cast<float>(SafeAcos(std::abs(Engine::Dot(a, b)))) * RadToDeg;
}
// A times the result gives B, so the order of the factors matters.
Quaternion SubtractRotation(Quaternion B, Quaternion A) { return A.Inverse() * B; }
Vector3 GetForwardVector(Quaternion q) { return q.Rotate({0, 0, 1}); }
Vector3 GetUpVector(Quaternion q) { return q.Rotate({0, 1, 0}); }
Vector3 GetRightVector(Quaternion q) { return q.Rotate({1, 0, 0}); }

Quaternion QuaternionFromMatrix(const Matrix& matrix) {
    // matrix[0] is not read: the right axis follows from the other two, so mirroring is lost.
    const auto& forward = matrix[2];
    const auto& up = matrix[1];
    return Quaternion::LookRotation({forward[0], forward[1], forward[2]}, {up[0], up[1], up[2]});
}
Vector3 PositionFromMatrix(const Matrix& matrix) { return {matrix[3][0], matrix[3][1], matrix[3][2]}; }

float SignedDotProduct(Vector3 vectorA, Vector3 vectorB, Vector3 normal) {
    return Dot(Cross(normal, vectorA), vectorB);
}
float SignedVectorAngle(Vector3 referenceVector, Vector3 otherVector, Vector3 normal) {
    float lengths = std::sqrt(referenceVector.SquaredLength() * otherVector.SquaredLength());
    // Vectors without length have no angle, and dividing by 0 would give NaN.
    if (lengths < 1e-15f) return 0;
    float angle = static_cast<float>(SafeAcos(Dot(referenceVector, otherVector) / lengths)) * RadToDeg;
    // Exactly opposite vectors give 0 here and so +180.
    return SignedDotProduct(referenceVector, otherVector, normal) >= 0 ? angle : -angle;
}
float AngleVectorPlane(Vector3 vector, Vector3 normal) {
    // Positive on the side the normal points to, 0 in the plane.
    return static_cast<float>(std::numbers::pi / 2 - SafeAcos(Dot(vector, normal)));
}
float DotProductAngle(Vector3 vec1, Vector3 vec2) { return static_cast<float>(SafeAcos(Dot(vec1, vec2))); }

}  // namespace MathUtils
