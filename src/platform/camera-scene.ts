/*
 * Paints a moving picture for a camera: a face for the front, a coast otherwise. The scene is
 * drawn under the zoom, then the light and the running seconds are laid over it unzoomed. No state
 * is kept between frames: time and props alone decide the picture.
 */
import type {CameraViewProps} from './camera-view'

export const SCENE_WIDTH = 1080
export const SCENE_HEIGHT = 1920

type Pen = CanvasRenderingContext2D

interface Scene extends Pick<CameraViewProps, 'facing' | 'zoom'> {
  seconds: number
  isLit: boolean
}

function fade(pen: Pen, from: number, to: number, ...colors: string[]) {
  const paint = pen.createLinearGradient(0, from, 0, to)
  // Spreads the colors evenly: four of them stand at 0, 1/3, 2/3 and 1. It takes at least two, as
  // one would divide zero by zero.
  for (const [at, color] of colors.entries()) paint.addColorStop(at / (colors.length - 1), color)
  return paint
}

function disc(pen: Pen, x: number, y: number, radius: number, color: string) {
  pen.fillStyle = color
  pen.beginPath()
  pen.arc(x, y, radius, 0, 2 * Math.PI)
  pen.fill()
}

/** A line of hills, or of waves when it moves. */
function ridge(pen: Pen, y: number, height: number, length: number, shift: number, color: string) {
  pen.fillStyle = color
  pen.beginPath()
  pen.moveTo(-SCENE_WIDTH, SCENE_HEIGHT * 2)
  // The shape reaches a full width past both sides and a full height below, so its edges stay out
  // of sight.
  for (let x = -SCENE_WIDTH; x <= 2 * SCENE_WIDTH; x += 40) {
    // The two waves together stay within 1.4 times the height: 50 gives at most 70 pixels up or
    // down. A growing shift moves the line to the left.
    const wave = Math.sin((x + shift) / length) + 0.4 * Math.sin((x + shift) / (length * 0.37))
    pen.lineTo(x, y - height * wave)
  }
  pen.lineTo(2 * SCENE_WIDTH, SCENE_HEIGHT * 2)
  pen.fill()
}

/** An evening by the sea. */
function drawCoast(pen: Pen, seconds: number) {
  pen.fillStyle = fade(pen, 0, 1200, '#20335F', '#7D5C8F', '#F0956B', '#FFD59A')
  pen.fillRect(0, 0, SCENE_WIDTH, SCENE_HEIGHT)
  disc(pen, 700, 1000, 120, '#FFF1CF')
  ridge(pen, 1080, 50, 210, 0, '#6B5486')
  ridge(pen, 1160, 24, 330, 900, '#473F6B')
  for (const [row, color] of ['#31507E', '#284571', '#1F3A63', '#172E52'].entries()) {
    // Painted from back to front, each row over the one before. The first lies at 1220 and moves
    // 50 pixels a second, the last at 1730 and moves 140.
    ridge(pen, 1220 + row * 170, 10 + row * 5, 90 + row * 30, seconds * (50 + row * 30), color)
  }
  // The boat drifts between 240 and 360 and bobs by 8 pixels.
  const x = 300 + 60 * Math.sin(seconds / 3)
  const y = 1330 + 8 * Math.sin(seconds * 1.7)
  pen.fillStyle = '#FBF7F0'
  pen.beginPath()
  pen.moveTo(x, y - 250)
  pen.lineTo(x + 130, y - 30)
  pen.lineTo(x, y - 30)
  pen.fill()
  pen.fillStyle = '#B5452F'
  pen.beginPath()
  pen.moveTo(x - 100, y - 15)
  pen.lineTo(x + 150, y - 15)
  pen.lineTo(x + 100, y + 35)
  pen.lineTo(x - 60, y + 35)
  pen.fill()
}

/** Whoever holds the phone, before a wall in the sun. */
function drawFace(pen: Pen, seconds: number) {
  pen.fillStyle = fade(pen, 0, SCENE_HEIGHT, '#F6D7B0', '#E8A77C', '#B9674F')
  pen.fillRect(0, 0, SCENE_WIDTH, SCENE_HEIGHT)
  const x = 540 + 14 * Math.sin(seconds)
  // Painted before the face, which covers all but a rim of it.
  disc(pen, x, 780, 300, '#2A1C1B')
  disc(pen, x, 1780, 520, '#2F6F73')
  pen.fillStyle = '#C98B65'
  pen.fillRect(x - 80, 1020, 160, 280)
  disc(pen, x, 860, 235, '#D89C75')
  // The eyes are shut for the last 0.15 of every 4 seconds.
  const isBlinking = seconds % 4 > 3.85
  for (const side of [-90, 90]) {
    if (!isBlinking) disc(pen, x + side, 840, 17, '#2A1C1B')
  }
  pen.strokeStyle = '#8C4234'
  pen.lineWidth = 14
  pen.lineCap = 'round'
  pen.beginPath()
  // Canvas angles run clockwise from the right, so this is the lower quarter of the circle: a
  // smile.
  pen.arc(x, 920, 80, 0.25 * Math.PI, 0.75 * Math.PI)
  pen.stroke()
}

/** What lies before the camera of a phone that a browser stands in for, with the time that it runs. */
export function drawScene(pen: Pen, {facing, zoom, seconds, isLit}: Scene) {
  // A zoom of 0 gives 1, 0.5 gives 2.5 and 1 gives 4.
  const scale = 1 + 3 * zoom
  pen.save()
  // Scaling works from the origin, so the middle is moved there and back: the picture grows around
  // its center.
  pen.translate(SCENE_WIDTH / 2, SCENE_HEIGHT / 2)
  pen.scale(scale, scale)
  pen.translate(-SCENE_WIDTH / 2, -SCENE_HEIGHT / 2)
  if (facing === 'front') drawFace(pen, seconds)
  else drawCoast(pen, seconds)
  // Ends the zoom, so that the light covers exactly the frame and the text keeps its size.
  pen.restore()
  if (isLit) {
    pen.fillStyle = 'rgba(255, 255, 255, 0.3)'
    pen.fillRect(0, 0, SCENE_WIDTH, SCENE_HEIGHT)
  }
  pen.fillStyle = 'rgba(255, 255, 255, 0.75)'
  pen.font = '500 34px Inter, sans-serif'
  pen.textAlign = 'center'
  pen.fillText(seconds.toFixed(1), SCENE_WIDTH / 2, SCENE_HEIGHT / 2 + 480)
}
