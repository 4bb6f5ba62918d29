import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'
import {useColorSchemeStyle} from './useColorSchemeStyle'

interface Props {
  leadin: string
  title: string
  description: string
  children: ReactNode
}

/** Beside the forms, a window that is wide enough tells what they are for. */
export function LoggedOutLayout({leadin, title, description, children}: Props) {
  const {gtMobile, gtTablet} = useBreakpoints()
  const {atoms, palette} = useTheme()
  const row = useRow()
  const side = useColorSchemeStyle(palette.contrast_25, atoms.bg.backgroundColor)
  if (!gtMobile) return children
  return (
    <View style={[a.flex_1, row]}>
      <View style={[styles.side, {backgroundColor: side}]}>
        <Text style={[styles.text, styles.heavy, {fontSize: gtTablet ? 36 : 24}]}>{leadin}</Text>
        <Text style={[styles.text, styles.heavy, {fontSize: gtTablet ? 58 : 36}]}>{title}</Text>
        <Text style={[styles.text, styles.description, atoms.text_contrast_medium]}>
          {description}
        </Text>
      </View>
      <View style={styles.content}>
        <View style={[a.flex_1, a.w_full, {maxWidth: 600}]}>{children}</View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  side: {flex: 1, paddingHorizontal: 40, paddingBottom: 80, justifyContent: 'center'},
  content: {flex: 2, paddingHorizontal: 40, alignItems: 'center'},
  text: {textAlign: 'right'},
  heavy: {fontWeight: '800'},
  description: {maxWidth: 400, marginTop: 10, marginLeft: 'auto'},
})
