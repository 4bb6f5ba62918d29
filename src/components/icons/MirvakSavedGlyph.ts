// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createGlyph} from './brand'

export const MirvakSavedGlyph = createGlyph({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M5.73 3.48c.56-.55 1.23-.83 2.02-.83l8.5 0c.79 0 1.46 .28 2.02 .83c.55 .56 .83 1.23 .83 2.02l0 13.48c0 .31-.08 .59-.24 .85c-.16 .26-.37 .47-.64 .61c-.27 .14-.56 .2-.87 .19c-.3-.02-.58-.12-.83-.29l-4.52-3.11l-4.52 3.11c-.25 .17-.53 .27-.83 .29c-.31 .01-.6-.05-.87-.19c-.27-.14-.48-.35-.64-.61c-.16-.26-.24-.54-.24-.85l0-13.48c0-.79 .28-1.46 .83-2.02Z',
      holes: true,
    },
  ],
})
