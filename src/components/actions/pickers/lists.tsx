import type {MessageDescriptor} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {MINUTE} from '@/base/time'
import {
  type ActionPlace,
  type ActionWhen,
  DO_ALL,
  DO_KINDS,
  MEALS,
  type SentenceAction,
  townPlace,
  WORLD,
} from '@/lib/actions/action'
import {isCurrentWant, type Want, wantsFrom} from '@/lib/actions/wants'
import {placeWord, spanWord, whatWord, whenWord} from '@/lib/actions/words'
import {isolated, upperFirst} from '@/lib/strings/text'
import {useTypedSearch} from '@/state/actions/sentence/typed'
import {useFoundPlaces} from '@/state/places/find'
import {usePlaceMemory} from '@/state/places/memory'
import {setSpineSearch} from '@/state/search/search'
import {useStepOnPage} from '../sentence/step'
import {Choices} from './Choices'

interface PickProps<Value> {
  value?: Value
  onPick: (value: Value) => void
}

function useWords() {
  const {i18n} = useLingui()
  return {
    translate: (message: MessageDescriptor) => i18n._(message),
    locale: i18n.locale,
    capital: (text: string) => upperFirst(text, i18n.locale),
  }
}

/** What one can choose at this moment. */
function timesFrom(opened: Date): ActionWhen[] {
  const on = (days: number, hour: number) =>
    new Date(opened.getFullYear(), opened.getMonth(), opened.getDate() + days, hour)
  const moments = [
    new Date(opened.getTime() + 30 * MINUTE),
    new Date(opened.getTime() + 60 * MINUTE),
    ...(opened.getHours() < 19 ? [on(0, 20)] : []),
    on(1, 9),
  ]
  return [{now: true}, ...moments.map(moment => ({iso: moment.toISOString()}))]
}

export function WhenPicker({value, onPick}: PickProps<ActionWhen>) {
  const {t} = useLingui()
  const {translate, locale, capital} = useWords()
  const [opened] = useState(() => new Date())
  const label = (at: ActionWhen) => {
    if (!at.iso) return t`Now`
    const minutes = Math.round((Date.parse(at.iso) - opened.getTime()) / MINUTE)
    if (minutes === 30) return t`In half an hour`
    if (minutes === 60) return t`In an hour`
    return capital(whenWord(translate, locale, at, opened))
  }
  return (
    <Choices
      items={timesFrom(opened)}
      isOn={at => (at.now ? !!value?.now : at.iso === value?.iso)}
      label={label}
      note={t`Another time? Write it below.`}
      onPick={onPick}
    />
  )
}

export function WhatPicker({value, onPick}: PickProps<string>) {
  const {t} = useLingui()
  const {translate} = useWords()
  return (
    <Choices
      items={MEALS}
      isOn={meal => meal === value}
      label={meal => whatWord(translate, meal, true)}
      note={t`A particular dish? Write it below.`}
      onPick={onPick}
    />
  )
}

const SPANS = {
  topic: ['today', 'week', 'month', 'any'],
  other: ['today', 'tonight', 'tomorrow', 'weekend'],
}

export function SpanPicker({
  actionKey,
  value,
  onPick,
}: PickProps<string> & {actionKey: SentenceAction['key']}) {
  const {t} = useLingui()
  const {translate, capital} = useWords()
  const isTopic = actionKey === 'topic'
  return (
    <Choices
      items={SPANS[isTopic ? 'topic' : 'other']}
      isOn={span => span === value}
      label={span => capital(spanWord(translate, span))}
      note={isTopic ? t`How far back the posts go.` : t`When you have time for it.`}
      onPick={onPick}
    />
  )
}

export function DoWhatPicker({value, onPick, onRide}: PickProps<string> & {onRide: () => void}) {
  const {t} = useLingui()
  const {translate} = useWords()
  // Who has said what they want can leave it open again.
  const all = value && value !== DO_ALL ? [DO_ALL] : []
  return (
    <Choices
      items={[...all, ...DO_KINDS, 'ride']}
      isOn={kind => kind === value}
      label={kind => (kind === 'ride' ? t`A ride` : whatWord(translate, kind, true))}
      note={t`Something else? Write it below.`}
      onPick={kind => (kind === 'ride' ? onRide() : onPick(kind))}
    />
  )
}

interface WantProps {
  action: SentenceAction
  onPick: (want: Want) => void
}

export function WantPicker({action, onPick}: WantProps) {
  const {t} = useLingui()
  const {translate} = useWords()
  return (
    <Choices
      items={wantsFrom(action.key).filter(({verb}) => verb !== 'do')}
      isOn={want => isCurrentWant(action, want)}
      label={({verb, what}) =>
        what ? whatWord(translate, what, true) : verb === 'ride' ? t`A ride` : t`A place to sleep`
      }
      note={t`What you have already said will be kept.`}
      onPick={onPick}
    />
  )
}

const MOST_FOUND = 5

/** The towns that the map knows for what is typed in the bar. */
function useTypedTowns(): ActionPlace[] {
  const {places} = useFoundPlaces(useTypedSearch(), {scope: 'area'})
  const names = new Set(places.map(({city, name}) => city ?? name))
  return [...names].slice(0, MOST_FOUND).map(townPlace)
}

export function TownPicker({value, world, onPick}: PickProps<ActionPlace> & {world?: boolean}) {
  const {t} = useLingui()
  const {translate, capital} = useWords()
  const {city, setCity} = usePlaceMemory()
  const found = useTypedTowns()
  const isOther = value && value.id !== WORLD.id && value.name !== city
  const places = [
    ...(city ? [townPlace(city)] : []),
    ...(world ? [WORLD] : []),
    ...(isOther ? [value] : []),
  ]
  const isUnknown = places.length === 0
  const hasField = !!useStepOnPage()?.hasField
  useEffect(() => {
    if (isUnknown && !hasField) setSpineSearch({open: true, focused: true, inline: true})
  }, [isUnknown, hasField])
  const label = (place: ActionPlace) => {
    const word = capital(placeWord(translate, place))
    const town = isolated(word)
    return place.name && place.name === city ? t`${town}, your town` : word
  }
  return (
    <Choices
      items={found.length ? found : places}
      isOn={({id, name}) =>
        !!value && (id === WORLD.id ? value.id === WORLD.id : value.name === name)
      }
      label={label}
      note={places.length ? t`Another town? Write it below.` : t`Enter your town below.`}
      onPick={place => {
        onPick(place)
        if (!found.length) return
        // Its first letters have done their work.
        setSpineSearch({query: '', submitted: ''})
        if (!city && place.city) setCity(place.city)
      }}
    />
  )
}
