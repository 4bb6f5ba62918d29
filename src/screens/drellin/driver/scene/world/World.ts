/*
 * Draws the surroundings with three meshes that move along with the camera: a sky sphere, rings of
 * dunes and a misty plane. Their shaders read the shared uniforms, so time, fog and the change
 * between two palettes reach them without calls to this class. The sky is drawn first and the
 * dunes over it, both without writing depth, so what comes later covers them. The owner should
 * call follow once the camera has its position for the frame, and dispose at the end.
 */
import {
  BackSide,
  type Camera,
  DoubleSide,
  Group,
  Mesh,
  PlaneGeometry,
  ShaderMaterial,
  SphereGeometry,
} from 'three'
import {NIGHT, SHARED_GLSL, type Shared, TRANSFORMED} from '../colors'
import {duneRings} from './dunes'

/**
 * vDir is the direction from the camera to the sphere. Setting z to w puts the sky at the far end
 * of the depth range, whatever the sphere's radius.
 */
const SKY_VERTEX = /* glsl */ `
varying vec3 vDir;
void main() {
  vec4 world = modelMatrix * vec4(position, 1.0);
  vDir = world.xyz - cameraPosition;
  gl_Position = projectionMatrix * viewMatrix * world;
  gl_Position.z = gl_Position.w;
}
`
/**
 * Colours depend on the view direction alone. A star needs a hash above 1 - share, so a share of
 * 0.12 fills about 12% of the cells; its offset of 0.2 to 0.8 keeps its centre away from the
 * cell's edges. The moon's face is scaled by 20, which puts the disc's edge near length 1. Stars
 * and aurora are multiplied by 1 - disc, so they don't shine through the moon. uMoonDir must have
 * length 1 and not point straight up, or the side vector collapses.
 */
const SKY_FRAGMENT = /* glsl */ `
${SHARED_GLSL}
uniform float uStars;
uniform float uAurora;
uniform vec3 uZenith;
uniform vec3 uMid;
uniform vec3 uHorizon;
uniform vec3 uGlow;
uniform vec3 uZenith2;
uniform vec3 uMid2;
uniform vec3 uHorizon2;
uniform vec3 uGlow2;
varying vec3 vDir;

float hash(vec3 p) {
  p = fract(p * 0.3183099 + 0.1);
  p *= 17.0;
  return fract(p.x * p.y * p.z * (p.x + p.y + p.z));
}

/** One star at most in each cell of the sky, and not in every one. */
float stars(vec3 d, float cells, float share) {
  vec3 at = d * cells;
  vec3 id = floor(at);
  float pick = hash(id);
  vec3 off = vec3(hash(id + 1.7), hash(id + 5.3), hash(id + 9.1)) * 0.6 + 0.2;
  float far = length(fract(at) - off);
  float twinkle = 0.7 + 0.3 * sin(uTime * (1.0 + 3.0 * pick) + 40.0 * pick);
  return step(1.0 - share, pick) * exp(-90.0 * far * far) * twinkle;
}

float band(vec3 d, float height, float slow, float salt) {
  float turn = atan(d.x, d.z);
  float wave = height + 0.07 * sin(2.3 * turn + uTime * slow + salt) + 0.04 * sin(5.1 * turn - uTime * slow * 1.7);
  float up = d.y - wave;
  float curtain = 0.65 + 0.35 * sin(turn * 26.0 + 3.0 * sin(turn * 7.0 + uTime * 0.3 + salt));
  return exp(-pow(max(0.0, up) / 0.14, 1.4)) * smoothstep(-0.035, 0.0, up) * curtain;
}

void main() {
  vec3 d = normalize(vDir);
  float h = clamp(d.y, -0.1, 1.0);
  vec3 zenith = mix(uZenith, uZenith2, uTransform);
  vec3 mid = mix(uMid, uMid2, uTransform);
  vec3 horizon = mix(uHorizon, uHorizon2, uTransform);
  vec3 glow = mix(uGlow, uGlow2, uTransform);
  vec3 color = mix(horizon, mid, smoothstep(-0.02, 0.22, h));
  color = mix(color, zenith, smoothstep(0.16, 0.7, h));

  float moon = dot(d, uMoonDir);
  float around = max(0.0, moon);
  color += glow * (0.55 * pow(around, 24.0) + 0.16 * pow(around, 4.0)) * (1.0 - 0.5 * smoothstep(0.2, 0.7, h));
  float disc = smoothstep(0.9987, 0.9989, moon);
  vec3 side = normalize(cross(uMoonDir, vec3(0.0, 1.0, 0.0)));
  vec2 face = vec2(dot(d, side), dot(d, cross(side, uMoonDir))) * 20.0;
  float seas = smoothstep(0.42, 0.1, length(face - vec2(-0.3, 0.25)))
    + smoothstep(0.34, 0.08, length(face - vec2(0.22, 0.3)))
    + smoothstep(0.3, 0.06, length(face - vec2(0.1, -0.35)));
  vec3 moonlight = mix(vec3(1.0, 0.97, 0.9), vec3(0.82, 0.8, 0.84), 0.6 * min(1.0, seas));
  color = mix(color, moonlight * (1.0 - 0.22 * dot(face, face)), disc);

  float clear = smoothstep(0.03, 0.3, h) * (1.0 - disc);
  color += vec3(0.9, 0.93, 1.0) * (stars(d, 46.0, 0.12) + 0.55 * stars(d, 90.0, 0.1)) * uStars * clear;

  vec3 cold = mix(vec3(0.2, 0.95, 0.7), vec3(1.0, 0.55, 0.85), uTransform);
  vec3 warm = mix(vec3(0.45, 0.4, 1.0), vec3(1.0, 0.75, 0.35), uTransform);
  color += (cold * band(d, 0.24, 0.13, 0.0) + warm * band(d, 0.36, 0.09, 2.4)) * uAurora * 0.28 * (1.0 - disc);
  gl_FragColor = vec4(color, 1.0);
}
`

