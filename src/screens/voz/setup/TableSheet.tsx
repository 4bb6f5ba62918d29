/*
 * Sets up a match on this phone, either against the house or between people who share it. The page
 * prop opens the sheet and picks which of the two pages is shown. Each change is written to the
 * voz settings at once and read back from there, so closing the sheet discards nothing and onSit
 * carries no data. On the phone page, Side sends up partial patches, which PhonePage merges into
 * the pair of sides before it stores them.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetScroll,
  SheetSwitchRow,
  useSheetInk,
  useSheetTitle,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {Segments} from '@/components/voz/kit/Segments'
import {Stepper} from '@/components/voz/kit/Stepper'
import {IS_GAMES_APP} from '@/env'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import {houseLevelWord} from '@/lib/voz/house-tables/words'
import {S, SFONT} from '@/lib/voz/look/look'
import {type SigSide, theirPieces} from '@/lib/voz/seats/table'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {setSigSettings, useSigSettings} from '@/state/voz/settings'
import {BoardRows} from './BoardRows'
import {NameLine} from './NameLine'
import {SetupLine} from './SetupLine'
import {StartRow} from './StartRow'
import {usePieceWords} from './usePieceWords'

export type SetupPage = 'house' | 'phone'

interface Props {
  /**
   * Null closes the sheet; a page opens it on that page.
   */
  page: SetupPage | null
  onClose: () => void
  onSit: () => void
}

/** Who is to sit at a table on this phone. */
export function TableSheet({page, onClose, onSit}: Props) {
  const {t} = useLingui()
  // A sheet that leaves keeps what it shows.
  const [last, setLast] = useState<SetupPage>('house')
  // Set while rendering, so the new page is there before anything is painted. The comparison with
  // last ends the repeat, and null is skipped because a closing sheet has no page of its own.
  if (page && page !== last) setLast(page)
  // When page goes from 'phone' to null, last is still 'phone', so the phone page stays in view
  // while the sheet closes.
  const shown = page ?? last
  const title = shown === 'phone' ? t`On this phone` : t`Against the house`
  return (
    <MirvakSheet
      open={page !== null}
      onClose={onClose}
      label={title}
      tone="dusk"
      testID="sigTableSheet"
    >
      {shown === 'phone' ? (
        <PhonePage title={title} onSit={onSit} />
      ) : (
        <HousePage title={title} onSit={onSit} />
      )}
    </MirvakSheet>
  )
}

interface PageProps {
  title: string
  onSit: () => void
}

/**
 * These are the stored level values as well as the keys of the choices, in the order they are
 * shown.
 */
const LEVELS = [0, 1, 2]

function HousePage({title, onSit}: PageProps) {
  const {t, i18n} = useLingui()
  // The person at the phone fills one place on their own side, so partners run from 0 to
  // SIG_SIDE_MAX - 1, while rivals run from 1 to SIG_SIDE_MAX. Changing either count also sets way
  // to 'house'; level and start leave way alone.
  const {partners, rivals, level, openStart} = useSigSettings()
  useSheetTitle(title)
  return (
    <SheetScroll fit foot={<Sit onSit={onSit} />}>
      <SetupLine title={t`With you`} note={t`House players on your side`}>
        <Stepper
          testID="sigPartners"
          label={t`House players with you`}
          value={partners}
          min={0}
          max={SIG_SIDE_MAX - 1}
          onChange={count => setSigSettings({way: 'house', partners: count})}
        />
      </SetupLine>
      <SetupLine title={t`Against you`} note={t`House players on the other side`}>
        <Stepper
          testID="sigRivals"
          label={t`House players against you`}
          value={rivals}
          min={1}
          max={SIG_SIDE_MAX}
          onChange={count => setSigSettings({way: 'house', rivals: count})}
        />
      </SetupLine>
      <SetupLine title={t`How they play`}>
        <Segments
          testID="sigLevel"
          label={t`How they play`}
          choices={LEVELS.map(key => ({
            key,
            name: houseLevelWord(key, text => i18n._(text)),
          }))}
          chosen={level}
          onChoose={key => setSigSettings({level: key})}
        />
      </SetupLine>
      <StartRow
        open={openStart}
        isV2={IS_GAMES_APP}
        onPick={open => setSigSettings({openStart: open})}
      />
      <BoardRows />
      <KeyboardRoom />
    </SheetScroll>
  )
}

