// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const SocialFeedIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M6.5 3.5l11 0c1.66 0 3 1.34 3 3l0 11c0 1.66-1.34 3-3 3l-11 0c-1.66 0-3-1.34-3-3l0-11c0-1.66 1.34-3 3-3ZM12 16.68c2.75-1.77 4.95-3.63 4.95-6.22c.01-.74-.27-1.45-.79-1.98c-.51-.53-1.22-.83-1.96-.83c-.93 0-1.71 .45-2.2 1.27c-.49-.82-1.26-1.26-2.2-1.26c-.74 0-1.45 .29-1.97 .82c-.51 .53-.79 1.24-.78 1.98c0 2.59 2.2 4.45 4.95 6.22Z',
      holes: true,
    },
  ],
})
