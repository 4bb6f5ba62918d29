/*
 * Makes one's own tab out of the shared profile, a line for each game and the settings sheet.
 * GamerProfileView gets no did, so it shows the own profile, and being tabbed it leaves out its
 * game cards, whose place the GameLines take as children.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {HeadButton, PageHead, Section} from '@/components/games/hub/kit'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {GAMES} from '@/lib/games/hub'
import {G} from '@/lib/games/look/hub'
import {useGamerStats} from '@/state/games/stats'
import {useSession} from '@/state/session'
import {Guest} from '../Guest'
import {LeaderboardRow} from '../leaderboard/LeaderboardRow'
import {GamerProfileView} from '../player/GamerProfileView'
import {GameLine} from './GameLine'
import {SettingsSheet} from './SettingsSheet'

/** One's own page among the games' tabs. */
export function YouView() {
  const {t} = useLingui()
  const [isOpen, setOpen] = useState(false)
  // A game may be missing from either record: its plays then count as 0, and its last stays
  // undefined, which GameLine words as not played yet.
  const {plays, last} = useGamerStats()
  const {hasSession} = useSession()
  // False without a session, which React renders as nothing, so a guest can't open the sheet.
  const gear = hasSession && (
    <HeadButton testID="gamesSettings" label={t`Settings`} onPress={() => setOpen(true)}>
      <Gear size="lg" fill={G.text} />
    </HeadButton>
  )
  return (
    <>
      <GamerProfileView tabbed head={<PageHead title={t`You`} end={gear} />}>
        <Section title={t`Games`} />
        {GAMES.map((game, index) => (
          <GameLine
            key={game}
            game={game}
            plays={plays[game] ?? 0}
            last={last[game]}
            first={index === 0}
          />
        ))}
        {hasSession ? <LeaderboardRow /> : <Guest />}
      </GamerProfileView>
      <SettingsSheet open={isOpen} onClose={() => setOpen(false)} />
    </>
  )
}
