import type {LibraryAuthor, LibraryDocument, LibraryTopic} from '@/lib/library/api/types'
import {useLanguagePrefs} from '@/state/preferences'

type Maybe = string | null | undefined

/** Records of the library in the app's language, where they have a text in it. */
export function useLibraryLocale() {
  const isArabic = useLanguagePrefs().appLanguage === 'ar'
  const l = <Text extends Maybe>(text: Text, arabic: Maybe) => (isArabic && arabic) || text
  const localizeDoc = <Doc extends LibraryDocument | undefined>(doc: Doc): Doc =>
    doc && {
      ...doc,
      title: l(doc.title, doc.title_ar),
      subtitle: l(doc.subtitle, doc.subtitle_ar),
      summary: l(doc.summary, doc.summary_ar),
      content_md: l(doc.content_md, doc.content_md_ar),
    }
  return {
    isArabic,
    l,
    localizeDoc,
    /** As cards, covers and title pages show it: its author's name is in the app's language, too. */
    localizeCard: (doc: LibraryDocument): LibraryDocument => ({
      ...localizeDoc(doc),
      author_name: (isArabic && doc.author?.name_ar) || doc.author_name,
    }),
    localizeAuthor: <Author extends LibraryAuthor | undefined>(author: Author): Author =>
      author && {
        ...author,
        name: l(author.name, author.name_ar),
        bio: l(author.bio, author.bio_ar),
      },
    localizeTopic: <Topic extends LibraryTopic | undefined>(topic: Topic): Topic =>
      topic && {
        ...topic,
        name: l(topic.name, topic.name_ar),
        description: l(topic.description, topic.description_ar),
      },
  }
}
