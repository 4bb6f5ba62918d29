// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createFilledIcon} from './filled'

export const ChevronRightRIcon = createFilledIcon({
  viewBox: '0 0 28 28',
  parts: [
    {
      d: 'M10.62 5.13l8.16 8.17c.19 .18 .29 .44 .29 .7c0 .26-.1 .52-.29 .7l-8.16 8.17c-.39 .39-1.02 .39-1.4 0c-.19-.19-.3-.44-.3-.7c0-.27 .11-.52 .3-.7l7.46-7.47l-7.46-7.47c-.39-.38-.39-1.01 0-1.4c.38-.39 1.01-.39 1.4 0Z',
    },
  ],
})
