import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {ProductTag} from '@/lib/trade/api/types'
import {useProductTagsQuery} from '@/state/shop/queries/products'
import {placeInBox} from './picture-place'

interface Props {
  postUri: string
  /** Which of the post's pictures this is. */
  index: number
  /** The shapes of the picture and of the box that shows all of it, width by height. */
  picture: number
  box: number
}

/** Marks on a post's picture where things lie that can be bought. */
export function ProductTagOverlay({postUri, index, picture, box}: Props) {
  const {data = []} = useProductTagsQuery(postUri)
  const [open, setOpen] = useState<string>()
  const place = placeInBox(picture, box)
  return data
    .filter(({image}) => image === index)
    .map(tag => (
      <TagDot
        key={tag.id}
        tag={tag}
        x={place.x + tag.x * place.width}
        y={place.y + tag.y * place.height}
        isOpen={tag.id === open}
        onToggle={() => setOpen(now => (now === tag.id ? undefined : tag.id))}
        postUri={postUri}
      />
    ))
}

interface DotProps {
  tag: ProductTag
  /** From 0 to 1 across and down the box. */
  x: number
  y: number
  isOpen: boolean
  onToggle: () => void
  postUri: string
}

const TAP = 44
const DOT = 14
const percent = (part: number) => `${100 * part}%` as const

function TagDot({tag, x, y, isOpen, onToggle, postUri}: DotProps) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation()
  const {productId, title, price, currency} = tag
  const cost = writePrice(price, currency)
  // The nearer the dot is to an edge, the more of the words stands on its other side.
  const along = {left: percent(x), transform: [{translateX: percent(-x)}]}
  const level =
    y > 0.7 ? {bottom: percent(1 - y), marginBottom: DOT} : {top: percent(y), marginTop: DOT}
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`On the picture: ${title}`}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={[styles.tap, {left: percent(x), top: percent(y)}]}
      >
        <View style={[styles.dot, atoms.shadow_sm]} />
      </Pressable>
      {isOpen && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={listed([title, cost])}
          accessibilityHint={t`Opens it`}
          onPress={() =>
            navigation.navigate('ProductDetail', {
              productId,
              source: 'post',
              attributionUri: postUri,
            })
          }
          style={({pressed}) => [
            styles.words,
            atoms.bg,
            atoms.shadow_sm,
            along,
            level,
            pressed && {opacity: 0.85},
          ]}
        >
          <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>
            {title}
          </Text>
          <Text style={[a.text_sm, a.tabular, a.leading_snug, atoms.text_contrast_medium]}>
            {cost}
          </Text>
        </Pressable>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  tap: {
    position: 'absolute',
    width: TAP,
    height: TAP,
    marginLeft: -TAP / 2,
    marginTop: -TAP / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    backgroundColor: '#FFFFFF',
    borderWidth: 4,
    borderColor: 'rgba(11, 13, 17, 0.55)',
  },
  words: {
    position: 'absolute',
    maxWidth: '70%',
    borderRadius: 10,
    paddingVertical: 8,
    paddingHorizontal: 12,
  },
})
