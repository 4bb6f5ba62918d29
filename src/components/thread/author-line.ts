const RIGHT_TO_LEFT = '\u200F'

/** Under an author's name: the handle and the post's age, in reading order whatever letters they begin with. */
export const authorLine = (handle: string, when: string, rtl: boolean) =>
  `${rtl ? RIGHT_TO_LEFT : ''}${handle} · ${when}`
