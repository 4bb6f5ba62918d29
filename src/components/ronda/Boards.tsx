/*
 * Waits until the last step of a hand has been shown, then lays the board for the end of the hand
 * or of the match over the table.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {holdFor} from '@/lib/ronda/pace'
import {sideOf} from '@/lib/ronda/seats'
import {Drawn} from '../games/card-table/drawn-scale'
import type {TableDriver} from './driver'
import {HandOver, type SideLook} from './HandOver'
import type {RondaLayout} from './layout/layout'
import {MatchEnd} from './MatchEnd'

interface Props {
  driver: TableDriver
  layout: RondaLayout
  sides: readonly SideLook[]
  watching: boolean
  onLeave?: () => void
  onAgain?: () => void
}

/** How a hand or the match has ended, once its last step was seen. */
export function Boards({driver, layout, sides, watching, ...ways}: Props) {
  const {view, events, next} = driver
  const {me, rules, phase, hand} = view
  const {players} = rules
  const isEnd = phase === 'handOver' || phase === 'matchOver'
  // Remembers that the wait is over.
  const [isDue, setDue] = useState(false)
  // The wait is measured once, from the events known when the end begins. Later events don't
  // prolong it, as `isEnd` is the one dependency.
  useEffect(() => {
    if (!isEnd) return
    const timer = setTimeout(setDue, holdFor(events.list, players), true)
    return () => {
      clearTimeout(timer)
      setDue(false)
    }
  }, [isEnd])
  // Both are needed: `isDue` is reset in the effect's cleanup, after the render in which the phase
  // has changed.
  if (!isEnd || !isDue) return null
  const {zoom, width} = layout
  return (
    <View style={[styles.board, {transform: [{scale: zoom}]}]}>
      <Drawn scale={zoom}>
        {phase === 'matchOver' ? (
          <MatchEnd
            {...ways}
            view={view}
            sides={sides}
            us={sideOf(me, players)}
            watching={watching}
            width={width}
          />
        ) : (
          hand.result && <HandOver result={hand.result} sides={sides} onNext={next} />
        )}
      </Drawn>
    </View>
  )
}

const styles = StyleSheet.create({board: {...StyleSheet.absoluteFill, zIndex: 90}})
