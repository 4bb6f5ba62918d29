import {LinearSRGBColorSpace, WebGLRenderer} from 'three'
import type {GLContext} from '@/platform/gl-view'
import {DrellinScene} from './DrellinScene'

export interface Picture {
  scene: DrellinScene
  close(): void
}

/** The renderer wants the canvas of a page: this is as much of one as it asks for. */
function canvasOf(context: GLContext) {
  const {drawingBufferWidth: width, drawingBufferHeight: height} = context
  return {
    width,
    height,
    clientWidth: width,
    clientHeight: height,
    style: {},
    addEventListener() {},
    removeEventListener() {},
    getContext: () => context,
  } as unknown as HTMLCanvasElement
}

/** Makes the game's picture on a surface. */
export function openPicture(context: GLContext): Picture {
  const {drawingBufferWidth: width, drawingBufferHeight: height} = context
  const renderer = new WebGLRenderer({
    canvas: canvasOf(context),
    context,
    antialias: false,
    powerPreference: 'high-performance',
  })
  renderer.outputColorSpace = LinearSRGBColorSpace
  renderer.setPixelRatio(1)
  renderer.setSize(width, height, false)
  let scene: DrellinScene | undefined
  const close = () => {
    try {
      scene?.dispose()
    } finally {
      renderer.dispose()
    }
  }
  try {
    scene = new DrellinScene(renderer, width, height)
    // Otherwise each program stops the frame in which it is first needed.
    renderer.compile(scene.scene, scene.camera)
    return {scene, close}
  } catch (error) {
    close()
    throw error
  }
}
