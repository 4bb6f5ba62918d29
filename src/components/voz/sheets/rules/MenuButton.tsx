/*
 * A rail button with a menu icon and translated label and hint. It holds no state: a press only
 * calls `onPress`, and what opens is up to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {Menu_Stroke2_Corner0_Rounded as Menu} from '@/components/icons/Menu'
import {RailButton} from '@/components/voz/rail/Rail'
import {S} from '@/lib/voz/look/look'

/** Opens the menu of a match. */
export function MenuButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  return (
    <RailButton
      testID="sigMenuButton"
      label={t`Menu`}
      hint={t`Rules and what can be set while you play`}
      icon={<Menu size="md" style={{color: S.text}} />}
      onPress={onPress}
    />
  )
}
