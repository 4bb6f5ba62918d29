// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ChevronTopBottom_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M6.65 8.4l4.75-4.75c.33-.33 .87-.33 1.2 0l4.75 4.75c.33 .33 .33 .87 0 1.2c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l-4.15-4.15l-4.15 4.15c-.33 .33-.87 .33-1.2 0c-.33-.33-.33-.87 0-1.2ZM7.85 14.4l4.15 4.15l4.15-4.15c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25c.33 .33 .33 .87 0 1.2l-4.75 4.75c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l-4.75-4.75c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0Z',
})
