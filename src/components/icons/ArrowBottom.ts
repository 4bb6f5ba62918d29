// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ArrowBottom_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M12.85 4l0 13.95l5.05-5.05c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25c.33 .33 .33 .87 0 1.2l-6.5 6.5c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l0 0l-6.5-6.5c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0l5.05 5.05l0-13.95c0-.47 .38-.85 .85-.85c.47 0 .85 .38 .85 .85Z',
})
