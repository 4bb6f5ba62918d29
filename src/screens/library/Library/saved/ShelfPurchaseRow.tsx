/*
 * Draws one purchase as a single pressable card with a cover, a title, a second line and a status
 * line. The entry's state and the kind of its file decide the status words, their colour and the
 * optional note. That same kind is handed on when the card is pressed, and it also stands in for a
 * missing title.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DocumentCover} from '@/components/library/DocumentCover'
import {useActionCopy} from '@/components/library/purchase-words'
import {useOpenPurchase} from '@/components/library/useOpenPurchase'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {RADIUS, SPACE} from '@/lib/library/look'
import {
  type ShelfEntry,
  shelfAssetLabel,
  shelfDocumentSlug,
  shelfSellerLabel,
} from '@/lib/library/shelf'

const COVER = {width: 52, height: 68, borderRadius: 8}

interface Props {
  entry: ShelfEntry
  /** There are others of the same title: the file's name tells them apart. */
  isOneOfSeveral?: boolean
}

/** A digital thing that was bought, with what can be done with it. */
export function ShelfPurchaseRow({entry, isOneOfSeveral = false}: Props) {
  const {listed, row, textStart} = useReading()
  const {atoms, palette} = useTheme()
  const open = useOpenPurchase()
  const {actionCopy} = useActionCopy()
  const {state, entitlement: bought} = entry
  // This return has to stay below the hooks: React needs them called in the same order on each
  // render, with or without an entitlement.
  if (!bought) return null
  const kind = shelfAssetLabel(bought.fileName, bought.fileType)
  const {label, note, hint, tone} = actionCopy(state, kind)
  const color = {
    primary: palette.primary_600,
    plain: atoms.text.color,
    negative: palette.negative_500,
  }[tone]
  const seller = shelfSellerLabel(bought)
  // `||` also passes over empty strings. Without a product title, a file named `notes.pdf` gives
  // the title `notes.pdf`; without a file name too, the kind is shown.
  const title = bought.productTitle || bought.fileName || kind
  // Among purchases of one title the file name takes the seller's place, since title and seller
  // could read the same on each card. If the file has no name, the seller stays.
  const about = (isOneOfSeveral && bought.fileName) || seller
  // Screen readers get title, second line and status as one label, so the card is read as one
  // button. The note is passed separately as its value, and left undefined when there is none.
  return (
    <Pressable
      testID={`shelf-${bought.downloadId}`}
      accessibilityRole="button"
      accessibilityLabel={listed([title, about, label])}
      accessibilityValue={note ? {text: note} : undefined}
      accessibilityHint={hint}
      onPress={() => open(entry, kind)}
      style={({pressed}) => [
        row,
        styles.row,
        atoms.border_contrast_low,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <DocumentCover
        doc={{
          slug: shelfDocumentSlug(bought.downloadId),
          title,
          author_name: seller,
          content_type: 'text',
        }}
        {...COVER}
      />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_md, a.font_semi_bold, a.leading_snug, textStart]}
        >
          {title}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, textStart, atoms.text_contrast_medium]}>
          {about}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.font_semi_bold, textStart, {color}]}>
          {label}
        </Text>
        {!!note && (
          <Text numberOfLines={2} style={[a.text_xs, textStart, atoms.text_contrast_medium]}>
            {note}
          </Text>
        )}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    gap: SPACE.md,
    padding: SPACE.md,
    borderWidth: 1,
    borderRadius: RADIUS.md,
    borderCurve: 'continuous',
    marginHorizontal: SPACE.lg,
    marginBottom: SPACE.sm,
  },
})
