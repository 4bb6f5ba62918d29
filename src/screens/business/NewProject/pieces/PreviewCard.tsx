import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {useKindWords, usePlaceKindWords} from '../words'

interface Props extends Partial<Pick<ProjectDraft, 'name' | 'kind' | 'placeKind' | 'cover'>> {
  city?: string
}

/** The business as others will see it, as far as it is known. */
export function PreviewCard({name, kind, placeKind, city, cover}: Props) {
  const {ink, quiet, button, ground, mark} = useSheetInk()
  const {inLine, marginStart, row, textStart} = useReading()
  const kinds = useKindWords()
  const places = usePlaceKindWords()
  const words = kind && kinds[kind]
  const Icon = words?.icon
  const what = placeKind ? places[placeKind] : words?.title
  const title = name?.trim()
  // Without a name, what it is stands in its place.
  const below = title ? inLine(what, city) : city
  return (
    <View
      testID="wizardPreview"
      style={[styles.card, {backgroundColor: button}, !cover && [row, a.align_center]]}
    >
      {cover ? (
        <Image
          accessibilityIgnoresInvertColors
          source={{uri: cover}}
          contentFit="cover"
          transition={160}
          style={styles.cover}
        />
      ) : (
        Icon && (
          <View style={[styles.icon, marginStart(16), {backgroundColor: ground}]}>
            <Icon size={26} style={{color: mark}} />
          </View>
        )
      )}
      <View style={[styles.words, !cover && a.flex_1]}>
        <Text
          numberOfLines={2}
          style={[a.text_xl, a.font_bold, textStart, {color: title ? ink : quiet}]}
        >
          {title || what || '…'}
        </Text>
        {!!below && (
          <Text numberOfLines={1} style={[a.text_sm, textStart, {color: quiet}]}>
            {below}
          </Text>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: SHEET.SIDE,
    marginVertical: 10,
    borderRadius: 18,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  cover: {width: '100%', aspectRatio: 16 / 9},
  icon: {
    width: 56,
    height: 56,
    marginVertical: 10,
    borderRadius: 14,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  words: {padding: 16, gap: 2},
})
