/** In points of the window, as measured on screen. */
export interface WindowRect {
  x: number
  y: number
  width: number
  height: number
}
