// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createFilledIcon} from './filled'

export const AddIcon = createFilledIcon({
  viewBox: '0 0 28 28',
  parts: [
    {
      d: 'M14.99 4.67l0 8.34l8.34 0c.55 0 1 .44 1 .99c0 .55-.45 .99-1 .99l-8.34 0l0 8.34c0 .55-.44 1-.99 1c-.55 0-.99-.45-.99-1l0-8.34l-8.34 0c-.55 0-.99-.44-.99-.99c0-.55 .44-.99 .99-.99l8.34 0l0-8.34c0-.55 .44-.99 .99-.99c.55 0 .99 .44 .99 .99Z',
    },
  ],
})
