// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const TinyChevronBottom_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M5.41 6.84l6.59 6.58l6.59-6.58c.37-.38 .88-.59 1.41-.59c.53 0 1.04 .21 1.41 .59c.79 .78 .79 2.04 0 2.82l-8 8c-.78 .79-2.04 .79-2.82 0l-8-8c-.38-.37-.59-.88-.59-1.41c0-.53 .21-1.04 .59-1.41c.78-.79 2.04-.79 2.82 0Z',
})
