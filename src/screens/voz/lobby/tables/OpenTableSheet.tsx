/*
 * Shows the table that was picked in the lobby: who sits on either side, a bar for the time at
 * which an online table fills, and buttons to play or watch. The outer component holds the sheet,
 * and keys the page by the table's id so that another table starts with fresh state. The page
 * brings house and online tables into one shape, places by side, and each place is then drawn as a
 * person, a house player or a free seat. What the buttons lead to is up to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetNoteText,
  SheetScroll,
  useSheetInk,
  useSheetTitle,
} from '@/components/MirvakSheet'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {Text} from '@/components/Text/Text'
import {FillBar} from '@/components/voz/marks/FillBar'
import {HouseMark} from '@/components/voz/marks/marks'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {S, SFONT} from '@/lib/voz/look/look'
import type {SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {houseNameAt} from '@/lib/voz/words/house-names'
import {openSigProfile} from '@/state/voz/profile-target'
import type {TableRow} from './rows'

/**
 * Faces and the ring of a free seat share this size, so the names line up whoever sits there.
 */
const SHEET_FACE = 32
const HOUSE_MARK = 14
const FOOT_GAP = 10

/** A table of the house always has a seat. One that is full can only be watched. */
export const canPlay = (shown: TableRow) =>
  !shown.gone && (shown.kind === 'house' || !shown.table.full)

/**
 * Does not ask whether the seats are full: a full table with room for watchers offers this alone,
 * and one with neither has no buttons at all. A house table can be played but not watched.
 */
const canWatch = (shown: TableRow) =>
  !shown.gone && shown.kind === 'online' && !shown.table.watchFull

interface PageProps {
  /**
   * The promise has to settle, as the play button stays disabled until it does.
   */
  onPlay: (shown: TableRow) => Promise<void>
  onWatch: (shown: TableRow) => void
  /** The colour of the bar that runs out. */
  fill: string
}

interface Props extends PageProps {
  /**
   * Apart from `open`, so that a row can still be drawn while the sheet is closing.
   */
  shown: TableRow | null
  open: boolean
  onClose: () => void
}

/** Who sits at a table of the lobby, and the way to it. */
export function OpenTableSheet({shown, open, onClose, ...page}: Props) {
  const {t} = useLingui()
  return (
    <MirvakSheet
      open={open && shown !== null}
      onClose={onClose}
      label={shown?.title ?? t`Table`}
      tone="dusk"
      testID="sigOpenTableSheet"
    >
      {shown && <Page key={shown.id} shown={shown} {...page} />}
    </MirvakSheet>
  )
}

function Page({shown, onPlay, onWatch, fill}: PageProps & {shown: TableRow}) {
  const {t} = useLingui()
  const {row, rtl} = useReading()
  const {width} = useWindowDimensions()
  const [isBusy, setBusy] = useState(false)
  // Stays 0 until the box around the bar has been laid out and tells its width.
  const [barW, setBarW] = useState(0)
  useSheetTitle(shown.title)
  // Null leaves the bar out: for a house table, for one that is gone, and for an online one
  // without such a time.
  const fillAt = shown.kind === 'online' && !shown.gone ? shown.table.fillAt : null
  // `finally` frees the button after a failure too, so the player can try again. The failure
  // itself is not caught here.
  const play = async () => {
    setBusy(true)
    await onPlay(shown).finally(() => setBusy(false))
  }
  const sides = placesOf(shown)
  // `SIDE_BY_SIDE` is declared further down. That works because it is read only when the page
  // renders, after the module has run to its end.
  const isWide = width >= SIDE_BY_SIDE
  return (
    <SheetScroll
      fit
      foot={
        (canPlay(shown) || canWatch(shown)) && (
          <View style={[styles.foot, row]}>
            {canWatch(shown) && (
              <SheetButton
                testID="sigOpenTableWatch"
                label={t`Watch`}
                hint={t`Watches without a seat`}
                onPress={() => onWatch(shown)}
                style={styles.button}
              />
            )}
            {canPlay(shown) && (
              <SheetButton
                testID="sigOpenTablePlay"
                tone="strong"
                label={isBusy ? t`One moment…` : t({message: 'Play', context: 'A game'})}
                hint={
                  shown.kind === 'house' ? t`Takes over the match as it is` : t`Sits down there`
                }
                disabled={isBusy}
                onPress={play}
                style={[styles.button, {backgroundColor: S.gold}]}
              />
            )}
          </View>
        )
      }
    >
      <SheetNoteText>{shown.gone ? t`This table is no longer there` : shown.line}</SheetNoteText>
      <View style={isWide && [styles.wide, row]}>
        {sides.map((places, side) => (
          <View key={side} style={[styles.places, isWide && styles.half]}>
            {places.map(place => (
              <Place key={place.index} {...place} />
            ))}
          </View>
        ))}
      </View>
      {fillAt !== null && (
        <View style={styles.fill} onLayout={({nativeEvent}) => setBarW(nativeEvent.layout.width)}>
          <FillBar
            code={shown.id}
            testID="sigOpenTableSheetFill"
            until={fillAt}
            width={barW}
            color={fill}
            rtl={rtl}
            inset={0}
          />
        </View>
      )}
    </SheetScroll>
  )
}

