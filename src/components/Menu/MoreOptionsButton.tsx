import {Button, ButtonIcon} from '@/components/Button/Button'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {Loader} from '@/components/Loader/Loader'
import type * as Menu from '.'

type Trigger = Parameters<Parameters<typeof Menu.Trigger>[0]['children']>[0]['props']

interface Props extends Trigger {
  /** What was chosen in its menu is being done. */
  isBusy: boolean
}

/** The dots in a page's head that open its menu. */
export const MoreOptionsButton = ({isBusy, accessibilityLabel, ...trigger}: Props) => (
  <Button
    {...trigger}
    testID="moreOptionsBtn"
    label={accessibilityLabel}
    size="small"
    shape="round"
    variant="ghost"
    color="secondary"
    disabled={isBusy}
  >
    <ButtonIcon icon={isBusy ? Loader : Dots} size="lg" />
  </Button>
)
