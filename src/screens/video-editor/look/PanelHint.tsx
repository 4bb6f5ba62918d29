import {StyleSheet} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {C, S, TYPE} from '@/lib/video-editor/constants'

/** What a panel says while there is nothing that it could change. */
export const PanelHint = ({children}: {children: string}) => (
  <Text style={[TYPE.panelBody, styles.hint]}>{children}</Text>
)

const styles = StyleSheet.create({
  hint: {...a.text_center, color: C.textTertiary, padding: S.xxl},
})
