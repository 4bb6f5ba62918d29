/*
 * Shows a menu with its kinds of items and a select with a long list. The menu reports each pick
 * upwards as a text in the current language, and the page prints the last one under it, which
 * makes it visible that a press arrived. The select keeps its own value and reports to nobody.
 */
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
import {Group, useSay} from './pieces'

/** Menus and selects. */
export function Menus() {
  const say = useSay()
  // Holds the text of the last pick and not an id, so it stays in the language it was picked in.
  const [last, setLast] = useState('')
  return (
    <View>
      <Group title={say('Menus', 'القوائم')}>
        <PostMenu onPick={setLast} />
        <Text testID="last-pick">{last}</Text>
      </Group>
      <Group title={say('Selects', 'الاختيارات')}>
        <Languages />
      </Group>
    </View>
  )
}

/**
 * Covers a plain item, a disabled one, a pair with radio marks and one in the warning colour. The
 * marks are fixed: picking the oldest first reports it but leaves the mark on the newest. The
 * disabled item has no handler, so it can't report anything.
 */
function PostMenu({onPick}: {onPick: (what: string) => void}) {
  const say = useSay()
  const {palette} = useTheme()
  // The trigger hands its props to a function, and the button must pass on the press, or the menu
  // wouldn't open. The label given to the trigger comes back in the same props, so it is written
  // once. The colour of the report item is set on both its text and its icon, as each is drawn on
  // its own.
  return (
    <Menu.Root>
      <Menu.Trigger label={say('Open the menu', 'فتح القائمة')}>
        {({props}) => (
          <Button
            color="secondary"
            size="small"
            onPress={props.onPress}
            label={props.accessibilityLabel}
          >
            <ButtonText>{say('Menu', 'قائمة')}</ButtonText>
          </Button>
        )}
      </Menu.Trigger>
      <Menu.Outer showCancel>
        <Menu.Group>
          <Menu.Item
            label={say('Save the post', 'حفظ المنشور')}
            onPress={() => onPick(say('Saved', 'حُفظ'))}
          >
            <Menu.ItemText>{say('Save the post', 'حفظ المنشور')}</Menu.ItemText>
            <Menu.ItemIcon icon={Bookmark} />
          </Menu.Item>
          <Menu.Item label={say('Mute the thread', 'كتم النقاش')} disabled>
            <Menu.ItemText>{say('Mute the thread', 'كتم النقاش')}</Menu.ItemText>
            <Menu.ItemIcon icon={Mute} />
          </Menu.Item>
        </Menu.Group>
        <Menu.Divider />
        <Menu.LabelText style={[a.px_sm, {marginBottom: 4}]}>
          {say('Order of replies', 'ترتيب الردود')}
        </Menu.LabelText>
        <Menu.Group>
          <Menu.Item
            label={say('Newest first', 'الأحدث أولًا')}
            selected
            onPress={() => onPick(say('Newest first', 'الأحدث أولًا'))}
          >
            <Menu.ItemText>{say('Newest first', 'الأحدث أولًا')}</Menu.ItemText>
            <Menu.ItemRadio selected />
          </Menu.Item>
          <Menu.Item
            label={say('Oldest first', 'الأقدم أولًا')}
            selected={false}
            onPress={() => onPick(say('Oldest first', 'الأقدم أولًا'))}
          >
            <Menu.ItemText>{say('Oldest first', 'الأقدم أولًا')}</Menu.ItemText>
            <Menu.ItemRadio selected={false} />
          </Menu.Item>
        </Menu.Group>
        <Menu.Divider />
        <Menu.Item label={say('Report', 'إبلاغ')} onPress={() => onPick(say('Reported', 'أُبلغ'))}>
          <Menu.ItemText style={{color: palette.negative_600}}>
            {say('Report', 'إبلاغ')}
          </Menu.ItemText>
          <Menu.ItemIcon icon={Flag} fill={() => palette.negative_600} />
        </Menu.Item>
      </Menu.Outer>
    </Menu.Root>
  )
}

/**
 * The value is the label in small letters, so English becomes english, while Arabic has no
 * capitals and stays as it is. Changing a label therefore changes its value too. The names are
 * written in their own languages and need no translation.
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
  const say = useSay()
  // Must equal one of the values made above, in small letters, for a language to be chosen at the
  // start.
  const [value, setValue] = useState('english')
  // The select is controlled: a pick goes to setValue and comes back as the value. The content
  // builds its items from the list through renderItem, and each passes on the value that the state
  // will hold.
  return (
    <Select.Root value={value} onValueChange={setValue}>
      <Select.Trigger label={say('Language', 'اللغة')}>
        <Select.ValueText placeholder={say('Choose a language', 'اختر لغة')} />
        <Select.Icon />
      </Select.Trigger>
      <Select.Content
        label={say('Language', 'اللغة')}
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
