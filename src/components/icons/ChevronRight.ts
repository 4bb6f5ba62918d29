// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ChevronRight_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M9.1 4.4l7 7c.16 .16 .25 .37 .25 .6c0 .23-.09 .44-.25 .6l-7 7c-.33 .33-.87 .33-1.2 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6l6.4-6.4l-6.4-6.4c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0Z',
})
