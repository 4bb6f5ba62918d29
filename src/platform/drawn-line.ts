/** Where a line of text in a drawing is centred. A phone joins Arabic letters only in a line that has a width. */
export const centredLine = (x: number, width: number): {x: number; inlineSize?: number} => ({
  x: x - width / 2,
  inlineSize: width,
})
