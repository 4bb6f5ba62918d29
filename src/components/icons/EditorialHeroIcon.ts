// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

/**
 * One path holds the frame, a disc and two bars. The inner three run against the direction of the
 * frame, so that a nonzero fill leaves them open.
 */
export const EditorialHeroIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M2.5 7.5c0-.8 .32-1.56 .88-2.12c.56-.56 1.32-.88 2.12-.88l13 0c1.66 0 3 1.34 3 3l0 9c0 1.66-1.34 3-3 3l-13 0c-1.66 0-3-1.34-3-3ZM16.5 7.3c-.94 0-1.7 .76-1.7 1.7c0 .94 .76 1.7 1.7 1.7c.94 0 1.7-.76 1.7-1.7c0-.94-.76-1.7-1.7-1.7ZM6 11.95c-.44 0-.8 .36-.8 .8c0 .44 .36 .8 .8 .8l6.5 0c.44 0 .8-.36 .8-.8c0-.44-.36-.8-.8-.8ZM6 15.2c-.44 0-.8 .36-.8 .8c0 .44 .36 .8 .8 .8l3.75 0c.44 0 .8-.36 .8-.8c0-.44-.36-.8-.8-.8Z',
      holes: true,
    },
  ],
})
