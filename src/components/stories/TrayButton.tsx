/*
 * Draws the small buttons that lie over a tray face and take presses apart from it. TrayButton
 * gets its icon and words from the caller, while CreateBadge brings its own and works as a button
 * only when given `onPress`. Both sit in a Detail, whose opacity follows the shared `trayDetails`
 * value, and take their sizes from useTrayStyles.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {View} from 'react-native'
import {StoryAddOutlineIcon} from '@/components/icons/StoryAddOutlineIcon'
import {PressableScale} from '@/components/Link/Press'
import {useTheme} from '@/components/theme'
import {Detail} from './handover'
import {useTrayStyles} from './tray-styles'

interface Props {
  icon: ComponentType<{width?: number; fill?: string}>
  label: string
  hint?: string
  inverted?: boolean
  round?: boolean
  onPress: () => void
}

/** Sits on the lower edge of a face. */
export function TrayButton({icon: Icon, label, hint, inverted, round, onPress}: Props) {
  const {name, atoms} = useTheme()
  const {m, styles} = useTrayStyles()
  // Inverting changes the ground in the light theme alone, black for white; any other theme keeps
  // #2A2F38, and there only the icon turns white.
  const ground = name === 'light' ? (inverted ? '#000000' : '#FFFFFF') : '#2A2F38'
  return (
    <Detail style={styles.seat}>
      <PressableScale
        targetScale={0.94}
        role="button"
        accessibilityLabel={label}
        accessibilityHint={hint}
        hitSlop={6}
        onPress={onPress}
        style={[styles.add, round && styles.round, {backgroundColor: ground}]}
      >
        <Icon width={m.addIcon} fill={inverted ? '#FFFFFF' : atoms.text.color} />
      </PressableScale>
    </Detail>
  )
}

/** Hangs from one's own face: a story begins here. Without `onPress` it belongs to what it hangs from. */
export function CreateBadge({onPress}: {onPress?: () => void}) {
  const {t} = useLingui()
  const {name, palette} = useTheme()
  const {m, styles} = useTrayStyles()
  const [ground, mark] =
    name === 'light' ? [palette.white, palette.black] : [palette.black, palette.white]
  // Later styles win, so the badge's width replaces that of `add` while height and corners stay.
  // The plain View below adds pointerEvents 'none', so a touch goes through to what lies beneath.
  const look = [styles.add, styles.badge, {backgroundColor: ground}]
  const icon = <StoryAddOutlineIcon width={m.addIcon} fill={mark} />
  return (
    <Detail style={styles.seat}>
      {onPress ? (
        <PressableScale
          targetScale={0.94}
          testID="storiesTrayCreate"
          role="button"
          accessibilityLabel={t`New story`}
          accessibilityHint={t`Opens the camera`}
          hitSlop={6}
          onPress={onPress}
          style={look}
        >
          {icon}
        </PressableScale>
      ) : (
        <View style={[look, {pointerEvents: 'none'}]}>{icon}</View>
      )}
    </Detail>
  )
}
