/*
 * Shows the seller's shop card in a sheet and offers three ways to hand it on: the link through
 * the share sheet, the link on the clipboard, and the card as a picture. Whether the sheet is open
 * is decided by the shared shop card state, which closeShopCard clears. The card's pictures come
 * from the shop itself first and then from the seller's products and services.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useReading} from '@/components/kit/reading'
import {MirvakSheet, SHEET, SheetButton, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {useSellerPublicServicesQuery} from '@/state/bookings/queries/services/services'
import {closeShopCard, type ShopCard, useShopCard} from '@/state/business/shop-card'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {ShopShareCard} from './ShopShareCard'
import {copyText, pictureOf, shareImage, shareMyShop} from './share'

/** The card of a shop, and the ways to hand it on. */
export function ShopShareSheet() {
  const {t} = useLingui()
  const asked = useShopCard()
  // The card stays on the sheet that leaves.
  const [shown, setShown] = useState(asked)
  // State set while rendering makes React render again at once, and the comparison with shown ends
  // that after one round. A null is not taken over, so the last card stays drawn while the sheet
  // closes.
  if (asked && asked !== shown) setShown(asked)
  return (
    <MirvakSheet
      open={asked !== null}
      onClose={closeShopCard}
      label={t`Share your shop`}
      testID="shopShare"
    >
      <SheetScroll fit>
        <SheetHead title={t`Share your shop`} />
        {shown && <Body shop={shown} />}
      </SheetScroll>
    </MirvakSheet>
  )
}

/** Pictures of what the shop offers, of its own project when it is not the first one. */
function useOfferPhotos(projectId?: string) {
  const did = useSession().currentAccount?.did ?? ''
  const {data: products, isLoading} = useSellerProductsQuery(did, 'active', true, projectId)
  // The services are not fetched when a project is named.
  const {data: services} = useSellerPublicServicesQuery({sellerDid: did, enabled: !projectId})
  // Products go first, so with three places on the card their pictures come before those of the
  // services.
  const offers = [
    ...(products?.pages.flatMap(page => page.products) ?? []),
    ...(services?.services ?? []),
  ]
  // One picture from each offer, its first. An offer without pictures gives undefined, which
  // cardPhotos passes over. The card keeps the place for pictures only while the products load.
  return {offered: offers.map(({images}) => images?.[0]), isLoading}
}

function Body({shop: {name, link, city, photos = [], projectId}}: {shop: ShopCard}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptic = useHaptics()
  // One guard for both kinds of sharing: while one of them runs, both buttons are disabled.
  // Copying stays possible.
  const {isBusy, once} = useOnce()
  const card = useRef<HostInstance>(null)
  const {offered, isLoading} = useOfferPhotos(projectId)

  const copy = async () => {
    haptic('Light')
    if (await copyText(link)) Toast.show(t`Link copied`)
    else Toast.show(t`The link could not be copied.`, {type: 'error'})
  }
  const sharePicture = async () => {
    haptic('Light')
    // The ref is on the card's own root view, so the picture holds neither the sheet nor the
    // shadow around the card.
    const path = await pictureOf(card, 'shop-card')
    // Without a path there is nothing to share, and the outcome is undefined. That and 'failed'
    // end in the same toast.
    const outcome = path && (await shareImage(path, name))
    if (outcome !== 'shared') Toast.show(t`The picture could not be shared.`, {type: 'error'})
  }
  return (
    <>
      <View style={styles.stage}>
        <View style={styles.card}>
          <ShopShareCard
            ref={card}
            name={name}
            link={link}
            about={city}
            photos={[...photos, ...offered]}
            isLoading={isLoading}
          />
        </View>
      </View>
      <View style={styles.ways}>
        <SheetButton
          tone="strong"
          testID="shopShareLink"
          label={t`Share`}
          hint={t`Shares its address`}
          disabled={isBusy}
          onPress={() => {
            haptic('Light')
            // shareMyShop tells of a failure itself, so its outcome needs no handling here.
            void once(() => shareMyShop(i18n, name, link))
          }}
        />
        <View style={[row, styles.abreast]}>
          <SheetButton
            testID="shopShareCopy"
            label={t`Copy link`}
            style={styles.half}
            onPress={() => void copy()}
          />
          <SheetButton
            testID="shopSharePicture"
            label={t`Share the picture`}
            style={styles.half}
            disabled={isBusy}
            onPress={() => void once(sharePicture)}
          />
        </View>
      </View>
    </>
  )
}

/**
 * The radius of 24 and the width of 340 repeat those of ShopShareCard, so that the shadow follows
 * its edge; change them together.
 */
const styles = StyleSheet.create({
  // The head's shade would lie on the white card.
  stage: {paddingHorizontal: SHEET.SIDE, paddingTop: 12},
  card: {
    borderRadius: 24,
    boxShadow: '0 6px 24px rgba(11,13,17,0.10)',
    maxWidth: 340,
    width: '100%',
    alignSelf: 'center',
  },
  ways: {gap: 10, paddingTop: 18},
  abreast: {flexWrap: 'wrap', gap: 10, marginHorizontal: SHEET.SIDE},
  half: {flexGrow: 1, marginHorizontal: 0, paddingHorizontal: 12},
})
