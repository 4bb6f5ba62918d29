/*
 * Sells chips for coins, and looks for chips. Body waits for both the purse and the catalog, then
 * lays out the packs and a shelf for each of three slots, where every item becomes a Look. A
 * purchase is confirmed in the alert of useAsk before its mutation runs, and a failed mutation
 * ends in a toast. Look reads the purse from its query and not from props, so ownership, what is
 * in use and the balance have one source.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
import {ChipsPill} from '@/components/games/chips/ChipsPill'
import {HubButton, NightGround, useHubBottomPad} from '@/components/games/hub/kit'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, ThemeProvider} from '@/components/theme'
import type {CatalogItem, LookSlot} from '@/lib/api/mirvak/games/purse'
import {cleanError} from '@/lib/errors/texts'
import {G, GR, GS, GT} from '@/lib/games/look/hub'
import {showAlert} from '@/platform/alert'
import {WalletCoinsSheet} from '@/screens/Wallet/coins/WalletCoinsSheet'
import {
  useBuyLook,
  useCatalog,
  useEquipLook,
  useExchangeCoins,
  usePurse,
} from '@/state/queries/games/purse'
import {useWalletQuery} from '@/state/queries/wallet/wallet'
import {BackHead} from '../BackHead'
import {CardsLoading} from '../rooms/CardsLoading'
import {itemName} from './names'
import {ChipStack, ItemPreview, Section} from './pieces'

/**
 * Chips shown for each coin: the pack of 100 coins is labelled with 1000 chips. Only the coins are
 * sent when buying, so this number must agree with what the exchange pays out.
 */
const PER_COIN = 10
/**
 * The coins are the price, the amount sent and the React key, so no two packs may share them. The
 * pile only sets how many chips are drawn.
 */
const PACKS = [
  {coins: 100, pile: 1},
  {coins: 500, pile: 3},
  {coins: 1000, pile: 5},
]

/** Chips for coins, and looks for the card tables. */
export function GamesStoreScreen() {
  const {t} = useLingui()
  return (
    <ThemeProvider theme="dark">
      <View style={styles.page}>
        <NightGround />
        <BackHead title={t`Games shop`} end={<ChipsPill />} />
        <Body />
      </View>
    </ThemeProvider>
  )
}

function Body() {
  const {t} = useLingui()
  const purse = usePurse()
  const {data, error, isLoading, refetch} = useCatalog()
  const paddingBottom = useHubBottomPad()
  // One message stands for both queries, and the purse's error wins when both fail. The retry asks
  // for both again.
  const failure = purse.error ?? error
  // The data is tested and not the error, so a failed refresh leaves the shop standing while
  // earlier data is held. Loading comes before failure: if one query has failed and the other
  // still loads, the placeholders stay until that one settles. No data with neither loading nor
  // error reads as a closed shop.
  if (!purse.data || !data) {
    return (
      <View style={styles.side}>
        {purse.isLoading || isLoading ? (
          <CardsLoading count={6} />
        ) : failure ? (
          <LoadError
            message={cleanError(failure)}
            onRetry={() => Promise.all([purse.refetch(), refetch()])}
          />
        ) : (
          <Empty page icon={Bag} sentence={t`The shop is closed for now`} />
        )}
      </View>
    )
  }
  // Keeps the catalog's order. A slot with no items gives an empty array, for which Shelf draws
  // nothing, not even its title.
  const shelf = (slot: LookSlot) => data.items.filter(item => item.slot === slot)
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.side, {paddingBottom}]}
    >
      <Packs />
      <Shelf title={t`Card backs`} items={shelf('cardBack')} />
      <Shelf title={t`Tables`} items={shelf('felt')} />
      <Shelf title={t`Frames`} items={shelf('frame')} />
    </ScrollView>
  )
}

/** Asks once, with the price. */
function useAsk() {
  const {t} = useLingui()
  // Only the Buy button runs yes; Cancel has no handler, so backing out changes nothing. The
  // caller words the price, which lets packs speak of coins and looks of chips.
  return (title: string, price: string, yes: () => void) =>
    showAlert(title, price, [
      {text: t`Cancel`, style: 'cancel'},
      {text: t`Buy`, onPress: yes},
    ])
}

