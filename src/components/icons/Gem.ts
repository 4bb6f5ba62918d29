// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import {createSinglePathSVG} from './template'

/**
 * The first outline is the whole stone. The six after it run the other way round, so a nonzero
 * fill cuts them out as facets, and what stays between them reads as lines, such as the bar from y
 * 8.9 to 10.6.
 */
export const Gem_Stroke2_Corner0_Rounded = createSinglePathSVG({
  path: 'M7.59 3.4l8.82 0c.67 0 1.21 .27 1.62 .8l3.29 4.25c.3 .38 .44 .82 .42 1.32c-.01 .49-.18 .92-.51 1.28l-7.69 8.74c-.41 .46-.92 .69-1.54 .69c-.62 0-1.13-.23-1.54-.69l-7.69-8.74c-.33-.36-.5-.79-.51-1.28c-.02-.5 .12-.94 .42-1.32l3.29-4.25l0 0c.41-.53 .95-.8 1.62-.8ZM10.02 16.71l-2.35-6.11l-3.04 0ZM13.98 16.71l5.39-6.11l-3.04 0ZM19.52 8.9l-2.83-3.66c-.07-.09-.16-.14-.28-.14l-2.94 0l2.72 3.8ZM10.53 5.1l-2.94 0c-.12 0-.21 .05-.28 .14l0 0l-2.83 3.66l3.33 0ZM12 5.96l-2.1 2.94l4.2 0ZM12 17.13l2.51-6.53l-5.02 0Z',
})
