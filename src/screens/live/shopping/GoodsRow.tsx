import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {CommerceProduct} from '@/lib/trade/api/types'

interface GoodsAct {
  label: string
  isStrong?: boolean
  disabled?: boolean
  act: () => unknown
}

interface Props {
  /** Absent while it loads. */
  product: CommerceProduct | undefined
  /** What it costs, and for how long. */
  price: ReactNode
  /** Why it can't be had. */
  note?: string
  acts?: GoodsAct[]
  /** Leads to a page of its own. */
  onPress?: () => void
  /** The price as it is read out there. */
  accessibilityValue?: {text: string}
  testID?: string
}

const PICTURE = {width: 76, height: 76, borderRadius: RADIUS.thumb}

/** One thing of a live's shop, with what can be done with it right under its price. */
export function GoodsRow({product, price, note, acts = [], onPress, ...rest}: Props) {
  const {accessibilityValue, testID} = rest
  const {row} = useReading()
  const {ink, quiet} = useSheetInk()
  if (!product) {
    return (
      <View style={[row, a.gap_md, styles.row]}>
        <LoadingPlaceholder {...PICTURE} style={{borderRadius: RADIUS.thumb}} />
        <View style={[a.gap_sm, a.pt_xs]}>
          <LoadingPlaceholder width={160} height={16} />
          <LoadingPlaceholder width={72} height={16} />
        </View>
      </View>
    )
  }
  const content = (
    <>
      <TilePicture uri={product.images[0]} mark={24} style={PICTURE} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[styles.title, {color: ink}]}>
          {product.title}
        </Text>
        {price}
        {!!note && <Text style={[a.text_sm, a.leading_snug, {color: quiet}]}>{note}</Text>}
        {acts.length > 0 && (
          <View style={[row, a.gap_sm, a.pt_xs]}>
            {acts.map(one => (
              <ActButton key={one.label} {...one} title={product.title} />
            ))}
          </View>
        )}
      </View>
    </>
  )
  const look = [row, a.gap_md, styles.row]
  if (!onPress) {
    return (
      <View testID={testID} style={look}>
        {content}
      </View>
    )
  }
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={product.title}
      accessibilityValue={accessibilityValue}
      onPress={onPress}
      style={({pressed}) => [look, pressed && {opacity: 0.5}]}
    >
      {content}
      <View style={a.self_center}>
        <RowChevron />
      </View>
    </Pressable>
  )
}

function ActButton({label, isStrong, disabled, act, title}: GoodsAct & {title: string}) {
  const named = useNamed()
  const {isBusy, once} = useOnce()
  return (
    <Button
      label={named(label, title)}
      color={isStrong ? 'primary' : 'secondary'}
      size="small"
      disabled={disabled || isBusy}
      onPress={() => once(async () => void (await act()))}
    >
      {isBusy ? <ButtonIcon icon={Loader} /> : <ButtonText>{label}</ButtonText>}
    </Button>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: SHEET.SIDE, paddingVertical: 10},
  title: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, fontWeight: '600'},
})
