// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createMediaIcon} from './media'

export const SkipNext = createMediaIcon({
  viewBox: '0 0 24 24',
  parts: [
    {d: 'M4 5l9 7l-9 7Z'},
    {
      d: 'M15.5 6.2c0-.32 .13-.62 .35-.85c.23-.22 .53-.35 .85-.35c.66 0 1.2 .54 1.2 1.2l0 11.6c0 .66-.54 1.2-1.2 1.2c-.66 0-1.2-.54-1.2-1.2Z',
    },
  ],
})
