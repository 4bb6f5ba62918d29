/*
 * Lays out the part of the lobby that offers tables: at most one note on top, then the list of
 * cards. The note follows from `online` and the list from `rows`, and the two are independent, so
 * a note and a list can stand together or both be absent. The room is measured first, because the
 * height the list may take depends on whether a note is drawn above it. Taps go back to the parent
 * through the callbacks; nothing is kept here between renders.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {EmptyMark} from '@/components/voz/marks/marks'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import {openCardHeight, openColumns, openListMax} from '@/lib/voz/screen/open-list'
import {CardButton} from '../CardButton'
import type {LobbyInk} from '../ink'
import type {TablesRoom} from '../LobbyFrame'
import {ListPlace, OpenList} from './OpenList'
import type {TableRow} from './rows'
import {TableCard} from './TableCard'

/** What is known of the tables that people have opened. */
export type OnlineState = 'off' | 'loading' | 'failed' | 'empty' | 'there'

interface Props extends TablesRoom {
  rows: readonly TableRow[]
  /**
   * Speaks for people's tables alone. With 'empty' or 'failed' the rows can still hold the house's
   * tables, so it must not decide whether the list is drawn.
   */
  online: OnlineState
  ink: LobbyInk
  rtl: boolean
  onOpen: (row: TableRow) => void
  onRetry: () => void
  /** Opens a table of one's own. */
  onCreate: () => void
}

/** The tables that the player can join, watch or take over. */
export function OpenTables(props: Props) {
  const {
    rows,
    online,
    ink,
    rtl,
    stacked,
    width: room,
    height,
    foot,
    onOpen,
    onRetry,
    onCreate,
  } = props
  const {t} = useLingui()
  // A stacked card takes the full room in a single column; otherwise `openColumns` settles both
  // numbers. The column count also turns cards into lines for `openListMax`: 5 rows in 2 columns
  // make Math.ceil(5 / 2) = 3 lines.
  const {columns, width} = stacked ? {columns: 1, width: room} : openColumns(room)
  const hasNote = online === 'empty' || online === 'failed' || online === 'loading'
  // What remains for the list once a note and the gap under it are taken off: a height of 300
  // leaves 300 - (52 + 8) = 240. It can fall below one card, or below zero, which is why the list
  // gets at least `openCardHeight(stacked)`.
  const left = height - (hasNote ? NOTE_H + GAP : 0)
  return (
    <View testID="sigOpenTables" style={styles.tables}>
      {online === 'empty' && (
        <Press
          testID="sigOpenTablesCreate"
          role="button"
          accessibilityLabel={t`Nobody is waiting. Open a table?`}
          accessibilityHint={t`Opens a table to which you can invite people`}
          onPress={onCreate}
        >
          <Note ink={ink} rtl={rtl} words={t`Nobody is waiting. Open a table?`}>
            <EmptyMark color={ink.accentBright} />
          </Note>
        </Press>
      )}
      {online === 'loading' && <Note ink={ink} rtl={rtl} words={t`Looking for tables…`} />}
      {online === 'failed' && (
        <Note ink={ink} rtl={rtl} words={t`The tables could not be loaded`}>
          <CardButton
            testID="sigOpenTablesRetry"
            label={t`Try again`}
            hint={t`Asks for the tables once more`}
            onPress={onRetry}
            style={styles.again}
            textStyle={[styles.againText, {color: ink.accentBright}]}
          />
        </Note>
      )}
      {rows.length > 0 && (
        <OpenList
          max={openListMax(
            Math.ceil(rows.length / columns),
            Math.max(left, openCardHeight(stacked)),
            {stacked, foot},
          )}
          foot={foot}
          rtl={rtl}
        >
          {view =>
            rows.map((row, at) => (
              <ListPlace key={row.id} {...view} at={at} width={width}>
                <TableCard
                  row={row}
                  ink={ink}
                  rtl={rtl}
                  width={width}
                  stacked={stacked}
                  onOpen={onOpen}
                />
              </ListPlace>
            ))
          }
        </OpenList>
      )}
    </View>
  )
}

interface NoteProps {
  ink: LobbyInk
  rtl: boolean
  words: string
  children?: React.ReactNode
}

/**
 * The words take the free width and the children follow them, so a mark or a button keeps its own
 * size. The polite live region lets a change of words be read out without cutting off other
 * speech.
 */
const Note = ({ink, rtl, words, children}: NoteProps) => {
  const {row, textStart} = readingOf(rtl)
  return (
    <View style={[styles.note, row, {backgroundColor: ink.glass, borderColor: ink.glassLine}]}>
      <Text
        accessibilityLiveRegion="polite"
        numberOfLines={2}
        maxFontSizeMultiplier={1.4}
        style={[styles.words, textStart]}
      >
        {words}
      </Text>
      {children}
    </View>
  )
}

/**
 * Both the least height of a note and the amount taken off the list's room, so the two stay in
 * step. The retry button fits it exactly: 36 high, plus 7 + 7 of padding and 1 + 1 of border, is
 * 52.
 */
const NOTE_H = 52
const GAP = 8

const styles = StyleSheet.create({
  tables: {gap: GAP},
  note: {
    minHeight: NOTE_H,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: SRADIUS.surface,
    borderCurve: 'continuous',
    borderWidth: 1,
  },
  words: {flex: 1, color: S.text, fontSize: SFONT.body, lineHeight: 17},
  again: {minHeight: 36, paddingHorizontal: 10, justifyContent: 'center'},
  againText: {fontSize: SFONT.body, fontWeight: '700'},
})
