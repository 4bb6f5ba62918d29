type Cursor = string | undefined

/** Where the next page begins. A service that sends one back to where one was already has no further pages. */
export const nextCursor = (
  {cursor}: {cursor?: string | null},
  _pages: unknown,
  _last: Cursor,
  asked: Cursor[],
): Cursor => (cursor && !asked.includes(cursor) ? cursor : undefined)
