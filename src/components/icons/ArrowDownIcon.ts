// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const ArrowDownIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M6.1 8.15l5.9 5.9l5.9-5.9c.16-.16 .37-.25 .6-.25c.23 0 .44 .09 .6 .25c.33 .33 .33 .87 0 1.2l-6.5 6.5c-.33 .33-.87 .33-1.2 0l-6.5-6.5c-.33-.33-.33-.87 0-1.2c.33-.33 .87-.33 1.2 0Z',
      holes: true,
    },
  ],
})
