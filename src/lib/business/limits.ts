/** Of a business. */
export const NAME_MAX = 60

export const ABOUT_MAX = 280

/** In one room. */
export const GUESTS_MAX = 20

/** Of one kind. */
export const ROOMS_MAX = 50

/** What somebody wants to achieve with a project. */
export const LONGEST_GOAL = 300

export const LONGEST_STREET = 160

export const LONGEST_PAGE_TITLE = 80

export const MOST_ROOM_PHOTOS = 10

/** What somebody says of a business that they open. */
export const LONGEST_BUSINESS_LINE = 240
