/*
 * Lets the theme and the text size be changed from two rows of segments. Both rows are the same
 * generic control, which shows the value in force and hands the picked one to its setter. Nothing
 * is kept here: the values are read from the theme's context.
 */
import {View} from 'react-native'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {atoms as a, type FontScale, setFontScale, type ThemeName, useAlf} from '@/components/theme'
import {useSetThemePrefs} from '@/state/preferences'
import {Sample} from './pieces'

const themes: [ThemeName, string][] = [
  ['light', 'Light'],
  ['dim', 'Dim'],
  ['dark', 'Dark'],
]

const sizes: [FontScale, string][] = [
  ['-1', 'Small'],
  ['0', 'Usual'],
  ['1', 'Large'],
]

interface Props<Value> {
  label: string
  options: [Value, string][]
  value: Value
  onChange: (value: Value) => void
}

function Choice<Value>({label, options, value, onChange}: Props<Value>) {
  return (
    <Sample label={label}>
      <View style={a.flex_row}>
        <SegmentedControl.Root label={label} value={value} onChange={onChange}>
          {options.map(([option, name]) => (
            <SegmentedControl.Item key={name} value={option} label={name}>
              <SegmentedControl.ItemText>{name}</SegmentedControl.ItemText>
            </SegmentedControl.Item>
          ))}
        </SegmentedControl.Root>
      </View>
    </Sample>
  )
}

/** Changes the whole app's look, so that everything below can be compared in each. */
export function Look() {
  const {themeName, fonts} = useAlf()
  const {setColorMode, setDarkTheme} = useSetThemePrefs()
  // One pick sets two preferences: Dim stores dim as the dark theme and then sets the mode to
  // dark. Light changes the mode alone, so the dark theme chosen before is still there.
  const showTheme = (name: ThemeName) => {
    if (name !== 'light') setDarkTheme(name)
    setColorMode(name === 'light' ? 'light' : 'dark')
  }
  return (
    <View style={a.gap_md}>
      <Choice label="Theme" options={themes} value={themeName} onChange={showTheme} />
      <Choice label="Text size" options={sizes} value={fonts.scale} onChange={setFontScale} />
    </View>
  )
}
