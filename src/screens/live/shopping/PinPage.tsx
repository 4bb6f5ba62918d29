import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {
  SHEET,
  SheetButton,
  SheetField,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {ItemHead} from '@/components/orders/checkout/ItemHead'
import * as Toast from '@/components/Toast'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import type {LivePin} from '@/lib/live/api/live-shopping'
import {readFlashSale} from '@/lib/live/flash-sale'
import {LONGEST_FLASH_MINUTES} from '@/lib/live/limits'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {
  useLiveShoppingPinsQuery,
  useStartFlashSaleMutation,
  useUnpinProductMutation,
} from '@/state/live/queries/live-shopping'
import {useTellDone} from '@/state/shell/tell-done'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useFlashCountdown} from './useFlashCountdown'

interface Props {
  streamId: string
  /** As it was when it was opened. */
  pin: LivePin
  product: CommerceProduct
  onDone: () => void
}

/** What the host does with something that is pinned: a lower price for some minutes, or away with it. */
export function PinPage({streamId, pin: opened, product, onDone}: Props) {
  const {t} = useLingui()
  const {data: pins = []} = useLiveShoppingPinsQuery(streamId)
  const pin = pins.find(({pinId}) => pinId === opened.pinId) ?? opened
  const {pinId, price} = pin
  const {remaining, isActive} = useFlashCountdown(pin.flashEndsAt)
  const [flashPrice, setFlashPrice] = useState('')
  const [duration, setDuration] = useState('15')
  const {isBusy, once} = useOnce({rests: 600})
  const tellDone = useTellDone()
  const {fail} = useTellFailure(words => Alert.alert(t`Error`, words))
  const {mutateAsync: begin} = useStartFlashSaleMutation()
  const {mutateAsync: unpin} = useUnpinProductMutation()
  const now = writePrice(price, product.currency)

  const start = async () => {
    if (!pinId) return
    const sale = readFlashSale(flashPrice, duration, price, product.currency)
    if (sale === 'price') {
      return Alert.alert(t`Check the price`, t`A flash price is above 0 and below ${now}.`)
    }
    if (sale === 'duration') {
      return Alert.alert(t`Check the time`, t`A flash sale lasts 1 to 60 minutes.`)
    }
    try {
      await begin({streamId, pinId, ...sale})
      tellDone('⚡', t`The flash sale has started.`)
      return PLACED
    } catch (error) {
      fail(error, textOf(error, t`The flash sale could not be started.`))
    }
  }
  const remove = async () => {
    try {
      await unpin({streamId, pinId})
      return PLACED
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <SheetScroll
      foot={
        <SheetButton
          tone="strong"
          testID="flashStart"
          label={t`Start the flash sale`}
          disabled={isBusy}
          onPress={() => once(start, onDone)}
        />
      }
    >
      <SheetHead title={t`Flash sale`} />
      <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 8}}>
        <ItemHead image={product.images[0]} title={product.title} notes={[now]} />
      </View>
      {isActive && <SheetNoteText>{t`In a flash sale for another ${remaining}`}</SheetNoteText>}
      <SheetField
        testID="flashPrice"
        label={t`Flash price`}
        keyboardType="decimal-pad"
        maxLength={LONGEST_PRICE}
        value={flashPrice}
        onChangeText={setFlashPrice}
      />
      <SheetField
        testID="flashMinutes"
        label={t`Minutes`}
        keyboardType="decimal-pad"
        maxLength={LONGEST_FLASH_MINUTES}
        value={duration}
        onChangeText={setDuration}
      />
      <SheetGroup>
        <SheetRow
          testID="liveUnpin"
          label={t`Unpin`}
          note={t`It can no longer be bought in the live.`}
          chevron={false}
          disabled={isBusy}
          onPress={() => once(remove, onDone)}
        />
      </SheetGroup>
    </SheetScroll>
  )
}
