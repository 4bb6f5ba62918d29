/** Of a name or an address on another network. */
export const LONGEST_SOCIAL_NAME = 200

/** Typed with its protocol and a path, which are taken off. */
export const LONGEST_TYPED_DOMAIN = 260

/** A seller's wishes for the assistant that builds the web store. */
export const LONGEST_WISHES = 500
