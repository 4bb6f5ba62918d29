import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {text} from '@/atproto/lexicon/read'
import {setting} from '@/env/settings'
import {useSession} from '@/state/session'
import {currentAccount, GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

interface StudioModel {
  id: string
  label: string
  description: MessageDescriptor
}

const AUTO = 'auto'

/** Which of its models the assistant answers with in the studio. The backend decides what an account may use. */
export const STUDIO_MODELS: readonly StudioModel[] = [
  {id: AUTO, label: 'Auto', description: msg`Best for your tier`},
  {
    id: setting('ASSISTANT_MODEL_FAST', 'claude-haiku-4-5-20251001'),
    label: 'Haiku',
    description: msg`Fast`,
  },
  {
    id: setting('ASSISTANT_MODEL_BALANCED', 'claude-sonnet-4-6'),
    label: 'Sonnet',
    description: msg`Balanced`,
  },
]

const pathOf = (did = GUEST) => [did, 'studioModel']

export function useStudioModel() {
  const [stored, store] = useStorage(account, pathOf(useSession().currentAccount?.did), text)
  const chosen = STUDIO_MODELS.find(({id}) => id === stored) ?? STUDIO_MODELS[0]
  return [chosen, ({id}: StudioModel) => store(id)] as const
}

/** What goes along with a question; nothing where the backend chooses. */
export function studioModel(): string | undefined {
  const stored = account.get(pathOf(currentAccount.get()?.did), text)
  return STUDIO_MODELS.find(({id}) => id === stored && id !== AUTO)?.id
}
