import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {ChipsPill} from '@/components/games/chips/ChipsPill'
import {NightGround, useHubBottomPad} from '@/components/games/hub/kit'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {
  type CatalogItem,
  type Currency,
  isPurseMissing,
  type LookSlot,
  type Purse,
} from '@/lib/games/api/purse'
import {G, GR, GS, GT} from '@/lib/games/look/hub'
import {DEFAULT_LOOKS} from '@/lib/games/look/looks'
import {showAlert} from '@/platform/alert'
import {WalletCoinsSheet} from '@/screens/money/Wallet/coins/WalletCoinsSheet'
import {
  useBuyLook,
  useCatalog,
  useEquipLook,
  useExchangeCoins,
  usePurse,
} from '@/state/games/queries/purse'
import {useWalletQuery} from '@/state/money/queries/wallet/wallet'
import {useIAPConnection} from '@/state/money/store-purchases/hooks'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useDedupe} from '@/state/shell/navigation/dedupe'
import type {RouteParams} from '@/state/shell/routes/table'
import {BackHead} from '../BackHead'
import {NightScreen} from '../NightScreen'
import {CardsLoading} from '../rooms/CardsLoading'
import {Thirds} from '../Thirds'
import {itemName} from './names'
import {ChipStack, ItemPreview, Section} from './pieces'

type Props = {route: {params?: RouteParams['GamesStore']}}

const PER_COIN = 10
const PACKS = [
  {coins: 100, pile: 1},
  {coins: 500, pile: 3},
  {coins: 1000, pile: 5},
]

/** Chips for coins, and looks for the card tables. */
export function GamesStoreScreen({route: {params}}: Props) {
  const {t} = useLingui()
  const [buysCoins, setBuysCoins] = useState(!!params?.coins)
  useIAPConnection()
  return (
    <NightScreen>
      <View style={styles.page}>
        <NightGround />
        <BackHead title={t`Shop`} end={<ChipsPill />} />
        <Body onShort={() => setBuysCoins(true)} />
      </View>
      <WalletCoinsSheet open={buysCoins} onClose={() => setBuysCoins(false)} />
    </NightScreen>
  )
}

