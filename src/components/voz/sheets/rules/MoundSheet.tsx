/*
 * Shows a sheet over the board with two pages: a menu of actions and switches, and the rules of
 * the match. The caller owns which page is open and passes it in as `page`; the sheet asks for
 * changes through `onPage` and `onClose`. It remembers only the last page, so that its content
 * stays put while it closes. The switches bypass the caller: they read and write the shared
 * settings store directly.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Anew} from '@/components/icons/ArrowRotateClockwise'
import {BubbleQuestion_Stroke2_Corner0_Rounded as Question} from '@/components/icons/BubbleQuestion'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetGroup,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
  SheetSwitchRow,
  useSheetTitle,
} from '@/components/MirvakSheet'
import {IS_GAMES_APP} from '@/env'
import type {SigRules} from '@/lib/voz/engine/rules'
import {setSigSettings, useSigSettings} from '@/state/voz/settings'
import {useIsBeside} from './blocks'
import {RulesPage} from './RulesPage'

/**
 * `MoundSheet` renders the menu for whatever isn't 'rules', so a new page needs its own branch
 * there, and its own answer to whether it has a way back.
 */
export type MoundPage = 'menu' | 'rules'

interface Props {
  /** Null: closed. */
  page: MoundPage | null
  /** Those of the match. */
  rules: SigRules
  onPage: (page: MoundPage) => void
  onClose: () => void
  /**
   * Without it the menu has no row for a new game at all, and `isHouseTable` then has no effect,
   * since it only picks the note of that row.
   */
  onNewGame?: () => void
  /** A table of the house, at whose match one sat down half-way: a new game begins there. */
  isHouseTable?: boolean
  /** Several people share the phone. */
  passing?: boolean
  /**
   * Hides the switches for moving and throwing automatically; sound stays.
   */
  online?: boolean
  /** What the table is called: small boards have no room for it. */
  name?: string
  /** What else there is at this table, below everything. */
  more?: ReactNode
}

/** The menu over the board of a match. */
export function MoundSheet(props: Props) {
  const {page, rules, onPage, onClose, name} = props
  const {t} = useLingui()
  // A sheet that leaves keeps what it shows.
  const [last, setLast] = useState<MoundPage>('menu')
  // Setting state while rendering is allowed in React for a component's own state, and the
  // comparison keeps it from looping. Null is skipped on purpose: after 'rules' and then null,
  // `last` is still 'rules', so the closing sheet doesn't flip to the menu.
  if (page && page !== last) setLast(page)
  const shown = page ?? last
  // Labels the sheet on both pages, and heads the menu too when the table has no name.
  const title = t`Menu`
  // `onBack` exists only on the rules page, because the menu is the first page and has nothing
  // behind it. `title` comes after the spread props so that it is what `MenuPage` gets.
  return (
    <MirvakSheet
      open={page !== null}
      onClose={onClose}
      onBack={shown === 'rules' ? () => onPage('menu') : undefined}
      label={title}
      tone="dusk"
      testID="sigMoundSheet"
    >
      {shown === 'rules' ? (
        <RulesPage title={t`Rules`} rules={rules} />
      ) : (
        <MenuPage {...props} title={name ?? title} />
      )}
    </MirvakSheet>
  )
}

/**
 * `title` is required here because the fallback from `name` to the plain word is already settled
 * in `MoundSheet`.
 */
type MenuProps = Omit<Props, 'page' | 'rules' | 'onClose'> & {title: string}

function MenuPage(props: MenuProps) {
  const {title, onPage, onNewGame, isHouseTable, passing = false, online = false, more} = props
  const {t} = useLingui()
  // Each switch shows the stored value and writes back just its own key; the other settings keep
  // theirs.
  const {sound, autoMove, autoThrow, showTurn} = useSigSettings()
  const {row} = useReading()
  // The same test of width and letter size that the rules page uses, so both pages change between
  // one column and two at the same point.
  const isBeside = useIsBeside()
  useSheetTitle(title)
  // When there is room, the actions and the switches share the width equally; otherwise they stack
  // and the styles fall away as `false`. `more` stands outside that row, so it keeps the full
  // width below both halves.
  return (
    <SheetScroll fit>
      <View style={isBeside && row}>
        <View style={isBeside && styles.half}>
          <SheetGroup>
            <SheetRow
              testID="sigMenuRules"
              icon={Question}
              label={t`Rules`}
              note={t`What the throws mean, and how the pieces walk`}
              onPress={() => onPage('rules')}
            />
            {onNewGame && (
              <SheetRow
                testID="sigMenuNew"
                icon={Anew}
                label={t`New game`}
                note={
                  isHouseTable
                    ? t`The same table, as you found it`
                    : IS_GAMES_APP
                      ? t`The same table, from the first throw`
                      : t`Starts again with the same players`
                }
                onPress={onNewGame}
              />
            )}
          </SheetGroup>
        </View>
        <View style={isBeside && styles.half}>
          <SheetSectionTitle edge={isBeside} title={t`While you play`} />
          <SheetGroup>
            <SheetSwitchRow
              testID="sigMenuSound"
              label={t`Sound`}
              hint={t`Music when you win`}
              value={sound}
              onChange={value => setSigSettings({sound: value})}
            />
            {!online && (
              <SheetSwitchRow
                testID="sigMenuAutoMove"
                label={t`Move automatically`}
                note={t`When there is only one way to move`}
                value={autoMove}
                onChange={value => setSigSettings({autoMove: value})}
              />
            )}
            {!online && (
              <SheetSwitchRow
                testID="sigMenuAutoThrow"
                label={t`Throw automatically`}
                note={t`The sticks need no tap`}
                value={autoThrow}
                onChange={value => setSigSettings({autoThrow: value})}
              />
            )}
            {passing && (
              <SheetSwitchRow
                testID="sigMenuShowTurn"
                label={t`Show whose turn it is`}
                note={t`Says who takes the phone next`}
                value={showTurn}
                onChange={value => setSigSettings({showTurn: value})}
              />
            )}
          </SheetGroup>
        </View>
      </View>
      {more}
    </SheetScroll>
  )
}

const styles = StyleSheet.create({half: {flex: 1}})
