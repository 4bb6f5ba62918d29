import {Image} from 'expo-image'
import type {Ref} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {QrCodeInner} from '@/components/QrCode/QrCode'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {cardPhotos, shownLink} from './share'

/** The card leaves the app as a picture: its colours are the same in every theme. */
const PAPER = '#ffffff'
const LINK_INK = ACCENT_RAMP.primary_600
const INK = '#000000'
const QUIET_INK = '#5b5f66'

interface Props {
  name: string
  link: string
  /** What stands under the name, such as the town. */
  about?: string
  photos: readonly (string | null | undefined)[]
  /** More pictures may come: their place is kept. */
  isLoading?: boolean
  ref?: Ref<HostInstance>
}

/** A shop on a card: its name, what it offers, and the way to it. */
export function ShopShareCard({name, link, about, photos, isLoading, ref}: Props) {
  return (
    <View ref={ref} testID="shopCard" collapsable={false} style={styles.card}>
      <Photos urls={cardPhotos(photos)} isLoading={isLoading} />
      <View style={styles.words}>
        <Text
          emoji
          accessibilityRole="header"
          numberOfLines={2}
          style={[a.text_2xl, a.font_bold, a.text_center, a.leading_snug, {color: INK}]}
        >
          {name}
        </Text>
        {!!about && (
          <Text numberOfLines={1} style={[a.text_sm, a.text_center, {color: QUIET_INK}]}>
            {about}
          </Text>
        )}
      </View>
      <QrCodeInner link={link} size={148} />
      <Text
        numberOfLines={1}
        ellipsizeMode="middle"
        style={[a.text_sm, a.font_semi_bold, a.text_center, styles.link, {color: LINK_INK}]}
      >
        {isolated(shownLink(link))}
      </Text>
    </View>
  )
}

/** One lies across the card, two lie abreast, of three the first is the largest. */
function Photos({urls: [first, ...rest], isLoading}: {urls: string[]; isLoading?: boolean}) {
  const {row} = useReading()
  if (!first) return <View style={isLoading ? [styles.photos, styles.photo] : styles.noPhotos} />
  return (
    <View style={[row, styles.photos]}>
      <Photo url={first} style={rest.length === 2 ? styles.large : a.flex_1} />
      {rest.length > 0 && (
        <View style={styles.beside}>
          {rest.map(url => (
            <Photo key={url} url={url} style={a.flex_1} />
          ))}
        </View>
      )}
    </View>
  )
}

const Photo = ({url, style}: {url: string; style: object}) => (
  <Image
    accessibilityIgnoresInvertColors
    source={url}
    contentFit="cover"
    transition={160}
    style={[styles.photo, style]}
  />
)

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 340,
    alignSelf: 'center',
    alignItems: 'center',
    paddingBottom: 18,
    borderRadius: 24,
    borderCurve: 'continuous',
    overflow: 'hidden',
    backgroundColor: PAPER,
  },
  photos: {width: '100%', height: 132, gap: 3},
  noPhotos: {height: 8},
  beside: {flex: 1, gap: 3},
  large: {flex: 2},
  photo: {backgroundColor: '#EFF1F4'},
  words: {width: '100%', gap: 2, paddingHorizontal: 18, paddingTop: 14, paddingBottom: 12},
  link: {maxWidth: '100%', paddingHorizontal: 18, paddingTop: 10},
})
