// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const Menu_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M3.5 5.15l17 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-17 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85ZM3.5 11.15l17 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-17 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85ZM3.5 17.15l17 0c.47 0 .85 .38 .85 .85c0 .47-.38 .85-.85 .85l-17 0c-.47 0-.85-.38-.85-.85c0-.47 .38-.85 .85-.85Z',
})
