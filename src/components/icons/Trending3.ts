// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const Trending3_Stroke2_Corner1_Rounded = createSinglePathSVG({
  path: 'M15.25 5.9l6 0c.47 0 .85 .38 .85 .85l0 6c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-3.95l-6.23 6.23c-.32 .33-.71 .49-1.17 .49c-.46 0-.85-.16-1.17-.48l-2.83-2.84l-5.65 5.65c-.33 .33-.87 .33-1.2 0c-.16-.16-.25-.37-.25-.6c0-.23 .09-.44 .25-.6l5.68-5.69c.32-.32 .71-.48 1.17-.48c.46 0 .85 .16 1.17 .49l2.83 2.83l6.2-6.2l-3.95 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85Z',
})
