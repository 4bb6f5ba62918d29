/**
 * Hands x back as it came and leaves `inlineSize` out, whatever the width.
 */
export const centredLine = (x: number, _width: number): {x: number; inlineSize?: number} => ({x})
