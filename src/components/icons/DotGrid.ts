// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const DotGrid_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M3.25 12c0-.97 .78-1.75 1.75-1.75c.97 0 1.75 .78 1.75 1.75c0 .97-.78 1.75-1.75 1.75c-.97 0-1.75-.78-1.75-1.75ZM12 10.25c.46 0 .91 .18 1.24 .51c.33 .33 .51 .78 .51 1.24c0 .46-.18 .91-.51 1.24c-.33 .33-.78 .51-1.24 .51c-.97 0-1.75-.78-1.75-1.75c0-.97 .78-1.75 1.75-1.75ZM19 10.25c.97 0 1.75 .78 1.75 1.75c0 .97-.78 1.75-1.75 1.75c-.97 0-1.75-.78-1.75-1.75c0-.97 .78-1.75 1.75-1.75Z',
})
