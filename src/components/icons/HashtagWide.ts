// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const HashtagWide_Stroke1_Corner0_Rounded = createSinglePathSVG({
  path: 'M5 16.5h37M4 30.5h37M17.5 5l-4 36M32.5 5l-4 36',
  viewBox: '0 0 46 46',
  strokeWidth: 2,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
})
