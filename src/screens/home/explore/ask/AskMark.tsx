/*
 * Shows the button that opens or closes the assistant's greeting from the explore page. The counts
 * of bookings, orders and unread chats become short phrases, and these go to the greeting's state
 * after each render, so they are already there when the button is pressed. A press reads whether
 * the greeting is open at that moment, and either closes it or opens it with the account, its
 * name, the language and a fallback text.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable} from 'react-native'
import {AskMirvakStill} from '@/components/star/drawing'
import {atoms as a} from '@/components/theme'
import {
  closeAskGreeting,
  greetingFallback,
  openAskGreeting,
  setGreetingWaiting,
} from '@/state/assistant/ask/greeting/greeting'
import {isAskGreetingOpen} from '@/state/assistant/ask/greeting/state'
import {useWaitingChats} from '@/state/home/waiting-chats'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'

/** What waits for the user, the most pressing first. */
function useWaitingLines() {
  const {t} = useLingui()
  const needs = toConfirmOf(useNeedsYou())
  const {total: chats, isMore} = useWaitingChats()
  const bookings = needs.bookings.length
  const orders = needs.orders.length
  // A count of zero leaves the number 0 in the list, and the filter at the end keeps strings only.
  // With 2 bookings, 0 orders and 1 chat, two phrases remain, the bookings first.
  return [
    bookings &&
      t`${plural(bookings, {one: 'a booking is waiting for you to confirm', other: '# bookings are waiting for you to confirm'})}`,
    orders &&
      t`${plural(orders, {one: 'an order is waiting for you', other: '# orders are waiting for you'})}`,
    isMore
      ? t`more than ${chats} unread chats`
      : chats && t`${plural(chats, {one: 'an unread chat', other: '# unread chats'})}`,
  ].filter(line => typeof line === 'string')
}

/** Opens the assistant's greeting, and closes it. */
export function AskMark({height}: {height: number}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const did = useSession().currentAccount?.did
  const {data: profile} = useProfileQuery({did})
  const waiting = useWaitingLines()
  // There is no dependency list because the array is a new one on each render, so comparing it
  // would not save a run.
  useEffect(() => setGreetingWaiting(waiting))
  const onAskMark = () => {
    haptic('Light')
    if (isAskGreetingOpen()) return closeAskGreeting()
    // Until the profile has loaded, or where it has no display name, the greeting is opened with
    // an empty name.
    const name = profile?.displayName?.trim() ?? ''
    const fallback = greetingFallback(t, name)
    openAskGreeting({did, name, lang: resolveAppLanguageCode(), fallback})
  }
  return (
    <Pressable
      testID="askMark"
      role="button"
      accessibilityLabel={t`Ask`}
      accessibilityHint={t`Opens the assistant here`}
      onPress={onAskMark}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        {width: 44, height, opacity: pressed ? 0.6 : 1},
      ]}
    >
      <AskMirvakStill size={24} />
    </Pressable>
  )
}
