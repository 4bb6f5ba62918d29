export const LONGEST_REVIEW = 2000

export const LONGEST_REVIEW_ANSWER = 1000

/** The latest last day of a discount. */
export const DISCOUNT_DAYS_AHEAD = 3 * 365

/** Of one product. */
export const MAX_PHOTOS = 5

/** The title of a product or a service. */
export const MAX_TITLE = 200

/** A file that is sold. */
export const MAX_DIGITAL_ASSET_BYTES = 25 * 1_048_576

export const LONGEST_DISCOUNT_CODE = 30

export const LONGEST_DISCOUNT_DESCRIPTION = 200

/** What buyers choose between, such as "Size". */
export const LONGEST_OPTION_NAME = 40

export const LONGEST_OPTION_VALUE = 60

export const LONGEST_COLLECTION_NAME = 80
