/** In one line of a meal. */
export const MOST_OF_A_DISH = 50

/** "None" and five others. */
export const MOST_TIPS = 6

/** Opening times of one day. */
export const MOST_RANGES = 3

/** A section of the menu, such as "Starters". */
export const LONGEST_SECTION_NAME = 60

/** What buyers choose of a dish, and each option of it. */
export const LONGEST_CHOICE_NAME = 60

export const LONGEST_DISH_NAME = 120

export const LONGEST_DISH_DESCRIPTION = 500

/** A phone that has moved further than this is somewhere else: its meal goes there once its buyer has seen it. */
export const ELSEWHERE_KM = 0.2

export const LONGEST_COURIER_NOTE = 300

export const LONGEST_KITCHEN_NOTE = 200

/** The minutes that a dish takes. */
export const PREP_DIGITS = 4
