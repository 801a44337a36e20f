// Vectors, quaternions, colors and rectangles. Space is left-handed: y up, z forward; angles are in degrees.
#pragma once
#include <algorithm>
#include <cmath>
#include <string_view>

namespace rt {

struct Vector2 {
    float x = 0, y = 0;
    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vector2 operator*(Vector2 a, float k) { return {a.x * k, a.y * k}; }
    friend Vector2 operator*(float k, Vector2 a) { return a * k; }
    friend Vector2 operator/(Vector2 a, float k) { return {a.x / k, a.y / k}; }
    Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    friend bool operator==(Vector2 a, Vector2 b) {
        Vector2 d = a - b;
        return d.x * d.x + d.y * d.y < 1e-10f;
    }
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector2 v) : x(v.x), y(v.y) {}
    Vector2 XY() const { return {x, y}; }
    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
    friend Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend Vector3 operator*(Vector3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    friend Vector3 operator*(float k, Vector3 a) { return a * k; }
    friend Vector3 operator/(Vector3 a, float k) { return {a.x / k, a.y / k, a.z / k}; }
    Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    friend bool operator==(Vector3 a, Vector3 b) { return (a - b).SquaredLength() < 1e-10f; }
    float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vector3 Normalized() const {
        float length = Length();
        return length > 0.00001f ? *this / length : Vector3();
    }
};
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Cross(Vector3 a, Vector3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }

struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
    friend bool operator==(Vector4, Vector4) = default;
};

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;
    // Rotates about z first, then x, then y. A positive rotation about x looks down.
    static Quaternion Euler(Vector3 degrees);
    static Quaternion AxisAngle(Vector3 axis, float degrees);
    static Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});
    Vector3 Degrees() const;  // Euler angles, each in [0, 360)
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    friend Quaternion operator*(Quaternion a, Quaternion b);
    friend Vector3 operator*(Quaternion q, Vector3 v);
    friend bool operator==(Quaternion a, Quaternion b);
};
Quaternion Slerp(Quaternion a, Quaternion b, float t);

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    static constexpr Color Hex(unsigned rgb, float a = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, a};
    }
    // Parses "#RRGGBB", "#RRGGBBAA" or a common color name. Otherwise returns false and leaves `to` unchanged.
    static bool Read(std::string_view text, Color& to);
    constexpr Color Faded(float by) const { return {r, g, b, a * by}; }
    friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    friend bool operator==(Color, Color) = default;
};

// One step of a critically damped spring. It has mostly settled at the goal after twice `time`.
inline float Spring(float at, float goal, float& velocity, float time, float step) {
    float rate = 2 / std::max(time, 0.0001f), away = at - goal, pull = velocity + rate * away, rest = std::exp(-rate * step);
    velocity = (velocity - rate * pull * step) * rest;
    return goal + (away + pull * step) * rest;
}

inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
inline Vector4 Lerp(Vector4 a, Vector4 b, float t) {
    return {Lerp(a.x, b.x, t), Lerp(a.y, b.y, t), Lerp(a.z, b.z, t), Lerp(a.w, b.w, t)};
}
inline Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// x and y are the lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + width, y + height}; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Overlaps(const Rect& o) const { return x < o.x + o.width && o.x < x + width && y < o.y + o.height && o.y < y + height; }
    bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    Rect Expanded(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    Rect Inset(Vector4 margin) const {  // left, bottom, right, top
        return {x + margin.x, y + margin.y, width - margin.x - margin.z, height - margin.y - margin.w};
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};
// The intersection; its width or height is 0 if the rectangles are disjoint.
inline Rect Intersection(const Rect& a, const Rect& b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(std::min(a.Max().x, b.Max().x) - x, 0.f), std::max(std::min(a.Max().y, b.Max().y) - y, 0.f)};
}

// An affine transform: point = right * x + up * y + ahead * z + origin. A scale of 0 is common (a pressed control has no
// depth), so nothing here inverts the full matrix.
struct AffineTransform {
    Vector3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;
    Vector3 Point(Vector3 p) const { return right * p.x + up * p.y + forward * p.z + origin; }
    Vector3 Direction(Vector3 d) const { return right * d.x + up * d.y + forward * d.z; }
    friend AffineTransform operator*(const AffineTransform& outer, const AffineTransform& inner) {
        return {outer.Direction(inner.right), outer.Direction(inner.up), outer.Direction(inner.forward),
                outer.Point(inner.origin)};
    }
    // The axis-aligned bounds of the transformed rectangle in the xy plane.
    Rect Around(const Rect& local) const {
        Vector3 middle = Point(local.Center());
        float x = (std::abs(right.x * local.width) + std::abs(up.x * local.height)) / 2;
        float y = (std::abs(right.y * local.width) + std::abs(up.y * local.height)) / 2;
        return {middle.x - x, middle.y - y, 2 * x, 2 * y};
    }
    // Transforms a world point to local space. An axis with zero scale yields 0.
    Vector3 Local(Vector3 world) const;
};

}  // namespace rt
