// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const MoveUpIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M5.15 10.15l6.25-6.25l0 0c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25l0 0l6.25 6.25c.33 .33 .33 .87 0 1.2c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l-4.8-4.8l0 12.95c0 .47-.38 .85-.85 .85c-.47 0-.85-.38-.85-.85l0-12.95l-4.8 4.8c-.33 .33-.87 .33-1.2 0c-.33-.33-.33-.87 0-1.2Z',
      holes: true,
    },
  ],
})
