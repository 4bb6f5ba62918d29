/*
 * Gives the browser's counterpart to pictures of mounted views. A page cannot be photographed, so
 * a view yields nothing or an empty canvas of its size, while an SVG drawing is really painted
 * again and handed out as an object URL.
 */
import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'

/** A browser takes no pictures of its page. */
export async function captureView(
  _view: RefObject<HostInstance | null>,
  _quality: number,
): Promise<string | undefined> {
  return undefined
}

/** A plain picture as large as the view stands for it. */
export async function captureAsPng(
  view: RefObject<HostInstance | null>,
  _fileName: string,
): Promise<string> {
  const canvas = document.createElement('canvas')
  const {width, height} = (view.current as unknown as HTMLElement).getBoundingClientRect()
  // A canvas counts in whole pixels and drops the fraction: a width of 100.6 becomes 100.
  Object.assign(canvas, {width, height})
  return canvas.toDataURL('image/png')
}

/** A drawing is another matter: it can be drawn once more, on a canvas. */
export async function captureDrawing(
  view: RefObject<HostInstance | null>,
  {edge, quality}: {fileName: string; edge: number; quality: number},
): Promise<string | undefined> {
  const ground = view.current as unknown as HTMLElement | null
  const drawing = ground?.querySelector('svg')
  if (!ground || !drawing) return undefined
  const picture = new Image()
  // Only the drawing's own markup goes along: as an image it stands alone, and the page's style
  // sheets do not reach it.
  const text = new XMLSerializer().serializeToString(drawing)
  picture.src = `data:image/svg+xml,${encodeURIComponent(text)}`
  // Before it is loaded, `drawImage` would paint nothing.
  await picture.decode()
  const canvas = document.createElement('canvas')
  canvas.width = edge
  canvas.height = edge
  const pen = canvas.getContext('2d')!
  // JPEG knows no transparency: without this ground, whatever the drawing leaves open would turn
  // black.
  pen.fillStyle = getComputedStyle(ground).backgroundColor
  pen.fillRect(0, 0, edge, edge)
  const outer = ground.getBoundingClientRect()
  const inner = drawing.getBoundingClientRect()
  // From the page's measure to the picture's. With an edge of 1080 and a ground 360 wide the scale
  // is 3: a drawing 20 from the left and 320 wide lands at 60, 960 wide.
  const scale = edge / outer.width
  const [x, y] = [inner.x - outer.x, inner.y - outer.y].map(at => at * scale)
  pen.drawImage(picture, x!, y!, inner.width * scale, inner.height * scale)
  const made = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', quality))
  return made ? URL.createObjectURL(made) : undefined
}

export function dropCapture(_file: string) {}
