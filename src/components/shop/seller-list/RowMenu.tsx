import {Button, ButtonIcon} from '@/components/Button/Button'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import type {IconComponent} from '@/components/icons/template'
import * as Menu from '@/components/Menu'

export interface RowMenuItem {
  label: string
  icon: IconComponent
  onPress: () => void
}

interface Props {
  /** What the dots are called. */
  label: string
  items: readonly RowMenuItem[]
  isOverPicture?: boolean
}

/** The dots of a row, and what they open. */
export function RowMenu({label, items, isOverPicture = false}: Props) {
  if (!items.length) return null
  return (
    <Menu.Root>
      <Menu.Trigger label={label}>
        {({props: {accessibilityLabel, ...trigger}}) => (
          <Button
            {...trigger}
            label={accessibilityLabel}
            size="small"
            variant={isOverPicture ? 'solid' : 'ghost'}
            color="secondary"
            shape="round"
            hitSlop={6}
          >
            <ButtonIcon icon={Dots} />
          </Button>
        )}
      </Menu.Trigger>
      <Menu.Outer showCancel>
        <Menu.Group>
          {items.map(({label: name, icon, onPress}) => (
            <Menu.Item key={name} label={name} onPress={onPress}>
              <Menu.ItemText>{name}</Menu.ItemText>
              <Menu.ItemIcon icon={icon} />
            </Menu.Item>
          ))}
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}
