/*
 * Holds the strip at the foot of a thread from which a reply is begun. The frame is pinned to the
 * screen's sides, follows the shell's bar as it slides away, rises with the keyboard and takes
 * whatever children it is given. The prompt inside looks like a field but is a button with the
 * signed-in account's avatar: a press goes out through the callback, and nothing is typed here.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, type StyleProp, type ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {useRow} from '@/components/kit/row'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {KeyboardStickyView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'

/** What a list leaves free under its last row for the bar. */
export const REPLY_BAR_HEIGHT = MIN_TAP + 16

/** Stands at the foot of the screen, above the shell's bar as long as that one is there. */
export function ReplyBar({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const {bottom} = useSafeAreaInsets()
  const {footerHeight} = useShellLayout()
  const {footerMode} = useMinimalShellMode()
  // The shell's share shrinks as `footerMode` grows, and the inset is the floor. With a footer of
  // 80 and an inset of 34 this gives 80 at mode 0, 40 at 0.5 and 34 at 1, so the children stay
  // clear of the window's edge once the shell's bar has gone. The values are read inside the
  // worklet, so the bar moves without a render.
  const place = useAnimatedStyle(() => ({
    bottom: Math.max(footerHeight.get() * (1 - footerMode.get()), bottom),
  }))
  return (
    <Animated.View style={[a.absolute, a.left_0, a.right_0, place]}>
      <KeyboardStickyView offset={{opened: bottom}}>
        <Animated.View
          style={[
            atoms.bg,
            a.px_lg,
            a.py_sm,
            a.border_t,
            atoms.border_contrast_low,
            // The ground goes on below, to the window's edge.
            {marginBottom: -bottom, paddingBottom: bottom + 8},
          ]}
        >
          {children}
        </Animated.View>
      </KeyboardStickyView>
    </Animated.View>
  )
}

export const MobileComposePrompt = ({onPressReply}: {onPressReply: () => void}) => (
  <ReplyBar>
    <ThreadComposePrompt onPressCompose={onPressReply} />
  </ReplyBar>
)

interface PromptProps {
  onPressCompose: () => void
  style?: StyleProp<ViewStyle>
}

/** Invites to answer the thread's main post. */
export function ThreadComposePrompt({onPressCompose, style}: PromptProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {currentAccount} = useSession()
  // Without an account the did is undefined. Until a profile has come, or when its display name is
  // empty, the avatar's name falls back on the account's handle.
  const {data: profile} = useProfileQuery({did: currentAccount?.did})
  return (
    <Pressable
      testID="replyPrompt"
      accessibilityRole="button"
      accessibilityLabel={t`Write a reply`}
      onPress={onPressCompose}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_sm,
        a.px_sm,
        pressed ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
        {height: MIN_TAP, borderRadius: RADIUS.bar},
        style,
      ]}
    >
      <UserAvatar
        avatar={profile?.avatar}
        name={profile?.displayName || currentAccount?.handle}
        size={28}
      />
      <Text style={[a.flex_1, a.text_md, atoms.text_contrast_medium]}>{t`Write a reply`}</Text>
    </Pressable>
  )
}
