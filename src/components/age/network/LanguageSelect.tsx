import {useLingui} from '@lingui/react/macro'
import * as Select from '@/components/Select'
import {APP_LANGUAGES, sanitizeAppLanguageSetting} from '@/locale/helpers'

interface Item {
  value: string
  label: string
}

interface Props {
  value?: string
  onChange: (value: string) => void
  /** The app's own languages, unless others are given. */
  items?: readonly Item[]
  /** Names the list. */
  label?: string
}

const OWN = APP_LANGUAGES.map(({code2, name}) => ({value: code2 as string, label: name}))

/** A language that the list has stands; any other is taken for the app language nearest to it. */
export const languageIn = (items: readonly Item[], code: string) =>
  items.some(({value}) => value === code) ? code : sanitizeAppLanguageSetting(code)

export function LanguageSelect({value, onChange, items = OWN, label}: Props) {
  const {t} = useLingui()
  const name = t`Choose a language`
  return (
    <Select.Root
      value={value && languageIn(items, value)}
      onValueChange={chosen => {
        if (chosen) onChange(languageIn(items, chosen))
      }}
    >
      <Select.Trigger label={name}>
        <Select.ValueText placeholder={name} />
        <Select.Icon />
      </Select.Trigger>
      <Select.Content
        label={label}
        items={[...items]}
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
