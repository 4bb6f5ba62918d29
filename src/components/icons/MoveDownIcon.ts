// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const MoveDownIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M12.85 4.5l0 12.95l4.8-4.8c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25c.33 .33 .33 .87 0 1.2l-6.25 6.25c-.16 .16-.37 .25-.6 .25c-.23 0-.44-.09-.6-.25l0 0l-6.25-6.25c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0l4.8 4.8l0-12.95c0-.47 .38-.85 .85-.85c.47 0 .85 .38 .85 .85Z',
      holes: true,
    },
  ],
})