/** `onShort`: something costs more coins than there are. */
function Body({onShort}: {onShort: () => void}) {
  const {t} = useLingui()
  const purse = usePurse()
  const {data, error, isLoading, refetch} = useCatalog()
  const paddingBottom = useHubBottomPad()
  const failure = purse.error ?? error
  if (!purse.data || !data) {
    return (
      <View style={styles.side}>
        {purse.isLoading || isLoading ? (
          <CardsLoading count={6} />
        ) : failure && !isPurseMissing(failure) ? (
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
  // What has no price is not for sale.
  const shelf = (slot: LookSlot) =>
    data.items.filter(
      item =>
        item.slot === slot &&
        (item.chips !== undefined || item.coins !== undefined || owns(purse.data, item)),
    )
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.side, {paddingBottom}]}
    >
      <Packs onShort={onShort} />
      <Shelf
        title={t`Card backs`}
        line={t`Only in Mariass`}
        items={shelf('cardBack')}
        onShort={onShort}
      />
      <Shelf title={t`Tables`} line={t`Only in Mariass`} items={shelf('felt')} onShort={onShort} />
      <Shelf
        title={t`Frames`}
        line={t`Around your face in Mariass and on your player’s page`}
        items={shelf('frame')}
        onShort={onShort}
      />
    </ScrollView>
  )
}

/** Whatever is worn, and what everybody has, is the player's own, too. */
const owns = (purse: Purse | undefined, {id, slot}: Pick<CatalogItem, 'id' | 'slot'>) =>
  [purse?.equipped?.[slot], DEFAULT_LOOKS[slot], ...(purse?.owned ?? [])].includes(id)

/** Asks once, with the price. */
function useAsk() {
  const {t} = useLingui()
  return (title: string, price: string, yes: () => void, word = t`Buy`) =>
    showAlert(title, price, [
      {text: t`Not now`, style: 'cancel'},
      {text: word, onPress: yes},
    ])
}

/** Whether the wallet covers a price. Until it is known, the backend decides. */
function useHasCoins() {
  const {data: wallet} = useWalletQuery()
  return (coins: number) => !wallet || wallet.coins >= coins
}

function Packs({onShort}: {onShort: () => void}) {
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const dedupe = useDedupe()
  const ask = useAsk()
  const hasCoins = useHasCoins()
  const {mutateAsync, isPending} = useExchangeCoins()
  return (
    <Section title={t`Chips`} line={t`For your coins`}>
      <View style={styles.shelf}>
        <Thirds>
          {PACKS.map(({coins, pile}) => {
            const chips = i18n.number(coins * PER_COIN)
            const price = i18n.number(coins)
            const buy = () => void mutateAsync({coins}).catch(error => Toast.showError(error))
            const press = () => {
              haptics('Light')
              if (hasCoins(coins)) ask(t`Buy ${chips} chips?`, t`It costs ${price} coins.`, buy)
              else onShort()
            }
            return (
              <Tile
                key={coins}
                testID={`pack-${coins}`}
                label={t`${chips} chips for ${price} coins`}
                isOff={isPending}
                onPress={() => dedupe(press)}
              >
                <ChipStack count={pile} />
                <Text numberOfLines={1} style={[styles.packChips, a.tabular]}>
                  {chips}
                </Text>
                <Text numberOfLines={1} style={[styles.price, a.tabular]}>
                  {t`${price} coins`}
                </Text>
              </Tile>
            )
          })}
        </Thirds>
      </View>
    </Section>
  )
}

function Shelf({
  title,
  line,
  items,
  onShort,
}: {
  title: string
  /** Where they are seen. */
  line: string
  items: CatalogItem[]
  onShort: () => void
}) {
  if (!items.length) return null
  return (
    <Section title={title} line={line}>
      <View style={styles.shelf}>
        <Thirds>
          {items.map(item => (
            <Look key={item.id} item={item} onShort={onShort} />
          ))}
        </Thirds>
      </View>
    </Section>
  )
}

function Look({item, onShort}: {item: CatalogItem; onShort: () => void}) {
  const {t, i18n} = useLingui()
  const {listed, row} = useReading()
  const haptics = useHaptics()
  const dedupe = useDedupe()
  const ask = useAsk()
  const hasCoins = useHasCoins()
  const {data: purse} = usePurse()
  const buying = useBuyLook()
  const equipping = useEquipLook()
  const {id, slot, chips, coins} = item
  const name = itemName(id, text => i18n._(text))
  const isInUse = (purse?.equipped?.[slot] ?? DEFAULT_LOOKS[slot]) === id
  const isOwned = owns(purse, item)
  const price = i18n.number(chips ?? coins ?? 0)
  const inCoins = coins === undefined ? undefined : i18n.number(coins)
  const tell = (change: Promise<unknown>) => void change.catch(error => Toast.showError(error))
  const buy = (currency: Currency) => tell(buying.mutateAsync({item: id, currency}))
  const payCoins = () => (hasCoins(coins ?? 0) ? buy('coins') : onShort())

  const press = () => {
    haptics('Light')
    if (isOwned) return tell(equipping.mutateAsync({slot, item: id}))
    if (chips === undefined) return ask(t`Buy ${name}?`, t`It costs ${price} coins.`, payCoins)
    if ((purse?.chips ?? 0) >= chips) {
      return ask(t`Buy ${name}?`, t`It costs ${price} chips.`, () => buy('chips'))
    }
    if (coins === undefined) return showAlert(t`Not enough chips`, t`${name} costs ${price} chips.`)
    ask(
      t`Not enough chips`,
      t`${name} costs ${price} chips, or ${inCoins} coins.`,
      payCoins,
      t`Pay ${inCoins} coins`,
    )
  }
  const forSale = chips === undefined ? t`${price} coins` : t`${price} chips`
  const state = isInUse ? t`In use` : isOwned ? t`Use` : forSale
  return (
    <Tile
      testID={`look-${id}`}
      label={listed([name, state])}
      isChosen={isInUse}
      isOff={isInUse || buying.isPending || equipping.isPending}
      onPress={() => dedupe(press)}
    >
      <View style={styles.preview}>
        <ItemPreview id={id} slot={slot} />
      </View>
      <Text numberOfLines={1} style={styles.lookName}>
        {name}
      </Text>
      {isOwned ? (
        <Text numberOfLines={1} style={isInUse ? styles.inUse : styles.use}>
          {state}
        </Text>
      ) : chips === undefined ? (
        <Text numberOfLines={1} style={[styles.price, a.tabular]}>
          {state}
        </Text>
      ) : (
        <View style={[row, a.align_center, {gap: 5}]}>
          <ChipIcon size={14} />
          <Text numberOfLines={1} style={[styles.lookPrice, a.tabular]}>
            {price}
          </Text>
        </View>
      )}
    </Tile>
  )
}

interface TileProps {
  testID: string
  label: string
  isChosen?: boolean
  isOff?: boolean
  onPress: () => void
  children: ReactNode
}

const Tile = ({testID, label, isChosen, isOff, onPress, children}: TileProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    disabled={isOff}
    onPress={onPress}
    style={[styles.tile, isChosen && styles.chosen]}
  >
    {children}
  </Press>
)

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  side: {paddingHorizontal: GS.side},
  shelf: {marginTop: 6},
  tile: {
    flexGrow: 1,
    alignItems: 'center',
    gap: 5,
    paddingVertical: 14,
    paddingHorizontal: 6,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  chosen: {borderColor: 'rgba(255,176,32,0.55)', backgroundColor: 'rgba(255,176,32,0.12)'},
  packChips: {color: G.goldHigh, fontSize: GT.head, fontWeight: '700'},
  price: {color: G.textSoft, fontSize: GT.small},
  preview: {height: 72, marginBottom: 3, alignItems: 'center', justifyContent: 'center'},
  lookName: {color: G.text, fontSize: GT.small, fontWeight: '600', textAlign: 'center'},
  lookPrice: {color: G.goldHigh, fontSize: 14, fontWeight: '700'},
  use: {color: G.text, fontSize: 14, fontWeight: '700'},
  inUse: {color: G.gold, fontSize: 14, fontWeight: '700'},
})
