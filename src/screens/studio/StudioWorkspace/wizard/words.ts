import {useLingui} from '@lingui/react/macro'
import type {CAPABILITIES, ProjectTypeId} from './types'

export function useTypeWords(): Record<ProjectTypeId, {label: string; desc: string}> {
  const {t} = useLingui()
  return {
    store: {label: t`A shop`, desc: t`Things that you make or sell`},
    services: {label: t`Services`, desc: t`A salon, lessons, repairs`},
    stay: {label: t`A place to stay`, desc: t`A riad, a house, a room, a camp`},
    food: {
      label: t({message: 'Food', context: 'A kind of business'}),
      desc: t`A restaurant, a café, a kitchen`,
    },
    page: {label: t`A page`, desc: t`About you, with nothing to sell`},
  }
}

export function useCapabilityWords(): Record<(typeof CAPABILITIES)[number], string> {
  const {t} = useLingui()
  return {
    commerce: t`Sell things`,
    'services-booking': t`Take bookings`,
    blog: t`Write posts`,
    'link-in-bio': t`Collect your links`,
  }
}

/** What each step of the wizard asks. */
export function useStepTitle(step: number): string {
  const {t} = useLingui()
  switch (step) {
    case 1:
      return t`What do you want to make?`
    case 2:
      return t`What is it called?`
    case 3:
      return t`What can it do?`
    default:
      return t`All of it at a glance`
  }
}
