import * as Menu from '@/components/Menu'
import type {RowMenuItem} from '@/components/shop/seller-list/RowMenu'

interface Props {
  control: ReturnType<typeof Menu.useMenuControl>
  items: readonly RowMenuItem[]
}

/** One menu for all rows: what it does is meant for the post that it was opened for, however the list moves. */
export const PlanMenu = ({control, items}: Props) => (
  <Menu.Root control={control}>
    <Menu.Outer showCancel>
      <Menu.Group>
        {items.map(({label, icon, onPress}) => (
          <Menu.Item key={label} label={label} onPress={onPress}>
            <Menu.ItemText>{label}</Menu.ItemText>
            <Menu.ItemIcon icon={icon} />
          </Menu.Item>
        ))}
      </Menu.Group>
    </Menu.Outer>
  </Menu.Root>
)
