import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {Trans} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {TappableSentence} from '@/components/actions/sentence/TappableSentence'
import {Word} from '@/components/actions/sentence/Word'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useHaptics} from '@/state/preferences/useHaptics'

/** One of the words that a sentence is about. */
export interface Part {
  label: string
  /** Nothing is known yet: the label asks for it. */
  missing?: boolean
  /** Its question is open. */
  editing?: boolean
  /** Without it, the word only tells. */
  onPress?: () => void
}

const SENTENCES = {
  status: msg({message: '{name} is {what}'}),
  statusIn: msg({message: '{name} is {what} in {town}'}),
  invited: msg({message: '{place} would like you on its team'}),
  jobs: msg({message: 'You have {jobs} at {place}'}),
  quiet: msg({message: 'You help out at {place}'}),
  switch: msg({message: 'These are yours. {start}'}),
  begin: msg({message: 'I run {what}'}),
  beginNamed: msg({message: 'I run {what} called {name}'}),
  beginIn: msg({message: 'I run {what} called {name} in {town}'}),
  beginWith: msg({message: 'I run {what} called {name} in {town} with {offer}'}),
} satisfies Record<string, MessageDescriptor>

/** What the sentence says, and its words by their names in it. */
export interface BusinessModel {
  shape: keyof typeof SENTENCES
  parts: Record<string, Part>
  /** Whose it is: a picture, or the first letter of the name. */
  face?: {avatar?: string | null; name: string}
}

const saidBy = (model?: BusinessModel) =>
  model && [model.shape, ...Object.values(model.parts).map(({label}) => label)].join('\n')

interface Props {
  /** Nothing while it loads. */
  model?: BusinessModel
  /** The last sentence stands until the new one is there. */
  keep?: boolean
  hint?: string
}

/** What is to be said of a business. A tap on a word leads to what it names. */
export function BusinessSentence({model, keep = false, hint}: Props) {
  const {i18n} = useLingui()
  const haptic = useHaptics()
  const [last, setLast] = useState(model)
  if (keep && model && saidBy(model) !== saidBy(last)) setLast(model)
  const shown = model ?? (keep ? last : undefined)
  if (!shown) return null

  const {shape, parts, face} = shown
  const {id, message} = SENTENCES[shape] as MessageDescriptor
  const entries = Object.entries(parts)
  const words: Record<string, ReactNode> = {}
  for (const [name, word] of entries) {
    const {onPress, ...part} = word
    const press =
      onPress &&
      (() => {
        haptic('Light')
        onPress()
      })
    words[name] = <Word {...part} done={!press} onPress={press} />
  }
  const labels = Object.fromEntries(entries.map(([name, {label}]) => [name, label]))
  return (
    <TappableSentence
      compact
      label={i18n._(id!, labels, {message})}
      hint={hint}
      actions={entries.flatMap(([name, {label, onPress}]) => (onPress ? {name, label} : []))}
      onAction={name => parts[name]?.onPress?.()}
      before={
        face && <UserAvatar size={FACE} avatar={face.avatar} name={face.name} style={styles.face} />
      }
    >
      <Trans id={id!} message={message} values={words} />
    </TappableSentence>
  )
}

const FACE = 32

const styles = StyleSheet.create({
  // On the first line.
  face: {marginTop: -2},
})
