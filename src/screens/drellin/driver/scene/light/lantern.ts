/*
 * Draws a glowing ball with a halo around it. `Glow` is a square that turns to the camera in its
 * vertex shader; `Lantern` puts one in a group with a shaded ball and moves both through `set`.
 * The uniforms are public, so heat, colour and glow are changed by writing their values.
 */
import {type Color, Group, IcosahedronGeometry, Mesh, PlaneGeometry, ShaderMaterial} from 'three'
import type {Point} from '@/lib/drellin/run'
import {effectMaterial, ORDER} from './effect'

/**
 * The corners are added after the middle is in view space. Turning or scaling the mesh or its
 * parents therefore does not change the halo: only uSize does.
 */
const GLOW_VERTEX = /* glsl */ `
uniform float uSize;
varying vec2 vAt;
void main() {
  vAt = uv;
  vec4 middle = modelViewMatrix * vec4(0.0, 0.0, 0.0, 1.0);
  gl_Position = projectionMatrix * (middle + vec4(position.xy * uSize, 0.0, 0.0));
}
`
/**
 * The smoothstep brings the light to zero at d = 1, where the square's sides are nearest, so its
 * edges never show.
 */
const GLOW_FRAGMENT = /* glsl */ `
uniform vec3 uColor;
uniform float uIntensity;
uniform float uCore;
varying vec2 vAt;
void main() {
  float d = 2.0 * distance(vAt, vec2(0.5));
  float halo = 0.55 * exp(-4.0 * d * d) + 0.6 * exp(-9.0 * d);
  float core = uCore * exp(-60.0 * d * d);
  float a = (halo + core) * (1.0 - smoothstep(0.7, 1.0, d));
  gl_FragColor = vec4((uColor + core) * a * uIntensity, 1.0);
}
`

/** Light around a point, whichever way one looks at it. */
export class Glow {
  readonly u
  readonly mesh: Mesh

  constructor(color: Color, size: number, intensity = 1, core = 0.6) {
    this.u = {
      uSize: {value: size},
      uColor: {value: color.clone()},
      uIntensity: {value: intensity},
      uCore: {value: core},
    }
    this.mesh = new Mesh(
      new PlaneGeometry(1, 1),
      effectMaterial(GLOW_VERTEX, GLOW_FRAGMENT, this.u),
    )
    this.mesh.renderOrder = ORDER.halo
    this.mesh.frustumCulled = false
  }
}

const BALL_VERTEX = /* glsl */ `
varying vec3 vWorld;
varying vec3 vN;
void main() {
  vec4 world = modelMatrix * vec4(position, 1.0);
  vWorld = world.xyz;
  vN = mat3(modelMatrix) * normal;
  gl_Position = projectionMatrix * viewMatrix * world;
}
`
const BALL_FRAGMENT = /* glsl */ `
uniform vec3 uColor;
uniform float uHeat;
uniform float uOpacity;
varying vec3 vWorld;
varying vec3 vN;
void main() {
  vec3 v = normalize(cameraPosition - vWorld);
  float f = max(0.0, dot(normalize(vN), v));
  vec3 color = mix(0.9 * uColor, vec3(1.0, 0.97, 0.88), pow(f, 1.5) * uHeat);
  color += uColor * (1.0 - f) * (1.0 - f) * 0.8;
  gl_FragColor = vec4(color, uOpacity);
}
`

/** One of the two lights that the game is about. */
export class Lantern {
  readonly group = new Group()
  readonly u
  readonly glow: Glow['u']
  private readonly ball: Mesh

  constructor(color: Color, radius: number, opacity = 1) {
    this.u = {uColor: {value: color.clone()}, uHeat: {value: 1}, uOpacity: {value: opacity}}
    // Decided once: raising or lowering uOpacity later does not switch the blending. A solid ball
    // writes depth and hides the part of the halo behind its front.
    const isSolid = opacity >= 1
    this.ball = new Mesh(
      new IcosahedronGeometry(radius, 3),
      new ShaderMaterial({
        vertexShader: BALL_VERTEX,
        fragmentShader: BALL_FRAGMENT,
        uniforms: this.u,
        transparent: !isSolid,
        depthWrite: isSolid,
      }),
    )
    this.ball.frustumCulled = false
    const halo = new Glow(color, 9 * radius, 0.6)
    this.glow = halo.u
    this.group.add(this.ball, halo.mesh)
  }

  /** Squashed, it is flat and broad. */
  set({x, y, z}: Point, squash = 0) {
    this.group.position.set(x, y, z)
    // A squash of 1 gives 1.35 times the breadth and 0.6 of the height, which keeps the volume
    // nearly the same. Only the ball is scaled.
    const wide = 1 + 0.35 * squash
    this.ball.scale.set(wide, 1 - 0.4 * squash, wide)
  }
}
