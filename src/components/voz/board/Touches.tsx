import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {type GestureResponderEvent, Pressable, StyleSheet, View} from 'react-native'
import {pathCell} from '@/lib/voz/engine/board'
import type {SigPiece} from '@/lib/voz/engine/types'
import {type Landing, landingKey, snapTap, type TapTarget, tapReach} from '@/lib/voz/stage/spots'
import type {Point, SigStage, Spot} from '@/lib/voz/stage/types'

/** Of the player, of somebody else on their side, or of the other side. */
export type Whose = 'own' | 'side' | 'other'

export type Touch = {landing: Landing} | {piece: SigPiece} | {whose: number[]}

interface Props {
  stage: SigStage
  targets: readonly TapTarget<Touch>[]
  /** The piece in the player's mind: where it may go is read out right after it. */
  picked: number | null
  /** All other pieces that stand on the board: they are there to be known. */
  others: readonly {at: Spot; piece: SigPiece; whose: Whose}[]
  onTouch: (touch: Touch | null) => void
}

/**
 * One surface takes every tap on the board, and finds out what was meant: on a small phone the holes lie
 * closer together than a finger is wide. For screen readers and keyboards each target also stands for itself.
 */
export function Touches({stage, targets, picked, others, onTouch}: Props) {
  const start = useRef<Point>({x: 0, y: 0})
  const note = ({nativeEvent: {locationX, locationY}}: GestureResponderEvent) => {
    start.current = {x: locationX, y: locationY}
  }
  return (
    <View style={StyleSheet.absoluteFill}>
      <Pressable
        testID="sigBoardSurface"
        accessible={false}
        focusable={false}
        tabIndex={-1}
        onPressIn={note}
        onPress={() => onTouch(snapTap(start.current, targets))}
        style={StyleSheet.absoluteFill}
      />
      {inOrder(targets, picked).map(target => {
        const key = keyOf(target.what)
        return (
          key && <Target key={key} stage={stage} target={target} onTouch={onTouch} name={key} />
        )
      })}
      {others.map(other => (
        <Standing key={other.piece.id} stage={stage} {...other} />
      ))}
    </View>
  )
}

function inOrder(targets: Props['targets'], picked: number | null) {
  const landings = targets.filter(({what}) => 'landing' in what)
  return targets.flatMap(target => {
    if ('landing' in target.what) return []
    return 'piece' in target.what && target.what.piece.id === picked
      ? [target, ...landings]
      : [target]
  })
}

/** Others' pieces are told of when they are touched, and are nothing to choose. */
function keyOf(touch: Touch): string | undefined {
  if ('landing' in touch) return `to-${landingKey(touch.landing)}`
  return 'piece' in touch ? `piece-${touch.piece.id}` : undefined
}

interface TargetProps {
  name: string
  stage: SigStage
  target: TapTarget<Touch>
  onTouch: (touch: Touch) => void
}

function Target({name, stage, target: {at, what}, onTouch}: TargetProps) {
  const label = useLabel(stage)(what)
  if (!label) return null
  const size = tapReach(at.cm)
  return (
    <Pressable
      testID={`sig-${name}`}
      role="button"
      accessibilityLabel={label}
      onPress={() => onTouch(what)}
      style={[styles.target, styles.above, boxAt(at, size)]}
    />
  )
}

function Standing({stage, at, piece, whose}: Props['others'][number] & {stage: SigStage}) {
  const label = usePieceLabel(stage)(piece, whose)
  return (
    <View
      accessible
      role="img"
      accessibilityLabel={label}
      style={[styles.target, boxAt(at, tapReach(at.cm))]}
    />
  )
}

const boxAt = ({x, y}: Spot, size: number) => ({
  left: x - size / 2,
  top: y - size / 2,
  width: size,
  height: size,
})

function useLabel(stage: SigStage) {
  const {t, i18n} = useLingui()
  const labelOf = usePieceLabel(stage)
  return (touch: Touch): string | undefined => {
    if ('whose' in touch) return undefined
    if ('landing' in touch) {
      const {steps, kill, back} = touch.landing
      const count = i18n.number(steps)
      if (kill) return t`Move ${count}, takes a piece`
      return back ? t`Move ${count} back` : t`Move ${count}`
    }
    return labelOf(touch.piece, 'own')
  }
}

function usePieceLabel({holes}: SigStage) {
  const {t, i18n} = useLingui()
  const rows = [t`first row`, t`second row`, t`third row`, t`fourth row`]
  return ({team, at}: SigPiece, whose: Whose): string => {
    const {row, col} = pathCell(team, at, holes)
    const hole = i18n.number(col + 1)
    if (whose === 'own') return t`Your piece, ${rows[row]}, hole ${hole}`
    return whose === 'side'
      ? t`Your side’s piece, ${rows[row]}, hole ${hole}`
      : t`The other side’s piece, ${rows[row]}, hole ${hole}`
  }
}

const styles = StyleSheet.create({
  target: {position: 'absolute', pointerEvents: 'none'},
  // A finger that feels its way over the board finds a move first, and not the piece that it takes.
  above: {zIndex: 1},
})
