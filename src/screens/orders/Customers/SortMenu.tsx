import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import * as Menu from '@/components/Menu'
import {useSortLabels} from './words'

/** Who comes first. */
export function SortMenu({at, onChange}: {at: number; onChange: (at: number) => void}) {
  const {t} = useLingui()
  const {alignStart} = useReading()
  const labels = useSortLabels()
  return (
    <View style={[alignStart, {marginHorizontal: -8}]}>
      <Menu.Root>
        <Menu.Trigger label={t`Sorted by: ${labels[at]}`}>
          {({props: {accessibilityLabel, ...trigger}}) => (
            <Button
              {...trigger}
              testID="sortCustomers"
              label={accessibilityLabel}
              size="small"
              variant="ghost"
              color="secondary"
            >
              <ButtonText>{labels[at]}</ButtonText>
              <ButtonIcon icon={Chevron} size="sm" />
            </Button>
          )}
        </Menu.Trigger>
        <Menu.Outer showCancel>
          <Menu.Group>
            {labels.map((label, index) => (
              <Menu.Item key={label} label={label} onPress={() => onChange(index)}>
                <Menu.ItemText>{label}</Menu.ItemText>
                {index === at && <Menu.ItemIcon icon={Check} />}
              </Menu.Item>
            ))}
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
    </View>
  )
}
