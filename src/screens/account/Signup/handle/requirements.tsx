import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import Animated, {FadeIn, FadeOut, LinearTransition} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {HandleChecks} from '@/lib/strings/handles'

/** One line of what a handle still lacks. It fades in and out, and the others close up. */
export const Requirement = ({children}: {children?: ReactNode}) => (
  <Animated.View entering={FadeIn} exiting={FadeOut} layout={LinearTransition} style={a.w_full}>
    {children}
  </Animated.View>
)

export function RequirementText({children}: {children?: ReactNode}) {
  const {palette} = useTheme()
  const reading = useReading()
  return (
    <Text style={[a.text_sm, {color: palette.negative_600}, reading.textStart]}>{children}</Text>
  )
}

/** What a handle still lacks, a line for each. */
export function useMissing(checks: HandleChecks): string[] {
  const {t} = useLingui()
  return [
    !checks.handleChars && t`Only the letters a to z, digits and hyphens.`,
    !checks.hyphenStartOrEnd && t`No hyphen at the beginning or the end.`,
    !checks.frontLengthNotTooShort && t`3 characters or more.`,
    !(checks.frontLengthNotTooLong && checks.totalLength) && t`18 characters at most.`,
  ].filter(line => line !== false)
}
