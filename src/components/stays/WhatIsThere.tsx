import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Stay} from '@/lib/stays/stay'
import {amenityWord} from './words'

/** What guests find in a room, and what its host asks of them. */
export function WhatIsThere({stay: {amenities, houseRules}}: {stay: Stay}) {
  const {t, i18n} = useLingui()
  const words = amenities.flatMap(key => amenityWord(message => i18n._(message), key) ?? [])
  return (
    <>
      {words.length > 0 && (
        <Part title={t`What is there`}>
          <LineText>{words.join(' · ')}</LineText>
        </Part>
      )}
      {houseRules && (
        <Part title={t`House rules`}>
          <LineText>{houseRules}</LineText>
        </Part>
      )}
    </>
  )
}

/** A part of the page under its title. */
export const Part = ({title, children}: {title: string; children: ReactNode}) => (
  <View style={a.gap_sm}>
    <Text
      accessibilityRole="header"
      style={[a.text_xl, a.font_bold, a.leading_snug, useTheme().atoms.text]}
    >
      {title}
    </Text>
    {children}
  </View>
)

export const LineText = ({children}: {children: ReactNode}) => (
  <Text emoji style={[a.text_md, a.leading_snug, useTheme().atoms.text_contrast_medium]}>
    {children}
  </Text>
)
