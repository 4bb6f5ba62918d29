/*
 * Draws one tile of the shop grid as a single pressable, with the picture on top and the title and
 * price under it. It holds no state of its own: what it shows and what a press does come ready in
 * the tile. The words for the price are worked out once and serve both the text and the value that
 * a screen reader speaks after the label.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {servicePriceWords} from '@/components/bookings/service/words'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {TileWords} from '@/components/shop/commerce-tiles/TileWords'
import {atoms as a} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {ShopTile} from './tiles'

interface Props {
  tile: ShopTile
  /** Width by height of the picture. */
  aspectRatio: number
}

/** Something in the grid of the shop place. */
export function ShopTileCard({tile, aspectRatio}: Props) {
  const {i18n} = useLingui()
  const {atEnd, listed} = useReading()
  const {title, price, currency, unit, thumbnailUri, hasVideo, tag, onPress, accessibilityLabel} =
    tile
  // A price that is null or stands for a unit needs more words than a sum. A price of 240 without
  // a unit goes to money; the same 240 for a 'night' goes to servicePriceWords, and so does null.
  const cost =
    price === null || unit
      ? servicePriceWords({price, currency}, i18n, unit)
      : money(price, currency)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{text: listed([cost, tag])}}
      testID={`shopTile-${tile.id}`}
      onPress={onPress}
      style={({pressed}) => pressed && {opacity: 0.9}}
    >
      <TilePicture
        uri={thumbnailUri ?? undefined}
        tag={tag}
        style={[styles.picture, {aspectRatio}]}
      >
        {hasVideo && (
          <View style={[styles.play, atEnd(8)]}>
            <Play width={14} fill="#FFFFFF" />
          </View>
        )}
      </TilePicture>
      <View style={a.px_2xs}>
        <TileWords title={title} price={cost} />
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  picture: {borderRadius: 14, marginBottom: 6},
  play: {
    position: 'absolute',
    top: 8,
    filter: 'drop-shadow(0px 0.5px 2px rgba(0, 0, 0, 0.3))',
  },
})
