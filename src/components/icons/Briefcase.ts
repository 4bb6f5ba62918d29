// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const Briefcase_Stroke2_Corner2_Rounded = createSinglePathSVG({
  path: 'M3 10.5A3 3 0 0 1 6 7.5L18 7.5A3 3 0 0 1 21 10.5L21 17A3 3 0 0 1 18 20L6 20A3 3 0 0 1 3 17ZM8.5 7.5V6a2 2 0 0 1 2-2h3a2 2 0 0 1 2 2v1.5M3 12.5c5.5 2.7 12.5 2.7 18 0',
  strokeWidth: 2,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
})
