// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createBuilderIcon} from './builder'

export const BrandStoryIcon = createBuilderIcon({
  viewBox: '0 0 24 24',
  parts: [
    {
      d: 'M11.35 19.53c-.04-.01-.09-.01-.14-.02l-7.31-1.39c-.45-.08-.82-.3-1.11-.65c-.29-.35-.44-.76-.44-1.21l0-9.7c0-.6 .23-1.08 .69-1.46c.46-.38 .98-.52 1.56-.41l6.75 1.28c0 .01 0 .02 0 .03ZM12.65 19.53l0-13.53c0-.01 0-.02 0-.03l6.75-1.28c.58-.11 1.1 .03 1.56 .41c.46 .38 .69 .86 .69 1.46l0 9.7c0 .45-.15 .86-.44 1.21c-.29 .35-.66 .57-1.11 .65l-7.31 1.39c-.05 .01-.1 .01-.14 .02Z',
      holes: true,
    },
  ],
})
