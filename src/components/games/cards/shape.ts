/** A piece of a drawing: its outline, what fills it, and the line around it. */
export interface Shape {
  path: string
  fill?: string
  stroke?: string
  /** Of the line. */
  width?: number
  opacity?: number
}

const short = (value: number) => Number(value.toFixed(2))

export const circle = (x: number, y: number, r: number) =>
  `M${short(x - r)} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`

/** A square on its corner, `tall` from its centre to its upper and lower point. */
export const diamond = (x: number, y: number, tall: number, wide = tall) =>
  `M${x} ${short(y - tall)}L${short(x + wide)} ${y}L${x} ${short(y + tall)}L${short(x - wide)} ${y}Z`

/** A star that points up. `inner` is the share of the radius where its arms meet. */
export function star(x: number, y: number, r: number, {points = 5, inner = 0.42} = {}) {
  const corners = Array.from({length: 2 * points}, (_, corner) => {
    const angle = (corner * Math.PI) / points
    const reach = corner % 2 ? inner * r : r
    return `${short(x + reach * Math.sin(angle))} ${short(y - reach * Math.cos(angle))}`
  })
  return `M${corners.join('L')}Z`
}

/** So many wedges of light around a point, with gaps as wide as themselves. */
export const rays = (x: number, y: number, r: number, count: number) =>
  Array.from({length: count}, (_, ray) => {
    const end = (turn: number) =>
      `${short(x + r * Math.cos(turn))} ${short(y + r * Math.sin(turn))}`
    const turn = (2 * Math.PI * ray) / count
    return `M${x} ${y}L${end(turn)}L${end(turn + Math.PI / count)}Z`
  }).join('')
