/*
 * Asks how people book by handing the current rules to BookingRules and passing each change up
 * through onChange; it holds no state of its own.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {Ask} from '../Ask'
import {BookingRules, type Rules} from '../pieces/BookingRules'

interface Props extends Rules {
  kind: ProjectDraft['kind']
  onChange: (rules: Partial<Rules>) => void
}

/**
 * All props other than kind and onChange are gathered into rules, so a new field in Rules reaches
 * BookingRules without a change here.
 */
export function RulesStep({kind, onChange, ...rules}: Props) {
  const {t} = useLingui()
  return (
    <Ask question={t`How do people book?`} note={t`You can change this at any time.`}>
      <BookingRules
        testID="wizardInstant"
        rules={rules}
        isStay={kind === 'stay'}
        onChange={onChange}
      />
    </Ask>
  )
}
