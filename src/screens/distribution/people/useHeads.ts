import {useLingui} from '@lingui/react/macro'
import type {COLUMNS} from '@/lib/distribution/export'

/** What people read over each column. One that this app doesn't know keeps the backend's name. */
export function useHeads() {
  const {t} = useLingui()
  const heads: Record<(typeof COLUMNS)[number], string> = {
    code: t({message: 'Code', context: 'Of a person in the register'}),
    cin: t`Identity card`,
    firstName: t`First name`,
    lastName: t`Last name`,
    phone: t`Phone`,
    commune: t({message: 'Commune', context: 'Where somebody lives'}),
    neighborhood: t`Neighbourhood`,
    confirmed: t`Confirmed`,
    agent: t`Agent`,
  }
  return (column: string) =>
    Object.hasOwn(heads, column) ? heads[column as keyof typeof heads] : column
}
