/*
 * Takes one document from its slug to the open text. Placeholder data is enough for the title in
 * `Opening`; the full document is then parsed, and `OpenBook` is mounted while `Opening` still
 * stands. When the text reports that it is in place, `Opening` goes. The progress store and the
 * shared value for the head are made here because the text and `ReaderHead` both use them.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {createStore} from '@/base/store'
import {useDialogControl} from '@/components/Dialog'
import {useParsedBlocks} from '@/components/library/blocks/useParsedBlocks'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {isShelfSlug} from '@/lib/library/shelf'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareUrl} from '@/lib/links/share'
import {useLibraryBookmarkMutation} from '@/state/library/queries/bookmarks'
import {useLibraryDocumentQuery} from '@/state/library/queries/documents'
import {Failed} from './Failed'
import type {ReaderLook} from './look'
import {HEAD_HEIGHT} from './metrics'
import {OpenBook} from './OpenBook'
import {Opening} from './Opening'
import {ReaderHead} from './ReaderHead'
import {ReaderSettingsSheet} from './settings/ReaderSettingsSheet'
import {useOpenAt} from './useOpenAt'

interface Props {
  slug: string
  look: ReaderLook
}

/** A text on its way to the reader: first its title, then its words, where one left them. */
export function Book({slug, look}: Props) {
  const {paper, letters} = look
  const query = useLibraryDocumentQuery(slug)
  const {localizeDoc} = useLibraryLocale()
  // All bought books have one slug of their own.
  const known = query.data && localizeDoc({...query.data, slug})
  // Placeholder data may name the text but must not be read as its content. Until the full
  // document is there, `doc` is undefined and the text can't be mounted.
  const doc = query.isPlaceholderData ? undefined : known
  const isBought = isShelfSlug(slug)
  const {blocks, isParsing} = useParsedBlocks(doc?.content_md ?? '', isBought)
  const openAt = useOpenAt(slug, doc)
  // The place must be known before the text is mounted, because the list is brought there just
  // once, when it has loaded.
  const isThere = !!doc && !isParsing && !!openAt
  // Nothing sets this back to false. Another text starts afresh because `LibraryDocumentScreen`
  // keys the reader by slug.
  const [isOpen, setOpen] = useState(false)

  // Made once and only passed on. `Book` doesn't read it, so progress can change without passing
  // through this component's state.
  const [progress] = useState(() => createStore<number | undefined>(undefined))
  const headAway = useSharedValue(0)
  const settings = useDialogControl()
  const bookmark = useLibraryBookmarkMutation()
  const share = () => {
    // Encoding keeps the slug a single part of the path, even if it holds a slash or a question
    // mark.
    const url = `https://${WEB_HOST}/library/book/${encodeURIComponent(slug)}`
    void shareUrl(url, known?.title)
  }
  // An error is shown only when nothing is known of the document and no new try is running;
  // otherwise `Opening` stays. Sharing and saving are left undefined for a bought book, and for
  // any text until something is known of it.
  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      {isThere && (
        <OpenBook
          doc={doc}
          blocks={blocks}
          openAt={openAt}
          paper={paper}
          letters={letters}
          progress={progress}
          headAway={headAway}
          onOpen={() => setOpen(true)}
        />
      )}
      {query.isError && !query.isFetching && !known ? (
        <View style={{paddingTop: HEAD_HEIGHT}}>
          <Failed error={query.error} onRetry={() => void query.refetch()} />
        </View>
      ) : (
        !isOpen && <Opening doc={known} paper={paper} letsThrough={isThere} />
      )}
      <ReaderHead
        paper={paper}
        away={headAway}
        progress={progress}
        onShare={known && !isBought ? share : undefined}
        onSave={
          known && !isBought
            ? () => void bookmark.mutateAsync(slug).catch(failure => Toast.showError(failure))
            : undefined
        }
        isSaved={known?.isBookmarked}
        onSettings={settings.open}
      />
      <ReaderSettingsSheet control={settings} />
    </View>
  )
}
