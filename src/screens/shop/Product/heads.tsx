import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {TopGround} from '@/components/grounds/grounds'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {useTheme} from '@/components/theme'
import {shareProduct} from '@/lib/links/share'
import {listingLinkUrl} from '@/lib/links/store'
import {THING_HEAD} from '@/lib/shop/market/thing-key'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSafeAreaInsets} from '@/platform/safe-area'

const share = ({id, title, description}: CommerceProduct) =>
  shareProduct({title, description, url: listingLinkUrl({kind: 'product', id})})

/** The bar above the page. */
export function Head({product}: {product: CommerceProduct | undefined}) {
  const {t} = useLingui()
  return (
    <Layout.ViewHeader
      title=""
      renderButton={() =>
        product && (
          <Button
            label={t`Share`}
            size="small"
            variant="ghost"
            color="secondary"
            shape="round"
            onPress={() => void share(product)}
          >
            <ButtonIcon icon={Share} size="lg" />
          </Button>
        )
      }
    />
  )
}

const DOOR = 40
/** Scrolled so far beyond the picture, the head has its ground. */
const FADE = 40

interface HeadOverProps {
  product: CommerceProduct | undefined
  onBack: () => void
  scrolled: SharedValue<number>
  pictureEnds: number
}

/** Round buttons over the picture. What comes after it fades out under them. */
export function HeadOver({product, onBack, scrolled, pictureEnds}: HeadOverProps) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {row} = useReading()
  const {atoms} = useTheme()
  const height = top + THING_HEAD
  const ground = useAnimatedStyle(() => {
    const past = scrolled.get() - (pictureEnds - height)
    return {opacity: Math.min(1, Math.max(0, past / FADE))}
  })
  return (
    <View style={[styles.head, row, {height, paddingTop: top}]}>
      <Animated.View style={[styles.ground, ground]}>
        <TopGround height={height} />
      </Animated.View>
      <GlassCircle size={DOOR} label={t`Go back`} onPress={onBack}>
        <DoorMark face="back" />
      </GlassCircle>
      {product && (
        <GlassCircle size={DOOR} label={t`Share`} onPress={() => void share(product)}>
          <Share size="md" fill={atoms.text.color} />
        </GlassCircle>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  ground: {position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none'},
  head: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 10,
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
})
