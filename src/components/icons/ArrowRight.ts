// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ArrowRight_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M14.1 4.9l6.5 6.5l0 0c.16 .16 .25 .37 .25 .6c0 .23-.09 .44-.25 .6l-6.5 6.5c-.33 .33-.87 .33-1.2 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6l5.05-5.05l-13.95 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85l13.95 0l-5.05-5.05c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0Z',
})
