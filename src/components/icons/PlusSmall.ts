// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const PlusSmall_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M12.85 6.75l0 4.4l4.4 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-4.4 0l0 4.4c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-4.4l-4.4 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85l4.4 0l0-4.4c0-.47 .38-.85 .85-.85c.47 0 .85 .38 .85 .85Z',
})
