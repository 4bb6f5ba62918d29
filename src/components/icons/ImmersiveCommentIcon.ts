// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createImmersiveIcon} from './media'

/**
 * A single outline of a round bubble with its tail at the lower left. The closing Z draws an edge
 * of its own: the straight left side of the tail, back up to 5.41 22.19.
 */
export const ImmersiveCommentIcon = createImmersiveIcon({
  viewBox: '0 0 34 34',
  parts: [
    {
      d: 'M5.41 22.19c-.82-1.66-1.27-3.43-1.35-5.29c-.11-2.27 .34-4.43 1.34-6.47c.99-2.05 2.42-3.73 4.27-5.05c1.64-1.16 3.45-1.92 5.44-2.27c1.98-.35 3.94-.26 5.88 .28c2.19 .6 4.1 1.7 5.74 3.28c1.64 1.58 2.79 3.45 3.47 5.62c.61 1.92 .77 3.88 .49 5.87c-.28 1.99-.98 3.83-2.09 5.51c-1.25 1.9-2.88 3.38-4.89 4.45c-2.01 1.06-4.15 1.59-6.42 1.56c-1.88-.02-3.66-.41-5.36-1.18l-6.3 1.3c-.66 .13-1.29-.29-1.43-.94c-.03-.16-.03-.32 0-.47Z',
      holes: true,
    },
  ],
})
