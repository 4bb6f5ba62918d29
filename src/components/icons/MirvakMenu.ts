// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBrandMark} from './brand'

export const MirvakMenu = createBrandMark({
  viewBox: '0 0 17 12',
  parts: [
    {
      d: 'M.75 0l15.5 0c.41 0 .75 .34 .75 .75c0 .41-.34 .75-.75 .75l-15.5 0c-.41 0-.75-.34-.75-.75c0-.41 .34-.75 .75-.75ZM.75 5.25l15.5 0c.41 0 .75 .34 .75 .75c0 .41-.34 .75-.75 .75l-15.5 0c-.41 0-.75-.34-.75-.75c0-.41 .34-.75 .75-.75ZM0 11.25c0-.41 .34-.75 .75-.75l15.5 0c.41 0 .75 .34 .75 .75c0 .41-.34 .75-.75 .75l-15.5 0c-.41 0-.75-.34-.75-.75Z',
      holes: true,
    },
  ],
  ownWidth: 17,
})
