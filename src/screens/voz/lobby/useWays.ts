/*
 * Gives each way to play its sign, its words and what a press does. An entry is returned for every
 * way, also when there is nothing to resume or no seat to go back to, so choosing which rows
 * appear is left to the caller. Presses go either online through `goOnline` or to the lobby's
 * actions. While `online` is null, the online ones do nothing.
 */
import {useLingui} from '@lingui/react/macro'
import type {VozHomeOnline} from '@/components/voz/online/useSigHomeOnline'
import {isolated} from '@/lib/strings/text'
import {quickAsk} from '@/lib/voz/screen/lobby'
import type {LobbyRow} from '@/lib/voz/screen/rows'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {LobbyActions} from './actions'
import type {LobbyWay} from './WayRow'

export type Way = Exclude<LobbyRow['row'], 'invites'>

interface Options {
  home: boolean
  online: VozHomeOnline | null
  actions: LobbyActions
  /** A quick game asks how many play. */
  onPickSides: () => void
}

/** The words of each way to play, and where it leads. */
export function useWays({home, online, actions, onPickSides}: Options): Record<Way, LobbyWay> {
  const {t} = useLingui()
  const haptics = useHaptics()
  const liveTable = online?.liveTable ?? null
  const leftTable = online?.leftTable ?? null
  // Falsy both without a table and with a blank name; the title then speaks of a seat instead.
  const left = leftTable?.name && isolated(leftTable.name)
  return {
    resume: {
      sign: 'resume',
      title: liveTable ? t`Back to your table` : t`Keep playing`,
      line: liveTable
        ? liveTable.line || t`The match goes on`
        : t`Your match is just as you left it`,
      // The same test picks words and target, so they cannot disagree: a live table online comes
      // before a match left on this phone.
      onPress: () => (liveTable ? void online?.goOnline({code: liveTable.code}) : actions.resume()),
    },
    seat: {
      sign: 'seat',
      title: left ? t`Back to ${left}` : t`Back to your seat`,
      line: t`The table that you left is still playing`,
      onPress: () => leftTable && void online?.goOnline({code: leftTable.code}),
    },
    lesson: {
      sign: 'lesson',
      title: t`Learn to play`,
      line: t`A first match, with somebody who explains`,
      onPress: actions.lesson,
    },
    quick: {
      sign: 'quick',
      title: t`Quick game`,
      line: t`Against whoever comes next`,
      hint: t`Against whoever comes next. Hold to choose how many play`,
      // `quickAsk` is called at the press and not at render, so what it asks for is made anew each
      // time.
      onPress: () => void online?.goOnline(quickAsk()),
      // Holding does not go online by itself; it asks for the number of players first. `hint` and
      // `holdSaid` tell those who cannot find the gesture by sight.
      onLongPress: () => {
        haptics('Medium')
        onPickSides()
      },
      holdSaid: t`Choose how many play`,
    },
    house: {
      sign: 'house',
      title: t`Play the house`,
      line: t`Sit down, and the sticks are yours`,
      onPress: actions.house,
    },
    teams: {
      sign: home ? 'house' : 'teams',
      title: home ? t`Against the house` : t`In teams`,
      line: t`The house with you and against you`,
      // The same action as `here`, with 'house' in place of 'phone'.
      onPress: () => actions.setUp('house'),
    },
    here: {
      sign: 'here',
      title: t`On this phone`,
      line: t`Friends around one phone`,
      onPress: () => actions.setUp('phone'),
    },
  }
}
