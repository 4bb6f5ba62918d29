/**
 * Where a picture lies in a box that shows all of it, as parts of the box. Both shapes are width by
 * height.
 */
export function placeInBox(picture: number, box: number) {
  const width = Math.min(1, picture / box)
  const height = Math.min(1, box / picture)
  return {x: (1 - width) / 2, y: (1 - height) / 2, width, height}
}
