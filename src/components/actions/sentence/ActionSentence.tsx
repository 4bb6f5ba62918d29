import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {Trans} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useDrawn} from '@/base/useDrawn'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {
  type ActionPlace,
  type ActionSlots,
  type ActionVerb,
  GUESTS,
  isAsked,
  REQUIRED,
  type SentenceAction,
  type SlotName,
} from '@/lib/actions/action'
import {
  askWord,
  guestsWord,
  placeWord,
  spanWord,
  staySpanWord,
  whatWord,
  whenWord,
} from '@/lib/actions/words'
import {isolated, upperFirst} from '@/lib/strings/text'
import {useA11y} from '@/state/device/a11y'
import {useTickEveryMinute} from '@/state/device/tick'
import {editSlot} from '@/state/home/explore/action'
import {useInterestsDisplayNames} from '@/state/interests'
import {useHaptics} from '@/state/preferences/useHaptics'
import {TappableSentence} from './TappableSentence'
import {Word} from './Word'

/**
 * The tagged word is the sentence's verb. A place that is "bare" brings no preposition: "here",
 * "anywhere", or the question for it. After a question there is no pause.
 */
const SENTENCES: Record<ActionVerb, MessageDescriptor> = {
  stay: msg({
    message:
      '<0>Sleep</0> {spot, select, bare {} other {in }}{where} {nights}{pause, select, none {} other {,}} {guests}',
  }),
  eat: msg({
    message:
      '<0>Eat</0> {what} {spot, select, bare {} other {at }}{from}{pause, select, none {} other {,}} {at}',
  }),
  ride: msg({message: '<0>Ride</0> from {from} to {where}{pause, select, none {} other {,}} {at}'}),
  do: msg({message: '<0>Do</0> {what} {spot, select, bare {} other {in }}{where} {span}'}),
  topic: msg({message: '{what}{spot, select, bare {, } other { in }}{where}, {span}'}),
}

const BEFORE_PAUSE: {[Verb in ActionVerb]?: SlotName} = {stay: 'nights', eat: 'from', ride: 'where'}

/** What a slot says, and how sure that is. */
interface Said {
  label: string
  weak?: boolean
  missing?: boolean
}

function useSaid({key, slots, asks}: Pick<SentenceAction, 'key' | 'slots' | 'asks'>) {
  const {i18n} = useLingui()
  const topics = useInterestsDisplayNames()
  const translate = (message: MessageDescriptor) => i18n._(message)
  const now = new Date(useTickEveryMinute())

  function whatOf(what: string) {
    if (key !== 'topic') return whatWord(translate, what, false)
    return topics[what] ?? upperFirst(what, i18n.locale)
  }
  const labels: {[Name in SlotName]: (value: NonNullable<ActionSlots[Name]>['value']) => string} = {
    what: whatOf,
    // One sleeps in the town of one's work, and not in "work".
    where: place => placeWord(translate, key === 'ride' ? place : {...place, kind: undefined}),
    from: place => placeWord(translate, place),
    guests: guests => guestsWord(translate, guests),
    at: at => whenWord(translate, i18n.locale, at, now),
    nights: nights => staySpanWord(translate, i18n.locale, nights, now),
    span: span => spanWord(translate, span),
  }
  /** Whoever carries it out reads these where nothing is said. */
  const silent: ActionSlots = {
    guests: {value: GUESTS, weak: true},
    at: {value: {now: true}, weak: true},
    ...(key === 'eat' && {what: {value: 'meal:dinner', weak: true}}),
  }
  return (name: SlotName): Said => {
    const slot = slots[name] ?? (isAsked({asks, slots}, name) ? undefined : silent[name])
    const label = slot && labels[name](slot.value as never)
    return label ? {label, weak: slot.weak} : {label: askWord(translate, name), missing: true}
  }
}

const isBare = (place?: ActionPlace) => !place || place.id === 'here' || place.id === 'world'

interface Props {
  action: SentenceAction
  /** The title of what was picked for it on its tab. */
  pick?: string | null
  compact?: boolean
}

/** What somebody sets out to do, as one sentence. A tap on a word changes it. */
export function ActionSentence({action, pick, compact}: Props) {
  const {done} = action
  if (done) return <DoneSentence label={done.label} compact={compact} />
  return <OpenSentence action={action} pick={pick} compact={compact} />
}

function OpenSentence({action, pick, compact}: Props) {
  const {key, slots, editing} = action
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const {text_contrast_medium} = useTheme().atoms
  const isDrawn = useDrawn()
  const {reduceMotionEnabled} = useA11y()
  const retype = isDrawn && !reduceMotionEnabled
  const said = useSaid(action)
  const edit = (slot: SentenceAction['editing']) => {
    haptic('Light')
    editSlot(slot)
  }

  const names = REQUIRED[key]
  const spot = isBare((key === 'eat' ? slots.from : slots.where)?.value) ? 'bare' : 'other'
  const labels = Object.fromEntries(names.map(name => [name, said(name).label]))
  const words: Record<string, ReactNode> = {}
  for (const name of names) {
    // The tab itself says what its topic is.
    const isFixed = key === 'topic' && name === 'what'
    words[name] = (
      <Word
        {...said(name)}
        editing={editing === name}
        retype={retype}
        done={isFixed}
        onPress={() => edit(name)}
      />
    )
  }
  const before = BEFORE_PAUSE[key]
  const pause = before && said(before).missing ? 'none' : 'other'
  const {id, message} = SENTENCES[key]
  const sentence = i18n._(id!, {...labels, spot, pause}, {message})
  const verb = /<0>(.*?)<\/0>/.exec(sentence)?.[1]
  const label = sentence.replace(/<\/?0>/g, '')
  const actions = names
    .filter(name => key !== 'topic' || name !== 'what')
    .map(name => ({name, label: labels[name]!}))
  return (
    <TappableSentence
      compact={compact}
      label={pick ? `${label} · ${pick}` : label}
      hint={t`Its words can be changed`}
      actions={verb ? [{name: 'want', label: verb}, ...actions] : actions}
      onAction={name => edit(name as SentenceAction['editing'])}
    >
      <Trans
        id={id!}
        message={message}
        values={{...words, spot, pause}}
        components={{0: <Verb editing={editing === 'want'} onPress={() => edit('want')} />}}
      />
      {pick ? <Text style={text_contrast_medium}> · {isolated(pick)}</Text> : null}
    </TappableSentence>
  )
}

interface VerbProps {
  editing: boolean
  onPress: () => void
  /** Comes with the translated sentence. */
  children?: ReactNode
}

const Verb = ({children, ...word}: VerbProps) => <Word {...word} label={String(children)} />

function DoneSentence({label, compact}: {label: string; compact?: boolean}) {
  const {palette} = useTheme()
  return (
    <TappableSentence
      compact={compact}
      label={label}
      before={
        <View style={{marginTop: 8}}>
          <Done size={compact ? 'sm' : 'md'} fill={palette.positive_600} />
        </View>
      }
    >
      <Word done label={label} />
    </TappableSentence>
  )
}
