/** The type sizes of a line on the sand. */
export const LINE = {full: 15, least: 11.5, two: 13}

interface LineFit {
  fontSize: number
  lines: 1 | 2
}

/**
 * How a text is set that is `floorW` wide at the least size: on one line as large as the room allows,
 * or else on two smaller ones.
 */
export function lineFit(floorW: number | null, room: number, scale = 1): LineFit {
  const full = LINE.full * scale
  if (floorW === null) return {fontSize: LINE.full, lines: 1}
  if (floorW <= room) return {fontSize: Math.min(full, (LINE.least * room) / floorW), lines: 1}
  // A line rarely breaks in its middle.
  const across = (LINE.least * 1.8 * room) / floorW
  return {fontSize: Math.max(LINE.least, Math.min(LINE.two, across)), lines: 2}
}
