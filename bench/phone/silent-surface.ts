/**
 * A surface for 3D pictures that takes everything and draws nothing, so that only the script's own time is
 * measured. As text: it is made where it is needed.
 */
export const silentSurface = `() => {
  const NUMBERS = {MAX_TEXTURE_SIZE: 4096, MAX_TEXTURE_IMAGE_UNITS: 16, MAX_VERTEX_ATTRIBS: 16}
  let draws = 0
  const count = () => void draws++
  const known = {
    getParameter: name => {
      if (name === 'VERSION') return 'WebGL 2.0'
      if (name === 'SCISSOR_BOX' || name === 'VIEWPORT') return [0, 0, 400, 800]
      return NUMBERS[name] || 1024
    },
    getShaderPrecisionFormat: () => ({precision: 23, rangeMin: 127, rangeMax: 127}),
    getContextAttributes: () => ({alpha: true, antialias: false}),
    getExtension: () => ({}),
    getSupportedExtensions: () => [],
    getProgramParameter: (_, name) => (name === 'LINK_STATUS' ? true : 0),
    getShaderParameter: () => true,
    getProgramInfoLog: () => '',
    getShaderInfoLog: () => '',
    isContextLost: () => false,
    getError: () => 0,
    drawingBufferWidth: 400,
    drawingBufferHeight: 800,
    drawArrays: count,
    drawElements: count,
    drawElementsInstanced: count,
    drawArraysInstanced: count,
  }
  // Each name is made up once: after that it costs no more than on a real surface.
  const madeUp = new Proxy({}, {
    get(_, name) {
      const value = /^[A-Z0-9_]+$/.test(String(name)) ? String(name) : () => ({})
      known[name] = value
      return value
    },
  })
  const context = Object.setPrototypeOf(known, madeUp)
  return {context, draws: () => draws}
}`
