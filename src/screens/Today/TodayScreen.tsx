/*
 * Puts the Today page together: the date and title, the doors to Home and Market, then `Body` with
 * the state from `useToday`. A pull and a soft reset both call that state's `retry`, which is
 * absent while the day loads; the pull control is then left out. Focus governs the two effects:
 * soft resets are heard only while the page is focused, and the badge is cleared when the app is
 * active as well.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {RefreshControl, View} from 'react-native'
import type Animated from 'react-native-reanimated'
import {afterFrame} from '@/base/after-frame'
import {useTickEveryMinute} from '@/components/controls/tick'
import * as Layout from '@/components/Layout'
import {PushPrePromptOnToday} from '@/components/push-offer/PushPrePromptOnToday'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {logger} from '@/logger'
import {useAppState} from '@/platform/app-state'
import {resetBadgeCount} from '@/state/push/badge'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {Body} from './Body'
import {HomeDoor, MarketDoor} from './doors'
import {Title} from './parts'
import {useToday} from './today'

/** What the day holds. `now` is the moment that the page is about. */
export function TodayScreen({now}: {now?: Date}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation()
  const today = useToday()
  const minute = useTickEveryMinute()
  // A given `now` wins over the ticking minute and holds both the date and the ages in `Body`
  // still.
  const moment = now ?? new Date(minute)
  const [refreshing, refresh] = usePull(today.retry)

  const page = useRef<Animated.ScrollView>(null)
  // An effect event sees the latest `today.retry`, so the listener below needn't be set up again
  // when it changes.
  const startOver = useEffectEvent(() => {
    page.current?.scrollTo({y: 0, animated: true})
    today.retry?.()
  })
  const focused = useIsFocused()
  // What `listenSoftReset` returns becomes the effect's cleanup, which runs when focus is lost.
  useEffect(() => (focused ? listenSoftReset(() => startOver()) : undefined), [focused])

  useClearedBadge(focused)
  return (
    <Layout.Screen testID="todayScreen" style={atoms.bg}>
      <PushPrePromptOnToday />
      <Layout.Content
        ref={page}
        refreshControl={
          today.retry && (
            <RefreshControl
              refreshing={refreshing}
              onRefresh={refresh}
              tintColor={atoms.text_contrast_medium.color}
              colors={[atoms.text_contrast_medium.color]}
            />
          )
        }
      >
        <View style={[a.pt_2xl, a.gap_xl]}>
          <View style={a.gap_2xs}>
            <Text style={[a.text_sm, a.px_lg, atoms.text_contrast_medium]}>
              {i18n.date(moment, {weekday: 'long', day: 'numeric', month: 'long'})}
            </Text>
            <Title>{t`Today`}</Title>
          </View>
          {/* What is under way stands here, then the doors, then the day. */}
          <View style={a.gap_sm}>
            <HomeDoor onPress={() => afterFrame(() => navigation.navigate('Home'))} />
            <MarketDoor onPress={() => afterFrame(() => navigation.navigate('Market'))} />
          </View>
          <Body today={today} now={moment} />
        </View>
      </Layout.Content>
    </Layout.Screen>
  )
}

/** Whoever looks at their day has seen that the app called. */
function useClearedBadge(focused: boolean) {
  const isActive = useAppState() === 'active'
  // Coming back to the page or to the app makes this true again and resets the badge once more. A
  // failed reset is only logged until then.
  const isHere = focused && isActive
  useEffect(() => {
    if (!isHere) return
    resetBadgeCount().catch(error =>
      logger.warn('Mirvak: the badge reset failed', {safeMessage: String(error)}),
    )
  }, [isHere])
}

const SPINS_FOR = 600

/** A pull asks once. The spinner answers the hand and doesn't wait for the data. */
function usePull(retry?: () => void) {
  const [refreshing, setRefreshing] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Drops a timer that is still pending when the page goes away.
  useEffect(() => () => clearTimeout(timer.current), [])
  const refresh = () => {
    setRefreshing(true)
    retry?.()
    // A second pull starts the time anew: after pulls at 0 and 400 ms the spinner stops at 1000
    // ms, not at 600.
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setRefreshing(false), SPINS_FOR)
  }
  return [refreshing, refresh] as const
}