/**
 * The color attribute is declared by three.js because the material sets vertexColors. vY is the
 * height within the mesh, before the mesh is moved.
 */
const DUNES_VERTEX = /* glsl */ `
varying vec3 vColor;
varying float vY;
void main() {
  vColor = color;
  vY = position.y;
  gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
}
`
/**
 * Up to height -26 the dunes are pure fog colour, and from 16 on purely their own; at -5 it is
 * half of each. This hides their lower edge.
 */
const DUNES_FRAGMENT = /* glsl */ `
${SHARED_GLSL}
varying vec3 vColor;
varying float vY;
void main() {
  vec3 color = mix(vColor, vColor * vec3(1.7, 1.0, 1.25), uTransform);
  color = mix(uFogColor, color, smoothstep(-26.0, 16.0, vY));
  gl_FragColor = vec4(color, 1.0);
}
`

/**
 * Passes on the world position, so the mist pattern stays in place while the plane slides along
 * with the camera.
 */
const FLOOR_VERTEX = /* glsl */ `
varying vec3 vW;
void main() {
  vec4 world = modelMatrix * vec4(position, 1.0);
  vW = world.xyz;
  gl_Position = projectionMatrix * viewMatrix * world;
}
`
/**
 * drift stays between 0 and 1, so the brightness varies from 0.85 to 1.15. The ball's glow falls
 * to about 37% at 16 units of horizontal distance, and its height makes no difference. Fog is
 * complete at 0.9 of uFogFar.
 */
