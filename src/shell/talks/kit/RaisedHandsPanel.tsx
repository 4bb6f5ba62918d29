/*
 * Lists the guests of a stream who wait to speak, with two answers beside each of them. The guests
 * query is the one source: the panel filters it and counts it for the heading, and each row loads
 * its own profile and sends its own answer. A row doesn't take itself away after an answer; it
 * goes once the query no longer gives that guest as waiting.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useAnnounced} from '@/components/kit/announced'
import {useNamed} from '@/components/kit/named'
import {readingOf, useReading} from '@/components/kit/reading'
import {AtRest} from '@/components/layer/Layer'
import {callOf} from '@/components/live/Speaker'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {
  useApproveGuestMutation,
  useRejectGuestMutation,
  useStreamGuestsQuery,
} from '@/state/live/queries/guests'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {isWaiting} from '@/state/talks/space'
import {SPACE} from './look'

/** Who wants to talk, for the host to let them. It has nothing in it while nobody does. */
export function RaisedHandsPanel({streamId, isArabic}: {streamId: string; isArabic: boolean}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Until the query has an answer this is an empty list, so loading looks the same as nobody
  // waiting.
  const waiting = useStreamGuestsQuery(streamId).data?.filter(isWaiting) ?? []
  // The same words serve as the heading and as the announcement, so the two can't drift apart.
  const words = t`${plural(waiting.length, {one: '# person wants to talk', other: '# people want to talk'})}`
  // Hands over false while nobody waits, so that "0 people" is not announced.
  useAnnounced(waiting.length > 0 && words)
  return (
    <AtRest of={waiting.map(({guestDid}) => guestDid)}>
      {waiting.length > 0 && (
        <View testID="spaceHands" style={styles.panel}>
          <View style={[readingOf(isArabic).row, a.align_center, a.gap_sm]}>
            <Text emoji style={a.text_md}>
              ✋
            </Text>
            <Text style={[a.text_sm, a.font_bold, atoms.text]}>{words}</Text>
          </View>
          {waiting.map(({guestDid}) => (
            <Waiting key={guestDid} streamId={streamId} guestDid={guestDid} />
          ))}
        </View>
      )}
    </AtRest>
  )
}

/**
 * Keyed by the guest's identifier above, so a row keeps its busy state when others join or leave
 * the list.
 */
function Waiting(guest: {streamId: string; guestDid: string}) {
  const {t} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const {row} = useReading()
  const isLarge = useIsTextLarge()
  const {data} = useProfileQuery({did: guest.guestDid})
  // The async form returns a promise, which the press needs to catch a failure and show it as a
  // toast.
  const {mutateAsync: approve} = useApproveGuestMutation()
  const {mutateAsync: reject} = useRejectGuestMutation()
  // One guard for both answers: while either is on its way both buttons are disabled and dimmed,
  // so a guest can't be let in and turned down at once.
  const {isBusy, once} = useOnce()
  const name = callOf(data)
  // Both acts take the same stream and guest, so a press hands over the props as they are. The
  // label is also the key of its button, and is joined with the guest's name for screen readers,
  // which would otherwise meet the same two words in every row.
  const answers = [
    {label: t`Not now`, act: reject, ground: 'rgba(255,255,255,0.14)'},
    {label: t`Let speak`, act: approve, ground: SPACE.accent},
  ]
  return (
    <View style={[row, a.flex_wrap, a.align_center, a.gap_sm]}>
      <UserAvatar noBorder size={32} avatar={data?.avatar} name={name} />
      {/* With large letters the answers stand below the name. */}
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_1, isLarge && {flexBasis: '70%'}, a.text_sm, a.font_semi_bold, atoms.text]}
      >
        {name}
      </Text>
      {answers.map(({label, act, ground}) => (
        <Pressable
          key={label}
          role="button"
          accessibilityLabel={named(label, name)}
          disabled={isBusy}
          hitSlop={{top: 6, bottom: 6}}
          onPress={() => once(() => act(guest).catch(error => Toast.showError(error)))}
          style={({pressed}) => [
            a.align_center,
            a.justify_center,
            styles.answer,
            {backgroundColor: ground},
            (pressed || isBusy) && {opacity: 0.6},
          ]}
        >
          <Text style={[a.text_xs, a.font_bold, {color: '#FFFFFF'}]}>{label}</Text>
        </Pressable>
      ))}
    </View>
  )
}

/**
 * An answer is at least 32 high; with the hit slop of 6 above and below, a finger has 44.
 */
const styles = StyleSheet.create({
  panel: {
    borderRadius: 18,
    padding: 12,
    gap: 10,
    backgroundColor: 'rgba(139,92,246,0.18)',
  },
  answer: {minHeight: 32, borderRadius: 16, paddingHorizontal: 12},
})
