// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

/**
 * The same mark twice, the second moved right by 10.4, from x 3 to 13.4, and equal in all its
 * other numbers. Each is one outline: a ball of radius 3.3 with a tail that curls up to the right.
 */
export const OpenQuote_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M3 14.9c0-4.59 1.88-7.73 5.65-9.43c.43-.19 .93 0 1.13 .43c.09 .21 .09 .44 .01 .65c-.08 .21-.24 .38-.44 .48c-2.19 .98-3.61 2.58-4.25 4.8c.38-.15 .79-.23 1.2-.23c1.82 0 3.3 1.48 3.3 3.3c0 1.82-1.48 3.3-3.3 3.3c-1.82 0-3.3-1.48-3.3-3.3ZM13.4 14.9c0-4.59 1.88-7.73 5.65-9.43c.43-.19 .93 0 1.13 .43c.09 .21 .09 .44 .01 .65c-.08 .21-.24 .38-.44 .48c-2.19 .98-3.61 2.58-4.25 4.8c.38-.15 .79-.23 1.2-.23c1.82 0 3.3 1.48 3.3 3.3c0 1.82-1.48 3.3-3.3 3.3c-1.82 0-3.3-1.48-3.3-3.3Z',
})
