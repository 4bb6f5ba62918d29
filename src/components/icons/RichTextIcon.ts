// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const RichTextIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M6.5 3.5l11 0c1.66 0 3 1.34 3 3l0 11c0 1.66-1.34 3-3 3l-11 0c-1.66 0-3-1.34-3-3l0-11c0-1.66 1.34-3 3-3ZM8 7.45c-.44 0-.8 .36-.8 .8c0 .44 .36 .8 .8 .8l8 0c.44 0 .8-.36 .8-.8c0-.44-.36-.8-.8-.8ZM8 11.2c-.44 0-.8 .36-.8 .8c0 .44 .36 .8 .8 .8l8 0c.44 0 .8-.36 .8-.8c0-.44-.36-.8-.8-.8ZM8 14.95c-.44 0-.8 .36-.8 .8c0 .44 .36 .8 .8 .8l4.5 0c.44 0 .8-.36 .8-.8c0-.44-.36-.8-.8-.8Z',
      holes: true,
    },
  ],
})
