// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

/**
 * The first outline is the whole pencil. The other two, the shaft with its tip and the blunt end,
 * run the other way and are cut out, which leaves a band about 1.7 wide between them.
 */
export const Pencil_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M3.36 20.64c-.31-.31-.41-.68-.3-1.11l1.01-3.79c.08-.29 .22-.53 .43-.74l8.8-8.8l1.99-1.99c.46-.46 1.01-.69 1.66-.69c.65 0 1.2 .23 1.66 .69l1.18 1.18c.46 .46 .69 1.01 .69 1.66c0 .65-.23 1.2-.69 1.66l-1.99 1.99l-8.8 8.8c-.21 .21-.45 .35-.74 .43l-3.79 1.01l0 0c-.43 .11-.8 .01-1.11-.3ZM13.9 8l-8.19 8.19l-.76 2.86l2.86-.76l8.19-8.19ZM17.2 8.9l1.39-1.39c.12-.13 .19-.28 .19-.46c0-.18-.07-.33-.19-.46l-1.18-1.18c-.13-.12-.28-.19-.46-.19c-.18 0-.33 .07-.46 .19l-1.39 1.39Z',
})
