import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {callOf} from '@/components/live/Speaker'
import {SHEET, SheetButton, SheetHead, SheetScroll, useSheetInk} from '@/components/MirvakSheet'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import type {Gift} from '@/lib/money/api/gifts'
import {isolated} from '@/lib/strings/text'
import {useGiftCatalogQuery, useSendGiftMutation} from '@/state/money/queries/wallet/gifts'
import {useWalletQuery} from '@/state/money/queries/wallet/wallet'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'

interface Props {
  streamId: string
  hostDid: string | undefined
  /** What opens a page over the room goes through it. */
  leaving: (open: () => void) => unknown
  onClose: () => void
}

const MOST = 99

/** A tap chooses a gift, the button gives it. */
export function GiftsPage({streamId, hostDid, leaving, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {quiet, button} = useSheetInk()
  const reading = useReading()
  const haptic = useHaptics()
  const {data: gifts, isError, isFetching, refetch} = useGiftCatalogQuery()
  const {data: wallet} = useWalletQuery()
  const {data: host} = useProfileQuery({did: hostDid})
  const {mutateAsync: give} = useSendGiftMutation()
  const {isBusy, once} = useOnce()
  const [chosen, choose] = useState<string>()
  const [quantity, setQuantity] = useState(1)
  /** What there was at the first press for a gift: a second one means the same, until the sheet has closed. */
  const [seenFor] = useState(() => new Map<string, number | undefined>())

  const gift = gifts?.find(({id}) => id === chosen) ?? gifts?.[0]
  const name = isolated(callOf(host))
  const price = (gift?.coinCost ?? 0) * quantity
  // While nobody knows what there is, the backend says whether it is enough.
  const isShort = !!wallet && wallet.coins < price
  const coinsOf = (coins: number) => t`${plural(coins, {one: '# coin', other: '# coins'})}`
  const sum = coinsOf(price)
  const owned = coinsOf(wallet?.coins ?? 0)

  const send = ({id: giftId}: Gift) =>
    once(async () => {
      try {
        const wish = `${quantity} ${giftId}`
        if (!seenFor.has(wish)) seenFor.set(wish, wallet?.coins)
        await give({streamId, giftId, quantity, price, seen: seenFor.get(wish)})
        haptic('Medium')
        return PLACED
      } catch (error) {
        haptic('Heavy')
        Toast.showError(error)
      }
    }, onClose)
  const getCoins = () => {
    onClose()
    void leaving(() => (IS_GAMES_APP ? navigate('GamesStore', {coins: true}) : navigate('Wallet')))
  }

  const foot = gift && (
    <View style={[reading.row, a.align_center, styles.foot]}>
      <QuantityStepper
        ground={button}
        label={t`How many`}
        value={quantity}
        most={MOST}
        disabled={isBusy}
        onChange={setQuantity}
      />
      {isShort ? (
        <SheetButton
          testID="liveGetCoins"
          tone="strong"
          label={t`Get coins`}
          hint={IS_GAMES_APP ? t`Opens the games shop` : t`Opens your wallet`}
          onPress={getCoins}
          style={styles.send}
        />
      ) : (
        <SheetButton
          testID="liveSendGift"
          tone="strong"
          label={isBusy ? t`Sending…` : t`Send for ${sum}`}
          disabled={isBusy}
          onPress={() => send(gift)}
          style={styles.send}
        />
      )}
    </View>
  )
  return (
    <SheetScroll fit foot={foot}>
      <SheetHead title={t`Gifts`} />
      {gifts ? (
        <>
          <Text style={[a.text_md, a.text_center, styles.balance, {color: quiet}]}>
            {wallet ? t`For ${name}. You have ${owned}.` : t`For ${name}.`}
          </Text>
          <Still isOn={isBusy}>
            <View accessibilityRole="radiogroup" style={[reading.row, styles.grid]}>
              {gifts.map(one => (
                <Tile
                  key={one.id}
                  gift={one}
                  price={i18n.number(one.coinCost)}
                  label={reading.listed([one.name, coinsOf(one.coinCost)])}
                  isChosen={one === gift}
                  onPress={() => {
                    haptic('Light')
                    if (one !== gift) setQuantity(1)
                    choose(one.id)
                  }}
                />
              ))}
            </View>
          </Still>
        </>
      ) : isError && !isFetching ? (
        <LoadError
          variant="row"
          sentence={t`The gifts could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={[a.align_center, styles.waits]}>
          <Loader size="md" />
        </View>
      )}
    </SheetScroll>
  )
}

interface TileProps {
  gift: Gift
  price: string
  label: string
  isChosen: boolean
  onPress: () => void
}

function Tile({gift: {id, emoji, name}, price, label, isChosen, onPress}: TileProps) {
  const {ink, quiet, on, button} = useSheetInk()
  const {width} = useWindowDimensions()
  const columns = useIsTextLarge() ? 3 : 4
  return (
    <Pressable
      testID={`liveGift-${id}`}
      role="radio"
      accessibilityLabel={label}
      aria-checked={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        styles.tile,
        {
          backgroundColor: button,
          width: Math.floor((width - 2 * SHEET.SIDE - (columns - 1) * GAP) / columns),
        },
        isChosen && {borderColor: on},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text emoji allowFontScaling={false} style={styles.emoji}>
        {emoji}
      </Text>
      <Text numberOfLines={1} style={[a.font_semi_bold, styles.name, {color: ink}]}>
        {name}
      </Text>
      <Text style={[a.font_semi_bold, a.tabular, styles.price, {color: quiet}]}>{price}</Text>
    </Pressable>
  )
}

const GAP = 8

const styles = StyleSheet.create({
  grid: {flexWrap: 'wrap', gap: GAP, paddingHorizontal: SHEET.SIDE, paddingTop: 14},
  tile: {
    minHeight: 104,
    paddingVertical: 4,
    borderRadius: 18,
    gap: 3,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  emoji: {fontSize: 34, lineHeight: 42},
  name: {fontSize: 12, lineHeight: 17, maxWidth: '100%'},
  price: {fontSize: 12, lineHeight: 16},
  balance: {paddingHorizontal: SHEET.SIDE},
  waits: {paddingTop: 30, height: 150},
  foot: {gap: 12, paddingHorizontal: SHEET.SIDE},
  send: {flex: 1, marginHorizontal: 0, paddingHorizontal: 10},
})