function Packs() {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  // Opens the coin sheet when the wallet holds too little for the pressed pack.
  const [buysCoins, setBuysCoins] = useState(false)
  const ask = useAsk()
  const {data: wallet} = useWalletQuery()
  // One mutation serves all the packs, so a running exchange disables every one of them and a
  // second cannot be started beside it.
  const {mutate, isPending} = useExchangeCoins()
  return (
    <Section title={t`Chips`} line={t`For your coins`}>
      <View style={[row, styles.packs]}>
        {PACKS.map(({coins, pile}) => {
          const chips = i18n.number(coins * PER_COIN)
          const price = i18n.number(coins)
          const buy = () => mutate({coins}, {onError: error => Toast.showError(error)})
          return (
            <Pressable
              key={coins}
              testID={`pack-${coins}`}
              role="button"
              accessibilityLabel={t`${chips} chips for ${price} coins`}
              disabled={isPending}
              onPress={() => {
                haptics('Light')
                // A wallet that has not loaded counts as 0 coins, so the press then opens the coin
                // sheet and asks nothing. Having exactly enough passes: with 500 coins the pack of
                // 500 goes on to the question, with 499 it does not.
                if ((wallet?.coins ?? 0) < coins) return setBuysCoins(true)
                ask(t`Buy ${chips} chips?`, t`It costs ${price} coins.`, buy)
              }}
              style={({pressed}) => [styles.pack, pressed && {backgroundColor: G.cardPressed}]}
            >
              <ChipStack count={pile} />
              <Text numberOfLines={1} style={[styles.packChips, a.tabular]}>
                {chips}
              </Text>
              <Text numberOfLines={1} style={[styles.price, a.tabular]}>
                {t`${price} coins`}
              </Text>
            </Pressable>
          )
        })}
      </View>
      <WalletCoinsSheet open={buysCoins} onClose={() => setBuysCoins(false)} />
    </Section>
  )
}

function Shelf({title, items}: {title: string; items: CatalogItem[]}) {
  const {row} = useReading()
  if (!items.length) return null
  return (
    <Section title={title}>
      <View style={[row, styles.shelf]}>
        {items.map(item => (
          <Look key={item.id} item={item} />
        ))}
      </View>
    </Section>
  )
}

function Look({item}: {item: CatalogItem}) {
  const {t, i18n} = useLingui()
  const ask = useAsk()
  const {data: purse} = usePurse()
  // Each Look has its own pair of mutations, so a purchase under way disables this button and not
  // those of the other looks.
  const buying = useBuyLook()
  const equipping = useEquipLook()
  // An item that names no price in chips counts as 0: the balance test lets it through, and its
  // button reads 0 chips.
  const {id, slot, chips = 0} = item
  const name = itemName(id, text => i18n._(text))
  // A slot holds a single id, so putting on another look of the same slot takes this one out of
  // use.
  const isInUse = purse?.equipped?.[slot] === id
  const isOwned = purse?.owned?.includes(id) ?? false
  const price = i18n.number(chips)
  const onError = (error: unknown) => Toast.showError(error)
  // Ownership is tested before the balance, so an owned look can be put on with an empty purse,
  // and without a question since it costs nothing. For a look of 300 chips, a balance of 299
  // brings the alert and 300 the question.
  const act = () => {
    if (isOwned) return equipping.mutate({slot, item: id}, {onError})
    if ((purse?.chips ?? 0) < chips) {
      return showAlert(t`Not enough chips`, t`${name} costs ${price} chips.`)
    }
    // No equip call follows the purchase here. The button turns to Use once the purse lists the id
    // as owned and not as equipped.
    ask(t`Buy ${name}?`, t`It costs ${price} chips.`, () =>
      buying.mutate({item: id, currency: 'chips'}, {onError}),
    )
  }
  return (
    <View testID={`look-${id}`} style={styles.look}>
      <View style={styles.preview}>
        <ItemPreview id={id} slot={slot} />
      </View>
      <Text numberOfLines={1} style={styles.lookName}>
        {name}
      </Text>
      {isInUse ? (
        <Text style={styles.inUse}>{t`In use`}</Text>
      ) : (
        <HubButton
          small
          tone={isOwned ? 'ghost' : 'gold'}
          label={isOwned ? t`Use` : t`${price} chips`}
          hint={isOwned ? t`Puts ${name} on your table` : t`Buys ${name}`}
          disabled={buying.isPending || equipping.isPending}
          onPress={act}
        />
      )}
    </View>
  )
}

/**
 * Each look asks for 30% of the shelf and may grow. Three make 90% and leave a tenth for the gaps,
 * a fourth would make 120% and wraps, and a short last row stretches to the full width. The line
 * height of inUse equals its height, which centres the words in it.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  side: {paddingHorizontal: GS.side},
  packs: {gap: GS.gap, marginTop: 6},
  pack: {
    ...{flex: 1, alignItems: 'center', gap: 4, paddingVertical: 16, paddingHorizontal: 6},
    ...{borderRadius: GR.card, borderCurve: 'continuous', backgroundColor: G.card},
  },
  packChips: {color: G.goldHigh, fontSize: GT.head, fontWeight: '700'},
  price: {color: G.textSoft, fontSize: GT.small},
  shelf: {flexWrap: 'wrap', gap: GS.gap, marginTop: 6},
  look: {
    ...{width: '30%', flexGrow: 1, alignItems: 'center', gap: 8, padding: 12},
    ...{borderRadius: GR.card, borderCurve: 'continuous', backgroundColor: G.card},
  },
  preview: {height: 70, alignItems: 'center', justifyContent: 'center'},
  lookName: {color: G.text, fontSize: GT.small, fontWeight: '600', textAlign: 'center'},
  inUse: {height: 34, lineHeight: 34, color: G.gold, fontSize: 14, fontWeight: '700'},
})
