// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const CheckThick_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M5.88 11.62l3.55 3.55l8.62-9.73c.59-.66 1.6-.72 2.26-.14c.32 .28 .51 .68 .54 1.1c.02 .43-.12 .84-.4 1.16l-9.75 11c-.02 .03-.05 .05-.07 .07c-.62 .63-1.64 .63-2.26 0l-4.75-4.75c-.3-.3-.47-.71-.47-1.13c0-.42 .17-.83 .47-1.13c.62-.63 1.64-.63 2.26 0Z',
})
