import {atoms as a, tokens} from '@/components/theme'

/** The room at the sides of every row of a thread. */
export const OUTER_SPACE = tokens.space.lg
/** From the line under one avatar of the tree to the avatars that hang on it. */
export const TREE_INDENT = tokens.space.lg
export const TREE_AVI_WIDTH = 24
export const LINEAR_AVI_WIDTH = 42
export const REPLY_LINE_WIDTH = 2

/** The head row above a post's first picture: a picture that flies into a thread lands below it. */
export const THREAD_HEAD_ROW = 56

/** Characters from which a text is to be read and not to be seen. */
const LONG = 280

/** How large a thread's main post is set. */
export const anchorTextSize = (text: string) => (text.length > LONG ? a.text_lg : a.text_xl)
