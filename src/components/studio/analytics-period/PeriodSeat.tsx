/*
 * Draws the current period as a small button that opens a menu of the options. Choosing one writes
 * straight to the shared period, so there is no onChange, and the new value has to come back
 * through the period prop to move the label and the check mark.
 */
import {useLingui} from '@lingui/react/macro'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import * as Menu from '@/components/Menu'
import {type Period, setAnalyticsPeriod} from '@/state/studio/period'

interface Props {
  period: Period
  options: readonly {key: Period; label: string}[]
}

/** The period in one small button, where a bar at the foot leaves pages no row of their own. */
export function PeriodSeat({period, options}: Props) {
  const {t} = useLingui()
  // The options must contain the period, or the button has no text.
  const chosen = options.find(({key}) => key === period)?.label
  // The trigger's accessibilityLabel becomes the button's label, so "Period of the figures: 30
  // days" is heard where only "30 days" is seen.
  return (
    <Menu.Root>
      <Menu.Trigger label={t`Period of the figures: ${chosen}`}>
        {({props: {accessibilityLabel, ...trigger}}) => (
          <Button
            {...trigger}
            testID="periodSeat"
            label={accessibilityLabel}
            size="small"
            color="secondary"
          >
            <ButtonText>{chosen}</ButtonText>
            <ButtonIcon icon={Chevron} size="sm" />
          </Button>
        )}
      </Menu.Trigger>
      <Menu.Outer showCancel>
        <Menu.Group>
          {options.map(({key, label}) => (
            <Menu.Item key={key} label={label} onPress={() => setAnalyticsPeriod(key)}>
              <Menu.ItemText>{label}</Menu.ItemText>
              {key === period && <Menu.ItemIcon icon={Check} />}
            </Menu.Item>
          ))}
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}
