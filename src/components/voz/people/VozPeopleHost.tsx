/*
 * Mounts the sheets about people once and opens the one that the shared target asks for: a person,
 * a face of the house, or the reader's own profile and settings. Closing any of these goes through
 * `closeSigProfile`. The rules are opened from the settings sheet and live in local state instead
 * of the target.
 */
import {Suspense, useState} from 'react'
import {late} from '@/components/late'
import {useSession} from '@/state/session'
import {
  closeSigProfile,
  type SigProfileTarget,
  sigProfileSheet,
  useSigProfileTarget,
} from '@/state/voz/profile-target'
import {SettingsSheet} from '../sheets/settings/SettingsSheet'
import {HouseSheet} from './HouseSheet'
import {OwnProfileHead} from './OwnProfileHead'
import {PersonSheet} from './PersonSheet'

const Rules = late(() => import('../sheets/world/WorldSheet'), 'WorldSheet')

type Ours = Extract<SigProfileTarget, {kind: 'me' | 'settings'}>

/** Shows the profile that somebody asked for, or the settings, over whatever screen is open. */
export function VozPeopleHost() {
  const target = useSigProfileTarget()
  const sheet = sigProfileSheet(target, useSession().currentAccount?.did)
  const own = ownOf(target, sheet)
  // A sheet that leaves keeps what it shows.
  const [last, setLast] = useState(own)
  if (own && own !== last) setLast(own)
  // Undefined until the rules are first asked for, so their sheet is not mounted before. 'closed'
  // keeps it mounted with a null page, and so it can leave instead of vanishing.
  const [rules, setRules] = useState<'open' | 'closed'>()
  const friends = last?.kind === 'me' ? last.friends : undefined
  return (
    <>
      <PersonSheet
        target={sheet === 'person' && target?.kind === 'person' ? target : null}
        onClose={closeSigProfile}
      />
      <HouseSheet
        house={target?.kind === 'house' ? target.house : null}
        onClose={closeSigProfile}
      />
      <SettingsSheet
        open={!!own}
        onClose={closeSigProfile}
        onRules={() => setRules('open')}
        onLesson={last?.lesson}
        onFriends={friends}
        head={
          last?.kind === 'settings'
            ? undefined
            : closeThen => <OwnProfileHead closeThen={closeThen} />
        }
        atGame={last?.atGame}
      />
      {rules && (
        <Suspense>
          <Rules page={rules === 'open' ? 'rules' : null} onClose={() => setRules('closed')} />
        </Suspense>
      )}
    </>
  )
}

/**
 * A constant because the host compares the result of `ownOf` by identity while rendering. A new
 * object each time would set state again without end.
 */
const ME: Ours = {kind: 'me'}

/** Who taps their own face at a table sees their own sheet, with the table's words. */
function ownOf(target: SigProfileTarget | null, sheet: ReturnType<typeof sigProfileSheet>) {
  if (target?.kind === 'me' || target?.kind === 'settings') return target
  // A target of kind 'person' can still mean the reader, and then `sheet` is 'me'. With `at` it
  // becomes AT_TABLE, without it ME; for anybody else the result is null.
  return sheet === 'me' ? (target?.kind === 'person' && target.at ? AT_TABLE : ME) : null
}

const AT_TABLE: Ours = {kind: 'me', atGame: 'table'}
