// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

export const MirvakClose = createSinglePathSVG({
  path: 'M7.21 5.79l6.79 6.8l6.79-6.8c.39-.39 1.03-.39 1.42 0c.18 .19 .29 .44 .29 .71c0 .27-.11 .52-.29 .71l-6.8 6.79l6.8 6.79c.39 .39 .39 1.03 0 1.42c-.39 .39-1.03 .39-1.42 0l-6.79-6.8l-6.79 6.8c-.19 .18-.44 .29-.71 .29c-.27 0-.52-.11-.71-.29c-.39-.39-.39-1.03 0-1.42l6.8-6.79l-6.8-6.79c-.39-.39-.39-1.03 0-1.42c.39-.39 1.03-.39 1.42 0Z',
  viewBox: '0 0 28 28',
})
