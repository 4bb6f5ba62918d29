import {StyleSheet} from 'react-native'
import {atoms as a} from '@/components/theme'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {ToolText} from '../ToolText'

/** What a panel says while there is nothing that it could change. */
export const PanelHint = ({children}: {children: string}) => (
  <ToolText style={[TYPE.panelBody, styles.hint]}>{children}</ToolText>
)

const styles = StyleSheet.create({
  hint: {...a.text_center, color: C.textTertiary, padding: S.xxl},
})
