/*
 * Shows one menu with its kinds of rows and one select with a long list. The menu reports each
 * pick upwards, and the page prints the latest; the select keeps its value to itself. The picks
 * have no effect beyond that text.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Bookmark} from '@/components/icons/Bookmark'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import * as Menu from '@/components/Menu'
import * as Select from '@/components/Select'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Section} from './Dialogs'

/** Menus and selects. */
export default function Menus() {
  const {t} = useLingui()
  // Holds translated text, empty before the first pick. Opening the menu and cancelling it leaves
  // the text as it was.
  const [last, setLast] = useState('')
  return (
    <View>
      <Section title={t`Menus`}>
        <PostMenu onPick={setLast} />
        <Text testID="last-pick">{last}</Text>
      </Section>
      <Section title={t`Selects`}>
        <Languages />
      </Section>
    </View>
  )
}

/**
 * The trigger draws no button itself but hands `props` to a function, and the button has to take
 * over `onPress` and the label from there, or it would not open the menu. The radio marks are
 * fixed: picking “Oldest first” reports it, while the mark stays at “Newest first”. The item for
 * muting is disabled and reports nothing.
 */
function PostMenu({onPick}: {onPick: (what: string) => void}) {
  const {t} = useLingui()
  // Needed for the red of the last item, whose text and icon are coloured separately and must name
  // the same shade.
  const {palette} = useTheme()
  return (
    <Menu.Root>
      <Menu.Trigger label={t`Open the menu`}>
        {({props}) => (
          <Button
            color="secondary"
            size="small"
            onPress={props.onPress}
            label={props.accessibilityLabel}
          >
            <ButtonText>{t`Menu`}</ButtonText>
          </Button>
        )}
      </Menu.Trigger>
      <Menu.Outer showCancel>
        <Menu.Group>
          <Menu.Item label={t`Save the post`} onPress={() => onPick(t`Saved`)}>
            <Menu.ItemText>{t`Save the post`}</Menu.ItemText>
            <Menu.ItemIcon icon={Bookmark} />
          </Menu.Item>
          <Menu.Item label={t`Mute the thread`} disabled>
            <Menu.ItemText>{t`Mute the thread`}</Menu.ItemText>
            <Menu.ItemIcon icon={Mute} />
          </Menu.Item>
        </Menu.Group>
        <Menu.Divider />
        <Menu.LabelText style={[a.px_sm, {marginBottom: 4}]}>{t`Order of replies`}</Menu.LabelText>
        <Menu.Group>
          <Menu.Item label={t`Newest first`} onPress={() => onPick(t`Newest first`)}>
            <Menu.ItemText>{t`Newest first`}</Menu.ItemText>
            <Menu.ItemRadio selected />
          </Menu.Item>
          <Menu.Item label={t`Oldest first`} onPress={() => onPick(t`Oldest first`)}>
            <Menu.ItemText>{t`Oldest first`}</Menu.ItemText>
            <Menu.ItemRadio selected={false} />
          </Menu.Item>
        </Menu.Group>
        <Menu.Divider />
        <Menu.Item label={t`Report`} onPress={() => onPick(t`Reported`)}>
          <Menu.ItemText style={{color: palette.negative_600}}>{t`Report`}</Menu.ItemText>
          <Menu.ItemIcon icon={Flag} fill={() => palette.negative_600} />
        </Menu.Item>
      </Menu.Outer>
    </Menu.Root>
  )
}

/**
 * Each language is written in its own script and not translated. The value is the label in lower
 * case, so “Français” becomes “français”; labels must therefore differ in more than case.
 */
const languages = [
  'العربية',
  'English',
  'Français',
  'Español',
  'Deutsch',
  'Italiano',
  'Português',
  'Nederlands',
  'Türkçe',
  'Ελληνικά',
  'Polski',
  'Svenska',
  'Norsk',
  'Dansk',
  'Suomi',
  'Català',
  'Română',
  'Magyar',
].map(label => ({value: label.toLowerCase(), label}))

function Languages() {
  const {t} = useLingui()
  // Has to equal one of the values made above, in lower case: “English” would match no item.
  const [value, setValue] = useState('english')
  return (
    <Select.Root value={value} onValueChange={setValue}>
      <Select.Trigger label={t`Language`}>
        <Select.ValueText placeholder={t`Choose a language`} />
        <Select.Icon />
      </Select.Trigger>
      <Select.Content
        label={t`Language`}
        items={languages}
        renderItem={item => (
          <Select.Item value={item.value} label={item.label}>
            <Select.ItemIndicator />
            <Select.ItemText>{item.label}</Select.ItemText>
          </Select.Item>
        )}
      />
    </Select.Root>
  )
}
