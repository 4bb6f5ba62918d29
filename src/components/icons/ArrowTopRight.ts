// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ArrowTopRight_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M5.65 17.15l10.05-10.05l-7.45 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85l9.5 0l0 0c.23 0 .44 .09 .6 .25c.16 .16 .25 .37 .25 .6l0 9.5c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-7.45l-10.05 10.05c-.33 .33-.87 .33-1.2 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6Z',
})
