// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ArrowTop_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M4.9 9.9l6.5-6.5l0 0c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25l0 0l6.5 6.5c.33 .33 .33 .87 0 1.2c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l-5.05-5.05l0 13.95c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-13.95l-5.05 5.05c-.33 .33-.87 .33-1.2 0c-.33-.33-.33-.87 0-1.2Z',
})
