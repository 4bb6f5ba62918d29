/*
 * Puts two buttons on the rail beside a match, the way out and the menu, and hands each press
 * straight to the handler its caller gave; it keeps no state.
 */
import {useLingui} from '@lingui/react/macro'
import {Rail} from '@/components/voz/rail/Rail'
import {MenuButton} from '@/components/voz/sheets/rules/MenuButton'
import {WayOut} from './WayOut'

interface Props {
  onLeave: () => void
  onMenu: () => void
}

/** The buttons beside a match on this phone. */
export function MatchRail({onLeave, onMenu}: Props) {
  const {t} = useLingui()
  const leave = <WayOut testID="sigLeaveMatch" label={t`Leave the match`} onPress={onLeave} />
  return (
    <Rail
      items={[
        {name: 'leave', button: leave},
        {name: 'menu', button: <MenuButton onPress={onMenu} />},
      ]}
    />
  )
}
