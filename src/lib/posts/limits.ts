/** As many replies as the network lets one gate hide. */
export const MAX_HIDDEN_REPLIES = 300

/** Pictures of one post. */
export const MAX_IMAGES = 4

/** A post that names more languages is refused. */
export const MAX_LANGUAGES = 3

/** Products that a post offers beside the one that it sells. */
export const MAX_ALSO_PRODUCTS = 4

export const MAX_LINKED_PRODUCTS = 1 + MAX_ALSO_PRODUCTS

/** Of a post's text. */
export const MAX_GRAPHEME_LENGTH = 300
export const MAX_TEXT_BYTES = 3000

/** A longer text is shown with so many lines at first. */
export const MAX_POST_LINES = 25

/** Of what is said of a picture. */
export const MAX_ALT_TEXT = 2000
