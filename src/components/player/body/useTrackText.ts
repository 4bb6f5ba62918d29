/*
 * Loads the document of a track and works out which language is heard and read, then gives the
 * title, timed segments and loading state that fit. A choice either starts another track or, where
 * there is none, only changes the text.
 */
import {useState} from 'react'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {useLibraryDocumentQuery} from '@/state/library/queries/documents'
import {useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {type PlayerLanguage, trackIn} from '@/state/player/language'
import {type AudioTrack, isDub} from '@/state/player/track'
import {useTimedSegments} from '../lyrics/useTimedSegments'

/** The document behind a track, in the language in which it is heard and read. */
export function useTrackText(track: AudioTrack) {
  const {documentSlug: slug} = track
  const player = useAudioPlayerStore()
  const {localizeDoc, isArabic} = useLibraryLocale()
  const {data: doc, isPlaceholderData, isError, refetch} = useLibraryDocumentQuery(slug)
  const [read, setRead] = useState<{slug: string; language: PlayerLanguage}>()

  const dub = doc?.audio_url_ar
  const arabic = doc?.content_md_ar
  // Starts in Arabic only for an Arabic reader whose document has an Arabic text but no Arabic
  // voice.
  const first: PlayerLanguage = isArabic && arabic && !dub ? 'ar' : 'en'
  const isDubbed = isDub(track.id)
  // A dubbed track settles the language. Otherwise a choice counts only for the slug it was made
  // on, so another document starts from its default without any reset.
  const language = isDubbed ? 'ar' : read?.slug === slug ? read.language : first
  const content = (language === 'ar' && arabic) || doc?.content_md
  return {
    title: localizeDoc(doc)?.title ?? track.title,
    language,
    /** What Arabic means here: another voice, another text, or nothing. */
    arabic: dub ? ('dub' as const) : arabic ? ('text' as const) : undefined,
    /** The text is another one than the voice reads. */
    isApart: language === 'ar' && !isDubbed,
    ...useTimedSegments(content),
    isWaiting: !isError && (!doc || isPlaceholderData),
    isError,
    retry: () => void refetch(),
    choose(next: PlayerLanguage) {
      if (!doc || next === language) return
      const other = trackIn(next, track, doc)
      if (other) void player.get().play(other)
      // Once another track plays, the remembered choice is dropped.
      setRead(other ? undefined : {slug, language: next})
    },
  }
}

export type TrackText = ReturnType<typeof useTrackText>
