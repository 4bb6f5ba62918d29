import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, DANGER, tint, useStatusColors, useTheme} from '@/components/theme'
import type {Collection} from '@/lib/trade/api/types'

const countOf = ({productCount}: Collection) => Number(productCount) || 0

interface Props {
  collections: readonly Collection[]
  /** The id of the one whose products are shown. */
  chosen: string | undefined
  onPress: (collection: Collection) => void
}

/** The collections of a store that have something in them. */
export function ProductCollectionsBar({collections, chosen, onPress}: Props) {
  const filled = collections.filter(collection => countOf(collection) > 0)
  if (!filled.length) return null
  return (
    <DraggableScrollView contentContainerStyle={[a.px_lg, a.gap_sm]}>
      {filled.map(collection => (
        <CollectionChip
          key={collection.id}
          collection={collection}
          isChosen={collection.id === chosen}
          onPress={() => onPress(collection)}
        />
      ))}
    </DraggableScrollView>
  )
}

interface ChipProps {
  collection: Collection
  isChosen?: boolean
  onPress: () => void
}

export function CollectionChip({collection, isChosen = false, onPress}: ChipProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {danger} = useStatusColors()
  const {name, coverImage} = collection
  const count = countOf(collection)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityHint={t`Shows only the things of this collection`}
      aria-selected={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.chip,
        atoms.bg_contrast_25,
        isChosen ? {borderColor: atoms.text.color} : atoms.border_contrast_low,
        pressed && {opacity: 0.7},
      ]}
    >
      {coverImage ? (
        <Image accessibilityIgnoresInvertColors source={coverImage} style={styles.cover} />
      ) : (
        <Text emoji style={a.text_sm}>
          📁
        </Text>
      )}
      <Text emoji numberOfLines={1} style={[a.text_sm, a.font_bold, a.flex_shrink]}>
        {name}
      </Text>
      {count > 0 && (
        <View style={[styles.count, {backgroundColor: tint(DANGER, '15')}]}>
          <Text style={[a.text_2xs, a.font_bold, a.leading_tight, a.tabular, {color: danger}]}>
            {count}
          </Text>
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    height: 38,
    maxWidth: 240,
    paddingHorizontal: 12,
    gap: 8,
    alignItems: 'center',
    borderRadius: 19,
    borderWidth: 1,
  },
  cover: {width: 20, height: 20, borderRadius: 10},
  count: {
    minWidth: 20,
    height: 20,
    borderRadius: 10,
    paddingHorizontal: 6,
    justifyContent: 'center',
    alignItems: 'center',
  },
})
