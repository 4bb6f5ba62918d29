/** What each cached answer of the library begins with. */
export const LIBRARY_QUERY_KEYS = {
  documents: 'library-documents',
  document: 'library-document',
  author: 'library-author',
  authors: 'library-authors',
  topic: 'library-topic',
  featured: 'library-featured',
  search: 'library-search',
  progress: 'library-progress',
  bookmarks: 'library-bookmarks',
  followedAuthors: 'library-followed-authors',
  entities: 'library-entities',
  entity: 'library-entity',
  timestamps: 'library-timestamps',
  quotes: 'library-quotes',
  shelfPurchases: 'library-shelf-purchases',
} as const
