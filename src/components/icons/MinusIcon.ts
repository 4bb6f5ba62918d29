// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createFilledIcon} from './filled'

export const MinusIcon = createFilledIcon({
  viewBox: '0 0 28 28',
  parts: [
    {
      d: 'M4.67 13.01l18.66 0c.55 0 1 .44 1 .99c0 .55-.45 .99-1 .99l-18.66 0c-.55 0-.99-.44-.99-.99c0-.55 .44-.99 .99-.99Z',
    },
  ],
})
