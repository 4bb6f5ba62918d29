/*
 * Holds the three kinds of items on the reader's own library page: a begun text, a saved text and
 * a followed author. They are memoized, so adding a page of saved texts or showing the whole list
 * need not redraw items whose object is the same as before. That works as long as the parent
 * passes the objects on as they are, without copying them.
 */
import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {Pressable, View} from 'react-native'
import {ChevronLeft_Stroke2_Corner0_Rounded as Left} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as Right} from '@/components/icons/ChevronRight'
import {useReading} from '@/components/kit/reading'
import {DocumentCover} from '@/components/library/DocumentCover'
import {LibraryAuthorAvatar} from '@/components/library/LibraryAuthorAvatar'
import {LibraryDocumentCard} from '@/components/library/LibraryDocumentCard'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {useOpenDocument} from '@/components/library/useOpenDocument'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryAuthor, LibraryDocument, ReadingProgress} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import {documentOfProgress} from '@/lib/library/progress'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** A text that was begun, with how far. */
export const ReadingRow = memo(function ReadingRow({entry}: {entry: ReadingProgress}) {
  // The card expects a document, so one is made from the entry, and the entry itself goes along as
  // its progress. The new object is built inside the memoized row; built by the parent, it would
  // differ on each render and defeat the comparison.
  const document = {...documentOfProgress(entry), progress: entry}
  return <LibraryDocumentCard document={document} variant="compact" />
})

/** A saved text. */
export const BookCard = memo(function BookCard({document}: {document: LibraryDocument}) {
  const {t} = useLingui()
  const open = useOpenDocument()
  const {localizeCard} = useLibraryLocale()
  // The cover and the spoken label both use the localized title. The cover has no text beside it
  // here, so that label is what names the book to a screen reader.
  const doc = localizeCard(document)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={doc.title}
      accessibilityHint={t`Opens the text`}
      onPress={() => open(doc.slug)}
      style={({pressed}) => pressed && {opacity: 0.92}}
    >
      <DocumentCover doc={doc} width={112} height={146} borderRadius={12} />
    </Pressable>
  )
})

/** Somebody whose texts one follows. */
export const AuthorRow = memo(function AuthorRow({author}: {author: LibraryAuthor}) {
  const {t} = useLingui()
  // Direction comes from useReading for the whole row: the order of its parts, the side on which
  // the name starts and the arrow at its end.
  const {row, textStart, either} = useReading()
  const {text_contrast_low} = useTheme().atoms
  const navigation = useNavigationDeduped()
  const {localizeAuthor} = useLibraryLocale()
  // The name shown and spoken is the localized one, while the avatar is given the name as it came
  // with the author.
  const {slug, name, avatar_url} = localizeAuthor(author)
  // The arrow is chosen along with the reading direction; a fixed one could point back into the
  // row once its order is turned round.
  const Chevron = either(Right, Left)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityHint={t`Opens the author’s page`}
      onPress={() => navigation.push('LibraryAuthor', {slug})}
      style={({pressed}) => [
        row,
        a.align_center,
        a.py_sm,
        {gap: SPACE.md},
        pressed && {opacity: 0.6},
      ]}
    >
      <LibraryAuthorAvatar uri={avatar_url} name={author.name} />
      <View style={a.flex_1}>
        <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, textStart]}>
          {name}
        </Text>
      </View>
      <Chevron size="sm" fill={text_contrast_low.color} />
    </Pressable>
  )
})
