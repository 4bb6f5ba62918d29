// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createMediaIcon} from './media'

export const Stop = createMediaIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M6 8.5c0-1.38 1.12-2.5 2.5-2.5l7 0c1.38 0 2.5 1.12 2.5 2.5l0 7c0 1.38-1.12 2.5-2.5 2.5l-7 0c-1.38 0-2.5-1.12-2.5-2.5Z',
    },
  ],
})
