/*
 * Shows one of three pages in a single sheet, which is open while `page` is set. Title and
 * component are looked up by the same key, so a new WorldPage needs an entry in TITLES and in
 * `pages`.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MirvakSheet} from '@/components/MirvakSheet'
import {rulesFor} from '@/lib/voz/engine/rules'
import {sigLocalRules, useSigSettings} from '@/state/voz/settings'
import {RulesPage} from '../rules/RulesPage'
import {RoomPage} from './RoomPage'
import {WorldsPage} from './WorldsPage'

export type WorldPage = 'world' | 'room' | 'rules'

const TITLES: Record<WorldPage, MessageDescriptor> = {
  world: msg`Where the board is`,
  room: msg`Around the board`,
  rules: msg`Rules`,
}

/** The doors of the lobby lead here. */
export function WorldSheet({page, onClose}: {page: WorldPage | null; onClose: () => void}) {
  const {i18n} = useLingui()
  const [last, setLast] = useState<WorldPage>('world')
  // Keeps the page in place while the sheet closes: after 'rules' and then null, `shown` is still
  // 'rules'. Setting state during render is fine here, as the condition is false on the next pass.
  if (page && page !== last) setLast(page)
  const shown = page ?? last
  const title = i18n._(TITLES[shown])
  const Page = pages[shown]
  return (
    <MirvakSheet
      open={page !== null}
      onClose={onClose}
      label={title}
      tone="dusk"
      testID="sigWorldSheet"
    >
      <Page title={title} />
    </MirvakSheet>
  )
}

/** The rules of a match on this phone, as it is set now. */
function LocalRules({title}: {title: string}) {
  const settings = useSigSettings()
  return <RulesPage title={title} rules={rulesFor(settings.preset, sigLocalRules(settings))} />
}

const pages = {world: WorldsPage, room: RoomPage, rules: LocalRules}
