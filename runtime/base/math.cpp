#include "runtime/base/math.h"

#include <charconv>
#include <numbers>

namespace rt {
namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

float Positive(float degrees) {
    float wrapped = std::fmod(degrees, 360.f);
    return wrapped < 0 ? wrapped + 360 : wrapped;
}

}  // namespace

Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 operator*(Quaternion q, Vector3 v) {
    Vector3 u{q.x, q.y, q.z}, t = Cross(u, v) * 2;
    return v + t * q.w + Cross(u, t);
}

bool operator==(Quaternion a, Quaternion b) { return std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w) > 1 - 1e-6f; }

Quaternion Quaternion::AxisAngle(Vector3 axis, float degrees) {
    Vector3 n = axis.Normalized() * std::sin(degrees * degree / 2);
    return {n.x, n.y, n.z, std::cos(degrees * degree / 2)};
}

Quaternion Quaternion::Euler(Vector3 d) {
    return AxisAngle({0, 1, 0}, d.y) * AxisAngle({1, 0, 0}, d.x) * AxisAngle({0, 0, 1}, d.z);
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    forward = forward.Normalized();
    if (forward == Vector3()) return {};
    float y = std::atan2(forward.x, forward.z) / degree;
    if (forward.y == 0 && up == Vector3(0, 1, 0)) return AxisAngle(up, y);  // most are level
    float x = -std::asin(std::clamp(forward.y, -1.f, 1.f)) / degree;
    Quaternion level = Euler({x, y, 0});
    Vector3 wanted = level.Inverse() * up;  // gives the roll angle
    return level * AxisAngle({0, 0, 1}, -std::atan2(wanted.x, wanted.y) / degree);
}

Vector3 Quaternion::Degrees() const {
    float sine = 2 * (w * x - y * z);
    if (std::abs(sine) > 0.99999f)  // gimbal lock: attribute the whole rotation to y
        return {Positive(std::copysign(90.f, sine)), Positive(2 * std::atan2(y, w) / degree), 0};
    return {Positive(std::asin(sine) / degree), Positive(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) / degree),
            Positive(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) / degree)};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w, sign = cosine < 0 ? -1.f : 1.f;
    float angle = std::acos(std::min(std::abs(cosine), 1.f)), sine = std::sin(angle);
    float ka = sine > 1e-4f ? std::sin((1 - t) * angle) / sine : 1 - t;
    float kb = sign * (sine > 1e-4f ? std::sin(t * angle) / sine : t);
    return {a.x * ka + b.x * kb, a.y * ka + b.y * kb, a.z * ka + b.z * kb, a.w * ka + b.w * kb};
}

Vector3 AffineTransform::Local(Vector3 world) const {
    // The axes are orthogonal unless a rotated object is inside a non-uniformly scaled parent. In that case only x and y
    // are solved exactly.
    Vector3 d = world - origin;
    float xx = Dot(right, right), yy = Dot(up, up), xy = Dot(right, up), dx = Dot(d, right), dy = Dot(d, up);
    float area = xx * yy - xy * xy, depth = Dot(forward, forward);
    Vector3 local;
    if (area > 1e-12f) {
        local.x = (dx * yy - dy * xy) / area;
        local.y = (dy * xx - dx * xy) / area;
    } else {
        local.x = xx > 0 ? dx / xx : 0;
        local.y = yy > 0 ? dy / yy : 0;
    }
    if (depth > 0) local.z = Dot(d, forward) / depth;
    return local;
}

bool Color::Read(std::string_view text, Color& to) {
    static constexpr struct {
        std::string_view name;
        unsigned rgb;
    } names[] = {{"white", 0xFFFFFF},   {"black", 0},           {"red", 0xFF0000},      {"green", 0x008000},  {"blue", 0x0000FF},
                 {"yellow", 0xFFFF00},  {"orange", 0xFFA500},   {"purple", 0x800080},   {"cyan", 0x00FFFF},   {"aqua", 0x00FFFF},
                 {"magenta", 0xFF00FF}, {"fuchsia", 0xFF00FF},  {"lime", 0x00FF00},     {"silver", 0xC0C0C0}, {"grey", 0x808080},
                 {"gray", 0x808080},    {"brown", 0xA52A2A},    {"maroon", 0x800000},   {"navy", 0x000080},   {"olive", 0x808000},
                 {"teal", 0x008080},    {"darkblue", 0x0000A0}, {"lightblue", 0xADD8E6}};
    for (auto& one : names)
        if (text == one.name) {
            to = Hex(one.rgb);
            return true;
        }
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    unsigned number = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), number, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    to = text.size() == 9 ? Hex(number >> 8, float(number & 255) / 255) : Hex(number);
    return true;
}

}  // namespace rt