const FLOOR_FRAGMENT = /* glsl */ `
${SHARED_GLSL}
varying vec3 vW;
void main() {
  float drift = 0.5 + 0.25 * sin(vW.x * 0.05 + uTime * 0.11) + 0.25 * sin(vW.z * 0.037 - uTime * 0.08);
  vec3 color = uMistColor * (0.85 + 0.3 * drift);
  vec2 off = (vW.xz - uBall.xz) / 16.0;
  color += uBallColor * 0.012 * uBallLight * exp(-dot(off, off));
  float fog = smoothstep(uFogNear, 0.9 * uFogFar, length(vW - cameraPosition));
  gl_FragColor = vec4(mix(color, uFogColor, fog), 1.0);
}
`

/**
 * Height of the dunes. The sky itself takes the camera's full position.
 */
const SKY_DROP = -6
/**
 * Above the -48 at which the rock columns end, so the mist hides the feet of pillars that stand at
 * height 0.
 */
const FLOOR_Y = -44

/** What is so far away that it travels along: sky, dunes, and the mist below. */
export class World {
  readonly group = new Group()
  /**
   * The spread below copies references to these entries, so setting a value here reaches the sky's
   * shader. Change the value; a new entry object would not be seen.
   */
  readonly skyUniforms = {uStars: {value: 0.35}, uAurora: {value: 0}}
  private readonly sky: Mesh
  private readonly dunes: Mesh
  private readonly floor: Mesh

  constructor(shared: Shared) {
    const palettes = {
      uZenith: {value: NIGHT.zenith},
      uMid: {value: NIGHT.mid},
      uHorizon: {value: NIGHT.horizon},
      uGlow: {value: NIGHT.glow},
      uZenith2: {value: TRANSFORMED.zenith},
      uMid2: {value: TRANSFORMED.mid},
      uHorizon2: {value: TRANSFORMED.horizon},
      uGlow2: {value: TRANSFORMED.glow},
    }
    // The camera sits inside the sphere, so its back faces are the ones to draw.
    this.sky = new Mesh(
      new SphereGeometry(500, 48, 24),
      new ShaderMaterial({
        vertexShader: SKY_VERTEX,
        fragmentShader: SKY_FRAGMENT,
        side: BackSide,
        depthTest: false,
        depthWrite: false,
        uniforms: {...shared, ...this.skyUniforms, ...palettes},
      }),
    )
    this.sky.renderOrder = -10
    this.dunes = new Mesh(
      duneRings(),
      new ShaderMaterial({
        vertexShader: DUNES_VERTEX,
        fragmentShader: DUNES_FRAGMENT,
        vertexColors: true,
        depthWrite: false,
        side: DoubleSide,
        uniforms: shared as never,
      }),
    )
    // The sky ignores depth and would paint over the dunes if it came after them.
    this.dunes.renderOrder = -9
    // A plane faces +z at first; the turn lays it flat with its visible side up.
    this.floor = new Mesh(
      new PlaneGeometry(900, 900).rotateX(-Math.PI / 2),
      new ShaderMaterial({
        vertexShader: FLOOR_VERTEX,
        fragmentShader: FLOOR_FRAGMENT,
        uniforms: shared as never,
      }),
    )
    this.floor.position.y = FLOOR_Y
    // These meshes surround the camera, so there is nothing to gain from testing whether they are
    // in view.
    for (const mesh of [this.sky, this.dunes, this.floor]) mesh.frustumCulled = false
    this.group.add(this.sky, this.dunes, this.floor)
  }

  /** The horizon can't be reached. */
  follow({position: {x, y, z}}: Camera) {
    // The sky follows on all axes, dunes and mist just on x and z, so a rise or fall of the camera
    // still shows against them.
    this.sky.position.set(x, y, z)
    this.dunes.position.set(x, SKY_DROP, z)
    this.floor.position.set(x, FLOOR_Y, z)
  }

  dispose() {
    // Graphics memory isn't freed by garbage collection. The shared uniforms are left alone, as
    // others can still be using them.
    for (const {geometry, material} of [this.sky, this.dunes, this.floor]) {
      geometry.dispose()
      ;(material as ShaderMaterial).dispose()
    }
  }
}
