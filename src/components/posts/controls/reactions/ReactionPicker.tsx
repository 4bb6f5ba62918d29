import {useLingui} from '@lingui/react/macro'
import {Text as PlatformText, Pressable, useWindowDimensions} from 'react-native'
import Animated, {Keyframe} from 'react-native-reanimated'
import {Layer} from '@/components/layer/Layer'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {Portal} from '@/components/Portal/Portal'
import {atoms as a, useAlf} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

export const REACTIONS = ['❤️', '😂', '😮', '👏', '🙏', '🔥'] as const

const SEAT = 44
const PADDING = 6
const WIDTH = REACTIONS.length * SEAT + 2 * PADDING
const HEIGHT = SEAT + 2 * PADDING
const EDGE = 12

/** What was pressed, in the window. */
export interface PickerPlace {
  x: number
  y: number
  width: number
  height: number
}

interface Props {
  place: PickerPlace
  held: string | undefined
  onPick: (emoji: string) => void
  onClose: () => void
}

const rise = new Keyframe({
  0: {opacity: 0, transform: [{translateY: 10}, {scale: 0.9}]},
  100: {opacity: 1, transform: [{translateY: 0}, {scale: 1}]},
}).duration(160)

/** The emojis to choose from, over the control that was pressed. */
export function ReactionPicker({place, held, onPick, onClose}: Props) {
  const {t} = useLingui()
  const {themeName, theme} = useAlf()
  const {atoms} = theme
  const {reduceMotionEnabled} = useA11y()
  const window = useWindowDimensions()

  const middle = place.x + place.width / 2 - WIDTH / 2
  const left = Math.max(EDGE, Math.min(middle, window.width - WIDTH - EDGE))
  const above = place.y - HEIGHT - 6
  const top = above > 2 * EDGE ? above : place.y + place.height + 6
  return (
    <Portal>
      <Layer leave={onClose}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Close`}
          style={[a.absolute, a.inset_0]}
          onPress={onClose}
        />
        <Animated.View
          entering={reduceMotionEnabled ? undefined : rise}
          role="menu"
          style={[
            a.absolute,
            a.flex_row,
            a.rounded_full,
            atoms.shadow_sm,
            {top, left, padding: PADDING, backgroundColor: SHEET_INKS[themeName].plain.ground},
          ]}
        >
          {REACTIONS.map(emoji => (
            <Pressable
              key={emoji}
              role="menuitem"
              accessibilityLabel={emoji}
              aria-selected={emoji === held}
              onPress={() => {
                onClose()
                onPick(emoji)
              }}
              style={({pressed}) => [
                a.align_center,
                a.justify_center,
                a.rounded_full,
                {width: SEAT, height: SEAT},
                emoji === held && atoms.bg_contrast_100,
                pressed && {transform: [{scale: 1.2}]},
              ]}
            >
              <PlatformText style={[atoms.text, {fontSize: 26}]}>{emoji}</PlatformText>
            </Pressable>
          ))}
        </Animated.View>
      </Layer>
    </Portal>
  )
}
