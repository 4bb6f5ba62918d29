import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, useWindowDimensions, View} from 'react-native'
import {createOnce} from '@/base/once'
import {Button, ButtonText, InSurface} from '@/components/Button/Button'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {MirvakSheet, SHEET, SheetScroll, useSheetBare} from '@/components/MirvakSheet'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {additionMode} from '@/lib/orders/goods'
import type {MarketThing} from '@/lib/shop/market/things'
import {useAddToBasketMutation} from '@/state/orders/queries/basket'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth, useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useVariantCount} from '@/state/shop/useVariantCount'
import {useAside} from './MarketCard'
import {RADIUS} from './metrics'
import {Tag} from './Tag'

interface Actions {
  onClose: () => void
  onOpen: (thing: MarketThing) => void
  onOpenSeller: (sellerDid: string) => void
}

const TALLEST = 640

/** The height at which the sheet rests. */
const peekRest = (window: number) => Math.min(Math.round(window * 0.82), TALLEST)

/** One thing over the market, for a closer look. */
export function Peek({thing, ...actions}: Actions & {thing: MarketThing | undefined}) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  // It stays filled while it closes.
  const [last, setLast] = useState(thing)
  if (thing && thing !== last) setLast(thing)
  const shown = thing ?? last
  return (
    <MirvakSheet
      open={!!thing}
      label={shown?.title ?? t`Something from the market`}
      rest={peekRest(height)}
      onClose={actions.onClose}
      testID="marketPeek"
    >
      {shown ? <PeekBody key={shown.key} thing={shown} {...actions} /> : <View />}
    </MirvakSheet>
  )
}

function PeekBody({thing, onOpen, onOpenSeller}: Actions & {thing: MarketThing}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row, atEnd, alignStart} = useReading()
  const {width, height} = useWindowDimensions()
  useSheetBare()
  const {title, image, tag, seller, kind} = thing
  const record = kind === 'product' ? thing.product : kind === 'kitchen' ? null : thing.service
  const about = record?.description?.trim()
  const aside = useAside(thing)
  const {add, state, failure} = useAdd(thing)
  useAnnounced(state === 'added' && t`Added to your basket`)
  const size = 'large'
  return (
    <SheetScroll
      foot={
        <View style={[row, a.gap_sm, {paddingHorizontal: SHEET.SIDE}]}>
          {add && (
            // On a dark sheet the plain one can hardly be seen.
            <InSurface.Provider value={true}>
              <Button
                label={t`Add to the basket`}
                color="secondary"
                size={size}
                disabled={state !== 'open'}
                onPress={add}
                style={a.flex_1}
              >
                <ButtonText>{state === 'added' ? t`Added` : t`Add`}</ButtonText>
              </Button>
            </InSurface.Provider>
          )}
          {kind !== 'kitchen' && (
            <Button
              label={t`Open`}
              color="primary"
              size={size}
              onPress={() => onOpen(thing)}
              style={a.flex_1}
            >
              <ButtonText>{t`Open`}</ButtonText>
            </Button>
          )}
        </View>
      }
    >
      <View style={[a.gap_md, {paddingHorizontal: SHEET.SIDE}]}>
        <View>
          <TilePicture
            uri={image ?? undefined}
            mark={48}
            style={{
              borderRadius: RADIUS,
              height: Math.min(width - 2 * SHEET.SIDE, Math.round(peekRest(height) * 0.45)),
            }}
          />
          <Tag isLarge tag={tag} style={[a.absolute, {bottom: 12}, atEnd(12)]} />
        </View>
        <Text emoji style={[a.text_2xl, a.font_bold, a.leading_snug]}>
          {title}
        </Text>
        <View style={alignStart}>
          <Pressable
            accessibilityRole="button"
            accessibilityHint={t`Opens the shop`}
            disabled={!seller.did}
            onPress={() => onOpenSeller(seller.did)}
            style={({pressed}) => [row, a.align_center, a.gap_md, pressed && {opacity: 0.6}]}
          >
            <UserAvatar size={40} avatar={seller.avatar} name={seller.name} />
            <View>
              <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
                {seller.name}
              </Text>
              <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
                {aside ?? (seller.open ? t`Open now` : t`See the shop`)}
              </Text>
            </View>
          </Pressable>
        </View>
        {!!about && (
          <Text emoji numberOfLines={6} style={[a.text_md, atoms.text_contrast_high]}>
            {about}
          </Text>
        )}
        {!!failure && (
          <Text
            accessibilityLiveRegion="polite"
            style={[a.text_sm, a.leading_snug, {color: palette.negative_600}]}
          >
            {failure}
          </Text>
        )}
        <View style={{height: 12}} />
      </View>
    </SheetScroll>
  )
}

/** Puts one piece into the basket, where nothing is left to choose and it is somebody else's. */
function useAdd(thing: MarketThing) {
  const playHaptic = useHaptics()
  const requireAuth = useRequireAuth()
  const {currentAccount} = useSession()
  const {mutateAsync} = useAddToBasketMutation()
  const [state, setState] = useState<'open' | 'busy' | 'added'>('open')
  const [failure, setFailure] = useState('')
  const {fail} = useTellFailure(setFailure)
  const [addOnce] = useState(() => createOnce((run: () => Promise<unknown>) => run()))
  useEffect(() => {
    if (state !== 'added') return
    const timer = setTimeout(() => setState('open'), 2000)
    return () => clearTimeout(timer)
  }, [state])

  const variantCount = useVariantCount(thing.kind === 'product' ? thing.product : undefined)
  const canAdd =
    thing.kind === 'product' &&
    thing.tag.kind === 'price' &&
    variantCount === 0 &&
    thing.seller.did !== currentAccount?.did
  if (!canAdd) return {state, failure}
  const {id: productId} = thing.product
  const add = () =>
    requireAuth(
      () =>
        void addOnce(async () => {
          setState('busy')
          setFailure('')
          try {
            await mutateAsync({productId, mode: additionMode(thing.product)})
            playHaptic('Medium')
            setState('added')
          } catch (error) {
            fail(error)
            setState('open')
          }
        }),
    )
  return {add, state, failure}
}
