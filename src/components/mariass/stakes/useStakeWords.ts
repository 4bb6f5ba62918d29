import {useLingui} from '@lingui/react/macro'
import {chipsShort} from '@/lib/games/look/hub'

/** What each player puts in at a table; nothing where it is played for nothing. */
export function useStakeWords() {
  const {t, i18n} = useLingui()
  return (stake = 0): string | undefined => {
    const chips = chipsShort(stake, i18n.locale)
    return stake > 0 ? t`Stake: ${chips} chips` : undefined
  }
}
