// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createImmersiveIcon} from './media'

/**
 * A single outline of an arrow that points right, its tail swept down to the lower left. The last
 * curve already ends at 17.88 5.92, where the path began, so Z adds no edge.
 */
export const ImmersiveShareIcon = createImmersiveIcon({
  viewBox: '0 0 34 34',
  parts: [
    {
      d: 'M17.88 5.92c.21-.23 .51-.38 .83-.39c.32-.02 .63 .09 .87 .31l10.98 9.91c.03 .03 .06 .06 .08 .09c.22 .24 .33 .55 .31 .87c-.01 .32-.16 .62-.39 .83l-10.98 9.92c-.22 .2-.51 .31-.81 .31c-.66 0-1.2-.54-1.2-1.21l0-4.78c-2.62 .15-4.88 .66-6.8 1.55c-2.2 1.01-4.04 2.56-5.54 4.64c-.24 .34-.64 .53-1.06 .5c-.66-.04-1.16-.61-1.12-1.28c.3-4.65 1.84-8.37 4.6-11.15c2.54-2.56 5.84-4.06 9.92-4.53l0-4.78c0-.3 .11-.59 .31-.81Z',
      holes: true,
    },
  ],
})
