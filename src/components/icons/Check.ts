// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const Check_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M4.85 12.15l4.61 4.61l9.66-10.83c.31-.35 .85-.38 1.2-.06c.16 .15 .27 .36 .28 .58c.01 .23-.07 .45-.22 .62l-10.25 11.5c-.01 .01-.02 .02-.03 .03c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l-5.25-5.25c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0Z',
})
