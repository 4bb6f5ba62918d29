import {
  AdditiveBlending,
  DoubleSide,
  FrontSide,
  Mesh,
  PlaneGeometry,
  ShaderMaterial,
  type ShaderMaterialParameters,
} from 'three'

type Uniforms = Record<string, {value: unknown}>

/** Draw order, lowest first. */
export const ORDER = {cloud: 2, flat: 3, ribbon: 4, halo: 5} as const

/** Light that is added to what lies behind it: black adds nothing. */
export const effectMaterial = (
  vertexShader: string,
  fragmentShader: string,
  uniforms: Uniforms,
  isTwoSided = false,
  more: ShaderMaterialParameters = {},
) =>
  new ShaderMaterial({
    vertexShader,
    fragmentShader,
    uniforms: uniforms as never,
    ...more,
    blending: AdditiveBlending,
    transparent: true,
    depthWrite: false,
    side: isTwoSided ? DoubleSide : FrontSide,
  })

const FLAT_VERTEX = /* glsl */ `
varying vec2 P;
void main() {
  vec4 middle = modelMatrix * vec4(0.0, 0.0, 0.0, 1.0);
  vec4 world = modelMatrix * vec4(position, 1.0);
  P = world.xz - middle.xz;
  gl_Position = projectionMatrix * viewMatrix * world;
}
`

/** A plane that lies flat. Its program knows how far each point is from the middle, in world units. */
export function flat(fragmentShader: string, uniforms: Uniforms): Mesh {
  const geometry = new PlaneGeometry(1, 1).rotateX(-Math.PI / 2)
  const mesh = new Mesh(geometry, effectMaterial(FLAT_VERTEX, fragmentShader, uniforms))
  mesh.renderOrder = ORDER.flat
  mesh.frustumCulled = false
  return mesh
}

export const FLAT_HEAD = /* glsl */ `
varying vec2 P;
`
