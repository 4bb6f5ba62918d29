/*
 * Keeps one search sentence per tab and draws it. While the tab is in front, the hook makes the
 * tab's waiting action the current one, and on leaving it stores the current action under the tab
 * before ending it. Where the tab has no action at all, a default one begins, built from guesses
 * marked weak. The component then turns the slots into one translated line, in which weak words
 * get a different text colour from chosen ones.
 */
import {plural} from '@lingui/core/macro'
import {Trans, useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useEffectEvent} from 'react'
import {StyleSheet} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {localDateKey} from '@/lib/days'
import {nightsWord, tomorrowsNight} from '@/lib/stays/nights'
import {isolated} from '@/lib/strings/text'
import {usePlaceMemory} from '@/state/places/memory'
import {
  type ActionSlot,
  endAction,
  getAction,
  keepTabAction,
  replaceAction,
  type SentenceAction,
  takeTabAction,
  useActionFor,
} from '@/state/shell/explore/action'
import {type ExploreTab, ownsTab} from '@/state/shell/explore/tabs'

/**
 * Without a city there is no where slot at all, since spreading a falsy value adds nothing, and
 * the sentence then says "anywhere".
 */
function begun(city?: string): SentenceAction {
  return {
    key: 'stay',
    slots: {
      ...(city && {where: {value: {name: city, city}, weak: true}}),
      nights: {value: tomorrowsNight(), weak: true},
      guests: {value: 2, weak: true},
    },
    editing: null,
    inTab: true,
  }
}

/** Nobody sleeps in a night that is over. */
function upToDate(action: SentenceAction): SentenceAction {
  const {nights} = action.slots
  // A night that begins today still counts, as equality passes. An action that is done keeps its
  // old nights.
  if (action.done || !nights || nights.value.from >= localDateKey(new Date())) return action
  // The new night is weak again, even if the one that ran out had been chosen.
  return {...action, slots: {...action.slots, nights: {value: tomorrowsNight(), weak: true}}}
}

/** The tab's sentence. It is the current one only while the tab is in front, and waits otherwise. */
export function useTabSentence(tab: ExploreTab, isInFront: boolean): SentenceAction | undefined {
  const {city} = usePlaceMemory()
  const action = useActionFor(tab, one => ownsTab(one, tab))
  useEffect(() => {
    if (!isInFront) return
    // The tab's action is taken out only when none is current, so one already under way is not
    // overwritten.
    const waiting = getAction() ? undefined : takeTabAction(tab)
    if (waiting) replaceAction(upToDate(waiting))
    return () => {
      // Read anew, because the action may have changed since the effect ran. One that the tab
      // doesn't own is neither kept nor ended.
      const now = getAction()
      if (!now || !ownsTab(now, tab)) return
      keepTabAction(tab, now)
      endAction()
    }
  }, [isInFront, tab])

  // It stands there while the tab still slides in.
  const isMissing = action === undefined
  // An effect event sees the latest city and isInFront without depending on them, so a change of
  // city alone does not begin the sentence again.
  const begin = useEffectEvent(() => {
    if (isInFront && !getAction()) replaceAction(begun(city))
    else keepTabAction(tab, begun(city))
  })
  useEffect(() => {
    if (isMissing) begin()
  }, [isMissing])
  return action
}

/** A guess reads quieter than what somebody chose. */
function Word({slot, children}: {slot?: ActionSlot; children?: ReactNode}) {
  const {atoms} = useTheme()
  return <Text style={slot?.weak ? atoms.text_contrast_high : atoms.text}>{children}</Text>
}

interface Props {
  action: SentenceAction
  /** The title of what was picked for it. */
  pick?: string
}

/** What somebody is looking for, as one sentence. */
export function ActionSentence({action: {slots}, pick}: Props) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {nights, guests: party, where} = slots
  const guests = party?.value ?? 2
  const days = nights && nightsWord(message => i18n._(message), i18n.locale, nights.value)
  const people = t`${plural(guests, {one: '# guest', other: '# guests'})}`
  // With no name this is falsy, which picks the "anywhere" wording below.
  const place = where?.value.name && isolated(where.value.name)
  const title = pick && isolated(pick)
  return (
    <Text
      emoji
      accessibilityRole="header"
      style={[a.text_2xl, a.font_bold, a.leading_snug, styles.sentence, text_contrast_medium]}
    >
      {title ? (
        <Trans>
          <Word>{title}</Word>, <Word slot={nights}>{days}</Word>, for{' '}
          <Word slot={party}>{people}</Word>
        </Trans>
      ) : place ? (
        <Trans>
          A bed in <Word slot={where}>{place}</Word>, <Word slot={nights}>{days}</Word>, for{' '}
          <Word slot={party}>{people}</Word>
        </Trans>
      ) : (
        <Trans>
          A bed anywhere, <Word slot={nights}>{days}</Word>, for <Word slot={party}>{people}</Word>
        </Trans>
      )}
    </Text>
  )
}

const styles = StyleSheet.create({sentence: {letterSpacing: -0.5}})
