// GLSL of the 3D renderer. Each source holds both stages, selected by VERTEX; stage_gl.cpp defines the variant's macros.
// Fog and vignette are computed per vertex, because a full-screen pass is expensive with software GL.
#pragma once

namespace rt::stage {

// The sources are joined from shared declarations and one shader each, with macros choosing stage
// and features. A variable marked pass is written by the vertex stage and read by the fragment
// stage under the same name. Corner turns vertex numbers 0 to 3 into the corners of a square from
// -1 to 1. Vignette grows with the fourth power of the distance from the middle: the center of an
// edge gets 0.3 of its strength, while a corner reaches 1.2 and is limited to 1.
inline constexpr const char* commonGlsl = R"(
precision highp float;
precision highp sampler2DArray;
uniform mat4 view, sunView;
uniform vec3 eye, toSun, sun, shade, zenith, horizon, fogColor;
uniform vec3 range;  // fog start, fog end, shadow bias
uniform vec4 vignette;
float Luma(vec3 c) { return dot(c, vec3(.3, .5, .2)); }
vec3 Vignette(vec3 c, vec2 s) { return mix(c, vignette.rgb, vignette.a * min(dot(s, s) * dot(s, s) * .3, 1.)); }
#ifdef VERTEX
#define pass out
vec2 Corner() { return vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.; }
#else
#define pass in
out vec4 result;
#endif
)";

// Scenery is lit per vertex, once with sun and once without, and the shadow map chooses between
// the two per pixel; figures are lit per pixel in two tones. A vertex color's alpha of 1 makes it
// ignore the light. Textures hold premultiplied colors, so cut-out texels are divided by their
// alpha. The rim needs min(edge, 1.), which keeps it invisible at strength 0. The dissolve pattern
// varies by at most 0.48 around 0.5, so nothing is discarded at 0 and everything at 1; it follows
// the rest position and thus sticks to a moving mesh.
inline constexpr const char* meshGlsl = R"(
uniform vec4 tint, rim;
uniform vec3 state;  // grey, flash, dissolve
pass vec4 paint;
#if defined SCENERY && defined SHADOWS
pass vec3 shadowed, inSun;
#elif defined TOON
pass vec4 facing;
pass vec3 toEye;
#endif
#ifdef TEXTURED
pass vec2 spot;
#endif
#ifdef DISSOLVE
pass vec3 grain;
#endif

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 joints;
layout(location = 4) in vec4 weights;
layout(location = 5) in vec2 uv;
uniform vec2 outline;  // constant width, width per distance
#ifdef SKINNED
uniform mat3x4 bones[64];
#else
uniform mat3x4 bones[1];
#endif
void main() {
#ifdef SKINNED
    ivec4 j = ivec4(joints);
    mat3x4 m = bones[j.x] * weights.x + bones[j.y] * weights.y + bones[j.z] * weights.z + bones[j.w] * weights.w;
#else
    mat3x4 m = bones[0];
#endif
    vec3 p = vec4(position, 1.) * m, n = normalize(vec4(normal.xyz, 0.) * m);
    vec3 c = mix(color.rgb, vec3(Luma(color.rgb)), state.x) * tint.rgb;
#ifdef OUTLINE
    p += n * (outline.x + outline.y * distance(p, eye));
    c = mix(c * c * .26 + vec3(.09, .05, .13), rim.rgb, min(rim.a * 2., 1.));
#endif
    gl_Position = view * vec4(p, 1.);
#ifdef SCENERY
    vec2 screen = gl_Position.xy / max(gl_Position.w, .01);
    float fog = smoothstep(range.x, range.y, distance(p, eye)) * mix(.92, .3, smoothstep(8., 30., p.y));
    vec3 dark = shade * (.9 + .14 * n.y), light = mix(dark, sun, smoothstep(-.05, .85, dot(n, toSun)));
    c = mix(c, vec3(1.), state.y);
#ifdef SHADOWS
    shadowed = Vignette(mix(c * mix(dark, vec3(1.), color.a), fogColor, fog), screen);
    inSun = (sunView * vec4(p + (n + toSun * 1.2) * range.z, 1.)).xyz * .5 + .5;
#endif
    c = Vignette(mix(c * mix(light, vec3(1.), color.a), fogColor, fog), screen);
#elif defined TOON
    facing = vec4(n, normal.w);
    toEye = normalize(eye - p);
#endif
    paint = vec4(c, color.a);
#ifdef TEXTURED
    spot = uv;
#endif
#ifdef DISSOLVE
    grain = position * 7.;
#endif
}

