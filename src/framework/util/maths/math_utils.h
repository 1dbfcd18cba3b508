#pragma once

#include <array>
#include <cmath>
#include <optional>
#include <span>

#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"

/// Numbers, angles and rotations. Angles are degrees unless a function says radians; math_geometry.h has the lines,
/// planes and rectangles.
namespace MathUtils {

using Engine::Quaternion;
using Engine::Vector3;
/// Four columns of four.
using Matrix = std::array<std::array<float, 4>, 4>;

/// -1 when nothing is above or at 0; the first of equal ones.
int FindIndexOfHighest(std::span<const float> array);
/// Throws std::out_of_range for a negative number.
int IntLength(int i);
/// -1 for what is no hexadecimal digit.
int HexToInt(char32_t digit);
char IntToHex(int n);
/// 10 at most.
int GetDecimalPlaces(double value);

/// No value loses against any.
template <class T>
std::optional<T> Min(std::optional<T> a, std::optional<T> b) {
    return a && b ? std::min(*a, *b) : a ? a : b;
}
template <class T>
std::optional<T> Max(std::optional<T> a, std::optional<T> b) {
    return a && b ? std::max(*a, *b) : a ? a : b;
}

/// Relative to the first: nothing equals 0 this way.
bool ApproxEquals(double d1, double d2);
bool ApproximatelyEqual(float a, float b, float epsilon);
bool ApproximatelyEqual(Vector3 a, Vector3 b, float epsilon);
float VectorDistanceSquared(Vector3 a, Vector3 b);
bool IsWithinRange(Vector3 a, Vector3 b, float maxRange);

float ConvertRange(float originalStart, float originalEnd, float newStart, float newEnd, float value);
/// Halves go to the even neighbour.
float Round(float value, int digits);
int GreatestCommonDivisor(int a, int b);
int NumberOfSetBits(int i);
/// The line through the origin and Q.
float LinearFunction2DBasic(float x, float Qx, float Qy);
/// The line through P and Q.
float LinearFunction2DFull(float x, float Px, float Py, float Qx, float Qy);

float DegToRad(float degrees);
/// The same direction from -180 to 180.
float ClampDegrees180(float rotation);
Vector3 ClampDegrees180(Vector3 rotation);
/// The same direction from 0 to 360.
float ClampDegrees360(float rotation);
Vector3 ClampDegrees360(Vector3 rotation);
/// The wanted direction, written so that it is at most half a turn from the current one.
float ClosestRotation(float wantedRotation, float currentRotation);
Vector3 ClosestRotation(Vector3 wantedRotation, Vector3 currentRotation);

float DegreesDifference(Quaternion a, Quaternion b);
/// What turns A into B.
Quaternion SubtractRotation(Quaternion B, Quaternion A);
Vector3 GetForwardVector(Quaternion q);
Vector3 GetUpVector(Quaternion q);
Vector3 GetRightVector(Quaternion q);
Quaternion QuaternionFromMatrix(const Matrix& matrix);
Vector3 PositionFromMatrix(const Matrix& matrix);

/// Above 0 when B lies counter-clockwise from A about the normal.
float SignedDotProduct(Vector3 vectorA, Vector3 vectorB, Vector3 normal);
float SignedVectorAngle(Vector3 referenceVector, Vector3 otherVector, Vector3 normal);
/// Radians, of unit vectors.
float AngleVectorPlane(Vector3 vector, Vector3 normal);
/// Radians, of unit vectors.
float DotProductAngle(Vector3 vec1, Vector3 vec2);

}  // namespace MathUtils
