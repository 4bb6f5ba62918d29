interface Page {
  cursor: string | null
  hasMore: boolean
}

/** Where the next page of a library's list begins, if there is one. */
export const nextLibraryPage = ({cursor, hasMore}: Page) => (hasMore && cursor) || undefined
