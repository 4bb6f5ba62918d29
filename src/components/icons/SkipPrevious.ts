// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createMediaIcon} from './media'

export const SkipPrevious = createMediaIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M6.1 6.2c0-.32 .13-.62 .35-.85c.23-.22 .53-.35 .85-.35c.66 0 1.2 .54 1.2 1.2l0 11.6c0 .66-.54 1.2-1.2 1.2c-.66 0-1.2-.54-1.2-1.2Z',
    },
    {d: 'M20 5l0 14l-9-7Z'},
  ],
})