#else
uniform sampler2DArray surface;
uniform highp sampler2DShadow shadowMap;
void main() {
    vec3 c = paint.rgb;
    float alpha = 1.;
#if defined SCENERY && defined SHADOWS
    c = mix(shadowed, c, texture(shadowMap, inSun));
#endif
#ifdef TEXTURED
    vec4 texel = texture(surface, vec3(spot, 0.));
    c *= mix(texel.rgb, vec3(Luma(texel.rgb)), state.x);
#ifdef FLAT
    alpha = texel.a;
#else
    if (texel.a < .5) discard;
    c /= texel.a;
#endif
#endif
#ifdef TOON
    vec3 n = normalize(facing.xyz);
    float key = dot(n, normalize(toSun + toEye * .6)), edge = 1. - dot(n, toEye);
    float backLight = smoothstep(.6, .72, edge) * smoothstep(-.3, .6, n.y) * (1. - paint.a);
    vec3 light = mix(mix(shade, vec3(.9, .8, .9), .4), mix(sun, vec3(1.), .6), smoothstep(.22, .3, key)) * (.95 + .08 * key);
    c = c * mix(light, vec3(1.), paint.a) + sun * (backLight * .17 + facing.w * .3 * smoothstep(.88, .91, key));
    c = mix(c, rim.rgb, smoothstep(1. - rim.a, 1.1 - rim.a, min(edge, 1.)));
    c = mix(c, vec3(1.), state.y);
#endif
#ifdef DISSOLVE
    float left = .5 + dot(sin(grain + sin(grain.yzx * 1.7) * 1.5), vec3(.16)) - state.z;
    if (left < 0.) discard;
    c = mix(vec3(1., .85, .45), c, smoothstep(.03, .07, left));
#endif
    result = vec4(c, alpha) * tint.a;
}
#endif)";

// Expands each instance to a square spanned by its right and up vectors, which reach from the
// center to the edges. The area holds the texture's origin and size. The output is premultiplied,
// and cover scales only its alpha: at 1 a quad hides what is behind it as usual, at 0 it merely
// adds light.
inline constexpr const char* quadGlsl = R"(
pass vec3 spot;
flat pass vec4 paint;
flat pass float cover;
#ifdef VERTEX
layout(location = 0) in vec4 center;  // and the cover
layout(location = 1) in vec4 right;   // and the texture layer
layout(location = 2) in vec4 up;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 area;
void main() {
    vec2 corner = Corner();
    spot = vec3(area.xy + area.zw * (corner * .5 + .5), right.w);
    paint = color;
    cover = center.w;
    gl_Position = view * vec4(center.xyz + right.xyz * corner.x + up.xyz * corner.y, 1.);
}
#else
uniform sampler2DArray image;
void main() {
    vec4 t = texture(image, spot);
#ifdef TEXTURED
    result = t * vec4(paint.rgb, cover) * paint.a;
#else
    result = vec4(mix(paint.rgb, vec3(1.), t.g), cover) * (t.r * paint.a);  // red is the shape, green its white core
#endif
}
#endif)";

// With z and w both 1, the sky lies on the far plane and fills only pixels that nothing has
// covered. The ray is normalized per pixel, since interpolation changes its length. At t = 0 the
// color equals the horizon with which the target was cleared, so no seam appears; halfway up, the
// horizon, the zenith and the two fog tones contribute a quarter each.
inline constexpr const char* skyGlsl = R"(
pass vec3 ray;
#ifdef VERTEX
uniform mat3x4 bones[1];  // the camera's axes, scaled to the frustum
void main() {
    ray = vec4(Corner(), 1., 0.) * bones[0];
    gl_Position = vec4(Corner(), 1., 1.);
}
#else
void main() {  // a direct blend of the two colors would pass through grey
    float t = smoothstep(.02, .38, normalize(ray).y);
    result = vec4(mix(mix(horizon, fogColor * vec3(1.3, 1., 1.1), t), mix(fogColor, zenith, t), t), 1.);
}
#endif)";

// Blurs along edges, never across them. It runs on screen-space quads around the figures.
inline constexpr const char* edgeGlsl = R"(
#ifdef VERTEX
layout(location = 0) in vec4 center;
layout(location = 1) in vec4 right;
void main() { gl_Position = vec4(center.xy + right.xy * Corner(), 0., 1.); }
#else
uniform sampler2DArray image;
vec3 At(int x, int y) {
    ivec2 p = clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), textureSize(image, 0).xy - 1);
    return texelFetch(image, ivec3(p, 0), 0).rgb;
}
void main() {
    vec3 c = At(0, 0), l = At(-1, 0), r = At(1, 0), d = At(0, -1), u = At(0, 1);
    vec2 across = abs(vec2(l.g + r.g, d.g + u.g) - 2. * c.g) + abs(vec2(l.g - r.g, d.g - u.g)) + 1e-4;
    vec3 along = mix(l + r, d + u, across.x / (across.x + across.y)) * .5;
    result = vec4(mix(c, along, .55 * smoothstep(.08, .25, across.x + across.y)), 1.);
}
#endif)";

// Reads the texel at the pixel's own position, so image and output must have the same size. The
// premultiplied color is divided by alpha before grey, gamma and tint apply, and multiplied again
// at the end: half-transparent red, stored as 0.5, is treated as 1. The lower limit of .001 avoids
// dividing by zero where the image is empty.
inline constexpr const char* filterGlsl = R"(
#ifdef VERTEX
void main() { gl_Position = vec4(Corner(), 0., 1.); }
#else
uniform sampler2DArray image;
uniform vec4 tint, rim;  // multiplied and added color
uniform vec3 state;      // grey, gamma
void main() {
    vec4 t = texelFetch(image, ivec3(gl_FragCoord.xy, 0), 0);
    vec3 c = t.rgb / max(t.a, .001);
    c = pow(mix(c, vec3(Luma(c)), state.x), vec3(state.y)) * tint.rgb + rim.rgb;
    result = vec4(min(c, 1.), 1.) * t.a;
}
#endif)";

}  // namespace rt::stage
