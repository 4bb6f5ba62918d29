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

/** A choice that buyers have, such as "Size". */
export const LONGEST_OPTION_NAME = 40

export const LONGEST_OPTION_VALUE = 60

export const LONGEST_COLLECTION_NAME = 80

/** The words of somebody who wants to recommend a product. */
export const LONGEST_APPLICATION = 500

/** Of a place where things lie. */
export const LONGEST_LOCATION_NAME = 80

/** Why the stock changes. */
export const LONGEST_STOCK_REASON = 200

/** Digits of how many pieces there are. */
export const STOCK_DIGITS = 6

/** The seller's own code for a thing. */
export const LONGEST_SKU = 64

/** Digits of a weight in kilos, with its separators. */
export const WEIGHT_DIGITS = 9

/** A shop's words about itself. */
export const ABOUT_MAX = 600

/** A shop's place. */
export const PLACE_MAX = 120

/** A shop's words about how to pay. */
export const PAY_WITH_MAX = 500

/** From here on down, a product's page and its seller are told that few are left. */
export const FEW_LEFT = 5

/** From here on down, its tile in the street tells it, too. */
export const LAST_LEFT = 3

/** So many days a thing is called new. */
export const NEW_DAYS = 7

/** In percent: less is no news. */
export const SMALLEST_DISCOUNT = 5
