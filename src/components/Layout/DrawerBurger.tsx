/*
 * Draws a round 36-point button with a 20-point menu glyph. `color` tints the glyph alone, and a
 * press goes straight to `onPress`, so whoever draws the button has to open the drawer.
 */
import {Button} from '@/components/Button/Button'
import {Menu_Stroke2_Corner0_Rounded as Menu} from '@/components/icons/Menu'
import {HITSLOP_10} from '@/components/kit/hitslop'

interface Props {
  onPress: () => void
  label: string
  hint: string
  color: string
  testID?: string
}

/** Opens a drawer from a bar that has other fields in it. */
export const DrawerBurger = ({onPress, label, hint, color, testID}: Props) => (
  <Button
    testID={testID}
    label={label}
    accessibilityHint={hint}
    variant="ghost"
    color="secondary"
    shape="round"
    hitSlop={HITSLOP_10}
    onPress={onPress}
    style={{width: 36, height: 36, padding: 0}}
  >
    <Menu width={20} fill={color} />
  </Button>
)
