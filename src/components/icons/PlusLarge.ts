// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const PlusLarge_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M12.85 4l0 7.15l7.15 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-7.15 0l0 7.15c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-7.15l-7.15 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85l7.15 0l0-7.15c0-.47 .38-.85 .85-.85c.47 0 .85 .38 .85 .85Z',
})
