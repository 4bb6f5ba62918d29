// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const TimesLarge_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M19.35 5.85l-6.15 6.15l6.15 6.15c.33 .33 .33 .87 0 1.2c-.33 .33-.87 .33-1.2 0l-6.15-6.15l-6.15 6.15c-.33 .33-.87 .33-1.2 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6l6.15-6.15l-6.15-6.15c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0l6.15 6.15l6.15-6.15c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25c.33 .33 .33 .87 0 1.2Z',
})
