/** Draws shaders and renders sounds in the tests' browser. */
import {type Browser, chromium, type Page} from 'playwright-core'
import sharp, {type Sharp} from 'sharp'
import {findChromium} from '../../scripts/chromium.mjs'
import {LIGHT} from './light'

/**
 * A number becomes a float uniform, a list of two, three or four a vector. No int can be sent this
 * way, so `pass` and `film` are set by hand.
 */
export type Values = Record<string, number | readonly number[]>

export interface Shot {
  width: number
  height: number
  /** Rays a pixel. */
  rays: number
  /** What stands before the camera: `map`, `skin` and `sampleAt`. */
  scene: string
  /**
   * The ground program gets these values too. Of them only `rowX` and `holes` are part of the
   * desk's key, so `ground` may depend on no other value that changes between shots of the same
   * scene.
   */
  values: Values
  /** Ground that is worked out once: its `ground`, and the part of the plane that it covers. */
  relief?: {
    ground: string
    area: readonly number[]
    width: number
    height: number
    /** Things stand on it. */
    furnished?: boolean
  }
  /** The part of a picture that wide which is drawn: its left upper corner. */
  part?: {x: number; y: number; of: number}
}

export interface Studio {
  page: Page
  /** The picture, its transparency beside its colours. */
  draw(shot: Shot): Promise<Sharp>
  close(): Promise<void>
}

export async function openStudio(): Promise<Studio> {
  const browser: Browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      '--no-sandbox',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--ignore-gpu-blocklist',
      '--disable-gpu-watchdog',
    ],
  })
  const page = await browser.newPage()
  // The names that the loader gives to functions.
  await page.evaluate('globalThis.__name = f => f')
  return {
    page,
    async draw(shot) {
      const {width, height} = shot
      // Playwright sends `expose` to the page as source text, where this module's imports do not
      // exist, so LIGHT has to travel with the shot. The pixels come back as base64 text.
      const pixels = await page.evaluate(expose, {...shot, light: LIGHT})
      return sharp(Buffer.from(pixels, 'base64'), {raw: {width, height, channels: 4}})
    },
    close: () => browser.close(),
  }
}

interface Desk {
  key: string
  gl: WebGL2RenderingContext
  scene: WebGLProgram
  develop: WebGLProgram
}

