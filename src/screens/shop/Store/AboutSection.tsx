import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'

interface Props {
  title: string
  /** The page's strong colour. */
  txt: string
  children: ReactNode
}

/** A group of what a store says of itself. */
export const AboutSection = ({title, txt, children}: Props) => (
  <View style={{gap: 10}}>
    <Text
      accessibilityRole="header"
      style={{
        fontSize: 13,
        fontWeight: '700',
        letterSpacing: 0.5,
        textTransform: 'uppercase',
        color: txt,
      }}
    >
      {title}
    </Text>
    {children}
  </View>
)
