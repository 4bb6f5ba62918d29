// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const MirvakAdd = createSinglePathSVG({
  path: 'M11.1 3.9c0-.5 .4-.9 .9-.9c.24 0 .47 .09 .64 .26c.17 .17 .26 .4 .26 .64l0 7.2l7.2 0c.5 0 .9 .4 .9 .9c0 .24-.09 .47-.26 .64c-.17 .17-.4 .26-.64 .26l-7.2 0l0 7.2c0 .24-.09 .47-.26 .64c-.17 .17-.4 .26-.64 .26c-.5 0-.9-.4-.9-.9l0-7.2l-7.2 0c-.24 0-.47-.09-.64-.26c-.17-.17-.26-.4-.26-.64c0-.5 .4-.9 .9-.9l7.2 0Z',
})
