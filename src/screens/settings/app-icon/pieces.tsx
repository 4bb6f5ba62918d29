import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import * as Toggle from '@/components/forms/Toggle'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_IOS} from '@/env'
import {setAppIcon} from '@/state/device/app-icon'
import type {AppIconEntry} from './icon-sets'

/** Asks first: until the next start there is no way back. */
export function useAskForIcon() {
  const {t} = useLingui()
  return ({id, name}: AppIconEntry) => {
    const change = () => setAppIcon(id).catch(error => Toast.showError(error))
    Alert.alert(
      t`Change the icon to “${name}”?`,
      t`You see it on your phone when Mirvak is next started. Until then it can’t be changed again.`,
      [
        {text: t`Cancel`, style: 'cancel'},
        {text: t`Change`, onPress: () => void change()},
      ],
    )
  }
}

interface GroupProps {
  children: ReactNode
  label: string
  /** The id of the icon in force. */
  value: string
  disabled?: boolean
  onChange: (id: string) => void
}

export const Group = ({children, label, value, disabled, onChange}: GroupProps) => (
  <Toggle.Group
    type="radio"
    label={label}
    values={[value]}
    disabled={disabled}
    onChange={([id]) => id && onChange(id)}
  >
    <View style={[a.rounded_md, a.overflow_hidden]}>{children}</View>
  </Toggle.Group>
)

interface RowProps {
  icon: AppIconEntry
  children: ReactNode
  isEnd?: boolean
}

export function Row({icon: {id, name}, children, isEnd = false}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <Toggle.Item name={id} label={t`The icon “${name}”`} hitSlop={0}>
      {({hovered, pressed, disabled}) => (
        <View
          style={[
            a.flex_1,
            row,
            a.align_center,
            a.p_md,
            a.gap_md,
            hovered || pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
            !isEnd && [a.border_b, atoms.border_contrast_high],
            disabled && RESTING,
          ]}
        >
          {children}
          <Toggle.Radio />
        </View>
      )}
    </Toggle.Item>
  )
}

export function RowText({children}: {children: ReactNode}) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text emoji style={[a.flex_1, a.text_md, a.font_semi_bold, text_contrast_medium]}>
      {children}
    </Text>
  )
}

interface IconProps {
  icon: AppIconEntry
  size?: number
}

interface AppIconProps extends IconProps {
  selected?: boolean
  disabled?: boolean
}

/** An icon that a press takes for the app's. */
export function AppIcon({icon, size = 50, selected = false, disabled = false}: AppIconProps) {
  const {t} = useLingui()
  const ask = useAskForIcon()
  return (
    <PressableScale
      targetScale={0.95}
      role="button"
      accessibilityLabel={icon.name}
      accessibilityHint={t`Changes the icon of the app`}
      aria-selected={selected}
      disabled={disabled || selected}
      onPress={() => ask(icon)}
      style={disabled && !selected && RESTING}
    >
      <AppIconImage icon={icon} size={size} />
    </PressableScale>
  )
}

const RESTING = {opacity: 0.5}

/** The launcher cuts the picture's outer third away. */
const WHOLE = 1.5

export function AppIconImage({icon, size = 50}: IconProps) {
  const {border_contrast_medium} = useTheme().atoms
  const whole = size * WHOLE
  const shape = IS_IOS ? [a.curve_continuous, {borderRadius: size / 5}] : a.rounded_full
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        a.border,
        border_contrast_medium,
        {width: size, height: size},
        shape,
      ]}
    >
      <Image
        accessibilityIgnoresInvertColors
        source={IS_IOS ? icon.iosImage() : icon.androidImage()}
        style={{width: whole, height: whole}}
      />
    </View>
  )
}
