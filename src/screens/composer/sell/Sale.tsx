import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {type HostInstance, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {type ComposerListing, inCurrency, type Need} from '@/lib/composer/listing/listing'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {useMirvakIsAdult} from '@/state/age/adult-flag'
import {linkSource} from '@/state/composer/listing/link-source'
import {missingForSale} from '@/state/composer/listing/sales'
import type {useSale} from '@/state/composer/listing/useSale'
import {change, getWritten, useWritten} from '@/state/composer/written'
import {useSession} from '@/state/session'
import {useHomeCountry} from '@/state/shop/seller/home-country'
import {useStoreOf} from '@/state/shop/seller/store-of'
import {useBringIntoView} from '../GrowingScroll'
import {SellPanel} from './SellPanel'

interface Props {
  at: string
  editable: boolean
  sale: ReturnType<typeof useSale>
  /** Each new number brings it into view. */
  asked: number
}

/** What the post sells, under the posts. */
export function Sale(props: Props) {
  const listing = useWritten(props.at, now => now.listing)
  return listing && <Panel {...props} listing={listing} />
}

function Panel({at, editable, sale, asked, listing}: Props & {listing: ComposerListing}) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did ?? ''
  const isTooYoung = useMirvakIsAdult() === false
  const missing = useWritten(at, now => missingForSale(now).join(' '))
  const [isOpen, setOpen] = useState(true)
  const {forgetRefusal, discard} = sale
  const refusal = isTooYoung ? {text: t`Selling is for people aged 18 and over.`} : sale.refusal

  const {data: store} = useStoreOf(listing.projectId)
  const home = useHomeCountry(store)
  const currency = store && sellerCurrency(store, home)
  useEffect(() => {
    if (currency) change(at, now => ({listing: now.listing && inCurrency(now.listing, currency)}))
  }, [at, currency])

  const bring = useBringIntoView()
  const place = useRef<HostInstance>(null)
  /** Absent until it is laid out. */
  const shown = useRef<number>(undefined)
  const show = () => {
    // A title that is still to be written has the keyboard, and stays in sight.
    const isFree = shown.current !== undefined || getWritten(at)?.title
    if ((shown.current ?? 0) < asked && place.current && isFree) bring(place.current)
    shown.current = asked
  }
  const showAgain = useEffectEvent(() => {
    if (shown.current === undefined) return
    setOpen(true)
    show()
  })
  useEffect(() => {
    if (asked) showAgain()
  }, [asked])
  return (
    <View
      ref={place}
      aria-disabled={!editable}
      onLayout={show}
      style={[a.pb_lg, {pointerEvents: editable ? 'auto' : 'none'}]}
    >
      <SellPanel
        listing={listing}
        onChange={next => {
          change(at, () => ({listing: next}))
          forgetRefusal()
        }}
        onRemove={() => {
          change(at, ({title}) => ({listing: undefined, title: title?.trim() ? title : undefined}))
          discard()
        }}
        isOpen={isOpen || !!refusal}
        onToggle={() => setOpen(!isOpen)}
        missing={(missing?.split(' ').filter(Boolean) ?? []) as Need[]}
        did={did}
        source={linkSource}
        refusal={refusal}
      />
    </View>
  )
}
