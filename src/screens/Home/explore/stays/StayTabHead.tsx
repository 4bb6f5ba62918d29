/*
 * Heads the list of stays with the sentence to fill in, or with the result once the action carries
 * done. It also links the bar to the tab: sent text can name the place, and the field is bound
 * only while the tab is in front. StaysBody reads the same action and pickedStay, so a change made
 * here reaches the tiles through that shared state and not through props.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {prefetchStaySearch} from '@/state/queries/stays/search'
import {endAction, getAction, type SentenceAction, setSlots} from '@/state/shell/explore/action'
import {STAYS} from '@/state/shell/explore/tabs'
import {useBackButton} from '@/state/shell/layers'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {resetSpineSearch, setSpineSearch, useSpineSearch} from '@/state/shell/spine/search'
import {bindTabTalk, setTabTalk, useStage} from '@/state/shell/spine/stage'
import {pickedStay} from './picked'
import {ActionSentence, useTabSentence} from './sentence'
import {searchOf} from './tiles'

/** What was sent from the bar names the place while the sentence asks for it. */
function useTypedPlace() {
  const {submitted} = useSpineSearch()
  useEffect(() => {
    const name = submitted.trim()
    const action = name ? getAction() : undefined
    // A blank text or an action of another kind is left alone, with submitted untouched.
    if (!action?.inTab || action.key !== 'stay') return
    // The text was meant for the tiles. Only submitted is cleared: query stays and goes on
    // narrowing the list, and sending the same word again counts as a change once more.
    if (action.editing !== 'where') return setSpineSearch({submitted: ''})
    setSlots({where: {value: {name}, weak: false}})
    // The query goes too, or the name of the town would filter the tiles as soon as the place is
    // no longer being edited.
    setSpineSearch({query: '', submitted: ''})
  }, [submitted])
}

/** The bar's field looks through the tiles; its cross, Back and leaving the tab close it. */
function useBarField(isInFront: boolean) {
  const isTalking = useStage(({tabTalk}) => tabTalk)
  const close = useEffectEvent(() => {
    setTabTalk(false)
    resetSpineSearch()
  })
  useEffect(() => (isInFront ? bindTabTalk(() => close()) : undefined), [isInFront])
  useEffect(() => {
    // The cleanup runs when either condition ends or the head unmounts, so closing the field and
    // leaving the tab both end in close.
    if (isInFront && isTalking) return () => close()
  }, [isInFront, isTalking])
  // Back only turns the talk off; the cleanup above then resets the search.
  useBackButton(() => setTabTalk(false), isInFront && isTalking)
}

/** The sentence over the beds, or what came of it. */
export function StayTabHead({isInFront}: {isInFront: boolean}) {
  const queryClient = useQueryClient()
  const action = useTabSentence(STAYS, isInFront)
  const pick = pickedStay.useValue()
  useTypedPlace()
  useBarField(isInFront)
  // Reads the newest slots without making the effect depend on them. The search is fetched ahead
  // when an action appears, not again for each changed slot.
  const prefetch = useEffectEvent(() => {
    if (action) void prefetchStaySearch(queryClient, searchOf(action.slots))
  })
  const hasAction = action !== undefined
  useEffect(() => {
    if (hasAction) prefetch()
  }, [hasAction])
  // Must stay below the hooks; without an action the head takes no room.
  if (!action) return null
  return (
    <View style={[a.px_lg, a.pt_xl, a.pb_lg]}>
      {action.done ? (
        <Result done={action.done} />
      ) : (
        <ActionSentence action={action} pick={pick?.title} />
      )}
    </View>
  )
}

/**
 * The id leads to the booking's page, and the label is the text that StaysBody composed when the
 * booking was made.
 */
function Result({done: {id, label}}: {done: NonNullable<SentenceAction['done']>}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  // The result replaces the sentence without moving the focus, so the polite live region has
  // Android's screen reader announce it.
  return (
    <View testID="stayResult" style={a.gap_lg}>
      <View style={[row, a.gap_md]} accessibilityLiveRegion="polite">
        <Done size="xl" fill={palette.positive_600} />
        <Text emoji style={[a.flex_1, a.text_2xl, a.font_bold, a.leading_snug]}>
          {label}
        </Text>
      </View>
      <View style={[row, a.gap_sm]}>
        <Button
          label={t`Your booking`}
          color="primary"
          size="small"
          onPress={() => navigation.navigate('MyBookingDetail', {bookingId: id})}
        >
          <ButtonText>{t`Your booking`}</ButtonText>
        </Button>
        <Button label={t`Another stay`} color="secondary" size="small" onPress={endAction}>
          <ButtonText>{t`Another stay`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
