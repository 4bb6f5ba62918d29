/*
 * Words the question about a pending deletion from its scope, the agent's name and the counts of
 * the preview, and passes the confirming press on. It neither opens itself nor deletes anything.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {isolated} from '@/lib/strings/text'
import type {PendingPurge} from './useMaintenance'

interface Props {
  control: DialogControl
  pending?: PendingPurge
  onConfirm: () => void
}

/**
 * Used until something has been chosen, since the prompt is mounted all along and needs a scope
 * and counts to build its texts from.
 */
const NOTHING: PendingPurge = {scope: 'everything', people: 0, agents: 0}

/** Names what goes before it does. */
export function PurgePrompt({control, pending, onConfirm}: Props) {
  const {t} = useLingui()
  const {scope, agentName = '', ...counts} = pending ?? NOTHING
  const people = t`${plural(counts.people, {one: '# person', other: '# people'})}`
  const agents = t`${plural(counts.agents, {one: '# agent', other: '# agents'})}`
  const name = isolated(agentName)
  const titles = {
    rehearsal: t`Delete the rehearsal data?`,
    agent: t`Delete ${name}’s people?`,
    everything: t`Delete everything?`,
  }
  // Agents are mentioned only when some go: 3 people and 0 agents give "Deletes 3 people.", and
  // with 1 agent it is "Deletes 3 people and 1 agent."
  const gone = counts.agents ? t`Deletes ${people} and ${agents}.` : t`Deletes ${people}.`
  return (
    <Prompt.Basic
      control={control}
      title={titles[scope]}
      description={`${gone} ${t`You get a file from which they can be restored.`}`}
      confirmButtonCta={t`Delete`}
      confirmButtonColor="negative"
      onConfirm={onConfirm}
    />
  )
}
