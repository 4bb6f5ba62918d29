// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createImmersiveIcon} from './media'

export const ImmersiveBookmarkIcon = createImmersiveIcon({
  viewBox: '0 0 34 34',
  parts: [
    {
      d: 'M8.12 4.94c.79-.79 1.74-1.19 2.86-1.19l12.04 0c1.12 0 2.07 .4 2.86 1.19c.78 .79 1.18 1.74 1.18 2.85l0 19.1c0 .43-.11 .83-.34 1.21c-.22 .37-.53 .65-.91 .86c-.39 .2-.79 .29-1.23 .26c-.43-.03-.83-.16-1.18-.41l-6.4-4.4l-6.4 4.4c-.35 .25-.75 .38-1.18 .41c-.44 .03-.84-.06-1.23-.26c-.38-.21-.69-.49-.91-.86c-.23-.38-.34-.78-.34-1.21l0-19.1c0-1.11 .4-2.06 1.18-2.85Z',
    },
  ],
})
