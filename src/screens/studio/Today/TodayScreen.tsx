import {useLingui} from '@lingui/react/macro'
import {Suspense, useEffect, useRef, useState} from 'react'
import {RefreshControl, StyleSheet, View} from 'react-native'
import type Animated from 'react-native-reanimated'
import {pause} from '@/base/pause'
import {useDrawn} from '@/base/useDrawn'
import {useStable} from '@/base/useStable'
import {readingOf} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {late} from '@/components/late'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {soldHours} from '@/lib/orders/sale'
import {useFollowedBookings} from '@/state/bookings/queries/buyer'
import {useTickEveryMinute} from '@/state/device/tick'
import {useRTL} from '@/state/language/direction'
import {useSession} from '@/state/session'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {type TodayState, useToday} from '@/state/studio/today'
import {Body} from './Body'
import {Doors} from './doors'
import {Title} from './parts'

const TeamClocks = late(() => import('@/components/places/TeamClocks'), 'TeamClocks')
const BookedWatch = late(() => import('./BookedWatch'), 'BookedWatch')
const BusinessPill = late(() => import('./BusinessPill'), 'BusinessPill')
const WaitingChats = late(() => import('./WaitingChats'), 'WaitingChats')

type ShopDay = Extract<TodayState, {kind: 'shop'}>

/** Of one's own shop: whatever else the page tells has its clocks beside it. */
const salesOf = ({toConfirm, toSend, coming, unfinished}: ShopDay) =>
  [toConfirm, toSend, coming, unfinished].flatMap(sales => sales ?? [])

const DAY = {weekday: 'long', day: 'numeric', month: 'long'} as const
/** The first date that a phone writes takes it longer than all the rest of this page's head. */
const KEPT_FREE = '\u00a0'

/** What the day holds. `now` is the moment that the page is about: by itself, the current minute. */
export function TodayScreen({now: given}: {now?: Date}) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const isRTL = useRTL()
  const {row, alignStart, alignEnd} = readingOf(isRTL)
  const isLarge = useIsTextLarge()
  const handle = useSession().currentAccount?.handle ?? ''
  const isDrawn = useDrawn()
  const minute = useTickEveryMinute()
  const now = given ?? new Date(minute)
  const today = useToday(now)
  useFollowedBookings(now)
  const {isSpinning, isPulled, pull, readAnew} = usePull(today.retry)

  const page = useRef<Animated.ScrollView>(null)
  const startOver = useStable(() => {
    page.current?.scrollTo({y: 0, animated: true})
    void readAnew()
  })
  useWhileInFront(() => listenSoftReset(startOver))

  return (
    <Layout.Screen testID="todayScreen" style={atoms.bg}>
      <Suspense fallback={null}>{isDrawn && <BookedWatch />}</Suspense>
      <Layout.Content
        ref={page}
        refreshControl={
          // It lies around the page: without it, all that stands there would be made anew, and ask again.
          <RefreshControl
            enabled={!!today.retry}
            refreshing={isSpinning}
            onRefresh={pull}
            tintColor={atoms.text_contrast_medium.color}
            colors={[atoms.text_contrast_medium.color]}
          />
        }
      >
        <View style={[a.pt_2xl, a.gap_xl]}>
          <View style={[a.gap_2xs, a.px_lg]}>
            <View style={[row, a.flex_wrap, {columnGap: 12}]}>
              <Text style={[a.text_sm, atoms.text_contrast_medium]}>
                {isDrawn ? i18n.date(now, DAY) : KEPT_FREE}
              </Text>
              <Suspense fallback={null}>
                {today.kind === 'shop' && <TeamClocks at={soldHours(salesOf(today))} />}
              </Suspense>
            </View>
            <View
              style={
                isLarge ? [a.gap_md, alignStart] : [row, a.align_center, a.gap_md, styles.head]
              }
            >
              <Title isRTL={isRTL} />
              <View style={!isLarge && [a.flex_1, alignEnd]}>
                <Suspense fallback={null}>{isDrawn && <BusinessPill />}</Suspense>
              </View>
            </View>
          </View>
          <Doors waiting={<Suspense fallback={null}>{isDrawn && <WaitingChats />}</Suspense>} />
          <Body
            today={today}
            isRTL={isRTL}
            locale={i18n.locale}
            handle={handle}
            now={now}
            isPulled={isPulled}
          />
        </View>
      </Layout.Content>
    </Layout.Screen>
  )
}

const styles = StyleSheet.create({
  // The pill comes late, and is higher than the title.
  head: {minHeight: 36},
})

const SPINS_FOR = 600
/** So long after a pull the page may still take its new order. Then it stands still under the finger. */
const SETTLES_MS = 3000

/** A pull asks once. The spinner answers the hand and doesn't wait for the data. */
function usePull(retry?: () => Promise<unknown>) {
  const [isSpinning, setSpinning] = useState(false)
  /** How many readings are under way. */
  const [readings, setReadings] = useState(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const readAnew = async () => {
    setReadings(count => count + 1)
    await Promise.race([retry?.(), pause(SETTLES_MS)])
    setReadings(count => count - 1)
  }
  const pull = () => {
    setSpinning(true)
    void readAnew()
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setSpinning(false), SPINS_FOR)
  }
  return {isSpinning, isPulled: readings > 0, pull, readAnew}
}
