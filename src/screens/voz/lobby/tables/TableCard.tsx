/*
 * Draws one row of the list as a button, in one of two forms chosen by the row's `kind`. Both
 * forms build their seat marks once and put them in one of two places: at the end of the top line
 * when stacked, or in a foot of their own below it. `Frame` holds what they share, namely the
 * press, the spoken label, the least height and the fade. Words arrive ready made in the row,
 * while the hints are translated here. A tap hands the whole row back through `onOpen`.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {readingOf} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {Text} from '@/components/Text/Text'
import {FillBar} from '@/components/voz/marks/FillBar'
import {HouseSeats, InPlay} from '@/components/voz/marks/house'
import {QuickMark} from '@/components/voz/marks/marks'
import {SeatDots} from '@/components/voz/marks/SeatDots'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import {openCardHeight} from '@/lib/voz/screen/open-list'
import type {LobbyInk} from '../ink'
import type {HouseRow, OnlineRow, TableRow} from './rows'

const FACE = 36
const PAD = 10
const MOST_SCALE = 1.3
/**
 * Takes the place of the bright accent on the dots and the status of a full table, so that both
 * dim together.
 */
const OFF = 'rgba(246, 235, 221, 0.5)'

/**
 * The default is the wide row that `TableCard` receives; each form narrows it to its own kind.
 * `onOpen` keeps the wide type, so one handler serves both.
 */
interface Props<Row = TableRow> {
  row: Row
  ink: LobbyInk
  rtl: boolean
  /**
   * The outer width of the card. `OnlineCard` takes the side padding off it for the fill bar, so
   * 180 gives 180 - 2 × 10 = 160; `HouseCard` does not read it.
   */
  width: number
  /** Everything on one line. */
  stacked: boolean
  onOpen: (row: TableRow) => void
}

/**
 * Picking `row` out of the props lets the check on `kind` narrow its type, so each form gets a
 * `table` of the right shape. A third kind would fall through to `OnlineCard` here and fail to
 * type-check.
 */
export const TableCard = ({row, ...rest}: Props) =>
  row.kind === 'house' ? <HouseCard row={row} {...rest} /> : <OnlineCard row={row} {...rest} />

/**
 * `full` changes how the card looks and what its hint promises, but never turns off the press: a
 * full table can still be opened to see who plays there.
 */
function OnlineCard({row, ink, rtl, width, stacked, onOpen}: Props<OnlineRow>) {
  const {t} = useLingui()
  // The row's id is the table's code. It goes into the test ids and to the fill bar.
  const {id: code, title, line, status, table} = row
  const {face, friendFace, friend, taken, house, friendSeats, sides, full, fillAt} = table
  const reading = readingOf(rtl)
  // Built once as a fragment, since it is placed in one of two parents. The fragment adds no view
  // of its own, so the dots and the status are laid out directly by `side` or `foot`.
  const seats = (
    <>
      <SeatDots
        taken={taken}
        house={house}
        friendSeats={friendSeats}
        sides={sides}
        rtl={rtl}
        color={full ? OFF : ink.accentBright}
        friendColor={S.good}
      />
      <Text
        testID={`sigOpenTableSeats-${code}`}
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[styles.status, {color: full ? OFF : ink.accentBright}]}
      >
        {status}
      </Text>
    </>
  )
  // Without a face the quick mark stands in its place, and the online dot depends on `friendFace`
  // alone. The fill bar is tested against null and not for truth, so a `fillAt` of 0 would still
  // draw it.
  return (
    <Frame
      testID={`sigOpenTable-${code}`}
      label={`${title}. ${line}. ${status}`}
      hint={full ? t`Shows who plays there` : t`Shows the free seats`}
      line={friend ? ink.accent : ink.glassLine}
      ink={ink}
      stacked={stacked}
      onPress={() => onOpen(row)}
    >
      <View testID={`sigOpenTableTop-${code}`} style={[styles.top, reading.row]}>
        <View testID={`sigOpenTableFace-${code}`} style={full && styles.off}>
          {face ? (
            <PersonFace {...face} size={FACE} noBorder />
          ) : (
            <QuickMark color={ink.accentBright} />
          )}
          {friendFace && (
            <View style={[styles.online, reading.atEnd(-1), {borderColor: S.duskDeep}]} />
          )}
        </View>
        <View style={styles.words}>
          <Text
            testID={`sigOpenTableTitle-${code}`}
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[styles.title, reading.textStart, full && styles.fullTitle]}
          >
            {title}
          </Text>
          <Text
            testID={`sigOpenTableLine-${code}`}
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[styles.line, reading.textStart]}
          >
            {line}
          </Text>
        </View>
        {stacked && <View style={[styles.side, reading.alignEnd]}>{seats}</View>}
      </View>
      {!stacked && (
        <View testID={`sigOpenTableFoot-${code}`} style={[styles.foot, reading.row]}>
          {seats}
        </View>
      )}
      {fillAt !== null && (
        <FillBar
          code={code}
          rtl={rtl}
          until={fillAt}
          width={width - 2 * PAD}
          color={ink.accentBright}
        />
      )}
    </Frame>
  )
}

