import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {Earth_Stroke2_Corner2_Rounded as Earth} from '@/components/icons/Earth'
import {useReading} from '@/components/kit/reading'
import * as Select from '@/components/Select'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {APP_LANGUAGES, sanitizeAppLanguageSetting} from '@/locale/helpers'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences'

const HEIGHT = 33
const LANGUAGES = APP_LANGUAGES.map(({code2, name}) => ({value: code2, label: name}))

/** The app's language, in the corner where reading ends. */
export function AppLanguageDropdown({color}: {color?: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {top} = useSafeAreaInsets()
  const {setAppLanguage} = useLanguagePrefsApi()
  const language = sanitizeAppLanguageSetting(useLanguagePrefs().appLanguage)
  const ink = color ?? atoms.text_contrast_medium.color
  const side = reading.atEnd(12)
  return (
    <Select.Root value={language} onValueChange={setAppLanguage}>
      <Select.Trigger label={t`Language`}>
        {({props, state}) => (
          <Pressable
            {...props}
            accessibilityRole="button"
            hitSlop={8}
            style={[
              a.absolute,
              a.z_20,
              a.align_center,
              a.gap_xs,
              a.px_md,
              a.rounded_full,
              reading.row,
              {top: top + 20, height: HEIGHT},
              side,
              state.pressed && atoms.bg_contrast_50,
            ]}
          >
            <Earth size="sm" fill={ink} />
            <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>
              {APP_LANGUAGES.find(({code2}) => code2 === language)?.name}
            </Text>
          </Pressable>
        )}
      </Select.Trigger>
      <Select.Content
        label={t`Language`}
        items={LANGUAGES}
        renderItem={({value, label}) => (
          <Select.Item value={value} label={label}>
            <Select.ItemIndicator />
            <Select.ItemText>{label}</Select.ItemText>
          </Select.Item>
        )}
      />
    </Select.Root>
  )
}
