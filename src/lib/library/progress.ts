import type {LibraryDocument, ReadingProgress} from '@/lib/library/api/types'

/** The little that is known of a text which was begun and is in no list. */
export const documentOfProgress = (entry: ReadingProgress): LibraryDocument => ({
  id: entry.document_id,
  slug: entry.document_slug || entry.document_id,
  title: entry.document_title || '',
  author_slug: entry.author_slug || '',
  author_name: entry.author_name,
  author_avatar_url: entry.author_avatar_url,
  word_count: entry.word_count || 0,
  reading_time_min: entry.reading_time_min || 0,
  content_type: entry.content_type || 'essay',
  status: 'published',
  created_at: '',
  updated_at: '',
  subtitle: null,
  date_published: null,
  duration: null,
  source_url: null,
  summary: null,
  additional_info: null,
})
