import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {type GestureResponderEvent, Pressable, StyleSheet, View} from 'react-native'
import {pathCell} from '@/lib/voz/engine/board'
import type {SigPiece} from '@/lib/voz/engine/types'
import {type Landing, landingKey, snapTap, type TapTarget, tapReach} from '@/lib/voz/stage/spots'
import type {Point, SigStage, Spot} from '@/lib/voz/stage/types'

export type Touch = {landing: Landing} | {piece: SigPiece} | {whose: number[]}

interface Props {
  stage: SigStage
  targets: readonly TapTarget<Touch>[]
  /** The piece in the player's mind: where it may go is read out right after it. */
  picked: number | null
  onTouch: (touch: Touch | null) => void
}

/**
 * One surface takes every tap on the board, and finds out what was meant: on a small phone the holes lie
 * closer together than a finger is wide. For screen readers and keyboards each target also stands for itself.
 */
export function Touches({stage, targets, picked, onTouch}: Props) {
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
      style={[styles.target, boxAt(at, size)]}
    />
  )
}

const boxAt = ({x, y}: Spot, size: number) => ({
  left: x - size / 2,
  top: y - size / 2,
  width: size,
  height: size,
})

function useLabel({holes}: SigStage) {
  const {t, i18n} = useLingui()
  return (touch: Touch): string | undefined => {
    if ('whose' in touch) return undefined
    if ('landing' in touch) {
      const {steps, kill, back} = touch.landing
      const count = i18n.number(steps)
      if (kill) return t`Move ${count}, takes a piece`
      return back ? t`Move ${count} back` : t`Move ${count}`
    }
    const {row, col} = pathCell(touch.piece.team, touch.piece.at, holes)
    const hole = i18n.number(col + 1)
    const rows = [t`first row`, t`second row`, t`third row`, t`fourth row`]
    return t`Your piece, ${rows[row]}, hole ${hole}`
  }
}

const styles = StyleSheet.create({target: {position: 'absolute', pointerEvents: 'none'}})
