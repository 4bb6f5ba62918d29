/*
 * Puts the shared back button in a header slot under a dark theme. A caller's props may replace
 * the hit area, but its style is merged with the one here and its press handler runs ahead of the
 * navigation.
 */
import type {GestureResponderEvent} from 'react-native'
import type {ButtonProps} from '@/components/Button/Button'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {HITSLOP_30} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {navigationRef} from '@/state/shell/navigation/ref'
import {clipGoBack, clipNavigate} from '@/state/videos/video-strip/clip-navigation'

type Props = Omit<Partial<ButtonProps>, 'onPress'> & {
  /** `event.preventDefault()` keeps the screen. */
  onPress?: (event: GestureResponderEvent) => void
}

/** The way back over a clip, white in every theme. It leads home where nothing is left to go back to. */
export function BackButton({onPress, style, ...rest}: Props) {
  const {marginStart} = useReading()
  return (
    <Layout.Header.Slot>
      <ThemeProvider theme="dark">
        <GoBackButton
          hitSlop={HITSLOP_30}
          {...rest}
          style={[marginStart(-Layout.BUTTON_VISUAL_ALIGNMENT_OFFSET), a.bg_transparent, style]}
          onPress={event => {
            // The caller goes first, and the answer is read at once: a `preventDefault()` after an
            // await comes too late.
            onPress?.(event)
            if (event.defaultPrevented) return
            // The history is asked only when the navigation is ready; until then the press leads
            // home as well.
            if (navigationRef.isReady() && navigationRef.canGoBack()) clipGoBack()
            else clipNavigate('Home')
          }}
        />
      </ThemeProvider>
    </Layout.Header.Slot>
  )
}