/**
 * Simpler than the online form, as there is no full or friend state to show. The title may run to
 * two lines when the marks sit in the foot, but keeps to one when they share its line.
 */
function HouseCard({row, ink, rtl, stacked, onOpen}: Props<HouseRow>) {
  const {t} = useLingui()
  const {id, title, line, status, host, table} = row
  const reading = readingOf(rtl)
  // `InPlay` draws the status word, so there is no separate status text as in the online form.
  const marks = (
    <>
      <HouseSeats ink={ink} rtl={rtl} stacked={stacked} />
      <InPlay id={id} ink={ink} rtl={rtl} word={status} />
    </>
  )
  return (
    <Frame
      testID={`sigHouseTable-${id}`}
      label={`${title}. ${line}. ${status}`}
      hint={t`One seat is free. You can take over the match`}
      line={ink.glassLine}
      ink={ink}
      stacked={stacked}
      onPress={() => onOpen(row)}
    >
      <View style={[styles.top, reading.row]}>
        <InitialFace name={host} skin={table.skin} size={FACE} />
        <View style={styles.words}>
          <Text
            numberOfLines={stacked ? 1 : 2}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[styles.title, reading.textStart]}
          >
            {title}
          </Text>
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[styles.line, reading.textStart]}
          >
            {line}
          </Text>
        </View>
        {stacked && <View style={[styles.side, reading.alignEnd]}>{marks}</View>}
      </View>
      {!stacked && <View style={[styles.foot, reading.row]}>{marks}</View>}
    </Frame>
  )
}

/**
 * `label` has to carry all that the card says, because the card is read out as a single button.
 * Both callers join title, line and status for it.
 */
interface FrameProps {
  testID: string
  label: string
  hint: string
  ink: LobbyInk
  /** The colour of its border. */
  line: string
  stacked: boolean
  onPress: () => void
  children: React.ReactNode
}

/**
 * The fade runs when a card mounts. The list keys its places by row id, so a table that stays
 * listed keeps its card and does not fade in again when the rows are rebuilt.
 */
const Frame = ({testID, label, hint, ink, line, stacked, onPress, children}: FrameProps) => (
  <Animated.View entering={FadeIn.duration(260)} style={styles.frame}>
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={[
        styles.card,
        {minHeight: openCardHeight(stacked), backgroundColor: ink.glass, borderColor: line},
      ]}
    >
      {children}
    </Press>
  </Animated.View>
)

/**
 * `frame` and `card` both grow, so spare height in a place reaches the glass. With just one of
 * them growing, the background would end short of a taller neighbour's.
 */
const styles = StyleSheet.create({
  frame: {flexGrow: 1},
  card: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: PAD,
    paddingVertical: 9,
    borderRadius: SRADIUS.surface,
    borderCurve: 'continuous',
    borderWidth: 1,
  },
  top: {alignItems: 'center', gap: 10},
  words: {flex: 1},
  title: {color: S.text, fontSize: SFONT.base, lineHeight: 19, fontWeight: '700'},
  fullTitle: {color: S.textSoft, fontWeight: '600'},
  line: {color: S.textSoft, fontSize: SFONT.small, lineHeight: 16},
  foot: {alignItems: 'center', justifyContent: 'space-between', gap: 8},
  side: {gap: 5},
  status: {fontSize: SFONT.small, lineHeight: 16, fontWeight: '600'},
  off: {opacity: 0.55},
  online: {
    position: 'absolute',
    bottom: -1,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    backgroundColor: S.good,
  },
})
