// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const TextSize_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M2.75 4.15l11.5 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-4.9 0l0 13.15c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-13.15l-4.9 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85ZM14 10.4l7.25 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-2.8 0l0 6.9c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-6.9l-2.75 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85Z',
})