function PhonePage({title, onSit}: PageProps) {
  const {t} = useLingui()
  // Both sides are stored as one pair, and a side's index is its place in that pair.
  const {sides, pieces, showTurn} = useSigSettings()
  const words = usePieceWords()
  useSheetTitle(title)
  // The first side is called by the chosen pieces, the second by what theirPieces gives for them.
  // Changing the pieces below therefore renames sides that have no name.
  const kinds = [words[pieces], words[theirPieces(pieces)]]
  // People are numbered on across both sides: with two on the first side, the second starts at 2 +
  // 1 = 3. House players are not counted.
  const firsts = [1, sides[0].people.length + 1]
  // Any edit to a side also sets way to 'phone'.
  const change = (side: 0 | 1, patch: Partial<SigSide>) => {
    // The pair and the changed side are copied, so the stored settings are not altered in place.
    // The other side keeps its object, and fields the patch leaves out keep their values.
    const next: [SigSide, SigSide] = [...sides]
    next[side] = {...next[side], ...patch}
    setSigSettings({way: 'phone', sides: next})
  }
  return (
    <SheetScroll fit foot={<Sit onSit={onSit} />}>
      {([0, 1] as const).map(side => (
        <Side
          key={side}
          index={side}
          side={sides[side]}
          kind={kinds[side]}
          firstNumber={firsts[side]}
          isOnly={sides[1 - side].people.length === 0}
          onChange={patch => change(side, patch)}
        />
      ))}
      <SheetSwitchRow
        testID="sigShowTurn"
        label={t`Show whose turn it is`}
        note={t`Says who takes the phone next`}
        value={showTurn}
        onChange={value => setSigSettings({showTurn: value})}
      />
      <BoardRows />
      <KeyboardRoom />
    </SheetScroll>
  )
}

interface SideProps {
  index: 0 | 1
  side: SigSide
  /** Its pieces, by which it is called without a name. */
  kind: string
  /** The running number of its first person. */
  firstNumber: number
  /** No person plays on the other side. */
  isOnly: boolean
  /**
   * Takes just the fields that change; the owner merges them into the side.
   */
  onChange: (patch: Partial<SigSide>) => void
}

/**
 * Edits one side: its name, its people and its house players. It keeps no state, and its limits
 * make sure that its own controls cannot leave the side empty or over SIG_SIDE_MAX.
 */
function Side({index, side, kind, firstNumber, isOnly, onChange}: SideProps) {
  const {t, i18n} = useLingui()
  const {textStart} = useReading()
  const {ink} = useSheetInk()
  const {name, people, house} = side
  // People and house players share the same places, so either can fill the side. The stepper below
  // follows the same sum: its upper limit is what the people leave free.
  const isFull = people.length + house >= SIG_SIDE_MAX
  // A removal must leave a player on this side and a person on the phone. With one person and one
  // house player here and nobody on the other side, the sum is 2, but the last person still may
  // not go. If the other side has a person, they may, and the house player stays on alone. The
  // stepper's lower limit of 1 without people then keeps that one.
  const mayRemove = people.length + house > 1 && !(isOnly && people.length === 1)
  return (
    <View testID={`sigSide-${index}`} style={styles.side}>
      <Text accessibilityRole="header" style={[styles.head, textStart, {color: ink}]}>
        {name.trim() || kind}
      </Text>
      <NameLine
        testID={`sigSideName-${index}`}
        value={name}
        placeholder={t`Name of the side`}
        label={t`Name of the side`}
        onChange={value => onChange({name: value})}
      />
      {people.map((person, place) => {
        // With firstNumber 3, the person at place 1 is player 4. Numbers and keys follow the
        // place, so removing someone moves everyone after them up by one. The number is formatted
        // for the current language before it goes into the text.
        const number = i18n.number(firstNumber + place)
        return (
          <NameLine
            key={place}
            testID={`sigPerson-${index}-${place}`}
            value={person}
            placeholder={t`Player ${number}`}
            label={t`Name of player ${number}`}
            onChange={value => onChange({people: people.with(place, value)})}
            onRemove={
              mayRemove
                ? () => onChange({people: people.filter((_, other) => other !== place)})
                : undefined
            }
          />
        )
      })}
      {!isFull && (
        <SheetButton
          testID={`sigAddPerson-${index}`}
          label={t`Add a person`}
          hint={t`One more player on this side`}
          onPress={() => onChange({people: [...people, '']})}
          style={styles.add}
        />
      )}
      <SetupLine title={t`House players`}>
        <Stepper
          testID={`sigHouse-${index}`}
          label={t`House players`}
          value={house}
          min={people.length ? 0 : 1}
          max={SIG_SIDE_MAX - people.length}
          onChange={count => onChange({house: count})}
        />
      </SetupLine>
    </View>
  )
}

/**
 * Sits in the foot of both pages. It passes nothing on, since the choices are already in the
 * settings.
 */
function Sit({onSit}: {onSit: () => void}) {
  const {t} = useLingui()
  return (
    <SheetButton
      testID="sigSit"
      tone="strong"
      label={t`Sit down`}
      hint={t`The match begins`}
      onPress={onSit}
      style={{backgroundColor: S.gold}}
    />
  )
}

/** The fields stay above the keyboard. */
function KeyboardRoom() {
  // An empty block at the end of the scroll that grows with the keyboard, so the last fields can
  // be scrolled clear of it.
  const {height} = useReanimatedKeyboardAnimation()
  // The height counts downwards from zero: -300 gives a block of 300. The lower bound keeps a
  // positive value from turning into a negative height.
  const style = useAnimatedStyle(() => ({height: Math.max(0, -height.get())}))
  return <Animated.View style={style} />
}

const styles = StyleSheet.create({
  side: {paddingBottom: 10},
  head: {
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 4,
    fontSize: SFONT.lead,
    lineHeight: 22,
    fontWeight: '800',
  },
  add: {minHeight: 44, marginVertical: 4},
})
