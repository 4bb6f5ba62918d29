// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ArrowCornerDownRight_Stroke2_Corner2_Rounded = createSinglePathSVG({
  path: 'M5.35 11c0 .87 .31 1.61 .92 2.23c.62 .61 1.36 .92 2.23 .92l8.95 0l-3.05-3.05c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0l4.5 4.5l0 0c.16 .16 .25 .37 .25 .6c0 .23-.09 .44-.25 .6l-4.5 4.5c-.33 .33-.87 .33-1.2 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6l3.05-3.05l-8.95 0c-.62 0-1.21-.11-1.79-.34c-.62-.25-1.17-.61-1.64-1.08c-.47-.47-.83-1.02-1.08-1.64c-.23-.58-.34-1.17-.34-1.79l0-6.5c0-.47 .38-.85 .85-.85c.47 0 .85 .38 .85 .85Z',
})
