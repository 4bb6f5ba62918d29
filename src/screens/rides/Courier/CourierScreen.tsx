import {useLingui} from '@lingui/react/macro'
import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useEffect, useRef, useState} from 'react'
import {View} from 'react-native'
import {useStore} from '@/base/store'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {AtRest} from '@/components/layer/Layer'
import {LocationOff} from '@/components/places/LocationOff'
import {GoButton} from '@/components/rides/courier/buttons'
import {CourierDeliveryCard} from '@/components/rides/courier/CourierDeliveryCard'
import {DeliveryOffer} from '@/components/rides/courier/DeliveryOffer'
import {Switch} from '@/components/rides/courier/Switch'
import {useAskedHeard} from '@/components/rides/useAskedHeard'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  type CourierDesk,
  type CourierHands,
  createCourierDesk,
} from '@/state/rides/drive/courier-desk'
import {openDrivePage} from '@/state/rides/drive/open'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

/** Where somebody who brings meals goes online, names a price, fetches and delivers. */
export function CourierScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const bottom = useBottomBarOffset(24)
  return (
    <Layout.Screen testID="courierScreen" style={atoms.bg}>
      <Layout.ViewHeader title={t`Deliver food`} />
      <Layout.KeyboardAwareContent
        contentContainerStyle={[a.px_lg, a.pt_md, a.gap_lg, {paddingBottom: bottom}]}
      >
        <Body desk={useDesk()} />
      </Layout.KeyboardAwareContent>
    </Layout.Screen>
  )
}

function useDesk() {
  const {t} = useLingui()
  const haptic = useHaptics()
  const hands: CourierHands = {haptic, toast: (text, type) => void Toast.show(t(text), {type})}
  const latest = useRef(hands)
  useEffect(() => {
    latest.current = hands
  })
  const [desk] = useState(() =>
    createCourierDesk({
      haptic: style => latest.current.haptic(style),
      toast: (text, type) => latest.current.toast(text, type),
    }),
  )
  useEffect(() => desk.close, [desk])
  // Under another screen it rests.
  useFocusEffect(
    useCallback(() => {
      desk.wake()
      return desk.rest
    }, [desk]),
  )
  return desk
}

function Body({desk}: {desk: CourierDesk}) {
  const {t} = useLingui()
  const {courier, deliveries, requests, isKnown, isLoaded, isTrouble, needsPlace} = useStore(desk)
  if (!isKnown) {
    return isLoaded ? (
      <LoadError
        variant="page"
        sentence={t`We can’t reach your deliveries`}
        onRetry={desk.refresh}
      />
    ) : (
      <View style={[a.align_center, a.py_2xl]}>
        <Loader size="xl" />
      </View>
    )
  }
  if (!courier) return <NoCourier />
  const {online} = courier
  const cards = [...deliveries, ...requests].map(({id}) => id)
  return (
    <AtRest of={[isTrouble, needsPlace, ...cards]} style={a.gap_lg}>
      {isTrouble && <Quietly text={t`No connection. What you see may be out of date.`} />}
      {deliveries.map(delivery => (
        <CourierDeliveryCard
          key={delivery.id}
          delivery={delivery}
          onDone={() => desk.drop(delivery.id)}
          onRefresh={desk.reload}
        />
      ))}
      <Switch
        testID="courierOnline"
        on={online}
        label={online ? t`You are online` : t`You are offline`}
        line={
          online
            ? t`Kitchens near you find you. Your phone tells us where you are while this page is open.`
            : t`No kitchen can ask you for a delivery.`
        }
        hint={online ? '' : t`Tells us where you are`}
        onPress={() => void desk.toggleOnline()}
      />
      {needsPlace && (
        <LocationOff
          testID="courierNeedsPlace"
          line={t`To go online, your phone has to know where you are.`}
          onReturn={() => void desk.toggleOnline()}
        />
      )}
      {online && <Waiting desk={desk} />}
    </AtRest>
  )
}

function Waiting({desk}: {desk: CourierDesk}) {
  const {t} = useLingui()
  const {requests} = useStore(desk)
  useAskedHeard(requests, t`A meal to bring`)
  if (!requests.length) {
    return <Quietly text={t`No meal is waiting near you. New ones appear here by themselves.`} />
  }
  return requests.map(request => (
    <DeliveryOffer
      key={request.id}
      request={request}
      onOffer={(price, minutes) => desk.bid(request, price, minutes)}
    />
  ))
}

function Quietly({text}: {text: string}) {
  const {atoms} = useTheme()
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}
    >
      {text}
    </Text>
  )
}

function NoCourier() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[a.gap_lg, a.py_2xl]}>
      <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.leading_tight]}>
        {t`Earn by bringing meals`}
      </Text>
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
        {t`You name your price, and go online when it suits you. First tell us who you are.`}
      </Text>
      <GoButton
        testID="courierSignUp"
        label={t`Tell us about yourself`}
        hint=""
        wide
        onPress={openDrivePage}
      />
    </View>
  )
}
