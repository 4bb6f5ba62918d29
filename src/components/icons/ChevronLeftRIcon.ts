// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createFilledIcon} from './filled'

export const ChevronLeftRIcon = createFilledIcon({
  viewBox: '0 0 28 28',
  parts: [
    {
      d: 'M17.38 22.87l-8.16-8.17c-.39-.39-.39-1.01 0-1.4l8.16-8.17c.19-.18 .44-.29 .7-.29c.27 0 .52 .11 .7 .29c.39 .39 .39 1.02 0 1.4l-7.46 7.47l7.46 7.47c.39 .38 .39 1.01 0 1.4c-.38 .39-1.01 .39-1.4 0Z',
    },
  ],
})
