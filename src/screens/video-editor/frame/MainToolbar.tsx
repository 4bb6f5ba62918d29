/*
 * Draws the row of editor tools and opens the tapped one. The active tool is read from the store
 * and gives the tile its colour and the scroll view its current index. Switching to another tool
 * goes through leavePanel first, with the opening handed over as a callback; a tap on the tool
 * already active calls openTool directly, since no panel is being left.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {type EditorTool, useEditorStore} from '@/state/video-editor/store'
import {ToolText} from '../ToolText'
import {
  AdjustIcon,
  CutIcon,
  FiltersIcon,
  FormatIcon,
  MusicIcon,
  SpeedIcon,
  StickerIcon,
  TextToolIcon,
} from './icons'
import {useLeavePanel} from './leave'
import {openTool} from './open-tool'

/**
 * Shown in this order, which is also what the current index counts by. A tool that is active but
 * not listed, such as 'transition', gives the index -1 and leaves every tile in the plain colour.
 */
const TOOLS: {tool: EditorTool; Icon: IconComponent; label: MessageDescriptor}[] = [
  {tool: 'edit', Icon: CutIcon, label: msg`Edit`},
  {tool: 'text', Icon: TextToolIcon, label: msg`Text`},
  {tool: 'audio', Icon: MusicIcon, label: msg`Sound`},
  {tool: 'filters', Icon: FiltersIcon, label: msg`Filters`},
  {tool: 'speed', Icon: SpeedIcon, label: msg`Speed`},
  {tool: 'adjust', Icon: AdjustIcon, label: msg`Adjust`},
  {tool: 'stickers', Icon: StickerIcon, label: msg`Stickers`},
  {tool: 'format', Icon: FormatIcon, label: msg`Format`},
]

export const MainToolbar = () => <DefaultToolsRow />

export function DefaultToolsRow() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const activeTool = useEditorStore(state => state.activeTool)
  const leavePanel = useLeavePanel()
  return (
    <DraggableScrollView
      current={TOOLS.findIndex(({tool}) => tool === activeTool)}
      style={styles.bar}
      contentContainerStyle={styles.tools}
    >
      {TOOLS.map(({tool, Icon, label}) => {
        const isActive = tool === activeTool
        const color = isActive ? C.accentBlue : C.textSecondary
        return (
          <Pressable
            key={tool}
            role="button"
            accessibilityLabel={t(label)}
            aria-selected={isActive}
            onPress={() => {
              haptics('Light')
              // Kept as a function so that both ways share it; in the second it has not run yet
              // when leavePanel receives it.
              const open = () => openTool(tool)
              if (isActive) open()
              else void leavePanel(open)
            }}
            style={({pressed}) => [styles.tool, pressed && {opacity: 0.6}]}
          >
            <Icon size={SIZE.toolIconSize} fill={color} />
            <ToolText numberOfLines={1} style={[TYPE.toolLabel, {color}]}>
              {t(label)}
            </ToolText>
          </Pressable>
        )
      })}
    </DraggableScrollView>
  )
}

/**
 * Eight tiles of 68 make 544 before padding, wider than a phone held upright, hence the scrolling;
 * minWidth lets the row fill wider screens. Without flexGrow 0 the scroll view would take up free
 * height.
 */
const styles = StyleSheet.create({
  bar: {flexGrow: 0, flexShrink: 0},
  tools: {minWidth: '100%', paddingHorizontal: S.sm},
  tool: {...a.align_center, ...a.justify_center, gap: S.xs, width: 68, height: 60},
})