/** Runs in the page: adds up the rays, then makes light into colours, as a photo would. */
async function expose(shot: Shot & {light: string}): Promise<string> {
  const {width, height, relief} = shot
  const page = globalThis as {desk?: Desk}

  const set = (gl: WebGL2RenderingContext, made: WebGLProgram, values: Values) => {
    for (const [name, value] of Object.entries(values)) {
      // A name that the program does not use has no location, and WebGL ignores a value sent
      // there, so the ground and the scene can share one set of values. The program must be in use
      // already.
      const place = gl.getUniformLocation(made, name)
      const list = typeof value === 'number' ? [value] : [...value]
      if (list.length === 1) gl.uniform1f(place, list[0])
      if (list.length === 2) gl.uniform2fv(place, list)
      if (list.length === 3) gl.uniform3fv(place, list)
      if (list.length > 3) gl.uniform4fv(place, list)
    }
  }
  /** Something to draw on, or to read from. */
  const sheet = (
    gl: WebGL2RenderingContext,
    w: number,
    h: number,
    format: number,
    near: number,
  ) => {
    const texture = gl.createTexture()
    gl.bindTexture(gl.TEXTURE_2D, texture)
    gl.texStorage2D(gl.TEXTURE_2D, 1, format, w, h)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, near)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, near)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
    gl.bindFramebuffer(gl.FRAMEBUFFER, gl.createFramebuffer())
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0)
    gl.viewport(0, 0, w, h)
    return texture
  }

  /** Programs and ground stay for the next picture of the same things. */
  const lay = (key: string): Desk => {
    // One desk is kept at a time. The old context is given up at once, because a browser keeps
    // only a limited number of them alive.
    page.desk?.gl.getExtension('WEBGL_lose_context')?.loseContext()
    const gl = new OffscreenCanvas(width, height).getContext('webgl2', {antialias: false})!
    // The first lets float textures be drawn on, the second lets rays add up in 32-bit floats, the
    // third lets the ground be read smoothly between its points.
    for (const name of ['EXT_color_buffer_float', 'EXT_float_blend', 'OES_texture_float_linear']) {
      gl.getExtension(name)
    }
    const program = (fragment: string) => {
      const made = gl.createProgram()!
      // Needs no buffers: the vertex numbers 0, 1 and 2 give the corners (-1, -1), (3, -1) and
      // (-1, 3), one triangle that covers the whole picture.
      const vertex =
        '#version 300 es\nvoid main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0, 1); }'
      for (const [kind, source] of [
        [gl.VERTEX_SHADER, vertex],
        [gl.FRAGMENT_SHADER, fragment],
      ] as const) {
        const shader = gl.createShader(kind)!
        gl.shaderSource(shader, source)
        gl.compileShader(shader)
        const fault = gl.getShaderInfoLog(shader)
        if (fault?.includes('ERROR')) throw new Error(fault)
        gl.attachShader(made, shader)
      }
      gl.linkProgram(made)
      return made
    }
    if (relief) {
      const {ground, area} = relief
      const plan = program(
        `${shot.light.replace('\n', '\n#define PLAN\n')}${ground}
        uniform vec4 area;
        float map(vec3 p) { return p.y; }
        Skin skin(vec3 p, vec3 n) { return Skin(p, 0.0, 0.0, 0.0); }
        vec4 sampleAt(vec2 at) { return vec4(ground(area.xy + at * size.x / size * (area.zw - area.xy))); }`,
      )
      sheet(gl, relief.width, relief.height, gl.R32F, gl.LINEAR)
      const use = gl.useProgram.bind(gl)
      use(plan)
      set(gl, plan, {...shot.values, area, size: [relief.width, relief.height]})
      gl.drawArrays(gl.TRIANGLES, 0, 3)
    }
    // The ground stays bound to unit 0, which a sampler reads unless told otherwise. From here on
    // each film is bound to unit 1, so that it does not push the ground out.
    gl.activeTexture(gl.TEXTURE1)
    const kind = relief?.furnished ? '#define RELIEF' : '#define RELIEF\n#define BARE'
    const light = relief ? shot.light.replace('\n', `\n${kind}\n`) + relief.ground : shot.light
    // Colour is divided by the share of rays that hit, so edges do not darken: with 30 hits in 90
    // rays the alpha is 1/3, stored as 85, and the colour is the mean of those 30. The floor of
    // 1e-4 keeps empty pixels from dividing by zero. The last curve is that of sRGB.
    const develop = program(`#version 300 es
      precision highp float;
      uniform sampler2D film;
      uniform float rays;
      out vec4 result;
      void main() {
        vec4 sum = texelFetch(film, ivec2(gl_FragCoord.xy), 0) / rays;
        vec3 c = sum.rgb / max(sum.a, 1e-4);
        c = (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
        c = mix(12.92 * c, 1.055 * pow(max(c, 0.0), vec3(1.0 / 2.4)) - 0.055, step(0.0031308, c));
        result = vec4(clamp(c, 0.0, 1.0), clamp(sum.a, 0.0, 1.0));
      }`)
    return {key, gl, scene: program(light + shot.scene), develop}
  }

  const key = JSON.stringify([shot.scene, relief, relief && [shot.values.rowX, shot.values.holes]])
  if (page.desk?.key !== key) page.desk = lay(key)
  const {gl, scene, develop} = page.desk
  const use = gl.useProgram.bind(gl)
  // The size is not in the key, so a kept desk may have another one. Resizing clears the canvas
  // but leaves programs and textures alone.
  gl.canvas.width = width
  gl.canvas.height = height
  const film = sheet(gl, width, height, gl.RGBA32F, gl.NEAREST)

  use(scene)
  if (relief) set(gl, scene, {area: relief.area})
  const {x, y, of} = shot.part ?? {x: 0, y: 0, of: width}
  set(gl, scene, {...shot.values, size: [width, height], part: [x, y, of]})
  gl.enable(gl.BLEND)
  gl.blendFunc(gl.ONE, gl.ONE)
  const pass = gl.getUniformLocation(scene, 'pass')
  for (let ray = 0; ray < shot.rays; ray++) {
    gl.uniform1i(pass, ray)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
    // Reading one pixel back waits until this pass is drawn, so the passes do not pile up in the
    // queue.
    gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.FLOAT, new Float32Array(4))
  }
  gl.disable(gl.BLEND)

  gl.bindFramebuffer(gl.FRAMEBUFFER, null)
  use(develop)
  set(gl, develop, {rays: shot.rays})
  gl.uniform1i(gl.getUniformLocation(develop, 'film'), 1)
  gl.drawArrays(gl.TRIANGLES, 0, 3)
  const pixels = new Uint8Array(width * height * 4)
  gl.readPixels(0, 0, width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels)
  gl.deleteTexture(film)

  // WebGL reads from the bottom row up, while the picture starts at the top: of 240 rows, row 239
  // is written first.
  const rows = new Uint8Array(pixels.length)
  for (let y = 0; y < height; y++) {
    rows.set(pixels.subarray((height - 1 - y) * width * 4, (height - y) * width * 4), y * width * 4)
  }
  let text = ''
  // Spread bytes become arguments of one call, and their number is limited, hence the pieces of
  // 8192.
  for (let at = 0; at < rows.length; at += 8192) {
    text += String.fromCharCode(...rows.subarray(at, at + 8192))
  }
  return btoa(text)
}
