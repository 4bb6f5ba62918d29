import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {isolated} from '@/lib/strings/text'
import {faceTakesTouch, faceTapBox} from '@/lib/voz/stage/face-taps'
import {lookOf} from '@/lib/voz/stage/lookups'
import type {SigStage} from '@/lib/voz/stage/types'
import {pillSpot} from '@/lib/voz/table/pills'
import type {SigOnlineTable, SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {houseMarked, lineDown, seatLeft, seatOut, seatSigns} from '@/lib/voz/table/signs'
import {FaceMark, type MicState} from './FaceMark'
import {FacePill} from './FacePill'

interface Props {
  stage: SigStage
  table: SigOnlineTable
  me: string | null
  /** What each seat is called. */
  names: readonly string[]
  /** What one hears of somebody. */
  micOf: (did: string) => MicState | undefined
  /** Lost a moment ago: nobody is told yet. */
  settling: ReadonlySet<string>
  /** The player holds sticks over the sand. */
  isHeld: boolean
  onHouse: (name: string, seat: number) => void
  onPerson: (person: SigPerson, departed: boolean) => void
}

/** What a table on the line lays over the faces of its board: who they are, and whether they are there. */
export function OnlineFaces(props: Props) {
  const {listed} = useReading()
  const {stage, table, me, names, micOf, settling, isHeld, onHouse, onPerson} = props
  const {t} = useLingui()
  const signs = seatSigns(table, me)
  const {w, h, insets} = stage
  const box = {x: insets.left, width: w - insets.left - insets.right, height: h}
  const micWords: Record<MicState, string> = {
    muted: t`Muted by you`,
    on: t`Microphone on`,
    off: t`Microphone off`,
  }

  return (
    <View style={styles.layer}>
      {table.seats.map((seat, index) => {
        const {person} = seat
        const at = stage.seats[index]
        if (!at) return null
        const sign = signs.get(index)
        const isLeft = seatLeft(seat)
        const isMine = !!person && person.did === me
        const isDown = !!person && lineDown(table, person.did) && !settling.has(person.did)
        const spot = pillSpot(stage, index)
        const word = isDown
          ? t`Connection lost`
          : isLeft
            ? t({message: 'Left', context: 'Somebody who has left a table'})
            : undefined
        const isHouse = houseMarked(sign, isDown)
        const mic = person && !isLeft ? micOf(person.did) : undefined
        const hasMarks = !!person && !isMine && !seatOut(seat)

        const taps = faceTakesTouch(stage, index, isHeld) ? faceTapBox(stage, index) : null
        const name = names[index] ?? ''
        const who = isolated(person ? sayName(person.name) : name)
        const own = isolated(name)
        const press = () => {
          if (!person) onHouse(name, index)
          else onPerson(person, isLeft)
        }
        const label = isMine ? t`${own}, you` : person && isLeft ? t`${who} has left` : name
        const hint = !person
          ? t`A player of the house`
          : isMine
            ? t`Opens your profile`
            : isLeft
              ? ''
              : t`Opens their profile`
        const heard = [
          hasMarks && !spot && word,
          hasMarks && isHouse && t`The house plays`,
          hasMarks && !isDown && mic && micWords[mic],
        ].filter(Boolean)
        return (
          <View key={index} style={styles.layer}>
            {taps && (
              <Pressable
                testID={`sigFace-${index}`}
                role="button"
                accessibilityLabel={label}
                accessibilityHint={hint}
                accessibilityValue={heard.length ? {text: listed(heard)} : undefined}
                hitSlop={taps.slop}
                onPress={press}
                style={{
                  position: 'absolute',
                  left: taps.left,
                  top: taps.top,
                  width: taps.width,
                  height: taps.height,
                }}
              />
            )}
            {hasMarks && (
              <FaceMark
                at={at}
                size={lookOf(stage, index).size}
                mic={isDown ? undefined : mic}
                isHouse={isHouse}
                isOffline={isDown && !spot}
              />
            )}
            {hasMarks && spot && word && (
              <FacePill
                tone={isDown ? 'lost' : 'left'}
                x={at.x}
                spot={spot}
                box={box}
                label={word}
              />
            )}
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
})
