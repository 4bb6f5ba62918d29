const FLING = 300
const STAYS = 0.7

/** How far the camera is in while a finger moves it out by a share of the screen. */
export function swipedCamera(from: number, out: number): number {
  'worklet'
  return Math.min(1, Math.max(0, from - out))
}

/** Whether it stays in as the finger lets go, moving out at `speed` points a second. */
export function cameraRests(at: number, speed: number): boolean {
  'worklet'
  return speed <= FLING && at >= STAYS
}
