// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ChevronLeft_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M14.9 19.6l-7-7c-.33-.33-.33-.87 0-1.2l7-7c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25c.33 .33 .33 .87 0 1.2l-6.4 6.4l6.4 6.4c.33 .33 .33 .87 0 1.2c-.33 .33-.87 .33-1.2 0Z',
})
