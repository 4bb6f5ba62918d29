// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createFilledIcon} from './filled'

export const LinkRIcon = createFilledIcon({
  viewBox: '0 0 28 28',
  parts: [
    {
      d: 'M6.59 20.01l11.72-11.73l-8.68 0c-.55 0-1-.44-1-.99c0-.55 .45-.99 1-.99l11.08 0l0 0c.26 0 .51 .1 .7 .29c.19 .19 .29 .44 .29 .7l0 11.09c0 .54-.44 .99-.99 .99c-.55 0-.99-.45-.99-.99l0-8.69l-11.73 11.72c-.38 .39-1.01 .39-1.4 0c-.19-.19-.29-.44-.29-.7c0-.26 .1-.52 .29-.7Z',
    },
  ],
})
