import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useState} from 'react'
import {Pressable} from 'react-native'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import type {IconComponent} from '@/components/icons/template'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'

type Props = ComponentProps<typeof TextField.Input> & {
  icon: IconComponent
  /** What is written in Latin letters in every language. An ending that stands after it is read with it. */
  isLatin?: boolean
}

/** A field as high as a finger needs. What is typed into it is no prose: nothing corrects it. */
export function FormField({icon, isInvalid, isLatin, style, children, ...input}: Props) {
  return (
    <TextField.Root isInvalid={isInvalid} isArabic={isLatin && children ? false : undefined}>
      <TextField.Icon icon={icon} />
      <TextField.Input
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        {...input}
        style={[TALL, isLatin && LATIN, style]}
      />
      {children}
    </TextField.Root>
  )
}

const TALL = {paddingTop: 15, paddingBottom: 15}
const LATIN = {writingDirection: 'ltr'} as const

export function PasswordField(props: Omit<Props, 'icon'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [isShown, setIsShown] = useState(false)
  const Icon = isShown ? EyeSlash : Eye
  return (
    <FormField {...props} icon={Lock} secureTextEntry={!isShown}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isShown ? t`Hide the password` : t`Show the password`}
        hitSlop={12}
        onPress={() => setIsShown(!isShown)}
        style={[a.z_20, a.p_xs]}
      >
        <Icon size="md" fill={atoms.text_contrast_medium.color} />
      </Pressable>
    </FormField>
  )
}
