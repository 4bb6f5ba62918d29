import {readingOf} from '@/components/kit/reading'

const RIGHT_TO_LEFT = '\u200F'

/** Under an author's name: the handle and the post's age, in reading order whatever letters they begin with. */
export const authorLine = (handle: string, when: string, rtl: boolean) =>
  `${readingOf(rtl).either('', RIGHT_TO_LEFT)}${handle} · ${when}`
