import {useLingui} from '@lingui/react/macro'
import {DEFAULT_RULES} from '@/lib/mariass/engine'
import type {MariassRules} from '@/lib/mariass/types'

/** The rules of a table, a few words each. What a table doesn't tell is as the engine has it. */
export function useRuleWords() {
  const {t, i18n} = useLingui()
  return (told?: Partial<Record<keyof MariassRules, unknown>>): string[] => {
    const {mode, emji, sleepCard, teisEndsMatch, ...rules} = {...DEFAULT_RULES, ...told}
    const target = i18n.number(Number(rules.target) || DEFAULT_RULES.target)
    return [
      mode === 'turnike' ? t`A card is turned up` : t`Open bidding`,
      t`Played to ${target}`,
      emji ? t`Wrong cards can be called out` : '',
      emji && sleepCard ? t`With the sleeping card` : '',
      teisEndsMatch ? t`A teis ends the match` : '',
    ].filter(Boolean)
  }
}
