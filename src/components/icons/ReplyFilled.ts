// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const ReplyFilled = createSinglePathSVG({
  path: 'M3.82 15.67c-.58-1.18-.9-2.42-.96-3.74c-.07-1.6 .25-3.13 .95-4.57c.7-1.44 1.71-2.63 3.02-3.56c1.15-.82 2.43-1.36 3.83-1.6c1.4-.25 2.79-.19 4.16 .19c1.54 .43 2.89 1.2 4.05 2.32c1.15 1.11 1.97 2.43 2.45 3.97c.43 1.35 .54 2.73 .34 4.14c-.2 1.41-.69 2.7-1.47 3.89c-.88 1.34-2.04 2.38-3.45 3.14c-1.42 .75-2.93 1.12-4.54 1.1c-1.32-.01-2.58-.29-3.78-.83l-4.45 .91c-.46 .1-.91-.2-1-.66c-.03-.11-.03-.22 0-.33Z',
})
