/*
 * Draws a panel's title with a close button on the other side. Closing does not set the tool at
 * once: setActiveTool('none') is passed to leavePanel as the step to take on leaving, the same way
 * the toolbar switches tools.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {setActiveTool} from '@/state/video-editor/store'
import {ToolText} from '../ToolText'
import {useLeavePanel} from './leave'

/** The name of a panel, and the way out of it. */
export function PanelHeader({title}: {title: string}) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const leavePanel = useLeavePanel()
  return (
    <View style={[useRow(), styles.header]}>
      <ToolText accessibilityRole="header" style={[TYPE.panelHeader, {color: C.textPrimary}]}>
        {title}
      </ToolText>
      <Pressable
        role="button"
        accessibilityLabel={t`Close panel`}
        hitSlop={8}
        onPress={() => {
          haptics('Light')
          void leavePanel(() => setActiveTool('none'))
        }}
        style={({pressed}) => [styles.close, pressed && {opacity: 0.6}]}
      >
        <Text allowFontScaling={false} style={styles.glyph}>
          ✕
        </Text>
      </Pressable>
    </View>
  )
}

/**
 * The close button is a circle of 32, and the hitSlop of 8 widens what can be touched to 48. Its
 * glyph ignores the system's text size, so it cannot outgrow the circle.
 */
const styles = StyleSheet.create({
  header: {
    ...a.align_center,
    ...a.justify_between,
    paddingHorizontal: S.lg,
    paddingVertical: S.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: C.bgElevated,
  },
  close: {
    width: 32,
    height: 32,
    borderRadius: 16,
    backgroundColor: C.bgElevated,
    ...a.align_center,
    ...a.justify_center,
  },
  glyph: {color: C.textSecondary, fontSize: 14, fontWeight: '600'},
})
