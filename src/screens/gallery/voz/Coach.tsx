/*
 * Shows a coach card for each sample line of a lesson, one below the other. Each line goes through
 * `decide` with the same game and stage, which gives back words, button labels and a place. The
 * card is then drawn in a box of its own size instead of at its spot on the stage, and its buttons
 * do nothing.
 */
import {useLingui} from '@lingui/react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {CoachCard} from '@/components/voz/coach/CoachCard'
import {decide} from '@/lib/voz/coach/coach'
import type {LessonLine} from '@/lib/voz/coach/types'
import {lessonGame} from '@/lib/voz/lesson/lesson'
import {S, SRADIUS} from '@/lib/voz/look/look'
import {makeStage} from '@/lib/voz/stage/stage'
import {Group} from '../pieces'

const ROLLS = ['sig', 'bagra', 'hajba', 'four', 'five'] as const

/**
 * The slice leaves `five` out of the reads with `sharib: true`, so there are 3 + 5 + 4 + 10 = 22
 * cards.
 */
const LINES: LessonLine[] = [
  {kind: 'first', sharib: false},
  {kind: 'first', sharib: true},
  {kind: 'turn'},
  ...ROLLS.map(roll => ({kind: 'read' as const, sharib: false, roll})),
  ...ROLLS.slice(0, 4).map(roll => ({kind: 'read' as const, sharib: true, roll})),
  {kind: 'place', kill: false, numbers: [4, 6]},
  {kind: 'place', kill: true, numbers: [4]},
  {kind: 'house', ate: [0], donkey: false},
  {kind: 'house', ate: [], donkey: false},
  {kind: 'house', donkey: true},
  {kind: 'house', donkey: false},
  {kind: 'danger', pieces: [11]},
  {kind: 'danger', pieces: []},
  {kind: 'done', killed: true},
  {kind: 'done', killed: false},
]

/**
 * Built once when the module loads and shared by all cards; the stage needs the seats, so the game
 * comes first.
 */
const state = lessonGame({openStart: true})
const stage = makeStage(640, 360, 12, state.seats, {top: 0, bottom: 0, left: 0, right: 0})
const nothing = () => {}

/** Every word of the coach, on the card that it has on the smallest phone. */
export function Coach() {
  const {i18n} = useLingui()
  const {fontScale} = useWindowDimensions()
  return (
    <Group title="The coach">
      {LINES.map((line, at) => {
        // Decided anew on each render, because the text size of the window and the language of the
        // app both go into it.
        const {words, buttons, place} = decide(line, null, {
          stage,
          state,
          names: ['Amina', 'Lalla'],
          isRTL: false,
          fontScale,
          thrown: false,
          translate: message => i18n._(message),
        })
        const {w, h} = place.box
        // The wrapper is exactly as large as the card, so offsets meant for the stage would push
        // the card out of it. The docked edge is set to 0 and the box moved to the corner: {x:
        // 200, y: 10, w: 240, h: 90} becomes {x: 0, y: 0, w: 240, h: 90}.
        const edge = place.dock === 'top' ? {top: 0} : {bottom: 0}
        return (
          <View key={at} style={[styles.sand, {width: w, height: h}]}>
            <CoachCard
              words={words}
              place={{...place, ...edge, box: {x: 0, y: 0, w, h}}}
              buttons={buttons.map(label => ({label, onPress: nothing}))}
              isBare={line.kind === 'done'}
            />
          </View>
        )
      })}
    </Group>
  )
}

const styles = StyleSheet.create({
  sand: {backgroundColor: S.sand, borderRadius: SRADIUS.surface},
})
