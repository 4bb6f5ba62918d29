// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createFilledIcon} from './filled'

export const CancelIcon = createFilledIcon({
  viewBox: '0 0 28 28',
  parts: [
    {
      d: 'M22.58 6.83l-7.18 7.17l7.18 7.17c.38 .39 .38 1.02 0 1.41c-.39 .38-1.02 .38-1.41 0l-7.17-7.18l-7.17 7.18c-.39 .38-1.02 .38-1.41 0c-.18-.19-.29-.44-.29-.71c0-.26 .11-.51 .29-.7l7.18-7.17l-7.18-7.17c-.38-.39-.38-1.02 0-1.41c.39-.38 1.02-.38 1.41 0l7.17 7.18l7.17-7.18c.19-.18 .44-.29 .7-.29c.27 0 .52 .11 .71 .29c.38 .39 .38 1.02 0 1.41Z',
    },
  ],
})
