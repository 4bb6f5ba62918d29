/**
 * The app's faces, as soon as there are any: whether they can be used, and what went wrong. On a phone
 * they are part of the build (`app.config.ts`): a face that is registered later reaches no text that was
 * drawn before.
 */
export const useFaces = (_isArabic: boolean): [boolean, Error | null] => READY

/** Only a page has any to load. */
export const loadFaces = (_isArabic: boolean) => {}

const READY: [boolean, null] = [true, null]
