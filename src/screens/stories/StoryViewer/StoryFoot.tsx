import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {ViewEye_Filled as Eye} from '@/components/icons/ViewEye'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useProductQuery} from '@/state/shop/queries/products'
import type {Hold} from './useHolds'

const WHITE = '#FFFFFF'
const LINES = 3

interface WordsProps {
  text: string
  /** Whoever reads on needs time. */
  hold: Hold
}

/** What the author wrote. A press shows all of it. */
export function StoryWords({text, hold}: WordsProps) {
  const {t} = useLingui()
  const [isOpen, setOpen] = useState(false)
  const toggle = () => {
    setOpen(!isOpen)
    hold('reads', !isOpen)
  }
  const words = (
    <Text
      emoji
      testID="storyWords"
      numberOfLines={isOpen ? undefined : LINES}
      style={[
        a.text_md,
        a.leading_snug,
        readingOf(startsRightToLeft(text)).textStart,
        styles.words,
      ]}
    >
      {text}
    </Text>
  )
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={isOpen ? t`Shows less of the text` : t`Shows the whole text`}
      onPress={toggle}
    >
      {isOpen ? <ScrollView style={styles.all}>{words}</ScrollView> : words}
    </Pressable>
  )
}

/** The product that the story shows, and the way to its page. */
export function StoryProduct({story}: {story: StoryRecord}) {
  const {t} = useLingui()
  const reading = useReading()
  const navigation = useNavigationDeduped()
  const productId = story.productId ?? ''
  const {data: product} = useProductQuery(productId)
  const title = product?.title ?? t`See the product`
  // Its page asks what it costs now, not what it did when the story was taken.
  const now = product?.price ?? story.productFlashPrice ?? story.productPrice
  const usual = product ? (product.compareAtPrice ?? null) : story.productPrice
  const write = (amount: number) => writePrice(amount, product?.currency ?? story.productCurrency)
  const price = now === null ? undefined : write(now)
  const former = now !== null && usual !== null && usual > now ? write(usual) : undefined
  return (
    <Pressable
      testID="storyProduct"
      role="button"
      accessibilityLabel={reading.listed([title, price, former && t`instead of ${former}`])}
      hitSlop={4}
      onPress={() => navigation.push('ProductDetail', {productId, source: 'story'})}
      style={({pressed}) => [
        reading.row,
        reading.selfStart,
        styles.product,
        pressed && {opacity: 0.7},
      ]}
    >
      <View>
        <Bag size="sm" fill={WHITE} />
      </View>
      <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, styles.title]}>
        {title}
      </Text>
      {former && <Text style={[a.text_sm, a.tabular, styles.before]}>{former}</Text>}
      {price && <Text style={[a.text_sm, a.font_bold, a.tabular, styles.price]}>{price}</Text>}
    </Pressable>
  )
}

interface SeenByProps {
  count: number
  onPress: () => void
}

/** Under a story of one's own, in the place of the reply bar. */
export function SeenBy({count, onPress}: SeenByProps) {
  const {t} = useLingui()
  const reading = useReading()
  const label = count ? t`Seen by ${count}` : t`Nobody has seen it yet`
  return (
    <View style={[a.align_center, {paddingTop: 8, minHeight: 46}]}>
      <Pressable
        testID="storySeenBy"
        role="button"
        accessibilityLabel={label}
        accessibilityHint={t`Shows who saw the story, and what they replied`}
        hitSlop={6}
        onPress={onPress}
        style={({pressed}) => [reading.row, styles.seen, pressed && {opacity: 0.7}]}
      >
        <Eye size="sm" fill={WHITE} />
        <Text style={[a.text_sm, a.font_semi_bold, a.tabular, styles.price]}>{label}</Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  words: {
    color: WHITE,
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowRadius: 4,
    textShadowOffset: {width: 0, height: 1},
  },
  all: {
    maxHeight: 260,
    marginHorizontal: -8,
    padding: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  product: {
    maxWidth: '100%',
    height: 36,
    borderRadius: 18,
    paddingHorizontal: 12,
    alignItems: 'center',
    gap: 8,
    backgroundColor: '#006FD6',
  },
  title: {color: WHITE, flexShrink: 1},
  price: {color: WHITE},
  before: {color: 'rgba(255,255,255,0.75)', textDecorationLine: 'line-through'},
  seen: {
    height: 38,
    borderRadius: 19,
    paddingHorizontal: 16,
    alignItems: 'center',
    gap: 8,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
})