/**
 * With neither `person` nor `house` the seat is free. `house` may be 0, so it has to be compared
 * with undefined and not tested for truth.
 */
interface TablePlace {
  index: number
  person?: SigPerson
  /** The house player's place in the list of names. */
  house?: number
  skin?: number
}

/** By side. */
function placesOf(shown: TableRow): TablePlace[][] {
  // Two seats, one to a side: the first is shown as free, for the player to take, and the second
  // has the house player.
  if (shown.kind === 'house') {
    const {name, skin} = shown.table
    return [[{index: 0}], [{index: 1, house: name, skin}]]
  }
  const {seated, house, sides} = shown.table
  // The index counts through both sides before they are split, so keys and test ids stay unique in
  // the whole sheet. Null in either list becomes undefined, the one sign for "nobody" from here
  // on.
  const places = seated.map((person, index) => ({
    index,
    person: person ?? undefined,
    house: house[index] ?? undefined,
  }))
  // With sides of 2 and 1, places 0 and 1 go to the first side and place 2 to the second. This
  // relies on the seats being listed side after side.
  return [places.slice(0, sides[0]), places.slice(sides[0])]
}

/**
 * `skin` falls back to the house player's number, so an online house player, who comes without
 * one, still gets a face.
 */
function Place({index, person, house, skin = house}: TablePlace) {
  const {t} = useLingui()
  const {row, textStart, rtl} = useReading()
  const {ink, quiet} = useSheetInk()
  // A person goes before a house player. An empty name leads to the words for a free seat, in the
  // quieter colour and a lighter weight.
  const name = person ? sayName(person.name) : house === undefined ? '' : houseNameAt(house, rtl)
  const words = (
    <Text
      numberOfLines={1}
      style={[styles.name, textStart, {color: name ? ink : quiet}, !name && styles.free]}
    >
      {name || t`A free seat`}
    </Text>
  )
  // Only a person has a profile to open, so only this kind of place can be pressed.
  if (person) {
    return (
      <Pressable
        testID={`sigOpenTableSheetSeat-${index}`}
        role="button"
        accessibilityLabel={name}
        accessibilityHint={t`Opens their profile`}
        onPress={() => openSigProfile({kind: 'person', ...person})}
        style={({pressed}) => [styles.place, row, pressed && styles.pressed]}
      >
        <PersonFace {...person} size={SHEET_FACE} noBorder />
        {words}
      </Pressable>
    )
  }
  return (
    <View testID={`sigOpenTableSheetSeat-${index}`} style={[styles.place, row]}>
      {house === undefined ? (
        <View style={[styles.empty, {borderColor: quiet}]} />
      ) : (
        <InitialFace name={name} skin={skin ?? house} size={SHEET_FACE} />
      )}
      {words}
      {house !== undefined && (
        <View aria-hidden testID={`sigOpenTableSheetHouse-${index}`}>
          <HouseMark size={HOUSE_MARK} color={quiet} />
        </View>
      )}
    </View>
  )
}

/** From this width of the window on, the two sides stand beside each other. */
const SIDE_BY_SIDE = 560

const styles = StyleSheet.create({
  places: {gap: 8, paddingHorizontal: SHEET.SIDE, paddingVertical: 4},
  wide: {alignItems: 'flex-start'},
  half: {flex: 1},
  place: {minHeight: 44, alignItems: 'center', gap: 12},
  pressed: {opacity: 0.6},
  name: {flex: 1, fontSize: SFONT.strong, lineHeight: 21, fontWeight: '600'},
  free: {fontWeight: '400'},
  empty: {
    width: SHEET_FACE,
    height: SHEET_FACE,
    borderRadius: SHEET_FACE / 2,
    borderWidth: 1.2,
    borderStyle: 'dashed',
  },
  fill: {height: 7, marginHorizontal: SHEET.SIDE, marginTop: 8},
  foot: {gap: FOOT_GAP, paddingHorizontal: SHEET.SIDE},
  button: {flex: 1, marginHorizontal: 0},
})
