/*
 * Small value types for geometry and colour, with blending between two values. They are passed by
 * copy and compared part by part, without tolerance. Each lists its members through FIELDS, so the
 * names there must follow any change to the members.
 */
#pragma once

#include <cmath>
#include <cstdint>

#include "engine/base/fields.h"

namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
    friend bool operator==(Vec2, Vec2) = default;
    float length() const { return std::sqrt(x * x + y * y); }
    FIELDS(Vec2, void, x, y)
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
    friend Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    friend Vec3& operator+=(Vec3& a, Vec3 b) { return a = a + b; }
    friend Vec3& operator-=(Vec3& a, Vec3 b) { return a = a - b; }
    friend bool operator==(Vec3, Vec3) = default;
    float length() const { return std::sqrt(x * x + y * y + z * z); }
    FIELDS(Vec3, void, x, y, z)
};

struct Colour;
// Data may write a colour as "RRGGBB" or "RRGGBBAA".
bool readText(std::string_view text, Colour& colour);

// Each part from 0 to 1.
struct Colour {
    // Opaque white unless set.
    float r = 1, g = 1, b = 1, a = 1;

    friend bool operator==(Colour, Colour) = default;
    FIELDS(Colour, void, r, g, b, a)
};

// `x`, `y` is the corner with the smaller coordinates.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    // For x 10, y 20, width 30 and height 40, the right is 40, the top 60 and the centre 25, 40.
    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 centre() const { return {x + width / 2, y + height / 2}; }
    // All four edges count as inside, so a point on the border shared by two rectangles is in
    // both.
    bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    friend bool operator==(Rect, Rect) = default;
    FIELDS(Rect, void, x, y, width, height)
};

// `t` is not limited to 0 to 1: from 2 to 6, 0.25 gives 3 and 1.5 gives 8.
template <class T>
T lerp(T from, T to, float t) {
    return from + (to - from) * t;
}
// Colour has no arithmetic of its own, so each part is blended alone, alpha included.
inline Colour lerp(Colour from, Colour to, float t) {
    return {lerp(from.r, to.r, t), lerp(from.g, to.g, t), lerp(from.b, to.b, t), lerp(from.a, to.a, t)};
}

}  // namespace engine
