// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const StoriesCarouselIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M9.85 3l4.3 0c1.44 0 2.6 1.16 2.6 2.6l0 12.8c0 1.44-1.16 2.6-2.6 2.6l-4.3 0c-.69 0-1.35-.27-1.84-.76c-.49-.49-.76-1.15-.76-1.84l0-12.8c0-1.44 1.16-2.6 2.6-2.6ZM4.25 7l0 10c0 .55-.45 1-1 1c-.55 0-1-.45-1-1l0-10c0-.55 .45-1 1-1c.55 0 1 .45 1 1ZM21.75 7l0 10c0 .55-.45 1-1 1c-.55 0-1-.45-1-1l0-10c0-.55 .45-1 1-1c.55 0 1 .45 1 1Z',
      holes: true,
    },
  ],
})
