/*
 * Offers the import, the export and the settings of the register in a menu behind a dotted button
 * in the screen's head. Each entry does no more than navigate. The trigger passes its label and
 * press handler on to the button, which is how the two stay connected.
 */
import {useLingui} from '@lingui/react/macro'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Out} from '@/components/icons/ArrowOutOfBox'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {Download_Stroke2_Corner0_Rounded as In} from '@/components/icons/Download'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import * as Menu from '@/components/Menu'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {useDistributionNavigation} from '../routes'

/** What else can be done with the register. */
export function PeopleMenu() {
  const {t} = useLingui()
  const navigation = useDistributionNavigation()
  // Built inside the component because the labels follow the language. The label is also the key
  // of its entry, so two entries must not share a translation.
  const items = [
    {label: t`Import`, icon: In, open: () => navigation.navigate('Import')},
    {label: t`Export`, icon: Out, open: () => navigation.navigate('Export')},
    {label: t`Settings`, icon: Gear, open: () => navigation.navigate('Settings')},
  ]
  return (
    <Menu.Root>
      <Menu.Trigger label={t`More about the people`}>
        {({props}) => (
          <HeadButton icon={Dots} label={props.accessibilityLabel} onPress={props.onPress} />
        )}
      </Menu.Trigger>
      <Menu.Outer>
        <Menu.Group>
          {items.map(({label, icon, open}) => (
            <Menu.Item key={label} label={label} onPress={open}>
              <Menu.ItemIcon icon={icon} />
              <Menu.ItemText>{label}</Menu.ItemText>
            </Menu.Item>
          ))}
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}
