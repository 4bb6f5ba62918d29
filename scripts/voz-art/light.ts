/**
 * The light that every picture of Voz is drawn in: a low sun from behind on the left, a soft sky, and
 * what the ground throws back. A picture brings `map` (how far to the nearest thing) and `skin` (what
 * that thing looks like); light and shadow come from here, one ray a sample.
 */
export const LIGHT = /* glsl */ `#version 300 es
precision highp float;
precision highp int;
out vec4 result;
uniform vec2 size;
uniform int pass;
/** Where a part of a larger picture begins, and how wide the whole is. */
uniform vec3 part;

struct Skin { vec3 colour; float rough; float shine; float glow; };
float map(vec3 p);
Skin skin(vec3 p, vec3 n);

// Chance

uint seed;
float chance() {
  seed = seed * 747796405u + 2891336453u;
  uint w = ((seed >> ((seed >> 28u) + 4u)) ^ seed) * 277803737u;
  return float((w >> 22u) ^ w) / 4294967296.0;
}
float hash(vec2 p) {
  uvec2 q = uvec2(ivec2(floor(p)) + 40000);
  uint h = q.x * 1597334677u ^ q.y * 3812015801u;
  h = (h ^ (h >> 15u)) * 2246822519u;
  h = (h ^ (h >> 13u)) * 3266489917u;
  return float(h ^ (h >> 16u)) / 4294967296.0;
}
float noise(vec2 p) {
  vec2 i = floor(p), f = p - i;
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + 1.0), f.x), f.y);
}
float hash3(vec3 p) { return hash(p.xy + floor(p.z) * vec2(37.0, 17.0)); }
float noise3(vec3 p) {
  vec3 i = floor(p), f = p - i;
  f = f * f * (3.0 - 2.0 * f);
  vec2 o = vec2(1, 0);
  vec4 a = vec4(hash3(i), hash3(i + o.xyy), hash3(i + o.yxy), hash3(i + o.xxy));
  vec4 b = vec4(hash3(i + o.yyx), hash3(i + o.xyx), hash3(i + o.yxx), hash3(i + 1.0));
  vec4 c = mix(a, b, f.z);
  return mix(mix(c.x, c.y, f.x), mix(c.z, c.w, f.x), f.y);
}
float clouds(vec2 p, int octaves) {
  float sum = 0.0, part = 0.5;
  for (int i = 0; i < octaves; i++) {
    sum += part * noise(p);
    p = mat2(1.6, 1.2, -1.2, 1.6) * p + 7.3;
    part *= 0.5;
  }
  return sum;
}

// Shapes

mat2 turn(float a) { float c = cos(a), s = sin(a); return mat2(c, s, -s, c); }
float smin(float a, float b, float k) { float h = max(k - abs(a - b), 0.0) / k; return min(a, b) - h * h * k * 0.25; }
float smax(float a, float b, float k) { return -smin(-a, -b, k); }
float ball(vec3 p, vec3 r) { float k = length(p / r); return k * (k - 1.0) / max(length(p / (r * r)), 1e-5); }
float block(vec3 p, vec3 half_, float r) {
  vec3 q = abs(p) - half_ + r;
  return length(max(q, 0.0)) + min(max(q.x, max(q.y, q.z)), 0.0) - r;
}
float limb(vec3 p, vec3 a, vec3 b, float ra, float rb) {
  vec3 pa = p - a, ba = b - a;
  float h = clamp(dot(pa, ba) / dot(ba, ba), 0.0, 1.0);
  return length(pa - ba * h) - mix(ra, rb, h);
}
float ring(vec3 p, float r, float thick) { return length(vec2(length(p.xz) - r, p.y)) - thick; }

// Light

uniform vec3 sunFrom;
uniform vec3 sunColour;
uniform float sunSize;
uniform vec3 skyHigh;
uniform vec3 skyLow;
uniform vec3 bounce;
uniform float pace;
uniform float reach;
/** Nothing stands higher. */
uniform float top;

#ifdef RELIEF
/** Ground whose heights were worked out before: \`area\` is what the picture of them covers. */
uniform sampler2D relief;
uniform vec4 area;
float heightAt(vec2 p) { return textureLod(relief, (p - area.xy) / (area.zw - area.xy), 0.0).r; }
#endif
#ifdef BARE
/** Nothing but that ground. */
bool meets(vec3 from, vec3 way, float start, float far, int steps, out float t) {
  t = start;
  float last = start;
  for (int i = 0; i < steps; i++) {
    vec3 p = from + way * t;
    if (way.y > 0.0 && p.y > top) return false;
    float d = p.y - heightAt(p.xz);
    if (d < 0.0) {
      for (int k = 0; k < 8; k++) {
        float half_ = (last + t) * 0.5;
        p = from + way * half_;
        if (p.y < heightAt(p.xz)) t = half_; else last = half_;
      }
      return true;
    }
    last = t;
    t += max(d * pace, 0.004);
    if (t > far) return false;
  }
  return false;
}
#else
bool meets(vec3 from, vec3 way, float start, float far, int steps, out float t) {
  t = start;
  for (int i = 0; i < steps; i++) {
    float d = map(from + way * t);
    if (d < 0.0006 * (1.0 + t * 0.3)) return true;
    t += max(d * pace, 0.0008);
    if (t > far || (way.y > 0.0 && from.y + way.y * t > top)) return false;
  }
  return false;
}
#endif
vec3 normalAt(vec3 p, float e) {
  vec2 k = vec2(1, -1);
  return normalize(k.xyy * map(p + k.xyy * e) + k.yyx * map(p + k.yyx * e) + k.yxy * map(p + k.yxy * e) + k.xxx * map(p + k.xxx * e));
}
vec3 around(vec3 n) {
  float z = 2.0 * chance() - 1.0, a = 6.2831853 * chance(), r = sqrt(max(0.0, 1.0 - z * z));
  return normalize(n * 1.001 + vec3(r * cos(a), r * sin(a), z));
}
vec3 skyAt(vec3 way) { return mix(skyLow, skyHigh, smoothstep(-0.1, 0.9, way.y)); }
float sunAt(vec3 p, vec3 n) {
  vec3 to = normalize(sunFrom + sunSize * (vec3(chance(), chance(), chance()) * 2.0 - 1.0));
  float facing = dot(n, to);
  if (facing <= 0.0) return 0.0;
  float t;
  return meets(p + n * 0.004, to, 0.004, reach, 70, t) ? 0.0 : facing;
}
vec3 litAt(vec3 p, vec3 n, vec3 way, Skin s) {
  float sun = sunAt(p, n), t;
  vec3 to = around(n);
  vec3 soft = meets(p + n * 0.004, to, 0.004, reach * 0.6, 36, t) ? bounce : skyAt(to);
  vec3 half_ = normalize(normalize(sunFrom) - way);
  float spark = pow(max(dot(n, half_), 0.0), mix(400.0, 6.0, s.rough)) * s.shine * (sun > 0.0 ? 1.0 : 0.0);
  vec3 back = reflect(way, n);
  float edge = 0.04 + 0.96 * pow(1.0 - max(dot(n, -way), 0.0), 5.0);
  vec3 mirror = skyAt(back) * s.shine * edge * (1.0 - s.rough);
  return s.colour * (sun * sunColour + soft + s.glow) + spark * sunColour + mirror;
}

// Camera: where it stands, how far it looks down, its picture's reach

uniform vec3 eye;
uniform float down;
uniform vec3 frame;
void look(vec2 at, out vec3 from, out vec3 way) {
  float c = cos(down), s = sin(down);
  vec2 v = vec2(at.x - 0.5, frame.y - at.y) / frame.x;
  from = eye;
  way = normalize(vec3(v.x, v.y * c - s, v.y * s + c));
}
vec4 sampleAt(vec2 at);
void main() {
  vec2 own = vec2(gl_FragCoord.x, size.y - gl_FragCoord.y) + part.xy;
  seed = uint(own.x) * 1973u + uint(own.y) * 9277u + uint(pass) * 26699u + 1u;
  for (int i = 0; i < 4; i++) chance();
#ifdef PLAN
  result = sampleAt(gl_FragCoord.xy / size.x);
  return;
#endif
  vec2 px = own + (vec2(chance() + chance(), chance() + chance()) - 1.0) * 0.9;
  result = sampleAt(px / part.z);
}
`
