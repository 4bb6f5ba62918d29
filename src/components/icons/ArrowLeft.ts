// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ArrowLeft_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M9.9 19.1l-6.5-6.5l0 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6l0 0l6.5-6.5c.33-.33 .87-.33 1.2 0c.33 .33 .33 .87 0 1.2l-5.05 5.05l13.95 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-13.95 0l5.05 5.05c.16 .16 .25 .37 .25 .6c0 .23-.09 .44-.25 .6c-.33 .33-.87 .33-1.2 0Z',
})
