import type {ComponentProps} from 'react'
import {View} from 'react-native'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {FormField} from './FormField'

interface Props extends Omit<ComponentProps<typeof FormField>, 'icon' | 'isLatin'> {
  /** What the service puts after every name. */
  ending: string
}

/** A new username. Large letters need the field for the name alone: its ending stands below. */
export function HandleField({ending, children, ...field}: Props) {
  const {atoms} = useTheme()
  const isLarge = useIsTextLarge()
  return (
    <View style={a.gap_xs}>
      <FormField
        icon={At}
        isLatin
        autoFocus
        autoComplete="username-new"
        returnKeyType="go"
        submitBehavior="submit"
        {...field}
      >
        {!isLarge && <TextField.SuffixText label={ending}>{ending}</TextField.SuffixText>}
        {children}
      </FormField>
      {isLarge && (
        <Text style={[a.text_md, a.px_md, atoms.text_contrast_medium, LATIN]}>{ending}</Text>
      )}
    </View>
  )
}

const LATIN = {writingDirection: 'ltr', textAlign: 'left'} as const
