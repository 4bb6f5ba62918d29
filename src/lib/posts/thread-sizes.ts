/** How deep and how wide replies are asked for: the linear view shows one line of replies each. */
export const LINEAR_VIEW_BELOW = 10
export const LINEAR_VIEW_BF = 1
export const TREE_VIEW_BELOW = 4
export const TREE_VIEW_BF = undefined
export const TREE_VIEW_BELOW_DESKTOP = 6
