/*
 * Draws a large button with an icon on the left, where one label serves as both the button's own
 * label and its visible text.
 */
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'

interface ActProps {
  icon: IconComponent
  label: string
  color?: 'primary' | 'secondary'
  disabled?: boolean
  onPress: () => void
}

export const Act = ({icon, label, color = 'secondary', ...button}: ActProps) => (
  <Button label={label} size="large" color={color} {...button}>
    <ButtonIcon icon={icon} position="left" />
    <ButtonText>{label}</ButtonText>
  </Button>
)
